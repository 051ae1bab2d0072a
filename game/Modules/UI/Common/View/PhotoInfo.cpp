/*
 * Asks for missing photo and video files, tells whether a finished download concerns a view, and
 * fills a text for developers. Names tie this together: Fetch hands the download service a file
 * name, or the bare url where there is no photograph, and BelongsTo and IsFor compare ResName with
 * those same names.
 */
#include "game/Modules/UI/Common/View/PhotoInfo.h"

#include "engine/base/Format.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

using Qel::ResType;

namespace Lumara {

void PhotoInfo::Fetch(const QelPhotoData* photo, ResType type, bool isBigOrLoop)
{
    if (!photo)
        return;
    // For an image the flag only chooses the url, as both sizes go by ImageName. For a video it
    // chooses the name and the url alike: loop or complete.
    const bool isImage = type == ResType::Image;
    const std::string& name = isImage       ? photo->ImageName()
                              : isBigOrLoop ? photo->LoopVideoName()
                                            : photo->CompleteVideoName();
    QelDownloadResourceService& downloads = QelDownloadResourceService::Instance();
    if (!downloads.CheckDownLoadList(name, true))
        downloads.AddPreLoadRes(type, photo->PhotoInfoId(), name,
                                isImage ? photo->GetImageUrl(isBigOrLoop) : photo->GetVideoUrl(isBigOrLoop),
                                photo->GetAB(), photo->IsLocal(), 0);
}

void PhotoInfo::Fetch(const std::string& url, ResType type)
{
    // IsFor looks for this same -1 in PhotoId, so the two have to change together.
    constexpr int NoPhoto = -1;
    QelDownloadResourceService& downloads = QelDownloadResourceService::Instance();
    if (!downloads.CheckDownLoadList(url, true))
        downloads.AddPreLoadRes(type, NoPhoto, url, Address(url), true, false, 0);
}

std::string PhotoInfo::Address(const std::string& url)
{
    // Nothing is put between the two parts, so a slash has to come from one of them.
    return Qel::QelGameEntryBase::QelConfig->NetConfigs().Get("ResourceUrl") + url;
}

bool PhotoInfo::BelongsTo(const QelDownloadResData& file, const QelPhotoData& photo)
{
    // One match among the three names is enough, and the kind of file is not looked at; a caller
    // to whom it matters has to check DownLoadType itself.
    return file.ResName == photo.ImageName() || file.ResName == photo.LoopVideoName() ||
           file.ResName == photo.CompleteVideoName();
}

bool PhotoInfo::IsFor(const QelDownloadResData& file, const std::string& url, ResType type)
{
    // An empty url matches nothing, so a view without one does not react to a file whose name is
    // empty too.
    return !url.empty() && file.PhotoId == -1 && file.DownLoadType == type && file.ResName == url;
}

void PhotoInfo::Show(Engine::Text* text, const QelPhotoData* photo)
{
    const bool isWanted = QelGMService::Instance().IsShowPhotoInfo();
    // The wish is read only here, so a text changes its visibility at the next Show, not at the
    // moment the setting changes.
    text->GetNode()->SetActive(isWanted);
    if (!isWanted)
        return;
    if (!photo)
        return text->SetText("Error PhotoData = null");
    const QelPhotoSeriesInfo* series = photo->GetPhotoSeriesInfo();
    const QelPhotoMainData* chapter = photo->GetPhotoMainData();
    // A photograph without a series or chapter is still described, with an empty name and a
    // LevelId of -1.
    text->SetText(
        Engine::Format("ID:{0}\nImgName:{1}\nLoopName:{2}\nLoopName:{3}\n L:{4}\n S:{5}\n VLoop:{6}\n VComp:{7}\n"
                       " SeriesName:{8}\n LevelId:{9}\n SeriesId:{10}",
                       photo->PhotoInfoId(), photo->ImageName(), photo->LoopVideoName(), photo->CompleteVideoName(),
                       photo->IsResExistImage(true), photo->IsResExistImage(false), photo->IsResExistVideo(true),
                       photo->IsResExistVideo(false), series ? series->Name : "", chapter ? chapter->Info->Id() : -1,
                       photo->SeriesId()));
}

}
