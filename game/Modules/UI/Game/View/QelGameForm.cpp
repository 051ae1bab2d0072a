/*
 * Runs the screen of a level: it gathers the parts from the node tree, hands the board's nodes to
 * QelGameService, and forwards the level's events to the clock, the power bar, the stages, the
 * guide and the watch. Opening, a restart and a next board all go through InitLevelAsync, which
 * has the board built and goes on in OnLevelBuilt. The first two pass through RefreshState before
 * that; a next board does not. The state of the level itself lies in the service, so OnInit has to
 * fill its board pointers before RefreshState or InitLevelAsync uses them. OnClose takes back the
 * status subscription and stops the clock and the watch.
 */
#include "game/Modules/UI/Game/View/QelGameForm.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCommonTransitionForm.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Game/Base/QelCombo.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/BoardWatch.h"
#include "game/Modules/UI/Game/View/LevelClock.h"
#include "game/Modules/UI/Game/View/LevelDialogs.h"
#include "game/Modules/UI/Game/View/LevelGuide.h"
#include "game/Modules/UI/Game/View/LevelPowerBar.h"
#include "game/Modules/UI/Game/View/LevelStages.h"
#include "game/Modules/UI/Game/View/QelGameAniLayer.h"
#include "game/Modules/UI/Game/View/QelGamePropCell.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelGameForm> sRegistered("QelGameForm");

// Below the board, from left to right.
constexpr PropEnumType Helpers[] = {PropEnumType::ClearItem, PropEnumType::MagicItem, PropEnumType::FreezeItem,
                                    PropEnumType::ShuffleItem};

constexpr float TimeToLook = 0.5f; // at the board, before it is explained

QelGameService& Game()
{
    return QelGameService::Instance();
}

bool IsGM()
{
    return Qel::QelGameEntryBase::QelConfig->IsGM();
}

// Without a chapter the count begins at star 1. RefreshState gives the same value to the power bar
// and to the stages, so the two agree from the start.
int FirstStar()
{
    const QelPhotoMainData* chapter = Game().Chapter();
    return chapter ? chapter->GetStarIndex() : 1;
}

}

void QelGameForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mClock = GetNode()->GetOrAdd<LevelClock>();
    mStages = GetNode()->GetOrAdd<LevelStages>();
    mPowerBar = GetNode()->GetOrAdd<LevelPowerBar>();
    mGuide = GetNode()->GetOrAdd<LevelGuide>();
    mWatch = GetNode()->GetOrAdd<BoardWatch>();
    mGameAniLayer = Child<QelGameAniLayer>("AniLayer");
    mVideoNode = Child("VideoNode");
    mImg_Bg = Child<Engine::Image>("ImageNode");
    mTF_Stage = Child("Contain/Top/InfoLayer/StageNode");
    mBanner = Child("Banner");
    mTxt_Power = Child<Engine::Text>("Contain/Top/Button_Setting/PowerText");
    mTxt_Level = Child<Engine::Text>("Contain/Top/Button_Setting/LevelText");
    mBtn_GM = OnClick("Contain/Top/Button_GM", &QelGameForm::OnClick_GM)->GetNode();
    OnClick("Contain/Top/Button_Setting", &QelGameForm::OnClick_Setting);
    // The cell's number is the size of the list before it grows, so helpers and nodes pair up by
    // order: ClearItem gets GamePropCell0, ShuffleItem GamePropCell3. Changing the order of
    // Helpers moves the helpers on the screen.
    for (const PropEnumType helper : Helpers) {
        const std::string cell = "Contain/Bottom/GamePropCell" + std::to_string(mGamePropCells.size());
        mGamePropCells.push_back(Child<QelGamePropCell>(cell));
        mGamePropCells.back()->InitPropData(helper, this);
    }
    // The array's seven places decide which nodes are looked up: Stage0 to Stage6.
    for (std::size_t i = 0; i < mQelStageImageLists.size(); ++i)
        mQelStageImageLists[i] = Child<Qel::QelImageList>("Contain/Top/InfoLayer/StageNode/Stage" + std::to_string(i));
    HandOverBoard();
    ListenToLevel();
}

void QelGameForm::ListenToLevel()
{
    // With isOpen false only the statistics are sent, and the board is left to OnOpen. On a screen
    // that is open already OnOpen does not come again, so the restart is made here.
    Listen(LevelBegins, [this](bool isOpen) {
        if (isOpen)
            OnRestart();
        Dadian();
    });
    Listen(LevelRestarted, [this] {
        OnRestart();
        Dadian();
    });
    Listen(NextBoardDue, &QelGameForm::OnNextLevel);
    Listen(GoodScored, [this](const QelFlyItem& item) {
        mWatch->Touch();
        mPowerBar->OnMergeGoods(item);
    });
    Listen(ComboScored, [this](const QelFlyItem& item) {
        mWatch->Touch();
        mPowerBar->OnCombo(item);
    });
    Listen(TimeWon, [this](const QelFlyItem& item) { mClock->OnAddTime(item); });
    Listen(HelperUsed, [this] { mWatch->Touch(); });
    Listen(HelperActive, [this](const PropActive& helper) {
        // Of the helpers only the freeze concerns the clock; the others are let pass.
        if (helper.mPropType == PropEnumType::FreezeItem)
            mClock->PlayFreezeAnim(helper.mPos, helper.misActive);
    });
    Listen(LevelRevived, [this] { mStages->CheckStageStatus(); });
    Listen(RoomMatters, [this] { mWatch->Start(); });
    Listen(LevelEnded, &QelGameForm::OnGameEnd);
    Listen(FirstMergeDone, [this] { mGuide->OnMerge(); });
}

// The nodes belong to this form and the service merely works on them. The OnInit of a new form
// puts its own in their place.
void QelGameForm::HandOverBoard()
{
    Game().mLevels = Child<QelLevels>("Contain/Levels");
    Game().mCombo = Child<QelCombo>("Contain/Top/InfoLayer/ComboNode");
    Game().mPickGoods = Child("Contain/PickGoods");
    Game().mFlyGoods = Child("Contain/FlyGoods");
    Game().mEffectLayer = Child("Contain/EffectLayer");
}

void QelGameForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    QelAnalyticsService::Instance().SendEnterStageEvent("ingame");
    mBtn_GM->SetActive(IsGM());
    SoundExtension::FadeSound("Music", true);
    SoundExtension::PlayAnyMusic();
    ShowBackground();
    // The player's level and stock may have changed since the cells were last drawn, so their
    // faces are renewed at each opening.
    for (QelGamePropCell* cell : mGamePropCells)
        cell->ShowPropMask();
    // The remains of the last level go before the clock opens and the new board is built.
    // InitLevelAsync comes last because it is a routine that can go on after OnOpen has returned.
    RefreshState();
    QelGameService::OnChangeGameStatus.Add(this, &QelGameForm::OnChangeGameStatus);
    mClock->Open();
    StartRoutine(InitLevelAsync(Begin::Opening));
}

void QelGameForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    UGuiForm::OnClose(isShutdown, userData);
    // This must name the same object and method that OnOpen added, or a closed form would go on
    // hearing of changes and a second opening would add it twice.
    QelGameService::OnChangeGameStatus.Remove({this, &QelGameForm::OnChangeGameStatus});
    mClock->Close();
    mWatch->Stop();
}

void QelGameForm::OnUpdate(float seconds, float realSeconds)
{
    UGuiForm::OnUpdate(seconds, realSeconds);
    mClock->Run(seconds);
}

void QelGameForm::ResetIceLayer()
{
    mClock->HideIce();
}

void QelGameForm::CloseAni()
{
    CloseWithClip();
}

// --- A level begins

// Developers may try a photograph of their own.
void QelGameForm::ShowBackground()
{
    const QelGMService& tools = QelGMService::Instance();
    // Picture and video exclude each other: exactly one of the two nodes is switched on.
    mImg_Bg->GetNode()->SetActive(tools.IsUploadBg());
    mVideoNode->SetActive(!tools.IsUploadBg());
    if (tools.IsUploadBg())
        mImg_Bg->SetSprite(tools.GreenImage());
}

// Stops what is still pending, then empties the board, then resets the parts. OnOpen and OnRestart
// call it, but OnNextLevel does not, so clock, power and stages are not reset here between the
// boards of one level.
void QelGameForm::RefreshState()
{
    mGuideDue.Cancel(); // "again" was tapped before the first words came
    mWatch->Stop();     // or it takes the board for cleared until the next one stands
    Game().mLevels->RecyclingAll();
    Game().mPropActive.reset();
    if (Game().mGameData.mIsGuide)
        mGuide->Reset();
    const int star = FirstStar();
    mClock->Reset();
    mPowerBar->Reset(star);
    mStages->Reset(star);
    mTF_Stage->SetActive(Game().IsDaily());
    ShowStageMarks();
}

// A mark is shown for each board of the daily battle, and it changes its picture once that board
// is done. With three boards and an index of 1, Stage0 shows picture 1, Stage1 and Stage2 show
// picture 0, and Stage3 to Stage6 are hidden. Without a battle the count is 0 and all are hidden.
void QelGameForm::ShowStageMarks()
{
    const DailyDareBattleData* battle = Game().mDailyDareBattleData;
    const int count = battle ? int(battle->LevelList.size()) : 0;
    for (int i = 0; i < int(mQelStageImageLists.size()); ++i) {
        Qel::QelImageList* mark = mQelStageImageLists[std::size_t(i)];
        mark->GetNode()->SetActive(i < count);
        mark->SetIndex(i < Game().mDailyDareIndex ? 1 : 0);
    }
}

Engine::Task<> QelGameForm::InitLevelAsync(Begin begin)
{
    const int level = Game().mCurrentMapInfo ? Game().mCurrentMapInfo->ConfigId : 0;
    const bool isShown = QelGMService::Instance().IsShowPhotoInfo();
    mTxt_Power->GetNode()->SetActive(isShown && !Game().IsDaily());
    mTxt_Level->GetNode()->SetActive(isShown);
    mTxt_Power->SetText(Engine::Format("Power: {0}", Game().LevelPower()));
    mTxt_Level->SetText(Engine::Format("Level: {0}", level));
    bool isBuilt = true;
    try {
        co_await Game().mLevels->InitLevelAsync(level, {Opening(), [this, begin] { OnLevelBuilt(begin); }});
    } catch (const Engine::Cancelled&) {
        // A cancelled routine has to end here. Taken for a failed board, it would close the game
        // form and send the player home with an error tip.
        throw;
    } catch (const std::exception&) { // the board has told why
        isBuilt = false;
    }
    // Pushed for a failed board, too: whoever waits for the end of the transition must not depend
    // on the board's success.
    TransitionOver.Push(this);
    if (isBuilt)
        co_return;
    while (UIExtension::HasUIForm(UIFormId::CommonTransitionForm)) // it is the way home, too
        co_await Engine::NextFrame();
    Game().CloseGameForm(UIFormId::HomeForm);
    UIExtension::ShowTip("GameView.LevelFailed");
}

// Sorts the three beginnings. A next board needs only the time display and the watch, because its
// level is under way and must not fall back to GameReady. Opening and Restart become ready and
// then go on either to the entrance of what was taken along or, in the guide level, to the first
// words.
void QelGameForm::OnLevelBuilt(Begin begin)
{
    const QelWinningService& winning = QelWinningService::Instance();
    // These are the same two flags that OnCheckActiveOutProp turns into an entrance; CheckGuide is
    // called only if neither is set.
    if (!winning.GetWinningIsSelectedR() && !winning.GetWinningIsSelectedC())
        Game().mLevels->CheckGuide(0.1f);
    mClock->ShowGameTime();
    mWatch->Start();
    if (begin == Begin::NextBoard)
        return;
    mWatch->StartFastWin();
    Game().SetGameStatus(GameEnumStatus::GameReady);
    // After an opening the guide waits 0.5 seconds, after a restart 0, as the player knows the
    // board by then. The timer is kept in mGuideDue so that RefreshState can cancel it.
    if (!Game().mGameData.mIsGuide)
        OnCheckActiveOutProp();
    else
        mGuideDue = Delay(begin == Begin::Opening ? TimeToLook : 0, &QelGameForm::ShowGuide);
}

// A false from ShowDrag means that it could not be shown yet. It is tried again every half second
// until it succeeds or RefreshState cancels the timer.
void QelGameForm::ShowGuide()
{
    if (!mGuide->ShowDrag())
        mGuideDue = Delay(TimeToLook, &QelGameForm::ShowGuide);
}

void QelGameForm::OnRestart()
{
    RefreshState();
    StartRoutine(InitLevelAsync(Begin::Restart));
}

void QelGameForm::OnNextLevel()
{
    ShowStageMarks();
    StartRoutine(InitLevelAsync(Begin::NextBoard));
}

void QelGameForm::OnCheckActiveOutProp()
{
    const bool hasRocket = QelWinningService::Instance().GetWinningIsSelectedR();
    const bool hasClock = QelWinningService::Instance().GetWinningIsSelectedC();
    if (!hasRocket && !hasClock)
        return;
    Game().ClearCurrent();
    // The layer has to know what it shows before it plays. Rocket and clock may both be set.
    mGameAniLayer->SetActiveOutPropStatus(hasRocket, hasClock);
    mGameAniLayer->PlayAni();
}

void QelGameForm::Dadian()
{
    const QelPhotoMainData* chapter = Game().Chapter();
    if (!chapter)
        return;
    const ChallengeMode mode = chapter->GetChallengeMode();
    // A mode other than these three is sent with an empty difficulty.
    const char* difficulty = mode == ChallengeMode::Simple   ? "easy"
                             : mode == ChallengeMode::Medium ? "normal"
                             : mode == ChallengeMode::Hard   ? "hard"
                                                             : "";
    QelAnalyticsService::Instance().SendLevelStartEvent(QelPlayerService::Instance().GetLevel(),
                                                        int(chapter->GetCollectPhotoList().size()), difficulty,
                                                        Game().mPhotoData->EventName());
}

// --- What happens in it

void QelGameForm::OnChangeGameStatus(GameEnumStatus status)
{
    // A banner belongs to the board: no photograph and no result has one, and neither has the first level.
    const bool isBoardThere = Game().IsReady() || Game().IsPlaying() || Game().IsPaused();
    mBanner->SetActive(isBoardThere && !Game().mGameData.mIsGuide);
    if (status == GameEnumStatus::GameTransition && Game().IsDaily())
        ShowStageMarks(); // the last board is done, too
    if (status != GameEnumStatus::GamePlaying)
        return;
    // Playing can be entered more than once in a level, for instance after a pause. Only a value
    // that is not above 0 is replaced, so the time of the first entry stays.
    if (Game().End_Time_Required <= 0)
        Game().End_Time_Required = float(Engine::Clock::Time());
    Delay(1, [this] { mGuide->OnPlay(); }); // once the board has faded in
}

// A null won means that the level was not won: the board is tidied all the same, but no form is
// opened from here.
void QelGameForm::OnGameEnd(QelGameSuccessData* won)
{
    mClock->HideIce();
    Game().ClearCurrent();
    // Dialogs of the level go before the success form opens, so that none is left lying over the
    // result.
    LevelDialogs::Close(false);
    if (won)
        UIExtension::OpenUIForm(UIFormId::GameSuccessForm, won);
}

void QelGameForm::OnClick_Setting()
{
    if (IsLock())
        return;
    // The lock is set before the board is asked, so a tap during a shuffle is refused and still
    // uses up the cool time.
    Lock(m_CoolTime);
    if (Game().current || Game().IsShuffling())
        return;
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::GameSettingForm);
}

void QelGameForm::OnClick_GM()
{
    // OnOpen decides only once whether the button is visible; the answer is asked for again at the
    // tap.
    if (!IsGM())
        return;
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::GMForm);
}

}
