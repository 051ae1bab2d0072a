/*
 * Covers the change to a level or to the main form with a photograph, a tip and a progress bar.
 * ShowView starts two routines: one reads the layouts of the forms to come, the other moves the
 * bar. The bar fills to 90%, waits there for the videos up to a time limit, goes to 100%, and
 * opens the next form. To close this way, the form needs both the TransitionOver event and a bar
 * beyond 90%. Either may come first, so both the event and the end of the bar's routine call
 * OnLoadingComplete.
 */
#include "game/Modules/UI/Common/View/QelCommonTransitionForm.h"

#include "engine/base/Format.h"
#include "engine/base/FreshMemory.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Slider.h"
#include "engine/text/Text.h"
#include "engine/time/Clock.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/UpdateResourceEventArgs.h"
#include "game/Extension/LayoutsAhead.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/View/PhotoInfo.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

using Engine::Clock;
using Qel::QelMath;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonTransitionForm> sRegistered("QelCommonTransitionForm");

constexpr float FillsTo = 0.9f; // the rest once the videos are there
constexpr float FinishTime = 0.5f;

bool HasAllFiles(const QelPhotoData* photo)
{
    return photo->IsResExistImage() && photo->AreVideosThere();
}

}

void QelCommonTransitionForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mImg_ShadowBg = Child("SlideVideo/Layout/Move0/Mask/mImg_ShadowBg");
    mImg_Girl = Child<Engine::Image>("SlideVideo/Layout/Move0/Mask/mImg_Girl");
    mDiscTip = Child<Qel::QelUILocalization>("DiscTxt");
    mLoadSlider = Child<Engine::Slider>("LoadSlider");
    mTxtProgress = Child<Engine::Text>("TxtProgress");
    mGoods = {Child<Engine::Image>("Stage/Good1"), Child<Engine::Image>("Stage/Good2"),
              Child<Engine::Image>("Stage/Good3")};
    mFade.SetTarget(mImg_Girl);
    Listen(FileArrived, [this](const QelDownloadResData& file) {
        // Files of other photographs are passed over. One video may be there before another, so
        // the photograph is asked about all of them again.
        if (mPhotoData && PhotoInfo::BelongsTo(file, *mPhotoData))
            CurrIsLoadSuss = AreVideosThere();
    });
    Listen(TransitionOver, [this] {
        // If the bar isn't far enough yet, the flag stays set and UpdateSliderProgress closes the
        // form at its end.
        mIsCloseForm = true;
        OnLoadingComplete();
    });
    Listen(WayHomeBegins, [this] { Close(); });
    mCover = GetNode()->GetOrAdd<Engine::CanvasGroup>();
}

void QelCommonTransitionForm::OnOpen(const Engine::Value& userData)
{
    constexpr int Tips = 5;
    UGuiForm::OnOpen(userData);
    // Kept because OpenNext, IsBeforeLevel and CloseForms need it long after this call has
    // returned.
    mUserData = userData;
    mIsCloseForm = false;
    mCover->SetBlocksRays(true);
    mDiscTip->SetKey("Transition_Tips" + std::to_string(QelMath::RandomRange(1, Tips + 1)));
    mPhotoData = QelGameService::Instance().mPhotoData;
    ChooseGoods();
    ShowView();
}

void QelCommonTransitionForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    UGuiForm::OnClose(isShutdown, userData);
    mUserData = {};
    mIsCloseForm = false;
}

// Three alike of a family that the player knows.
void QelCommonTransitionForm::ChooseGoods()
{
    std::vector<QelElementDevelopData*> known;
    for (const auto& family : QelElementDevelopService::Instance().SeriesDataList()) {
        if (family->IsUnlock())
            known.push_back(family.get());
    }
    // The stage then keeps the pictures it had.
    if (known.empty())
        return;
    // Chosen once, outside the loop, so that all three are alike.
    const std::string good = QelMath::AnyOf(known)->GetName(0, 0);
    for (Engine::Image* image : mGoods)
        image->SetSpriteName("Common_Icon/" + good);
}

void QelCommonTransitionForm::ShowView()
{
    const QelCommonService& common = QelCommonService::Instance();
    Transition_LoadingTimeMax = common.GetCommonValue("Transition_LoadingTimeMax").ToInt();
    const auto range = Engine::Split(common.GetCommonValue("Transition_LoadingTime").ToText(), ',');
    // A text of 3,6 gives the ends 3 and 6. An end that is missing or isn't a number becomes 1.
    const auto end = [&range](std::size_t i) { return i < range.size() ? Engine::ParseInt(range[i]).value_or(1) : 1; };
    mCurrLoadingTime = QelMath::RandomRange(end(0), end(1));

    mFade.Hide();
    mImg_ShadowBg->SetActive(true);
    // Set before the routine starts, which waits on it. If the videos are there already, no
    // FileArrived needs to come.
    CurrIsLoadSuss = AreVideosThere();
    if (mPhotoData) {
        ShowPhoto();
        // May replace mCurrLoadingTime, so it belongs after the random choice above and before
        // UpdateSliderProgress, which copies the time when it starts.
        PreLoadPhoto();
    } else {
        OnPhotoShown();
    }
    currtime = Qel::QelTimeUtils::CurrentTimeMillis();
    StartRoutine(UpdateSliderProgress());
    // Chosen by the same test as in OpenNext: a level needs the game form and its possible
    // endings, all else the main and home forms.
    StartRoutine(ReadLayoutsAhead(IsBeforeLevel() ? std::vector{UIFormId::GameForm, UIFormId::GameSuccessForm,
                                                                UIFormId::GameReviveForm, UIFormId::GameFailForm}
                                                  : std::vector{UIFormId::MainForm, UIFormId::HomeForm}));
}

// --- The photograph

bool QelCommonTransitionForm::AreVideosThere() const
{
    // Without a photograph there is nothing to wait for, and the bar runs through.
    return !mPhotoData || mPhotoData->AreVideosThere();
}

// While its picture is still to come, one of the player's own stands in.
const QelPhotoData* QelCommonTransitionForm::PhotoToShow() const
{
    // Needs mPhotoData to be set, which ShowView checks before it calls ShowPhoto.
    if (mPhotoData->IsResExistImage())
        return mPhotoData;
    const QelPhotoService& photos = QelPhotoService::Instance();
    std::vector<const QelPhotoData*> owned;
    for (const auto& record : photos.PhotoAlbumStorageDataList()) {
        const QelPhotoData* photo = photos.GetPhotoInfoByType_Id(record->PhotoType, record->Id);
        // An album record may lead to no photograph, or to one whose picture isn't on the device;
        // neither can stand in.
        if (photo && photo->IsResExistImage())
            owned.push_back(photo);
    }
    return owned.empty() ? mPhotoData : QelMath::AnyOf(owned);
}

void QelCommonTransitionForm::ShowPhoto()
{
    const QelPhotoData* photo = PhotoToShow();
    // The answer isn't looked at: after a failed load OnPhotoShown has to run as well, or
    // CloseLoading would never be sent from here.
    QelDownloadResourceService::Instance().LoadingBackground(
        GetNode()->Name(), mImg_Girl, photo->GetImageUrl(),
        {Opening(), [this](bool, const std::string&) { OnPhotoShown(); }});
}

// Also when there is none to be shown: the loading screen of the start waits for it.
void QelCommonTransitionForm::OnPhotoShown()
{
    constexpr float Alpha = 128 / 255.f, TimeToSettle = 0.5f;
    mImg_Girl->GetNode()->SetActive(true);
    mImg_ShadowBg->SetActive(false);
    mFade.Show(Alpha);
    // The loading screen is told to go half a second after the fade begins, so that it doesn't
    // uncover an unfinished picture.
    Delay(TimeToSettle, [this] { UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::CloseLoading); });
}

void QelCommonTransitionForm::PreLoadPhoto()
{
    constexpr int Priority = 100;
    QelPhotoService& service = QelPhotoService::Instance();
    // A main photograph brings its whole chapter along. Others, and those without a chapter, are
    // fetched alone.
    const QelPhotoMainData* chapter = mPhotoData->IsMain() ? mPhotoData->GetPhotoMainData() : nullptr;
    if (!chapter)
        return service.PreLoadPhoto(mPhotoData, Priority);
    const auto& photos = chapter->GetPhotoDataList();
    // Also true for a chapter without photographs.
    if (std::ranges::all_of(photos, HasAllFiles)) { // nothing to wait for
        // Takes the place of the random time: three seconds during the guide, otherwise one.
        mCurrLoadingTime = QelGameService::Instance().mGameData.mIsGuide ? 3 : 1;
        return;
    }
    for (const QelPhotoData* photo : photos)
        service.PreLoadPhoto(photo, Priority);
}

// --- The bar

void QelCommonTransitionForm::SetProgress(float part)
{
    mLoadSlider->SetValue(part);
    // A part of 0.456 reads 45.60%.
    mTxtProgress->SetText(Engine::Format("{0:F2}%", part * 100));
}

Engine::Task<> QelCommonTransitionForm::UpdateSliderProgress()
{
    constexpr std::size_t NextForms = 16 << 20;
    // These 16 MiB are held while the bar runs and released right before OpenNext, so that the
    // next forms find that much room.
    std::shared_ptr<char[]> memory = Engine::FreshMemory(NextForms);
    SetProgress(0);
    const float fillTime = float(mCurrLoadingTime);
    // With a time of 0 the loop is skipped, and nothing is divided by it. With 4 seconds the bar
    // stands at 0.9 * 0.5 = 45% after two.
    for (float elapsed = 0; elapsed < fillTime;) {
        elapsed += Clock::DeltaTime();
        SetProgress(FillsTo * std::min(elapsed / fillTime, 1.f));
        co_await Engine::NextFrame();
    }

    // Counted from the end of the filling, less the time of the final run: a maximum of 10 allows
    // 9.5 seconds of waiting.
    const double giveUp = Clock::Time() + Transition_LoadingTimeMax - FinishTime;
    while (!CurrIsLoadSuss && Clock::Time() < giveUp)
        co_await Engine::NextFrame();

    // Taken from the slider, as it is 0 and not 0.9 if the filling was skipped.
    const float start = mLoadSlider->Value();
    // Runs only if the videos are there. After a wait that ran out, the bar jumps straight to its
    // end below.
    for (float elapsed = 0; CurrIsLoadSuss && elapsed < FinishTime;) {
        elapsed += Clock::DeltaTime();
        SetProgress(start + (1 - start) * std::min(elapsed / FinishTime, 1.f));
        co_await Engine::NextFrame();
    }
    mLoadSlider->SetValue(1);
    mTxtProgress->SetText("100%");
    memory.reset(); // for what opens now
    // The next form opens while this one still covers the screen, and gets half a second before
    // closing is tried.
    OpenNext();
    co_await Engine::Seconds(FinishTime);
    // Closes the form if TransitionOver came earlier. If it hasn't come yet, this call returns
    // without effect and the event's own call closes later.
    OnLoadingComplete();
}

bool QelCommonTransitionForm::IsBeforeLevel() const
{
    // Null when the form was opened with data of another type, such as a MainFormData*, which then
    // counts as not before a level.
    const auto* form = mUserData.Find<UIFormId>();
    return form && *form == UIFormId::GameForm;
}

void QelCommonTransitionForm::OpenNext()
{
    if (IsBeforeLevel())
        OpenGame();
    else if (mUserData.Is<MainFormData*>())
        UIExtension::OpenUIForm(UIFormId::MainForm, mUserData);
}

void QelCommonTransitionForm::OpenGame()
{
    const bool isOpen = UIExtension::HasUIForm(UIFormId::GameForm); // the level begins anew in it
    if (!isOpen)
        UIExtension::OpenUIForm(UIFormId::GameForm);
    // The listeners learn whether the game form was there before. That has to be asked ahead of
    // OpenUIForm, after which the answer would no longer tell the two cases apart.
    LevelBegins.Push(this, isOpen);
}

// --- The end

// While the bar stands at its first stop, the run isn't over.
void QelCommonTransitionForm::OnLoadingComplete()
{
    // Milliseconds since ShowView, logged at each call, even one that closes nothing.
    const std::int64_t took = Qel::QelTimeUtils::CurrentTimeMillis() - currtime;
    Qel::QelDebug::LogD("=====" + std::to_string(took), "FFCC00");
    // The first stop is exactly FillsTo, so a bar that waits there for videos keeps the form open
    // even after TransitionOver.
    if (!mIsCloseForm || mLoadSlider->Value() <= FillsTo)
        return;
    mCover->SetBlocksRays(!IsBeforeLevel()); // whoever is quick may sort while the picture still fades
    ShowAniCloseForm([this] { CloseForms(); });
}

void QelCommonTransitionForm::CloseForms()
{
    constexpr int BackFromLevelAd = 300;
    // Asked before Close, since OnClose empties mUserData. The way into a level skips this.
    if (mUserData.Is<MainFormData*>())
        QelNoAdsService::Instance().PlayIns(BackFromLevelAd);
    Close(true);
}

}
