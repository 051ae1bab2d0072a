/*
 * Turns a photograph's chapter data into a play button: it works out a challenge mode, dresses the
 * button for it, and on a tap either starts the play or tells what is still awaited. SetData is
 * the way in, and the news FamilyChanged sends the same data through it again. The tap handler
 * reads the mode that the last SetData left behind. Whether the button shows at all is decided
 * apart from its look, from the news PlayButtonsShown and from whether there is chapter data.
 */
#include "game/Modules/UI/Home/View/QelHomePlayBtn.h"

#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/UI/QelTextExpand.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelUnlockInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

using Engine::Color;

namespace Lumara {

static const Engine::RegisteredComponent<QelHomePlayBtn> sRegistered("QelHomePlayBtn");

// One row of appearance, applied as a whole by Show. The icon alone tells whether the button is
// open or locked.
struct QelHomePlayBtn::Look
{
    int background;  // also the plate's, where there is one
    int icon;        // -1: a lock
    const char* tip; // empty for none
    std::uint32_t captionTop, outline;
};

namespace {

constexpr float PlayFont = 76, LockFont = 50;
constexpr Engine::Vec2 LockCaption{430, 150}; // why it waits takes a few words, on two lines

}

void QelHomePlayBtn::OnCreated()
{
    mCell = Child("Cell");
    mImg_Tip = Child<Qel::QelImageList>("Cell/mImg_Tip");
    mBtnBg = Child<Qel::QelImageList>("Cell/mBtnBg");
    mTF_LockIcon = Child("Cell/mBtnNameLayout/mImg_Icon");
    mSpineList = Child<Qel::QelSpineList>("Cell/mBtnNameLayout/mSpine_Icon");
    // This component and mTextExpand_Title sit on the same node: one sets the words, the other
    // their gradient.
    mTxt_Name = Child<Qel::QelUILocalization>("Cell/mBtnNameLayout/mTxt_Name");
    mTextExpand_Title = Child<Qel::QelTextExpand>("Cell/mBtnNameLayout/mTxt_Name");
    mTxt_Tip = Child<Qel::QelUILocalization>("Cell/mTxt_Tip");
    OnClick("", &QelHomePlayBtn::OnClick_Play);
    // The mode and the captions are worked out only in SetData, so the same data has to go through
    // it again.
    Listen(FamilyChanged, [this] {
        if (mPhotoData)
            SetData(mPhotoData);
    });
    Listen(PlayButtonsShown, [this](bool isShown) {
        isShowPlay = isShown;
        ShowCell();
    });
}

// --- What it shows

void QelHomePlayBtn::SetData(QelPhotoData* data)
{
    static constexpr Look Closed{4, -1, "", 0xDDDDDD, 0x5B5466};
    // The rows must follow the order of ChallengeMode from Simple on, because the distance from
    // Simple is the index: Simple takes row 0, the mode one above it row 1. There must be a row
    // for each such mode.
    static constexpr Look Open[] = {{2, 0, "Challenge_Simple", 0xE9FFDE, 0x2E8A45},
                                    {1, 1, "Challenge_Medium", 0xDEEEFF, 0x1C7F93},
                                    {0, 2, "Challenge_Hard", 0xFFDEFC, 0xC2472B}};
    mPhotoData = data;
    mPhotoMainData = data ? data->GetPhotoMainData() : nullptr;
    // Comes before the early return, so that a photograph without chapter data hides the cell.
    ShowCell();
    mChallengeMode = mPhotoMainData ? FindMode() : ChallengeMode::None;
    if (!mPhotoMainData)
        return;
    // Outranks the mode: even a chapter that could be played gets the closed look then.
    const bool isAllDone = QelPhotoService::Instance().IsAllMainComp;
    if (!isAllDone && mChallengeMode >= ChallengeMode::Simple) {
        mTxt_Name->SetKey("Common_Play");
        return Show(Open[int(mChallengeMode) - int(ChallengeMode::Simple)]);
    }
    Show(Closed);
    if (isAllDone)
        mTxt_Name->SetKey("Challenge_StayTuned");
    else if (mChallengeMode == ChallengeMode::NewFollow)
        ShowClosed("Challenge_NewFollow", Unlock());
    else if (mChallengeMode == ChallengeMode::NewChapter)
        ShowClosed("Challenge_NewChapter", NextUnlock());
}

// While nothing shows, touches go on to the photograph.
void QelHomePlayBtn::ShowCell()
{
    const bool isShown = isShowPlay && mPhotoMainData;
    mCell->SetActive(isShown);
    // The touch area is on this component's own node, above the cell, so switching the cell off
    // would not stop it from taking touches.
    if (auto* area = GetNode()->Get<Engine::Graphic>())
        area->SetIsRayTarget(isShown);
}

// A series that waits for its next chapter overrides how hard this one was.
ChallengeMode QelHomePlayBtn::FindMode() const
{
    const QelPhotoService& photos = QelPhotoService::Instance();
    const int series = mPhotoMainData->Info->Series;
    // The override is kept by series, so one entry counts for all photographs whose chapter names
    // that series.
    return photos.mChallengeModeBySeries.Has(series) ? photos.mChallengeModeBySeries.Get(series)
                                                     : mPhotoMainData->GetChallengeMode();
}

void QelHomePlayBtn::Show(const Look& look)
{
    const bool isOpen = look.icon >= 0;
    mBtnBg->SetIndex(look.background);
    mImg_Tip->GetNode()->SetActive(isOpen);
    mTF_LockIcon->SetActive(!isOpen);
    mSpineList->GetNode()->SetActive(isOpen);
    mTxt_Tip->SetKey(look.tip, "");
    // A lock's icon is -1, which is no index, so both lists are set only for an open button.
    if (isOpen) {
        mImg_Tip->SetIndex(look.background);
        mSpineList->SetIndex(look.icon);
    }
    // Only the first colour changes; the second is handed back as it was.
    mTextExpand_Title->SetGradient(Color::Hex(look.captionTop), mTextExpand_Title->gradientColor2);
    Engine::Text* caption = mTxt_Name->Text();
    caption->SetOutline(Color::Hex(look.outline));
    caption->SetFontSize(isOpen ? PlayFont : LockFont);
    // Comes before SetSize, so that a locked caption has given up its own size when it gets the
    // fixed box.
    caption->SetHasOwnSize(isOpen);
    if (!isOpen)
        caption->GetNode()->SetSize(LockCaption);
}

// The level fills in the text of the key. Without an unlock row there is no level to name, and the
// plain locked text stands in.
void QelHomePlayBtn::ShowClosed(const std::string& key, const QelUnlockInfo* unlock)
{
    if (unlock)
        mTxt_Name->SetKey(key, unlock->Level);
    else
        mTxt_Name->SetKey("Common_Locked");
}

// Needs mPhotoMainData. SetData calls it after its null check, and a tap gets here only with a
// mode other than None, which implies chapter data.
const QelUnlockInfo* QelHomePlayBtn::Unlock() const
{
    return QelCommonUnlockService::Instance().GetUnlockInfo(mPhotoMainData->Info->UnlockId);
}

// Takes two steps, to the next photograph and on to its chapter data, and either may be missing.
// On null ShowClosed falls back to the plain text and ShowTip says nothing.
const QelUnlockInfo* QelHomePlayBtn::NextUnlock() const
{
    const QelPhotoData* cover = mPhotoMainData->GetNextDataNoUnlock();
    const QelPhotoMainData* next = cover ? cover->GetPhotoMainData() : nullptr;
    return next ? QelCommonUnlockService::Instance().GetUnlockInfo(next->Info->UnlockId) : nullptr;
}

// --- The tap

void QelHomePlayBtn::OnClick_Play()
{
    constexpr float Pause = 0.2f;
    if (QelCommonUnlockService::Instance().CheckPopUpList())
        return;
    if (!QelCommonService::Instance().IsTouchEndSimple(Pause))
        return Qel::QelDebug::LogD("invalid Click");
    // None is also the mode without chapter data, so nothing below runs without it.
    if (mChallengeMode == ChallengeMode::None)
        return;
    SoundExtension::PlayClick();
    // Asked before the mode, as in SetData, so that the tip agrees with the caption.
    if (QelPhotoService::Instance().IsAllMainComp) {
        UIExtension::ShowTip("Challenge_StayTuned");
    } else if (mChallengeMode == ChallengeMode::NewChapter) {
        ShowTip("Challenge_NewChapter", NextUnlock());
    } else if (mChallengeMode == ChallengeMode::NewFollow) {
        ShowTip("Common_LvUnlock", Unlock());
    } else {
        // Handed on, not run here. When it is called, the main frame hears MenusLeave and clears
        // the pages away after a delay.
        const auto closeMenus = Engine::Action::Unowned([] { MenusLeave.Push(nullptr); });
        QelWinningService::Instance().IsOpenOutPropFormByBtn({OutPropOpenWay::Start, mPhotoData}, closeMenus);
    }
}

void QelHomePlayBtn::ShowTip(const std::string& key, const QelUnlockInfo* unlock)
{
    if (unlock)
        UIExtension::ShowTip(key, unlock->Level);
}

}
