/*
 * Starts downloads through the game's download component and passes its events on to the callback
 * of the one concerned. InitData subscribes Tell to the four kinds of event, and without it no
 * callback is reached. AddDownload files each request under its serial id; Tell looks it up there,
 * updates its lengths and drops it at the end.
 */
#include "framework/Toolbox/ResourceLoader/QelDownloadService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelFileUtils.h"

namespace Qel {

template <class Event>
void QelDownloadService::Listen(CallBackStatus status)
{
    // The cast holds because the handler is registered under the id of that same Event.
    const auto tell = [this, status](Engine::Object*, Kit::EventArgs& e) { Tell(status, static_cast<Event&>(e)); };
    QelNotification::AddNotification(Event::EventId(), {this, tell});
}

void QelDownloadService::InitData()
{
    Listen<Kit::DownloadStart>(CallBackStatus::CALL_START);
    Listen<Kit::DownloadUpdate>(CallBackStatus::CALL_UPDATE);
    Listen<Kit::DownloadSuccess>(CallBackStatus::CALL_SUCCESS);
    Listen<Kit::DownloadFailure>(CallBackStatus::CALL_FALIED);
}

void QelDownloadService::AddDownload(const std::string& downloadPath, const std::string& fileName,
                                     const std::string& downloadUri, Engine::Value userData,
                                     decltype(DownloadData::Action) action)
{
    const std::string path = QelFileUtils::GetCustomPath(downloadPath) + fileName;
    QelDebug::LogD("path=" + path);
    // The id is known only once Add has returned, and it is the key by which Tell finds the
    // action.
    const int serialId = QelGameEntryBase::Download->Add(path, downloadUri, std::move(userData));
    mDictionary[serialId] = {serialId, downloadUri, path, 0, 0, std::move(action)};
}

// Others download too, and those aren't in the dictionary.
void QelDownloadService::Tell(CallBackStatus status, const Kit::Download& download)
{
    const auto place = mDictionary.find(download.serialId);
    if (place == mDictionary.end())
        return;
    if (!download.message.empty())
        QelDebug::LogD("Download failure, download serial id '{0}', download path '{1}', download uri '{2}', error "
                       "message '{3}'.",
                       download.serialId, download.path, download.address, download.message);
    place->second.CurrentLength = download.currentLength;
    place->second.TotalLength = download.totalLength;
    if (status == CallBackStatus::CALL_SUCCESS)
        QelDebug::LogD("DownloadSuccess=" + download.address);
    // A copy, because the entry is erased before the action runs. The action may thus add further
    // downloads, and no later event with this id reaches it.
    const DownloadData data = place->second;
    if (status == CallBackStatus::CALL_SUCCESS || status == CallBackStatus::CALL_FALIED)
        mDictionary.erase(place);
    data.Action(status, data);
}

}
