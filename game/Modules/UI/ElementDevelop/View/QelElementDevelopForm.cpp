/*
 * Runs the page that lists all families, and the guide of its first visit. ShowView sorts the
 * service's own list in place and sets the count; OnHandleListShow then fills each cell by its
 * index in that same list. Explain holds back taps and starts a timer, and ShowGuide releases them
 * before it shows anything. The hold is a single flag in QelCommonService, not a member of this
 * page, so whatever ends the wait has to release it.
 */
#include "game/Modules/UI/ElementDevelop/View/QelElementDevelopForm.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/UI/QelScrollList.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/ElementDevelop/View/QelElementDevelopCell.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

static const Engine::RegisteredComponent<QelElementDevelopForm> sRegistered("QelElementDevelopForm");

// --- Life

void QelElementDevelopForm::OnInit(const Engine::Value& userData)
{
    MainPage::OnInit(userData);
    mScrollView = Child<Qel::QelScrollList>("ScrollView");
    mScrollView->onInitQelScrollList = {mScrollView, &Qel::QelScrollList::BackTop};
    mScrollView->FillWith(this, &QelElementDevelopForm::OnHandleListShow);
    mOnceClickUpGrade = OnClick("OnceClickUpGrade", &QelElementDevelopForm::OnClick_OnceClickUpGrade)->GetNode();
    mCommonTopCurrency = Child<QelCommonTopCurrency>("CommonTopCurrency");
    Listen(FamilyChanged, &QelElementDevelopForm::ShowView);
    // ShowGuide gives up while this offer is open and leaves the key unset, so its closing is the
    // moment to try again.
    Listen(FormClosed, [this](UGuiForm* form) {
        if (form && form->IsForm(UIFormId::GoldGiftForm))
            Explain();
    });
}

void QelElementDevelopForm::OnOpen(const Engine::Value& userData)
{
    MainPage::OnOpen(userData);
    if (!IsAsked(userData))
        return HideForm();
    QelAnalyticsService::Instance().SendGiftTab();
    mCommonTopCurrency->SetTypeList({PropEnumType::Gold, PropEnumType::Power}, this);
    // ShowForm ignores its argument, so opening can share it without any data.
    ShowForm(nullptr);
}

void QelElementDevelopForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    MainPage::OnClose(isShutdown, userData);
    // The page may close while the timer of Explain is still running, with taps held. Without this
    // they would stay held on other pages too.
    HoldTaps(false);
}

void QelElementDevelopForm::ShowForm(MainFormData*)
{
    ShowView();
    Explain();
}

// --- The list

void QelElementDevelopForm::ShowView()
{
    auto& families = QelElementDevelopService::Instance().SeriesDataList();
    // The pair puts unlocked families first, since false sorts before true, and then orders by id:
    // open 7, locked 2 and open 3 become 3, 7, 2. The reference matters, because OnHandleListShow
    // indexes the service's list and not a copy.
    std::ranges::sort(families, {},
                      [](const auto& family) { return std::pair(!family->IsUnlock(), family->Info->Id()); });
    mScrollView->SetChildCount(int(families.size()));
}

// After all were improved the joy runs along the list; until its turn a family looks as before.
void QelElementDevelopForm::OnHandleListShow(int index, QelElementDevelopCell& cell)
{
    constexpr float Between = 0.09f;
    QelElementDevelopData& family = *QelElementDevelopService::Instance().SeriesDataList()[std::size_t(index)];
    // Only a cell that already shows this family may wait for its turn. One that showed another
    // family, or none, is filled at once, or it would show the wrong content until then.
    if (family.QuickUpgradeAnimStatus == 0 || !cell.Shows(family))
        return cell.SetData(family, this);
    // Index 0 waits 0 seconds, index 4 waits 0.36. The callback holds the family itself rather
    // than its index, so sorting again in between doesn't exchange it.
    Engine::Timer::After(Between * float(index), {cell.Binding(), [this, &cell, &family] {
                                                      cell.SetData(family, this);
                                                      mCommonTopCurrency->Collect(PropEnumType::Power,
                                                                                  cell.GetNode()->WorldRect().Center());
                                                  }});
}

void QelElementDevelopForm::OnClick_OnceClickUpGrade()
{
    constexpr float Pause = 0.35f;
    // Comes before the pause test, so the hold ends even if this tap is turned down.
    HoldTaps(false);
    if (!QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::ElementDevelopContinuousUpLevelForm);
}

// --- The first visit

void QelElementDevelopForm::Explain()
{
    constexpr float Arrival = 0.5f;
    // A second call restarts the wait instead of leaving two guides pending.
    mGuide.Cancel();
    if (QelGameEntryBase::Setting->GetBool(mExplainedKey))
        return;
    HoldTaps(true);
    mGuide = Delay(Arrival, &QelElementDevelopForm::ShowGuide);
}

// From here on the guide lies over everything, or there is none: an offer is open, whose buttons the player needs.
void QelElementDevelopForm::ShowGuide()
{
    // Released first, so that both ways out of this method leave taps free.
    HoldTaps(false);
    if (UIExtension::HasUIForm(UIFormId::GoldGiftForm))
        return;
    const auto steps = [this] {
        return NGStepsData{{QelNewGuideService::PointAt(mOnceClickUpGrade, "NewGuide_Upgrade", GuideIntensity::And)}};
    };
    QelNewGuideService::Instance().ShowNewGuide({Opening(), steps});
    // The key is stored only once the guide is really open; if it didn't appear, a later visit
    // tries again.
    if (UIExtension::HasUIForm(UIFormId::NewGuideForm))
        QelGameEntryBase::Setting->SetBool(mExplainedKey, true);
}

void QelElementDevelopForm::HoldTaps(bool isHeld)
{
    QelCommonService::Instance().mSetCanTouchClick = !isHeld;
}

}
