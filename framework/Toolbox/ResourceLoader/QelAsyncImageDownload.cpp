/*
 * Fetches pictures by web address and hands them to the images that asked. An address has one job
 * at a time in mJobs, and later requests for it join that job. The job opens the PNG copy on the
 * disk or else downloads the picture, with the decoding and the files left to a worker. Finish
 * then takes the job out of the map and gives the new sprite to those still waiting.
 */
#include "framework/Toolbox/ResourceLoader/QelAsyncImageDownload.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "engine/scene/Node.h"
#include "engine/web/HttpClient.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

using namespace Engine;

static const RegisteredComponent<QelAsyncImageDownload> sRegistered("QelAsyncImageDownload");

// One picture on its way.
struct QelAsyncImageDownload::Job
{
    // Declared first, because the default of `copy` is computed from it.
    std::string address;
    std::filesystem::path copy = Folders::Persistent() / "ImageCache" / (Md5(address) + ".png");
    std::vector<Ref<Image>> images = {};   // that wait for it
    std::shared_ptr<Texture> texture = {}; // none after a failure

    void Open() { texture = Texture::FromPicture(Picture::Load(copy)); }
    void TakeIn(const std::string& bytes)
    {
        Picture picture = Picture::Decode(bytes, address);
        const std::string png = picture.EncodePng();
        texture = Texture::FromPicture(std::move(picture));
        Files::Write(copy, png);
    }
};

void QelAsyncImageDownload::SetAsyncImage(Text address, Image* image)
{
    // Leaves any earlier job, or a slower old answer would later replace the new picture.
    for (const auto& [other, job] : mJobs)
        std::erase(job->images, image);
    if (placeholder)
        image->SetSprite(placeholder);
    else
        image->SetSpriteName("Common/panel_inner");
    Load(address).images.emplace_back(image);
}

void QelAsyncImageDownload::DownloadImage(Text address)
{
    // This Job is a throwaway that only works out the path of the copy.
    if (!Files::Exists(Job{address}.copy))
        Load(address);
}

QelAsyncImageDownload::Job& QelAsyncImageDownload::Load(Text address)
{
    std::shared_ptr<Job>& job = mJobs[address];
    if (job)
        return *job;
    job = std::make_shared<Job>(Job{address});
    if (Files::Exists(job->copy))
        LoadLocalImage(job);
    else
        LoadNetworkImage(job);
    return *job;
}

void QelAsyncImageDownload::LoadNetworkImage(const std::shared_ptr<Job>& job)
{
    QelDebug::LogD("downloading new image :" + job->copy.string());
    const auto onAnswer = [this, job](const HttpAnswer& answer) {
        if (!answer.IsOk())
            return Finish(*job);
        Workers::Run([job, bytes = answer.bytes] { job->TakeIn(bytes); }, {this, [this, job] { Finish(*job); }});
    };
    HttpClient::Send({.address = job->address}, {this, onAnswer});
}

void QelAsyncImageDownload::LoadLocalImage(const std::shared_ptr<Job>& job)
{
    QelDebug::LogD("getting local image: " + job->copy.string());
    // After a bad copy the download writes a new one over it and ends in Finish either way, so the
    // two never loop.
    const auto onOpened = [this, job] {
        if (job->texture)
            Finish(*job);
        else
            LoadNetworkImage(job); // the copy is damaged
    };
    Workers::Run([job] { job->Open(); }, {this, onOpened});
}

void QelAsyncImageDownload::Finish(const Job& job)
{
    // Done after a failure too, so that the next request tries afresh. The calling lambda still
    // holds the job, which keeps `job` valid past this line.
    mJobs.erase(job.address);
    if (!job.texture)
        return;
    sprite = Sprite::Whole(job.texture, job.address);
    for (Image* image : job.images) {
        if (image)
            image->SetSprite(sprite);
    }
}

}
