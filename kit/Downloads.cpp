/*
 * Fetches files over HTTP onto the disk and queues an event for each step. Add fills a record that
 * its callbacks share and starts the request; their byte counts run into one sum, from which
 * Update works out the speed.
 */
#include "kit/Downloads.h"

#include "engine/web/HttpClient.h"

namespace Kit {

using namespace Engine;

int Downloads::Add(std::string path, std::string address, Value userData)
{
    const auto download = std::make_shared<Download>(
        Download{++mLastSerialId, std::move(path), std::move(address), 0, 0, {}, std::move(userData)});
    DownloadStart::Fire(this, *download);

    // `received` is the total for this file, so only its growth joins the sum: 300 after 100 adds
    // 200.
    const auto advance = [this, download](std::int64_t received) {
        mReceived += received - download->currentLength;
        download->currentLength = received;
    };
    const auto update = [this, download, advance](const HttpProgress& progress) {
        advance(progress.received);
        download->totalLength = progress.total;
        DownloadUpdate::Fire(this, *download);
    };
    const auto end = [this, download, advance](const HttpAnswer& answer) {
        download->message = answer.error;
        if (!answer.IsOk())
            return DownloadFailure::Fire(this, *download);
        download->totalLength = std::int64_t(std::filesystem::file_size(download->path));
        // Adds what came after the last progress report.
        advance(download->totalLength);
        DownloadSuccess::Fire(this, *download);
    };
    constexpr std::size_t Largest = 256 << 20;
    HttpClient::Send({.address = download->address, .limit = Largest, .file = download->path}, {this, end},
                     {this, update});
    return download->serialId;
}

void Downloads::Update(float, float realSeconds)
{
    mMeasured += realSeconds;
    if (mMeasured < 1)
        return;
    // Averaged over a second or more: 3000 bytes in 1.5 seconds give 2000.
    mSpeed = float(mReceived) / mMeasured;
    mReceived = 0;
    mMeasured = 0;
}

}
