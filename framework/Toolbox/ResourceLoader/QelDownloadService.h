#pragma once

#include "framework/Definition/Enums.h"
#include "framework/Factory/QelInstance.h"
#include "kit/Downloads.h"

#include <map>

namespace Qel {

// One download and how far it is.
struct DownloadData
{
    int SerialId = 0;
    std::string DownloadUri, DownloadPath;           // from where, and the file that it becomes
    std::int64_t TotalLength = 0, CurrentLength = 0; // in bytes; the total is 0 until the server has told
    Engine::Delegate<void(CallBackStatus, const DownloadData&)> Action;
};

// Downloads files, each with a callback of its own: CALL_START, CALL_UPDATE now and then, and at the end CALL_SUCCESS
// or CALL_FALIED.
//
//     QelDownloadService::Instance().AddDownload("Maps", "7.map", address, {}, {this, &MapForm::OnMap});
class QelDownloadService : public QelInstance<QelDownloadService>
{
public:
    // Into a folder below that of the player's data.
    void AddDownload(const std::string& downloadPath, const std::string& fileName, const std::string& downloadUri,
                     Engine::Value userData, decltype(DownloadData::Action) action);

    void InitData() override;

private:
    template <class Event>
    void Listen(CallBackStatus status);
    void Tell(CallBackStatus status, const Kit::Download& download);

    std::map<int, DownloadData> mDictionary; // by serial id
};

}
