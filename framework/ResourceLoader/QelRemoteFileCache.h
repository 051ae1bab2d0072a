#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/OrderedMap.h"
#include "framework/ResourceLoader/QelOpenedFile.h"

#include <map>
#include <optional>

namespace Qel {

class QelFileCipher;

// Fetches files of the resource server and keeps them on the phone, encrypted as they came. The server's manifest says
// which copies are still good; a file that is cut, damaged or not the listed one is neither shown nor kept.
//
// An address without http is a file that was delivered with the game, below its modules. It needs no server, and stands
// in for the server's file of the same name where that can't be had. An address that ends in "#320" means a picture for
// a place so many pixels wide, which takes a fraction of the memory.
class QelRemoteFileCache : public Engine::Object
{
public:
    using Kind = QelOpenedFile::Kind;
    using Done = Engine::Delegate<void(const QelOpenedFile* file)>; // none after a failure

    enum class DebugLevel
    {
        Trace = -1,
        Log,
        Warning,
        Error,
        Exception,
        None
    };

    DebugLevel debugLevel = DebugLevel::Warning; // what is less than this isn't logged
    bool useMemoryCache = true;                  // keep for a while what nobody shows any more
    bool useDiskCache = true;                    // keep copies, and read them
    std::filesystem::path diskSaveLocation;
    std::string deliveredFolder; // below the modules: what the game came with of the files on the server
    float timeout = 30;          // seconds for which a download may stand still
    std::string resourceVersion = "1.0.0";

    // Reads what is known of the copies, then the manifest, in the background. Without one every copy is good.
    void Init(const std::string& manifestAddress);
    void SetEncryptionKey(std::string salt, std::string password);

    bool DiskCacheContains(const std::string& address, Kind kind);
    // From the phone if it is there, else from the server.
    void Load(const std::string& address, Kind kind, Done done);
    // Only sees to it that the file is on the phone; what is answered can't be shown.
    void Download(const std::string& address, Kind kind, Done done);

    void SaveMD5(); // what is known of the copies

private:
    struct Job;

    void ReadMD5();
    void OnManifest(const std::string& text);
    bool CheckMD5(const std::string& address) const;
    std::filesystem::path PathOf(const std::string& address, Kind kind) const;
    void Fetch(const std::string& address, Kind kind, bool isWanted, Done done);
    bool HasCopy(const std::string& address, Kind kind);
    std::optional<std::filesystem::path> FindPackaged(const std::string& address) const;
    void OpenCopy(const std::shared_ptr<Job>& job);
    void FetchAnew(const std::shared_ptr<Job>& job);
    void OpenPackaged(const std::shared_ptr<Job>& job);
    void FetchFromServer(const std::shared_ptr<Job>& job);
    void OnFetched(const Job& job);

    std::shared_ptr<const QelFileCipher> mCipher;
    Engine::OrderedMap<std::string, std::string> RemoteDicFilesMd5;  // as the manifest has them
    Engine::OrderedMap<std::string, std::string> CurrentDicFilesMd5; // of the copies
    bool mIsMD5Changed = false;
    std::map<std::filesystem::path, std::vector<std::shared_ptr<Job>>> mFetched; // those that wait for a file
    std::string mServerFolder;                                                   // in which the manifest lies
    int mManifestRequest = 0;
};

}
