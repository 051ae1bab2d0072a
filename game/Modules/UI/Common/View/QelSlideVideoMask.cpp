/*
 * Puts a picture and a video on one page, either from a photograph or from bare addresses. Each
 * entry point shows what is there already and asks PhotoInfo to fetch the rest; when a file
 * arrives, OnFile repeats the same call with the arguments kept in the members, and it now finds
 * the file. mPhotoData decides which way OnFile goes: while it is set, the two addresses aren't
 * looked at. The picture stays hidden until its load succeeds, and the video fades in above it at
 * its first frame.
 */
#include "game/Modules/UI/Common/View/QelSlideVideoMask.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/View/PhotoInfo.h"
#include "game/Modules/UI/Common/View/QelVideoPlayerControl.h"
#include "game/Modules/UI/Home/View/QelHomePlayBtn.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"

using Qel::ResType;

namespace Lumara {

static const Engine::RegisteredComponent<QelSlideVideoMask> sRegistered("QelSlideVideoMask");

void QelSlideVideoMask::OnCreated()
{
    mImg_Girl = Child<Engine::Image>("mImg_Girl");
    mVideoPlayer = Child<QelVideoPlayerControl>("VideoPlayer");
    DebugText = Child<Engine::Text>("DebugText");
    DebugText->GetNode()->SetActive(false);
    // Where the layout lacks these parts their pointers stay null, which SetData and ShowNames
    // test for.
    if (const Engine::Node* button = GetNode()->Find("PlayBtn"))
        mPlayBtn = button->Get<QelHomePlayBtn>();
    if (GetNode()->Find("NameDescribe")) {
        mTxt_Name = Child<Qel::QelUILocalization>("NameDescribe/mTxt_Name");
        mTxt_Describe = Child<Qel::QelUILocalization>("NameDescribe/mTxt_Describe");
    }
    Listen(FileArrived, &QelSlideVideoMask::OnFile);
    mFade.SetTarget(mImg_Girl);
    mFade.Hide();
}

void QelSlideVideoMask::OnStarted()
{
    constexpr int Carousel = 3; // above the place of the page and the strip
    if (IsRefreshAdaptation)
        Adapt(GetNode()->Ancestor(Carousel));
}

void QelSlideVideoMask::OnDisabled()
{
    // A picture still being loaded now carries an old number, so it can't fade in on a page that
    // was switched off.
    ++mRequest;
    mFade.Hide();
}

void QelSlideVideoMask::StopVideo()
{
    mVideoPlayer->StopVideoPlay();
}

// --- A photograph

void QelSlideVideoMask::SetData(QelPhotoData* photo, Qel::QelUGuiFormBase* form, bool isLoopVideo, bool isImgB,
                                bool isDefaultPlay)
{
    Begin(photo, form);
    // Must come before LoadImage, which takes a copy of the number. If it was 4, the new picture
    // is asked for with 5, and an answer that still carries 4 is ignored.
    ++mRequest;
    VideoUrl.clear();
    ImgUrl.clear();
    mIsLoopVideo = isLoopVideo;
    mIsImageBig = isImgB;
    mIsDefaultPlay = isDefaultPlay;
    if (mPlayBtn)
        mPlayBtn->SetData(photo);
    // The former picture and video go before anything is looked up, so a null photograph, or one
    // whose files are still to be fetched, doesn't leave them on the page.
    mFade.Hide();
    StopVideo();
    if (photo) {
        // Picture and video are looked up separately: one can be shown while the other is being
        // fetched.
        if (photo->IsResExistImage(isImgB))
            LoadImage(photo->GetImageUrl(isImgB));
        else
            PhotoInfo::Fetch(photo, ResType::Image, isImgB);
        if (photo->IsResExistVideo(isLoopVideo))
            PlayVideo(photo->GetVideoUrl(isLoopVideo), photo->IsLocal());
        else
            PhotoInfo::Fetch(photo, ResType::Video, isLoopVideo);
        ShowNames();
    }
    ShowPhotoInfo();
}

void QelSlideVideoMask::Begin(QelPhotoData* photo, Qel::QelUGuiFormBase* form)
{
    mPhotoData = photo;
    mUGuiForm = form;
}

std::string QelSlideVideoMask::Owner() const
{
    // Both loads go by this name; without a form the page's own node lends its name.
    return mUGuiForm ? mUGuiForm->GetNode()->Name() : GetNode()->Name();
}

void QelSlideVideoMask::LoadImage(const std::string& url)
{
    const auto onLoaded = [this, request = mRequest](bool isLoaded, const std::string&) {
        if (isLoaded && request == mRequest)
            mFade.Show();
    };
    QelDownloadResourceService::Instance().LoadingBackground(Owner(), mImg_Girl, url, {this, onLoaded});
}

void QelSlideVideoMask::PlayVideo(const std::string& url, bool isLocal)
{
    // The video repeats in either case: mIsLoopVideo chooses which file is played, not whether it
    // starts again. With mIsDefaultPlay false the player only stops the old video.
    mVideoPlayer->SetData(url, Owner(), isLocal, {this, [this] { mVideoPlayer->Appear(); }}, {}, true, mIsDefaultPlay);
}

void QelSlideVideoMask::ShowNames()
{
    const QelPhotoSeriesInfo* series = mPhotoData->GetPhotoSeriesInfo();
    // Testing mTxt_Name is enough for both texts, because OnCreated finds them together or not at
    // all.
    if (!mTxt_Name || !series)
        return;
    mTxt_Name->SetKey(Engine::Format("@{0}", series->Name));
    mTxt_Describe->SetKey(series->DescribeText);
}

void QelSlideVideoMask::ShowPhotoInfo()
{
    PhotoInfo::Show(DebugText, mPhotoData);
}

// --- An address

void QelSlideVideoMask::SetDataByVideoUrl(const std::string& url, Qel::QelUGuiFormBase* form)
{
    // Without a photograph OnFile turns to the addresses. The picture is left alone here, mRequest
    // included, so a page can be given a video address and a picture address one after the other.
    Begin(nullptr, form);
    VideoUrl = url;
    mIsDefaultPlay = true;
    // The full address serves to look up and play the file, while the short form in VideoUrl is
    // what Fetch gets and what OnFile compares.
    const std::string address = PhotoInfo::Address(url);
    if (QelDownloadResourceService::Instance().IsResExist(address, ResType::Video, false))
        return PlayVideo(address, false);
    StopVideo();
    PhotoInfo::Fetch(url, ResType::Video);
}

void QelSlideVideoMask::SetDataByImageUrl(const std::string& url, Qel::QelUGuiFormBase* form)
{
    Begin(nullptr, form);
    ++mRequest;
    ImgUrl = url;
    mIsDefaultPlay = true;
    const std::string address = PhotoInfo::Address(url);
    if (QelDownloadResourceService::Instance().IsResExist(address, ResType::Image, false))
        return LoadImage(address);
    mFade.Hide();
    PhotoInfo::Fetch(url, ResType::Image);
}

void QelSlideVideoMask::OnFile(const QelDownloadResData& file)
{
    if (mPhotoData) {
        if (PhotoInfo::BelongsTo(file, *mPhotoData))
            SetData(mPhotoData, mUGuiForm, mIsLoopVideo, mIsImageBig, mIsDefaultPlay);
    } else if (PhotoInfo::IsFor(file, VideoUrl, ResType::Video)) {
        // The member is passed to a method that assigns it to itself; the string survives that, so
        // it must not be cleared there first.
        SetDataByVideoUrl(VideoUrl, mUGuiForm);
    } else if (PhotoInfo::IsFor(file, ImgUrl, ResType::Image)) {
        SetDataByImageUrl(ImgUrl, mUGuiForm);
    }
    ShowPhotoInfo();
}

}
