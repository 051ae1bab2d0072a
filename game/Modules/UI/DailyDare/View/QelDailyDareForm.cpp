/*
 * The page of the challenge: a photograph above, a panel with the week that slides down, and the
 * buttons for the chosen day. It holds only the chosen day, the week it was built for and the
 * state of the panel; all else is asked of the service whenever that reports a change. A tap on a
 * day collects what is due and chooses it, and the play button leads to a battle, directly or
 * through a video. The cells must be found in OnInit before OnOpen fills them.
 */
#include "game/Modules/UI/DailyDare/View/QelDailyDareForm.h"

#include "engine/draw/Canvas.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Screen.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Base/Notch.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/Common/View/QelSlideVideoMask.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/DailyDare/View/QelDailyDareCell.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelDailyDareForm> sRegistered("QelDailyDareForm");

static constexpr int BattleAd = 27;
static constexpr float SlideTime = 0.4f;

static QelDailyDareService& Dare()
{
    return QelDailyDareService::Instance();
}

void QelDailyDareForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    for (std::size_t i = 0; i < mCells.size(); ++i)
        mCells[i] = Child<QelDailyDareCell>("Content/ListBox/Week/Days/Day" + std::to_string(i));
    mPhotoPlace = Child("mPhotoBg/Layout");
    mQelSlideVideoMask = Child<QelSlideVideoMask>("mPhotoBg/Layout/Move0/Mask");
    mListBox = Child("Content/ListBox");
    mWeekGroup = Child<Engine::CanvasGroup>("Content/ListBox/Week");
    mClaimTips = Child("Content/ClaimTips");
    Child<QelCommonTopCurrency>("CommonTopCurrency")->SetTypeList({PropEnumType::Gold, PropEnumType::Diamond}, this);
    FindButtons();
    FindPass();
    // The places of panel and photograph are worked out from sizes, so they are set again at once,
    // without sliding, when these change.
    Engine::Screen::Resized().Add(this, [this] { ShowListView(!mIsHide, 0); });
    Listen(DailyDareChanged, &QelDailyDareForm::RefreshView);
    // A new photograph also changes the buttons and the price. The other news leaves the picture
    // as it is.
    Listen(DarePhotoChanged, [this] {
        RefreshView();
        RefreshPhotoInfo();
    });
}

void QelDailyDareForm::FindButtons()
{
    mBtn = Child("Content/mBtn");
    mTxt_Refresh = Child<Qel::QelUILocalization>("Content/mBtn/mBtn_Refresh/mTxt_Refresh");
    mTxt_Count = Child<Engine::Text>("Content/mBtn/mBtn_Refresh/Price/mTxt_Count");
    mTxt_BattleCount = Child<Qel::QelUILocalization>("Content/mBtn/PlayBtn/mTxt_BattleCount");
    mImg_VideoIcon = Child("Content/mBtn/PlayBtn/Play/mImg_Icon");
    mImg_Free = Child("Content/mBtn/PlayBtn/Free");
    mImg_status = Child("Content/ListBox/mBtn_Slide/mImg_status");
    mHelpTips = Child("mHelpTips");
    mPlayBtn = OnClick("Content/mBtn/PlayBtn", &QelDailyDareForm::OnClick_StartGame)->GetNode();
    OnClick("Content/mBtn/mBtn_Refresh", [this] {
        if (TakeClick())
            Dare().SendRefreshPhoto(mSelected);
    });
    OnClick("Content/ListBox/mBtn_Slide", &QelDailyDareForm::OnClick_Slide);
    OnClick("Top/mBtn_Close", &QelDailyDareForm::OnClick_Close);
    // The open help is a button itself, so a tap on it closes it again.
    for (const char* button : {"Top/mBtn_Heap", "mHelpTips"})
        OnClick(button, [this] {
            SoundExtension::PlayClick();
            mHelpTips->SetActive(!mHelpTips->IsActive());
        });
}

void QelDailyDareForm::FindPass()
{
    const std::string pass = "Content/ListBox/Week/Pass/";
    ShopBuyBtn = Child<QelShopBtn>(pass + "ShopBuyBtn");
    mTxt_Value = Child<Qel::QelUILocalization>(pass + "ShopBuyBtn/mBtn/Discount/mTxt_Value");
    mOwned = Child(pass + "Owned");
    mTxt_Time = Child<Countdown>(pass + "Clock/mTxt_Time");
}

void QelDailyDareForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    MainFormData* const* data = userData.Find<MainFormData*>();
    // The page may be opened without this data; closing then calls nobody back.
    mMainFormData = data ? *data : nullptr;
    mHelpTips->SetActive(false);
    mIsHide = false;
    ShowListView(true, 0);
    // Without an entry in the shop the button gets no data, and ShowPass keeps it hidden.
    if (QelShopData* pass = Dare().ShopData()) {
        ShopBuyBtn->SetShopData(pass, UIFormId::DailyDareForm, ButtonType::ButtonType_Normal);
        mTxt_Value->SetKey("Common_Off2", pass->Info().Discount);
    }
    ShowDays();
    Dare().ShowLastWeek();
}

// --- What is shown

void QelDailyDareForm::ShowDays()
{
    const std::vector<QelDailyDareData>& days = Dare().DailyDareData();
    // Stops at the shorter of the two, as the number of days comes from outside the page.
    for (std::size_t i = 0; i < mCells.size() && i < days.size(); ++i)
        mCells[i]->SetData(days[i], GetNode()->Name(), [this](int index) { OnDayClick(index); });
    // Must be set before Select: that calls RefreshView, which would find another week and come
    // back here without end.
    mWeek = Dare().GameDailyStorageData().WeekStartTime;
    Select(QelDailyDareService::GetCurrentDayOfWeek());
}

void QelDailyDareForm::Select(int index)
{
    mSelected = index;
    for (int i = 0; i < int(mCells.size()); ++i)
        mCells[std::size_t(i)]->SetSelectImg(i == index);
    RefreshPhotoInfo();
    RefreshView();
}

void QelDailyDareForm::RefreshView()
{
    // The week was turned while the page was open. ShowDays then fills the cells anew, chooses
    // today and returns here with the weeks in agreement.
    if (mWeek != Dare().GameDailyStorageData().WeekStartTime)
        return ShowDays();
    for (QelDailyDareCell* cell : mCells)
        cell->RefreshData();
    ShowBattle();
    ShowPass();
}

void QelDailyDareForm::ShowBattle()
{
    const QelDailyDareStorageItem* day = Dare().GetData(mSelected);
    const bool isWon = day && day->IsBattle, isFree = Dare().IsFree(mSelected);
    const int left = Dare().BattlesLeft();
    mBtn->SetActive(!isWon);
    mClaimTips->SetActive(isWon);
    mTxt_BattleCount->SetKey("DailyDare_Tries", left, Dare().BattleLimit());
    // Grey but still open to taps, so that OnClick_StartGame can tell the player that the limit is
    // reached.
    Qel::UIUtils::SetGray(mPlayBtn, left <= 0);
    mImg_VideoIcon->SetActive(!isFree);
    // The pass makes battles free but doesn't lift the daily limit, so the word also needs one
    // that is left.
    mImg_Free->SetActive(isFree && left > 0);
    mTxt_Refresh->SetKey(Dare().IsRefreshNew() ? "DailyDare_Refresh" : "DailyDare_RefreshOwned");
    mTxt_Count->SetText(std::to_string(Dare().RefreshPrice()));
}

void QelDailyDareForm::ShowPass()
{
    const bool isOwned = Dare().IsBuyPass();
    // Hidden once the pass is owned, and also when there is nothing to sell.
    ShopBuyBtn->GetNode()->SetActive(!isOwned && ShopBuyBtn->ShopData());
    mOwned->SetActive(isOwned);
    mTxt_Time->Run(Dare().GameDailyStorageData().WeekEndTime, {}, TimeStyle::Short); // of one that is for sale, too
}

void QelDailyDareForm::RefreshPhotoInfo()
{
    // If the day has no photograph, the picture shown before stays.
    if (QelPhotoData* photo = Dare().PhotoOf(mSelected))
        mQelSlideVideoMask->SetData(photo, this, true, true, true);
}

// --- Taps

void QelDailyDareForm::OnDayClick(int index)
{
    SoundExtension::PlayClick();
    // Does nothing unless a reward is due, so each tap may try. If it pays, the service's news
    // redraws the cells.
    Dare().SendReward(index);
    // The day already chosen isn't set again, which would load its picture anew.
    if (index != mSelected)
        Select(index);
}

void QelDailyDareForm::OnClick_Slide()
{
    SoundExtension::PlayClick();
    mIsHide = !mIsHide;
    ShowListView(!mIsHide, SlideTime);
}

// Without the week, only the buttons are left.
void QelDailyDareForm::ShowListView(bool isShown, float seconds)
{
    constexpr float Handle = 46; // as far as it reaches into the panel, and some air
    // The upper edge of the buttons plus the handle. With buttons at 60 that are 200 high, it is
    // 306; a panel 900 high then moves to 306 - 900 = -594, and 306 of it stay in view.
    const float rim = mBtn->AnchoredPosition().y + mBtn->Size().y + Handle;
    // A second tap may come during a slide. The old motion is stopped, or both would pull at the
    // same node.
    Engine::Tween::KillAll(mListBox);
    Engine::Tween::KillAll(mWeekGroup);
    Play(AnchoredMoveYTo(mListBox, isShown ? 0 : rim - mListBox->Size().y, seconds).SetEase(Engine::Ease::OutSine));
    Play(FadeTo(mWeekGroup, isShown ? 1 : 0, seconds / 2));
    // Faded out, the week is still there and would catch taps if it weren't switched off.
    mWeekGroup->SetBlocksRays(isShown);
    mImg_status->SetScale({1, isShown ? 1.0f : -1.0f});
    // The photograph gets the height at which the panel will come to rest, and moves in the same
    // time.
    ShowPhotoAbove(isShown ? mListBox->Size().y : rim, seconds);
}

// As much of it as the panel leaves room for. The page itself always covers the screen, and hangs from its upper edge.
void QelDailyDareForm::ShowPhotoAbove(float panel, float seconds)
{
    constexpr float Corners = 40; // of the panel, behind which it goes on
    const Engine::Vec2 screen = GetNode()->Size();
    const float notch = Notch::Height(), whole = screen.y + notch;
    // The height at which the picture is just as wide as the screen; scaled below that, it would
    // leave gaps at the sides.
    const float asWideAsScreen = screen.x * mQelSlideVideoMask->HeightRatio / mQelSlideVideoMask->WidthRatio;
    // The fixed point lies above the node by the height of the notch, so the picture shrinks
    // towards the true upper edge of the screen. With a notch of 80 on a height of 1920 it is
    // about 1.04.
    mPhotoPlace->SetPivot({0.5f, 1 + notch / screen.y});
    Engine::Tween::KillAll(mPhotoPlace);
    // On 1080 by 1920 with a notch of 80, the whole is 2000. A panel of 900 leaves 2000 - 900 + 40
    // = 1140, but a picture of 3 to 4 needs 1440 for the width, so the scale is 0.72. With a panel
    // of 306 it is 1734 / 2000, about 0.87. It never exceeds 1.
    const float scale = std::min(std::max(whole - panel + Corners, asWideAsScreen) / whole, 1.0f);
    Play(ScaleTo(mPhotoPlace, scale, seconds).SetEase(Engine::Ease::OutSine));
}

void QelDailyDareForm::OnClick_StartGame()
{
    if (!TakeClick())
        return;
    // Asked before the video is offered, so that nobody watches one for a battle that can't be
    // played.
    if (Dare().BattlesLeft() <= 0)
        return UIExtension::ShowTip("Challenge_Limit");
    if (Dare().IsFree(mSelected))
        StartGame(false);
    else
        Rewards::ForVideo(BattleAd, {Opening(), [this] { return StartGame(true); }});
}

bool QelDailyDareForm::StartGame(bool isAd)
{
    QelPhotoData* photo = Dare().PhotoOf(mSelected);
    bool isStarted = false;
    const auto onStarted = [photo, isAd, &isStarted] {
        isStarted = true;
        QelAnalyticsService::Instance().SendChangeStart(photo->EventName(), isAd ? "Ads" : "Free");
        MenusLeave.Push(nullptr);
    };
    // Asked once more, because a video may have run since the tap and the day may have changed.
    if (photo && Dare().BattlesLeft() > 0)
        QelWinningService::Instance().IsOpenOutPropFormByBtn({OutPropOpenWay::Start, photo}, {this, onStarted});
    return isStarted;
}

void QelDailyDareForm::OnClick_Close()
{
    if (!TakeClick())
        return;
    ShowAniCloseForm([this] {
        Close(true);
        // The callback is taken out before it is called, so it can't run a second time from the
        // same data.
        if (mMainFormData)
            std::exchange(mMainFormData->CallBack, {})();
    });
}

}
