#pragma once

#include "engine/base/Ref.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "framework/Platform/QelGallery.h"

namespace Lumara {

class QelPhotoData;
struct QelPhotoStorageData;

// Saves photographs of the album to the phone's gallery: the picture for an advertisement or as a member, the two
// videos for diamonds. What can't be saved is paid back, and the player reads what came of it.
class PhotoSaver : public Engine::Object
{
public:
    void DownloadImage(QelPhotoStorageData& record, Engine::SpritePtr picture);
    // The player only names who asks for the videos; it plays nothing.
    void DownloadVideo(QelPhotoStorageData& record, Engine::Component* player);

    static bool IsPictureFree(); // for this member, as long as there are some left
    static int VideoPrice(const QelPhotoStorageData* record);

private:
    using Record = QelPhotoStorageData*; // stays where it is as long as the game runs

    Engine::Task<> AskForPicture(Record record, Engine::SpritePtr picture);
    Engine::Task<> StorePicture(Record record, Engine::SpritePtr picture, bool isForVideo);
    void CountPicture(QelPhotoStorageData& record);

    Engine::Task<> StoreVideos(Record record, Engine::Ref<Engine::Component> player);
    Engine::Task<bool> StartDownloadVideo(const QelPhotoData* photo, Engine::Ref<Engine::Component> player,
                                          bool isLoop);
    Engine::Task<std::string> LoadVideo(const QelPhotoData* photo, Engine::Ref<Engine::Component> player, bool isLoop);
    void PayForVideos(QelPhotoStorageData& record, int price, int count);
    void CountVideos();
};

}
