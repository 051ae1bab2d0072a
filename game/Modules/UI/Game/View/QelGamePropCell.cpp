/*
 * Draws one helper's button and turns a tap into its use, into the offer to buy it, or into a hint
 * at the level that unlocks it. InitPropData gives the cell its kind and its form; until then it
 * has no table row and counts as locked. ShowPropMask redraws it from QelPlayerService whenever a
 * helper is used, a level begins or its stock changes. From there ShowUnlock may start the
 * explanation, which waits on a timer until the board is free for it.
 */
#include "game/Modules/UI/Game/View/QelGamePropCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/QelGameAniLayer.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelGamePropCell> sRegistered("QelGamePropCell");

constexpr float TimeToLook = 0.5f;

}

void QelGamePropCell::OnCreated()
{
    mNormalTransform = Child("Normal");
    mLockTransform = Child("Lock");
    mImg_PropIcon = Child<Engine::Image>("Normal/Image_PropIcon");
    mImg_Add = Child<Engine::Image>("Normal/Image_Add");
    mText_PropCount = Child<Engine::Text>("Normal/Text_PropCount");
    mTF_FreeNode = Child("Normal/FreeNode");
    mText_LevelUnLock = Child<Qel::QelUILocalization>("Lock/Text_LevelUnLock");
    OnClick("Normal/Button_PropBg", &QelGamePropCell::ClickProp);
    OnClick("Lock/Button_PropBg", &QelGamePropCell::LockProp);
    Listen(HelperUsed, &QelGamePropCell::ShowPropMask);
    Listen(LevelBegins, &QelGamePropCell::ShowPropMask);
    Listen(LevelRestarted, &QelGamePropCell::ShowPropMask);
    Listen(PropChanged, [this](PropEnumType kind) {
        if (kind == mPropEnumType)
            ShowPropMask();
    });
}

void QelGamePropCell::InitPropData(PropEnumType propType, UGuiForm* gameForm)
{
    mPropEnumType = propType;
    mGameForm = gameForm;
    // Only the place of ClearItem is noted in the service, as it is when the cell is set up.
    if (propType == PropEnumType::ClearItem)
        QelGameService::Instance().mClearItemPos = GetNode()->Position();
    mPropInfo = QelCommonService::Instance().GetPropInfoByType(propType);
    if (mPropInfo)
        mImg_PropIcon->SetSpriteName(mPropInfo->Module + "/" + mPropInfo->Icon);
    ShowPropMask();
}

// --- Looks

bool QelGamePropCell::IsUnlocked() const
{
    // Reaching the level is enough: with an UnLockLevel of 5, level 4 is locked and level 5 is
    // not. A helper without a table row stays locked.
    return mPropInfo && QelPlayerService::Instance().GetLevel() >= mPropInfo->UnLockLevel;
}

void QelGamePropCell::ShowPropMask()
{
    const bool isUnlocked = IsUnlocked();
    mNormalTransform->SetActive(isUnlocked);
    mLockTransform->SetActive(!isUnlocked);
    if (!isUnlocked) {
        mText_LevelUnLock->SetKey("GameView.Level.Title", mPropInfo ? mPropInfo->UnLockLevel : 0);
        return;
    }
    ShowPropCount();
    ShowUnlock();
}

// Free pieces go before owned ones. With 1 free and 3 owned the free mark is shown and the number
// stays empty; with 0 and 3 the number reads "3"; with 0 and 0 there is no number, and a tap leads
// to the purchase.
void QelGamePropCell::ShowPropCount()
{
    const bool isFree = QelPlayerService::Instance().GetPropFreeNum(mPropEnumType) > 0;
    const int count = QelPlayerService::Instance().GetProp(mPropEnumType);
    mTF_FreeNode->SetActive(isFree);
    mImg_Add->GetNode()->SetActive(!isFree);
    mImg_Add->SetSpriteName(count > 0 ? "Game_View/ui_Game_btn_1_3" : "Game_View/ui_Game_btn_1_4");
    mText_PropCount->SetText(isFree || count <= 0 ? "" : std::to_string(count));
}

// The key holds the number of the enum value, so renumbering PropEnumType would mix up which
// helpers have been explained already.
std::string QelGamePropCell::GuideKey() const
{
    return Engine::Format("UserPropGuide{0}", int(mPropEnumType));
}

// ShowPropMask comes here at each redraw. The running timer keeps a second explanation from being
// queued, and the stored key stops it once it has been shown.
void QelGamePropCell::ShowUnlock()
{
    if (mGameForm && mGameForm->IsOpen() && !mGuideDue.IsRunning() && !QelGameEntryBase::Setting->GetBool(GuideKey()))
        mGuideDue = mGameForm->Delay(TimeToLook, [this] { ShowGuide(); });
}

// Only what can be used can be explained: no dialog may lie over it, the photograph not be waking, and what the player
// took along comes first.
bool QelGamePropCell::CanBeExplained() const
{
    const QelGameService& game = QelGameService::Instance();
    // The form sets up its cells before it hands over the board, so mLevels is tested for null
    // before Props() is asked.
    if (!(game.IsReady() || game.IsPlaying()) || !game.mLevels || !game.mLevels->Props().IsAtRest())
        return false;
    const Engine::Node* entrance = mGameForm->GetNode()->Find("AniLayer");
    return !entrance->Get<QelGameAniLayer>()->IsPlaying() && QelNewGuideService::CanBeTapped(GetNode());
}

// While the helper cannot be explained, this sets itself up again every half second, without a
// limit to the tries.
void QelGamePropCell::ShowGuide()
{
    if (!CanBeExplained()) {
        mGuideDue = mGameForm->Delay(TimeToLook, [this] { ShowGuide(); });
        return;
    }
    mIsShowPropGuide = true;
    QelGameEntryBase::Setting->SetBool(GuideKey(), true); // not before: the player may leave while it waits
    const auto steps = [this] {
        // The side follows the cell's place: an x of -200 gives Left, 0 or 200 gives Right.
        const TipDir side = GetNode()->Position().x < 0 ? TipDir::Left : TipDir::Right;
        return NGStepsData{{QelNewGuideService::PointAt(GetNode(), mPropInfo->DescId, GuideIntensity::strong, side)}};
    };
    QelNewGuideService::Instance().ShowNewGuide({mGameForm->Opening(), steps});
}

// --- Taps

bool QelGamePropCell::TakeClick()
{
    if (!mGameForm || mGameForm->IsLock())
        return false;
    // Locks the whole form and not just this cell, so the other helpers and the settings button
    // are shut for that time, too.
    mGameForm->Lock(1);
    return true;
}

void QelGamePropCell::ClickProp()
{
    QelGameService& game = QelGameService::Instance();
    // TakeClick stands first, so a tap that is refused for one of the later reasons has locked the
    // form all the same.
    if (!TakeClick() || game.current || game.IsShuffling() || !(game.IsReady() || game.IsPlaying()) || !IsUnlocked())
        return;
    SoundExtension::PlayClick();
    if (mIsShowPropGuide)
        QelNewGuideService::End();
    const QelPlayerService& player = QelPlayerService::Instance();
    // This comes before BeginPlay, so a tap that only leads to the purchase does not start the
    // game.
    if (player.GetPropFreeNum(mPropEnumType) <= 0 && player.GetProp(mPropEnumType) <= 0) {
        UIExtension::OpenUIForm(UIFormId::GameBuyPropForm, mPropEnumType);
        return;
    }
    // A helper may be the player's first move, as taps are accepted in the ready state, too; play
    // therefore has to begin before the helper is used.
    game.BeginPlay();
    game.ClickProp(mPropEnumType, GetNode()->WorldRect().Center());
}

void QelGamePropCell::LockProp()
{
    if (!TakeClick())
        return;
    SoundExtension::PlayClick();
    if (mPropInfo && !IsUnlocked())
        UIExtension::ShowTip("GameView.LockLevelDesc", mPropInfo->UnLockLevel);
}

}
