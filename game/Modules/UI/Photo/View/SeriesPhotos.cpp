/*
 * Shows one series: its picture and, if wanted, its video in the large place, and other photos of
 * the series in the small ones. Show sets up the pictures, but the sound waits for the player:
 * OnPrepared swaps the music for it once the video is ready and turns out to have sound. mIsHeard
 * remembers that swap, and Silence undoes it when Show is called again or the component is
 * disabled.
 */
#include "game/Modules/UI/Photo/View/SeriesPhotos.h"

#include "engine/media/VideoPlayer.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Common/View/QelSlideVideoMask.h"
#include "game/Modules/UI/Common/View/QelVideoPlayerControl.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<SeriesPhotos> sRegistered("SeriesPhotos");

void SeriesPhotos::OnCreated()
{
    mPhoto = GetNode()->GetInChildren<QelSlideVideoMask>(true);
    mVideo = GetNode()->GetInChildren<Engine::VideoPlayer>(true);
    mVideo->onPrepared.Add(this, &SeriesPhotos::OnPrepared);
    mOthers = GetNode()->GetAllInChildren<QelCommonShowGirl>(true);
}

void SeriesPhotos::Show(int seriesId, UGuiForm* form, bool isPlaying)
{
    // Comes before the lookup, so the music returns even when the new id has no series.
    Silence();
    const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(seriesId);
    if (!series)
        return;
    if (isPlaying)
        mPhoto->SetDataByVideoUrl(series->VideoUrl, form);
    else
        mPhoto->StopVideo();
    mPhoto->SetDataByImageUrl(series->ImageUrl, form);
    ShowOthers(seriesId, series->ImageUrl, form);
}

void SeriesPhotos::ShowOthers(int seriesId, const std::string& shown, UGuiForm* form)
{
    QelPhotoService::Photos others;
    for (const QelPhotoMainData* chapter : QelPhotoService::Instance().GetPhotoMainDataBySeriesId(seriesId))
        std::ranges::copy_if(chapter->GetPhotoDataList(), std::back_inserter(others), [&](const QelPhotoData* photo) {
            // Leaves out a photo whose name occurs in the URL of the large picture, as it is on
            // display already.
            return shown.find(photo->ImageName()) == std::string::npos;
        });
    // Runs over the places, not the photos: with 3 places and 2 photos the third gets null, and
    // photos beyond the places are dropped.
    for (std::size_t i = 0; i < mOthers.size(); ++i)
        mOthers[i]->SetDataNo(i < others.size() ? others[i] : nullptr, form, false, false);
}

// --- Sound

void SeriesPhotos::OnPrepared()
{
    if (!mVideo->HasSound())
        return;
    mIsHeard = true;
    SoundExtension::FadeSound("Music", false);
    mPhoto->VideoPlayer()->PlaySound(true);
}

void SeriesPhotos::Silence()
{
    // Clears the flag while reading it, so repeated calls fade the music in just once.
    if (std::exchange(mIsHeard, false))
        SoundExtension::FadeSound("Music", true);
}

}
