/*
 * Shows one photograph between its neighbours and keeps the three pictures, the index and
 * mPhotoData in step. OnOpen builds the list to leaf through and fills the places; later the swipe
 * reports a turn, and OnTurn moves the pictures on by one place. Both end in ShowPhoto, which
 * changes the video and redraws title, heart, price and buttons. News of likes, saved photographs
 * and arrived files redraws parts of this for the same mPhotoData, without a change of the index.
 */
#include "game/Modules/UI/Photo/View/QelPhotoDetailsForm.h"

#include "engine/draw/Image.h"
#include "engine/media/VideoPlayer.h"
#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/View/PhotoInfo.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Common/View/QelVideoPlayerControl.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"
#include "game/Modules/UI/Photo/Service/PhotoSaver.h"
#include "game/Modules/UI/Photo/View/PhotoSwipe.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelPhotoDetailsForm> sRegistered("QelPhotoDetailsForm");

constexpr int MissingFilePriority = 50;

}

void QelPhotoDetailsForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mTxt_Title = Child<Qel::QelUILocalization>("Content/mTxt_Title");
    mCommonShowGirid = Child<QelCommonShowGirl>("Content/PhotoMask/CommonShowGiridMask");
    mVideo = Child<QelVideoPlayerControl>("Content/PhotoMask/Video");
    mImg_Watermark = Child("Content/PhotoMask/mImg_Watermark");
    mBefore = Child<QelCommonShowGirl>("Content/Before/Photo");
    mAfter = Child<QelCommonShowGirl>("Content/After/Photo");
    mImg_Like = Child<Qel::QelImageList>("Content/BtnLayout/mBtn_Like/mImg_Like");
    mVipIcon = Child<Qel::QelImageList>("Content/BtnLayout/mBtn_Video/VipIcon");
    mDownVideo_Cost = Child<Qel::QelUILocalization>("Content/BtnLayout/mBtn_Diamond/mTxt_Count");
    Child<QelCurrencyNode>("CurrencyNode")->SetTypeList({PropEnumType::Gold, PropEnumType::Diamond}, this);

    mSwipe = Child<PhotoSwipe>("Content");
    mSwipe->onTurn = {this, &QelPhotoDetailsForm::OnTurn};
    // The arrow buttons don't touch the index. They ask the swipe to turn, and the index changes
    // in OnTurn, which the swipe calls through onTurn.
    const auto turn = [this](int step) {
        SoundExtension::PlayClick();
        mSwipe->Turn(step);
    };
    mBtn_L = OnClick("Content/mBtn_L", [turn] { turn(-1); })->GetNode();
    mBtn_R = OnClick("Content/mBtn_R", [turn] { turn(1); })->GetNode();
    OnClick("Content/BtnLayout/mBtn_Like", &QelPhotoDetailsForm::OnClick_Like);
    mBtn_Video = OnClick("Content/BtnLayout/mBtn_Video", &QelPhotoDetailsForm::OnClick_Image)->GetNode();
    mBtn_Diamond = OnClick("Content/BtnLayout/mBtn_Diamond", &QelPhotoDetailsForm::OnClick_Video)->GetNode();
    ClosesWith("Content/mBtnClose");

    Listen(LikesChanged, &QelPhotoDetailsForm::ShowView);
    Listen(PhotoSaved, &QelPhotoDetailsForm::ShowView);
    Listen(FileArrived, &QelPhotoDetailsForm::OnFile);
}

void QelPhotoDetailsForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    QelPhotoData* const* photo = userData.Find<QelPhotoData*>();
    // Find gives the address of the stored pointer, so both can be null: no photograph was passed,
    // or a null one. Either way there is nothing to show and the form closes before mPhotoData is
    // used.
    if (!photo || !*photo)
        return Close(true);
    PhotoDataLists = PhotoAlbum::OwnedBeside(**photo);
    const auto place = std::ranges::find(PhotoDataLists, *photo);
    if (place == PhotoDataLists.end())
        PhotoDataLists = {*photo};
    CurrIndex = place == PhotoDataLists.end() ? 0 : int(place - PhotoDataLists.begin());
    // A lone photograph has no neighbours, so the swipe is told and both arrows go.
    const bool isAlone = PhotoDataLists.size() < 2;
    mSwipe->SetIsAlone(isAlone);
    mSwipe->Rest();
    mBtn_L->SetActive(!isAlone);
    mBtn_R->SetActive(!isAlone);
    mPhotoData = PhotoAt(CurrIndex);
    mCommonShowGirid->SetData(mPhotoData, this, true, true);
    ShowNeighbour(mBefore, -1);
    ShowNeighbour(mAfter, 1);
    ShowPhoto();
}

void QelPhotoDetailsForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    mVideo->StopVideoPlay();
    UGuiForm::OnClose(isShutdown, userData);
}

// --- The photograph

QelPhotoData* QelPhotoDetailsForm::PhotoAt(int index) const
{
    // Wraps round at both ends. The remainder of a negative number is negative in C++, hence the
    // second step: with 5 photographs, index -1 gives -1, then 4, and index 5 gives 0. The list
    // must not be empty, or this divides by zero.
    const int count = int(PhotoDataLists.size());
    return PhotoDataLists[std::size_t((index % count + count) % count)];
}

// Whoever takes over a picture does it before the other gives it back, so that none is loaded again.
void QelPhotoDetailsForm::OnTurn(int step)
{
    // After a step forward the old photograph lies before the new one, after a step back behind
    // it. This place must be filled while mPhotoData is still the old photograph.
    QelCommonShowGirl* const left = step > 0 ? mBefore : mAfter;
    left->SetData(mPhotoData, this, true, true);
    const int count = int(PhotoDataLists.size());
    // Adding count keeps the sum from falling below zero: from index 0 of 5, a step of -1 gives 4.
    CurrIndex = (CurrIndex + step + count) % count;
    mPhotoData = PhotoAt(CurrIndex);
    mCommonShowGirid->SetData(mPhotoData, this, true, true);
    // CurrIndex has already moved, so one more step in the same direction finds the new neighbour.
    // Going from 1 to 2 leaves photograph 1 in mBefore, 2 in the middle and 3 in mAfter.
    ShowNeighbour(step > 0 ? mAfter : mBefore, step);
    ShowPhoto();
}

void QelPhotoDetailsForm::ShowNeighbour(QelCommonShowGirl* place, int step)
{
    // With two photographs both neighbours are the same one: from index 0, -1 and 1 both lead to
    // index 1.
    if (PhotoDataLists.size() > 1)
        place->SetData(PhotoAt(CurrIndex + step), this, true, true);
}

void QelPhotoDetailsForm::ShowPhoto()
{
    // The stop can't be left to PlayVideo, which does nothing when the new photograph has no video
    // file yet. The video of the previous one would then play on over it.
    mVideo->StopVideoPlay();
    PlayVideo();
    ShowView();
}

void QelPhotoDetailsForm::PlayVideo()
{
    // A missing file is no error here: OnFile tries again once it has arrived.
    if (mPhotoData->IsResExistVideo(true))
        mVideo->SetData(mPhotoData->GetVideoUrl(true), GetNode()->Name(), mPhotoData->IsLocal(),
                        {this, [this] { mVideo->Appear(); }}, {}, true, true);
}

// --- What is said about it

void QelPhotoDetailsForm::ShowView()
{
    const QelPhotoSeriesInfo* series = mPhotoData->GetPhotoSeriesInfo();
    const QelPhotoStorageData* record = mPhotoData->IsCollect();
    mTxt_Title->SetKey(series ? series->Name : "");
    mImg_Like->SetIndex(mPhotoData->IsLike() ? 0 : 1);
    // The mark goes away once both the picture and the video have been saved at least once. One
    // picture and no video still leave it on.
    mImg_Watermark->SetActive(!record || record->DownloadPhotoImageCount <= 0 || record->DownloadPhotoVideoCount <= 0);
    // A price of 30 reads "X30"; zero or less shows the text for free.
    const int price = PhotoSaver::VideoPrice(record);
    if (price > 0)
        mDownVideo_Cost->SetKey("", "X" + std::to_string(price));
    else
        mDownVideo_Cost->SetKey("Common_Free");
    ShowButtons();
}

void QelPhotoDetailsForm::ShowButtons()
{
    const bool hasImage = mPhotoData->IsResExistImage(true);
    const bool hasVideos = mPhotoData->AreVideosThere();
    Qel::UIUtils::SetGray(mBtn_Video, !hasImage);
    Qel::UIUtils::SetGray(mBtn_Diamond, !hasVideos);
    mVipIcon->SetIndex(PhotoSaver::IsPictureFree() ? 1 : 0);
    // One missing kind of file is enough to ask for the photograph's files. This runs with each
    // redraw of the buttons, so the request may be repeated for the same photograph.
    if (!hasImage || !hasVideos)
        QelPhotoService::Instance().PreLoadPhoto(mPhotoData, MissingFilePriority);
}

void QelPhotoDetailsForm::OnFile(const QelDownloadResData& file)
{
    ShowButtons(); // which also asks anew for what failed before
    // The video starts only for a file of this photograph and while the player stands still, so
    // that a picture that comes later doesn't start a running video over again.
    if (PhotoInfo::BelongsTo(file, *mPhotoData) && mVideo->State() == VideoState::Stop)
        PlayVideo();
}

// --- Buttons

void QelPhotoDetailsForm::OnClick_Like()
{
    constexpr float Beat = 1.35f, Up = 0.1f, Down = 0.22f;
    SoundExtension::PlayClick();
    mPhotoData->RequestLike();
    mImg_Like->SetIndex(mPhotoData->IsLike() ? 0 : 1);
    Engine::Node* const heart = mImg_Like->GetNode();
    // A second tap may come within the 0.32 seconds of the beat. The running one is ended and the
    // scale set back to 1, so that beats neither overlap nor start from a swollen heart.
    Engine::Tween::KillAll(heart);
    heart->SetScale(1);
    Engine::Sequence(heart)
        .Append(ScaleTo(heart, Beat, Up).SetEase(Engine::Ease::OutSine))
        .Append(ScaleTo(heart, 1, Down).SetEase(Engine::Ease::OutBack));
}

void QelPhotoDetailsForm::OnClick_Image()
{
    // TakeClick stands first, so it is called even when the picture isn't shown yet. The download
    // is handed the image that the middle place shows, which is why that must be there.
    if (TakeClick() && mCommonShowGirid->IsShown())
        mPhotoData->RequestDownload(mCommonShowGirid->Image());
}

void QelPhotoDetailsForm::OnClick_Video()
{
    // The files are checked again here, apart from the grey look that ShowButtons gives the
    // button.
    if (TakeClick() && mPhotoData->AreVideosThere())
        mPhotoData->RequestDownload(mCommonShowGirid->VideoPlayer());
}

}
