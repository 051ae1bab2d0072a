/*
 * Runs the bar of tabs and decides which page goes with it. Requests reach ShowView from OnOpen or
 * the news PageDue; it records the tab in QelMainService, opens a form on top if one is wanted,
 * and brings in the bar. Taps go through OnClick_Tab, which leaves the old page before it records
 * the new tab, since HideCurrForm and SetBtnSelect both read the tab from that service. The news
 * of opened and closed forms keeps the list that CloseOhterForm works through.
 */
#include "game/Modules/UI/Home/View/QelMainForm.h"

#include "engine/base/Format.h"
#include "engine/motion/NodeTweens.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/UpdateResourceEventArgs.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/LayoutsAhead.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/View/QelCommonTransitionForm.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Home/View/Introductions.h"
#include "game/Modules/UI/Home/View/MainPage.h"
#include "game/Modules/UI/Home/View/QelHomeForm.h"
#include "game/Modules/UI/Home/View/QelSelectBtn.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelMainForm> sRegistered("QelMainForm");

// The bar rests at y 0 and is out of sight at 220 below that.
constexpr float HiddenBar = -220, SlideTime = 0.5f;

// These come and go by themselves.
bool IsPartOfFrame(UIFormId id)
{
    // Forms named here don't enter mOpenUiFormIdList, so CloseOhterForm leaves them open.
    return QelMainService::IsTab(id) || id == UIFormId::MainForm || id == UIFormId::GameForm ||
           id == UIFormId::NewGuideForm || id == UIFormId::CommonTransitionForm;
}

}

// OnInit fills mSelectBtns by the same index, so another tab means a longer array there too.
const std::array<QelMainForm::Tab, 5> QelMainForm::Tabs = {{{UIFormId::ShopForm, "ShopBtn", 0.8f},
                                                            {UIFormId::ElementDevelopForm, "UpgradeBtn", 0.35f},
                                                            {UIFormId::HomeForm, "HomeBtn", 0.35f},
                                                            {UIFormId::PhotoForm, "AlbumBtn", 0.35f},
                                                            {UIFormId::VipForm, "VipBtn", 0.35f}}};

UIFormId QelMainForm::Selected()
{
    return QelMainService::Instance().CurrSelectUIFormId();
}

// --- Life

void QelMainForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mBottomContent = Child("BottomContent");
    mIntroductions = GetNode()->GetOrAdd<Introductions>();
    for (std::size_t i = 0; i < Tabs.size(); ++i) {
        const std::string path = std::string("BottomContent/BtnLayou/") + Tabs[i].button;
        Engine::Button* button = OnClick(path, [this, i] { OnClick_Tab(Tabs[i]); });
        mSelectBtns[i] = button->GetNode()->GetOrAdd<QelSelectBtn>();
        mSelectBtns[i]->SetType(Tabs[i].form);
    }
    Listen(TabsHidden, [this](bool isHidden) { SlideBar(isHidden ? HiddenBar : 0); });
    Listen(PageDue, &QelMainForm::OnPageDue);
    // Nothing closes until the delay is over.
    Listen(MenusLeave, [this] { Delay(QelCommonTransitionForm::Arrival, &QelMainForm::OnMenusLeave); });
    Listen(FormOpened, &QelMainForm::OnFormOpened);
    Listen(FormClosed, &QelMainForm::OnFormClosed);
}

void QelMainForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // Data from an earlier opening must not reach the pages; ShowView sets it again only if some
    // came along this time.
    mMainFormData = nullptr;
    SoundExtension::FadeSound("Music", true);
    SoundExtension::PlayAnyMusic();
    // Find yields null when the value holds no such pointer, and ShowView then goes to the home
    // page.
    MainFormData* const* data = userData.Find<MainFormData*>();
    ShowView(data ? *data : nullptr);
}

// --- What is shown

void QelMainForm::ShowView(MainFormData* data)
{
    // Three cases: a tab such as ShopForm is selected itself; MainForm means the first screen,
    // with home selected; another form opens on top, with home selected below it.
    const UIFormId wanted = data ? data->formId : UIFormId::HomeForm;
    const bool isTab = QelMainService::IsTab(wanted);
    IsPre = wanted == UIFormId::MainForm;
    mIntroductions->SetPostponed(false);
    if (data) {
        mMainFormData = data;
        data->IsPre = IsPre;
    }
    // Has to be recorded before ShowFirst or ShowAgain, because SetBtnSelect opens whatever page
    // is selected.
    QelMainService::Instance().SetCurrSelectUIFormId(isTab ? wanted : UIFormId::HomeForm);
    // Without data the wanted form is home, which is a tab, so the data used below is there
    // whenever this holds.
    const bool isAboveFrame = !isTab && !IsPre && int(wanted) > 0;
    if (isAboveFrame) {
        // Set before the form opens, as the form is given this same data.
        data->CallBack = {mIntroductions, &Introductions::ShowTempOpenList};
        UIExtension::OpenUIForm(wanted, data);
    }
    if (IsPre)
        ShowFirst();
    else
        ShowAgain(!isAboveFrame); // else the introductions begin when that form closes
    TransitionOver.Push(this);
}

void QelMainForm::ShowFirst()
{
    // During the guide the frame closes itself before it has touched the bar or opened a page.
    if (QelGameService::Instance().mGameData.mIsGuide)
        return Close(true);
    // Starts the bar out of sight, so that SlideBar below has the full way to go.
    PlaceBar(HiddenBar);
    SetBtnSelect();
    UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::CloseLoading);
    SlideBar(0);
    // Home isn't in the list because SetBtnSelect has just asked for it.
    StartRoutine(ReadLayoutsAhead(
        {UIFormId::ShopForm, UIFormId::ElementDevelopForm, UIFormId::PhotoForm, UIFormId::VipForm}));
    mIntroductions->ShowTempOpenList();
}

void QelMainForm::ShowAgain(bool isIntroducing)
{
    constexpr float Arrival = 0.5f;
    SetBtnSelect();
    const UIFormId* from = mMainFormData ? mMainFormData->userData.Find<UIFormId>() : nullptr;
    // Introductions wait only if the player comes from GameForm and lands elsewhere than home: to
    // PhotoForm they are postponed, to HomeForm they aren't. This must be settled before
    // ShowTempOpenList.
    mIntroductions->SetPostponed(from && *from == UIFormId::GameForm && Selected() != UIFormId::HomeForm);
    if (isIntroducing)
        mIntroductions->ShowTempOpenList();
    Delay(Arrival, [this] {
        Qel::QelDebug::LogD("UpdateResourceEventType.CloseLoading::222");
        UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::CloseLoading);
        QelPhotoService::Instance().PreLoad();
    });
    PlaceBar(0);
}

void QelMainForm::PlaceBar(float y)
{
    // A slide still running would carry the bar away from where it is put.
    mSlide.Kill();
    mBottomContent->SetAnchoredPosition({0, y});
}

void QelMainForm::SlideBar(float y)
{
    // Ends the earlier slide, so that two don't pull at the bar. The new one sets out from
    // wherever the bar is.
    mSlide.Kill();
    mSlide = Play(AnchoredMoveYTo(mBottomContent, y, SlideTime).SetEase(Engine::Ease::OutSine));
}

// --- Tabs

void QelMainForm::OnClick_Tab(const Tab& tab)
{
    if (QelCommonUnlockService::Instance().CheckPopUpList())
        return;
    SoundExtension::PlayClick();
    if (!QelCommonService::Instance().IsTouchEndSimple(tab.pause))
        return;
    // Comes before the comparison, so a tap on the tab already chosen still closes what lies on
    // top.
    CloseOhterForm();
    if (Selected() == tab.form)
        return;
    // Must run while the service still names the old tab. It also drops the old page's data, so
    // the new page doesn't get it.
    HideCurrForm();
    QelMainService::Instance().SetCurrSelectUIFormId(tab.form);
    if (tab.form != UIFormId::HomeForm)
        QelCommonService::Instance().Click_Event(tab.form);
    SetBtnSelect();
    if (tab.form == UIFormId::ElementDevelopForm)
        QelAnalyticsService::Instance().SendGiftEnter("main");
}

void QelMainForm::SetBtnSelect()
{
    const UIFormId tab = Selected();
    Qel::QelDebug::LogD("SetBtnSelect :: " + std::string(Engine::NameOf(tab)));
    // A page that exists is told to show again; otherwise it is opened with the same data. An
    // existing form that is no MainPage is left as it is.
    if (UGuiForm* form = UIExtension::GetUIForm(tab)) {
        if (auto* page = dynamic_cast<MainPage*>(form))
            page->ShowForm(mMainFormData);
    } else {
        UIExtension::OpenUIForm(tab, mMainFormData ? Engine::Value(mMainFormData.Get()) : Engine::Value());
    }
    if (tab == UIFormId::HomeForm)
        mIntroductions->OnHome();
    SelectBtn();
}

void QelMainForm::SelectBtn()
{
    for (QelSelectBtn* button : mSelectBtns)
        button->SetSelect(Selected());
}

// The home page stays open below the others.
void QelMainForm::HideCurrForm()
{
    mMainFormData = nullptr;
    UGuiForm* form = UIExtension::GetUIForm(Selected());
    Qel::QelDebug::LogD(Engine::Format("HideCurrForm===={0}===mCurrSelectUIFormId:{1}", form ? "NoNull" : "null",
                                       Engine::NameOf(Selected())));
    // Asked first, so that home only has its head box put away; OnMenusLeave is what hides it.
    if (auto* home = dynamic_cast<QelHomeForm*>(form))
        home->InitHeadPos();
    else if (auto* page = dynamic_cast<MainPage*>(form))
        page->HideForm();
    else if (form)
        form->Close(true);
}

void QelMainForm::CloseOhterForm()
{
    const std::vector<UIFormId> opened = mOpenUiFormIdList; // closing changes the list
    for (const UIFormId id : opened) {
        // Closing a form takes its id off the list through OnFormClosed. An id whose form is
        // already gone gets no such news and is erased here.
        if (UGuiForm* form = UIExtension::GetUIForm(id))
            form->Close(true);
        else
            std::erase(mOpenUiFormIdList, id);
    }
}

// --- News

void QelMainForm::OnPageDue(MainFormData* data)
{
    // The old page goes first, while Selected still names it; ShowView then changes the selection.
    HideCurrForm();
    ShowView(data);
}

void QelMainForm::OnMenusLeave()
{
    Close(true);
    CloseOhterForm();
    HideCurrForm();
    // HideCurrForm leaves home open, whichever tab was chosen, so it is hidden separately.
    if (auto* home = UIExtension::GetUIForm<QelHomeForm>(UIFormId::HomeForm))
        home->HideForm();
}

void QelMainForm::OnFormOpened(UGuiForm* form)
{
    if (!form)
        return;
    const UIFormId id{form->GetUiformid()};
    // An id is listed once, however often its form opens.
    if (!IsPartOfFrame(id) && std::ranges::count(mOpenUiFormIdList, id) == 0)
        mOpenUiFormIdList.push_back(id);
}

void QelMainForm::OnFormClosed(UGuiForm* form)
{
    if (form)
        std::erase(mOpenUiFormIdList, UIFormId(form->GetUiformid()));
}

}
