/*
 * Draws one family in a list cell and answers its tap. SetData keeps pointers to the family and to
 * the form, then lays out the open or the locked look, the offer mark and a pending upgrade
 * animation. A later change of props refreshes the offer mark alone; power and stars wait for the
 * next SetData. The tap reads the same family: an unlocked one opens the upgrade dialog, a locked
 * one follows the jump set in its table row.
 */
#include "game/Modules/UI/ElementDevelop/View/QelElementDevelopCell.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelUnlockInfo.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/View/FamilyFace.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelElementDevelopCell> sRegistered("QelElementDevelopCell");

constexpr int FirstDay = 1000; // smaller ids of UnlockInfo are player levels

}

void QelElementDevelopCell::OnCreated()
{
    mBg = Child<Qel::QelImageList>("mBg");
    mPowerBg = Child<Qel::QelImageList>("mPowerBg");
    mFace = Child<FamilyFace>("");
    mTxt_Power = Child<Engine::Text>("mPowerBg/mTxt_Power");
    mImg_Unlock = Child("mImg_Unlock");
    mImg_UnlockMask = Child("mImg_UnlockMask");
    mImg_Offer = Child("mImg_Offer");
    mTxt_UnlockDes = Child<Qel::QelUILocalization>("mTxt_UnlockDes");
    mQuickUpgradeAnim = Child<Engine::Skeleton>("Improved");
    mDebug = Child<Engine::Text>("mDebug");
    OnClick("", &QelElementDevelopCell::OnClick_OpenLevelUp);
    // Props can change before the first SetData, which is why ShowOffer tests mData itself.
    Listen(PropChanged, &QelElementDevelopCell::ShowOffer);
}

// --- What it shows

void QelElementDevelopCell::SetData(QelElementDevelopData& data, UGuiForm* form)
{
    mData = &data;
    uGuiForm = form;
    const int quality = data.Info->Quality;
    // Qualities start at 1, so quality 3 becomes index 2.
    mBg->SetIndex(quality - 1);
    mPowerBg->SetIndex(quality - 1);

    const bool isOpen = data.IsUnlock();
    mPowerBg->GetNode()->SetActive(isOpen);
    // Both states are written each time, so a cell that showed a locked family before carries no
    // lock over to an open one.
    for (Engine::Node* lock : {mImg_Unlock, mImg_UnlockMask, mTxt_UnlockDes->GetNode()})
        lock->SetActive(!isOpen);
    if (isOpen)
        ShowOpen();
    else
        ShowLocked();
    ShowOffer();

    const int level = data.GetCurrLvByGameIconData()->Lv;
    // This prints QuickUpgradeAnimStatus, so it has to come before PlayQuickUpgrade, which sets
    // the status back to 0.
    mDebug->SetText(Qel::QelGameEntryBase::QelConfig->IsGM()
                        ? Engine::Format("id::{0}::{1}::LV::{2}", data.Info->Id(), data.QuickUpgradeAnimStatus, level)
                        : "");
    PlayQuickUpgrade();
}

void QelElementDevelopCell::ShowOpen()
{
    const QelElementDevelopItemData& level = *mData->GetCurrLvByGameIconData();
    mFace->Show(*mData, level.StarLv, uGuiForm);
    mTxt_Power->SetText(std::to_string(Engine::RoundToInt(double(level.Power))));
}

void QelElementDevelopCell::ShowLocked()
{
    mFace->Hide();
    const int id = mData->Info->UnlockId;
    // A negative id means that neither level nor day decides, and the family's own text is shown.
    if (id < 0)
        return mTxt_UnlockDes->SetKey(mData->Info->LanguageId);
    const QelUnlockInfo* unlock = QelCommonUnlockService::Instance().GetUnlockInfo(id);
    if (!unlock)
        return mTxt_UnlockDes->SetKey("", "");
    // Id 999 still shows the Level of its row, id 1000 already the Day.
    if (id < FirstDay)
        mTxt_UnlockDes->SetKey("Common_LvUnlock", unlock->Level);
    else
        mTxt_UnlockDes->SetKey("Common_DayUnlock", unlock->Day);
}

void QelElementDevelopCell::ShowOffer()
{
    mImg_Offer->SetActive(mData && mData->IsUnlock() && mData->CheckCostIsUpLvCount() > 0);
}

void QelElementDevelopCell::PlayQuickUpgrade()
{
    // Reading and clearing in one step plays the animation once for each status; the next SetData
    // finds 0 and hides the skeleton.
    const int status = std::exchange(mData->QuickUpgradeAnimStatus, 0);
    mQuickUpgradeAnim->GetNode()->SetActive(status != 0);
    if (status == 0)
        return;
    mQuickUpgradeAnim->SetAnimation(0, status == 1 ? "Show_1" : "Show_2", false);
    Engine::Node* picture = mFace->Picture();
    // An older tween would go on writing the scale and fight with the new start value.
    Engine::Tween::KillAll(picture);
    picture->SetScale(status == 1 ? 0.7f : 0.1f);
    ScaleTo(picture, 1, 0.45f).SetEase(Engine::Ease::OutBack, 3);
}

// --- The tap

void QelElementDevelopCell::OnClick_OpenLevelUp()
{
    constexpr float Pause = 0.35f;
    if (!mData || !QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    if (mData->IsUnlock())
        UIExtension::OpenUIForm(UIFormId::ElementDevelopUpLevelForm, mData);
    else
        Jump();
}

void QelElementDevelopCell::Jump() const
{
    auto form = UIFormId(mData->Info->Jump);
    // Zero or less in the table means that there is nowhere to go.
    if (int(form) <= 0)
        return;
    // In a new week the tap is led to the seven days' tasks instead of the check-in.
    if (form == UIFormId::CheckInForm && QelCheckInService::Instance().IsNewWeek())
        form = UIFormId::SevenDaysTaskForm;
    const std::string& param = mData->Info->JumpParam;
    QelMainService::Instance().JumpForm(form, param.empty() ? Engine::Value() : Engine::Value(param));
}

}
