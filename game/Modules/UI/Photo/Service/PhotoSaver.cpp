/*
 * Runs the saving of pictures and videos as coroutines that wait for the gallery permission, for
 * loading and for the gallery itself. A picture is stored at once if it is free, otherwise after
 * an advertisement video, and a failed store credits that video. Videos are paid for first, then
 * loaded and stored one after the other, and a failure reverses the payment. The counts in the
 * album record drive the rules: pictures use up the free quota, and a video count above zero makes
 * further saves free. PhotoSaved is pushed only after the new counts have been handed on for
 * saving.
 */
#include "game/Modules/UI/Photo/Service/PhotoSaver.h"

#include "engine/base/Device.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/ResourceLoader/QelResourceLoaderCacheData.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

#include <cctype>

using Engine::Task;
using Qel::CallBackStatus;
using Qel::GalleryKind;
using Qel::GalleryRight;
using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

constexpr int PictureAd = 21; // its row in AdInfo

constexpr const char* Saved = "PopView.DownloadSuccess.Tips";
constexpr const char* NotHere = "PopView.DownloadFailed.Tips";
constexpr const char* NoRoom = "PopView.SaveFailed.Tips";

QelPhotoData* PhotoOf(const QelPhotoStorageData& record)
{
    return QelPhotoService::Instance().GetPhotoInfoByType_Id(record.PhotoType, record.Id);
}

// By the phone's own clock: "20260301080000".
std::string Stamp()
{
    // The zone offset is asked for in seconds and scaled to milliseconds before it is added: an
    // offset of 7200 adds 7,200,000.
    const std::int64_t now = Qel::QelTimeUtils::ToCalendar(Qel::QelTimeUtils::CurrentTimeMillis());
    std::string text = Qel::DateTime::FromMillis(now + Engine::Device::TimeZoneOffset(now / 1000) * 1000LL).ToText();
    // Only digits remain, so the text can be part of a file name. The cast matters because isdigit
    // is undefined for negative char values.
    std::erase_if(text, [](char c) { return !std::isdigit(static_cast<unsigned char>(c)); });
    return text;
}

// "0101_MirrorLake_Loop" is known as "MirrorLake_Loop".
std::string TitleOf(const std::string& fileName)
{
    // A name without an underscore comes back whole: find gives npos, and adding 1 wraps it to 0.
    return fileName.substr(fileName.find('_') + 1);
}

void Count(const QelPhotoData& photo, const std::string& fileName, const char* what)
{
    QelAnalyticsService::Instance().SendVidDown(fileName);
    QelAnalyticsService::Instance().SendPhotoAct(photo.EventName(), "download", what);
}

Task<bool> MayAdd(GalleryKind kind)
{
    // Only Granted lets the caller go on. Denied also shows a tip; any other answer ends the
    // request without one here.
    const GalleryRight right = co_await Qel::QelGallery::Ask(kind);
    if (right == GalleryRight::Denied)
        UIExtension::ShowTip("Game.SavePhotoPermision");
    co_return right == GalleryRight::Granted;
}

}

// --- The picture

bool PhotoSaver::IsPictureFree()
{
    const int most = QelCommonService::Instance().GetCommonValue("DownVideo_Vip_Limit").ToInt();
    // The limit is compared with the picture saves of the whole album, including those earned by a
    // video. With a limit of 30, the privilege no longer helps once 30 have been stored.
    return QelVipService::Instance().HasPrivilege(VipPrivilegeType::VipPrivilegeType_FreeImageDownload) &&
           QelPhotoService::Instance().GetDownloadCount(true) < most;
}

void PhotoSaver::DownloadImage(QelPhotoStorageData& record, Engine::SpritePtr picture)
{
    Engine::RunTask(this, AskForPicture(&record, std::move(picture)));
}

Task<> PhotoSaver::AskForPicture(Record record, Engine::SpritePtr picture)
{
    const bool mayAdd = co_await MayAdd(GalleryKind::Picture);
    if (!mayAdd)
        co_return;
    const QelPhotoData* photo = PhotoOf(*record);
    // A record whose photograph is not found passes this check; StorePicture then uses the
    // generated name as its title.
    if (photo && !photo->IsResExistImage()) {
        UIExtension::ShowTip(NotHere);
        co_return;
    }
    // Asked only after the permission has come, so the quota is judged by the count at that
    // moment.
    if (IsPictureFree()) {
        Engine::RunTask(this, StorePicture(record, picture, false));
        co_return;
    }
    // The count is remembered when the video is requested. If it was 2 and another request has
    // raised it to 3 by the time this one is answered, the callback returns false and stores
    // nothing.
    const auto onVideo = [this, record, picture, saved = record->DownloadPhotoImageCount] {
        if (record->DownloadPhotoImageCount > saved)
            return false; // another video has brought it
        Engine::RunTask(this, StorePicture(record, picture, true));
        return true;
    };
    Rewards::ForVideo(PictureAd, {this, onVideo});
}

Task<> PhotoSaver::StorePicture(Record record, Engine::SpritePtr picture, bool isForVideo)
{
    const QelPhotoData* photo = PhotoOf(*record);
    const std::string name = "FennowickGirl_" + Stamp();
    const Qel::GalleryPlace place{"FennowickDate", name, photo ? TitleOf(photo->ImageName()) : name};
    const bool isSaved = co_await Qel::QelGallery::SavePicture(picture, place);
    // Only a picture paid for with a video has something to give back; a free one that fails just
    // shows the tip.
    if (isSaved)
        CountPicture(*record);
    else if (isForVideo)
        Rewards::CreditVideo();
    UIExtension::ShowTip(isSaved ? Saved : NoRoom);
}

void PhotoSaver::CountPicture(QelPhotoStorageData& record)
{
    // Raised and saved before PhotoSaved goes out, so that listeners already read the new count.
    ++record.DownloadPhotoImageCount;
    QelPhotoService::Instance().SaveData();
    if (const QelPhotoData* photo = PhotoOf(record))
        Count(*photo, photo->ImageName(), "pic");
    PhotoSaved.Push(this);
}

// --- The videos

int PhotoSaver::VideoPrice(const QelPhotoStorageData* record)
{
    // One payment covers a photograph for good: with a cost of 50, a count of 0 gives 50 and a
    // count of 1 gives 0. A null record gets the full price.
    const bool isPaid = record && record->DownloadPhotoVideoCount > 0;
    return isPaid ? 0 : QelCommonService::Instance().GetCommonValue("DownVideo_Cost").ToInt();
}

void PhotoSaver::DownloadVideo(QelPhotoStorageData& record, Engine::Component* player)
{
    Engine::RunTask(this, StoreVideos(&record, player));
}

Task<> PhotoSaver::StoreVideos(Record record, Engine::Ref<Engine::Component> player)
{
    const bool mayAdd = co_await MayAdd(GalleryKind::Video);
    const QelPhotoData* photo = PhotoOf(*record);
    if (!mayAdd || !photo)
        co_return;
    // The price has to be read before PayForVideos raises the count, since afterwards it would be
    // 0 and a failure would refund nothing.
    const int price = VideoPrice(record);
    if (price > 0 && !QelShopService::Instance().CheckCost(price, PropEnumType::Diamond))
        co_return;
    // Checked before paying, so that missing files need no refund.
    if (!photo->AreVideosThere()) {
        UIExtension::ShowTip(NotHere);
        co_return;
    }
    PayForVideos(*record, price, 1); // at once, as others may be asked for before these are saved
    // Both videos are one purchase: if either fails, the price and the count are taken back whole.
    // The success tip and CountVideos are reached only after both are stored.
    for (const bool isLoop : {true, false}) {
        const bool isSaved = co_await StartDownloadVideo(photo, player, isLoop);
        if (!isSaved) {
            PayForVideos(*record, -price, -1);
            co_return;
        }
    }
    CountVideos();
    UIExtension::ShowTip(Saved);
}

// Says itself what went wrong.
Task<bool> PhotoSaver::StartDownloadVideo(const QelPhotoData* photo, Engine::Ref<Engine::Component> player, bool isLoop)
{
    const std::string& fileName = isLoop ? photo->LoopVideoName() : photo->CompleteVideoName();
    const std::string file = co_await LoadVideo(photo, player, isLoop);
    if (file.empty()) {
        UIExtension::ShowTip(NotHere);
        co_return false;
    }
    const Qel::GalleryPlace place{"FennowickVideo", "Tesselan_" + Stamp() + ".mp4", TitleOf(fileName)};
    const bool isSaved = co_await Qel::QelGallery::SaveFile(file, place);
    if (isSaved)
        Count(*photo, fileName, isLoop ? "loop" : "show");
    else
        UIExtension::ShowTip(NoRoom);
    // Released only after SaveFile is done with the file, and under the same owner name that
    // LoadVideo passed.
    QelGameEntryBase::ResourceLoader->UnspawnCacheData("QelPhotoService");
    co_return isSaved;
}

// Empty when it can't be loaded.
Task<std::string> PhotoSaver::LoadVideo(const QelPhotoData* photo, Engine::Ref<Engine::Component> player, bool isLoop)
{
    // The callback is bound to this local scope, which lives as long as the coroutine does.
    Engine::Scope waiting;
    Engine::Completion<std::string> answer;
    // The callback holds a copy of the completion, and setting the result there resumes the wait
    // below. Failure and missing data both become an empty string, so the waiting coroutine gets
    // an answer in each case.
    const auto onFile = [answer](CallBackStatus status, const std::string&,
                                 const Qel::QelResourceLoaderCacheData* data) mutable {
        answer.SetResult(status == CallBackStatus::CALL_SUCCESS && data ? data->VideoUrl() : std::string());
    };
    QelDownloadResourceService::Instance().LoadingVideo("QelPhotoService", player, photo->GetVideoUrl(isLoop),
                                                        photo->IsLocal(), {&waiting, onFile}, 0);
    const std::string file = co_await answer;
    co_return file;
}

// Whoever's game ends in between has paid for the next try.
void PhotoSaver::PayForVideos(QelPhotoStorageData& record, int price, int count)
{
    // Declared first so that it spans both the diamonds and the count until the function returns.
    // A price of 50 with count 1 takes 50 and raises the count; the refund call with -50 and -1
    // adds 50 and lowers it again.
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    if (price != 0)
        QelPlayerService::Instance().AddProp(PropEnumType::Diamond, -price, "PhotoDetailsForm");
    record.DownloadPhotoVideoCount += count;
    QelPhotoService::Instance().SaveData();
}

// Counts one download for the pair of videos, not one per file. The photograph's own count is not
// touched here, because PayForVideos has already raised it.
void PhotoSaver::CountVideos()
{
    QelPhotoService& photos = QelPhotoService::Instance();
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    ++photos.VideoDownloadData.VideoDownloadCount;
    photos.SaveVideoData();
    GameEntry::Analytics->UserSetData("video_download_count", photos.VideoDownloadData.VideoDownloadCount, true);
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_PhotoVideo_Down_Amout, 1);
    PhotoSaved.Push(this);
}

}
