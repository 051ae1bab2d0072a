#pragma once

#include "engine/draw/Image.h"
#include "framework/Factory/QelSceneSingleton.h"

#include <map>

namespace Qel {

// Shows pictures from any web address, and keeps them on the phone as PNG files. What lies on the game's own resource
// server comes by the QelResourceLoaderComponent.
//
//     QelAsyncImageDownload::Instance().SetAsyncImage(friend.pictureUrl, mHead);
class QelAsyncImageDownload : public QelSceneSingleton<QelAsyncImageDownload>
{
public:
    using Text = const std::string&;

    static constexpr const char* NodeName = "AsyncImageLoad";
    static QelAsyncImageDownload& GetInstance() { return Instance(); }

    Engine::SpritePtr placeholder; // while a picture is on its way, and after a failure; a plain panel unless set
    Engine::SpritePtr sprite;      // what came last

    // An image shows what it was asked for last, whatever arrives when.
    void SetAsyncImage(Text address, Engine::Image* image);
    // Only keeps the picture, for later.
    void DownloadImage(Text address);

private:
    struct Job;

    Job& Load(Text address);
    void LoadNetworkImage(const std::shared_ptr<Job>& job);
    void LoadLocalImage(const std::shared_ptr<Job>& job);
    void Finish(const Job& job);

    std::map<std::string, std::shared_ptr<Job>> mJobs; // by address
};

}
