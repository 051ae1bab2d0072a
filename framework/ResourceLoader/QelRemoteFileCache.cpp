/*
 * Fetches pictures, sounds and videos by address from a copy on disk, the files delivered with the
 * game, or the server. Fetch makes a Job and picks the first source; the Job's slow steps run on
 * workers, and the continuations here choose the next step until Answer ends it. RemoteDicFilesMd5
 * holds the sums that the server lists, CurrentDicFilesMd5 those of the copies; a copy that
 * differs from its listed sum is fetched anew. SetEncryptionKey must come first, as copies and
 * downloads can't be opened without a cipher.
 */
#include "framework/ResourceLoader/QelRemoteFileCache.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/base/Workers.h"
#include "engine/web/HttpClient.h"
#include "framework/ResourceLoader/QelFileCipher.h"
#include "framework/ResourceLoader/QelResourceManifest.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"

#include <algorithm>
#include <array>

namespace Qel {

using Engine::Files;

namespace {

// All photographs that there are, and half as many again. What a server has left that moved, or what nobody looks at
// any more, makes room.
constexpr std::uintmax_t MostOnPhone = 384 << 20;

// What is known of the copies, as it is stored: two lists side by side.
struct CheckSums
{
    std::vector<std::string> keys, values;
    MEMBERS(CheckSums, keys, values)
};

std::filesystem::path CheckSumFile()
{
    return Engine::Folders::Persistent() / "GameMData.dat";
}

bool IsOnServer(const std::string& address)
{
    return address.starts_with("http://") || address.starts_with("https://");
}

// An address may end in a width: of "a.png#300" this gives "a.png", and WidthIn gives 300. Without
// a mark rfind returns npos, and the whole address stays.
std::string FileOf(const std::string& address)
{
    return address.substr(0, address.rfind('#'));
}

int WidthIn(const std::string& address) // 0 for all there is
{
    const std::size_t mark = address.rfind('#');
    return mark == std::string::npos ? 0 : Engine::ParseInt(address.substr(mark + 1)).value_or(0);
}

std::string LastPart(const std::string& address)
{
    const std::string name = address.substr(address.find_last_of("/\\") + 1);
    // Cuts from the front, so that the ending, such as ".mp4", survives.
    return name.substr(name.size() - std::min<std::size_t>(name.size(), 100)); // file names can't be of any length
}

void LogStage(const char* stage, const std::string& address)
{
    QelDebug::LogD(">>>> {0} : {1}", stage, address);
}

}

// One file on its way. The steps run on workers and report what fails instead of throwing.
struct QelRemoteFileCache::Job
{
    std::string address;
    Kind kind = Kind::Sprite;
    bool isWanted = true; // not only to be kept
    bool isKept = true;   // beyond this fetch
    bool isLogged = true;
    int width = 0;
    std::filesystem::path copy, fresh; // fresh until it has proved good
    std::shared_ptr<const QelFileCipher> cipher;
    std::string checkSum; // expected, if not empty; then that of the file
    QelOpenedFile file;
    bool isGood = false;
    bool isDelivered = false; // the game came with the very file that the server has
    Done done;

    // Ends the job. Null means failure. The pointer leads into the job and is sure to hold only
    // during the call; a file that was only to be kept may come with nothing opened in it.
    void Answer() const
    {
        LogStage(isGood ? "loaded" : "loaded error", address);
        done(isGood ? &file : nullptr);
        if (isGood)
            LogStage("loaded Consume", address);
        LogStage(isGood ? "loaded complete False" : "loaded complete True", address);
    }
    void Warn(const std::string& message) const
    {
        if (isLogged)
            Engine::LogWarning(address + ": " + message);
    }

    // Delivered files lie unencrypted, so they skip Decrypted, and a video is played from its own
    // place.
    void OpenPackaged(const std::filesystem::path& path)
    {
        Try([&] {
            if (!Files::Exists(path))
                throw std::runtime_error("there is no such file");
            if (kind == Kind::Video)
                file.video = path;
            else
                Open(Files::Read(path));
        });
    }
    void CompareWith(const std::filesystem::path& packaged, const std::string& listed)
    {
        // The list has the sums of encrypted files, so the plain one is encrypted first. This
        // works because the same key and vector turn the same bytes into the same result.
        isDelivered = cipher && Engine::Md5(cipher->Encrypt(Files::Read(packaged))) == listed;
    }
    void OpenCopy()
    {
        bool isDamaged = true;
        Try([&] {
            const std::string bytes = Decrypted(Files::Read(copy));
            isDamaged = kind != Kind::Video; // there may only be no room to unpack it
            Open(bytes);
        });
        if (isGood)
            Files::Touch(copy);
        else if (isDamaged)
            Files::Remove(copy);
    }
    void TakeIn()
    {
        Try([&] {
            // Must be read before Decrypted, which fills checkSum for unlisted files too.
            const bool isListed = !checkSum.empty(); // and needs no other proof
            const std::string bytes = Decrypted(Files::Read(fresh));
            if (kind == Kind::Video && !isListed)
                QelOpenedFile::CheckVideo(bytes, address);
            // An unlisted file is opened even if it is only to be kept, lest an error page sent in
            // its place be stored as good.
            if (isWanted || !isListed)
                Open(bytes);
            if (!isKept)
                return;
            // Renaming within one folder swaps the copy in one step: a reader gets the old file or
            // the new one, never half of either.
            std::filesystem::rename(fresh, copy);
            // Two levels up is diskSaveLocation, so all three kinds share the limit.
            Files::KeepNewest(copy.parent_path().parent_path(), MostOnPhone);
        });
        if (!isGood || !isKept)
            Files::Remove(fresh);
    }

private:
    // Sets isGood only if the step threw nothing, so a step must report failure by an exception;
    // leaving it early with a plain return counts as success.
    template <class F>
    void Try(F step)
    {
        try {
            step();
            isGood = true;
        } catch (const std::exception& error) {
            Warn(error.what());
        }
    }

    std::string Decrypted(const std::string& bytes)
    {
        // This is the sum of the encrypted bytes, as the server lists it. It stays in checkSum,
        // where WriteVideo and OnFetched need it.
        const std::string found = Engine::Md5(bytes);
        if (!checkSum.empty() && found != checkSum)
            throw std::runtime_error("the file isn't the one it should be");
        checkSum = found;
        std::optional<std::string> content = cipher ? cipher->Decrypt(bytes) : std::nullopt;
        if (!content)
            throw std::runtime_error("the file can't be decrypted");
        return std::move(*content);
    }

    void Open(const std::string& bytes)
    {
        if (kind == Kind::Sprite)
            file = QelOpenedFile::Picture(bytes, address, width);
        else if (kind == Kind::AudioClip)
            file = QelOpenedFile::Sound(bytes, address);
        else if (isWanted)
            WriteVideo(bytes);
    }

    // The name changes with the content, so that nobody plays an older version.
    void WriteVideo(const std::string& bytes)
    {
        // Address and sum both count: two videos called "clip.mp4" in different folders get
        // different names, of the form "_0123456789abcdef_clip.mp4".
        const std::string hash = Engine::Md5(address + checkSum).substr(0, 16);
        file.video = QelOpenedFile::VideoFolder() / Engine::Format("_{0}_{1}", hash, LastPart(address));
        // A file that is right already isn't written again, as a player may be reading it.
        if (!Files::Exists(file.video) || Files::Read(file.video) != bytes)
            Files::Write(file.video, bytes);
    }
};

void QelRemoteFileCache::SetEncryptionKey(std::string salt, std::string password)
{
    mCipher = std::make_shared<QelFileCipher>(std::move(salt), std::move(password));
    // The first use takes longer, and the first picture shouldn't wait for it.
    Engine::Workers::Run([cipher = mCipher] { cipher->Encrypt({}); }, {});
}

void QelRemoteFileCache::Init(const std::string& manifestAddress)
{
    // Reading looks for the copies through PathOf, so diskSaveLocation has to be set before Init.
    if (CurrentDicFilesMd5.IsEmpty())
        Engine::Guarded("the check sums of downloaded files", [this] { ReadMD5(); });
    Engine::HttpClient::Cancel(mManifestRequest); // of another server, which may take longer to answer
    // Everything up to the last slash: "a/b/list.json" gives "a/b/". It is set before the manifest
    // arrives, so that delivered files can be found at once.
    mServerFolder = manifestAddress.substr(0, manifestAddress.rfind('/') + 1);
    if (manifestAddress.empty())
        return;
    const auto warn = [this](const std::string& message) {
        if (debugLevel <= DebugLevel::Warning)
            QelDebug::LogW0(message);
    };
    if (!IsOnServer(manifestAddress))
        return warn("URL It must start with http:// or https://: " + manifestAddress);
    const auto onAnswer = [this, warn](const Engine::HttpAnswer& answer) {
        if (answer.IsOk())
            OnManifest(answer.bytes);
        else
            warn("request error: " + answer.error);
    };
    mManifestRequest = Engine::HttpClient::Send({.address = manifestAddress, .timeout = timeout}, {this, onAnswer});
}

void QelRemoteFileCache::OnManifest(const std::string& text)
{
    if (debugLevel <= DebugLevel::Log)
        QelDebug::LogD("data config：{0}", text);
    // Parsed before the old list is cleared, so a text that throws leaves the old one in force.
    const auto manifest = Engine::FromJson<QelResourceManifest>(text);
    resourceVersion = manifest.ResourceVersion;
    RemoteDicFilesMd5.Clear();
    // The key is the full address, as a job holds it. Sums are compared as texts, hence the small
    // letters.
    for (const QelResourceManifest::File& file : manifest.ResourcesList)
        RemoteDicFilesMd5[mServerFolder + file.Name] = Engine::ToLower(file.MD5);
}

void QelRemoteFileCache::ReadMD5()
{
    if (!Files::Exists(CheckSumFile()))
        return;
    const auto sums = Engine::FromJson<CheckSums>(Files::Read(CheckSumFile()));
    const auto hasCopy = [this](const std::string& address) {
        return std::ranges::any_of(std::array{Kind::Sprite, Kind::AudioClip, Kind::Video},
                                   [&](Kind kind) { return Files::Exists(PathOf(address, kind)); });
    };
    for (std::size_t i = 0; i < std::min(sums.keys.size(), sums.values.size()); ++i) {
        if (hasCopy(sums.keys[i])) // others have made room
            CurrentDicFilesMd5[sums.keys[i]] = Engine::ToLower(sums.values[i]);
    }
}

void QelRemoteFileCache::SaveMD5()
{
    // Clears the mark while asking, so a call without changes writes nothing.
    if (!std::exchange(mIsMD5Changed, false))
        return;
    CheckSums sums;
    for (const auto& [address, checkSum] : CurrentDicFilesMd5) {
        sums.keys.push_back(address);
        sums.values.push_back(checkSum);
    }
    Engine::Guarded("the check sums of downloaded files",
                    [&] { Files::WriteSoon(CheckSumFile(), Engine::ToJson(sums)); });
}

std::filesystem::path QelRemoteFileCache::PathOf(const std::string& address, Kind kind) const
{
    // Indexed by Kind, so the order must be that of the enum.
    constexpr const char* folders[] = {"_Sprite", "_AudioClip", "_Video"};
    std::string name = "_";
    name += Engine::Md5(address);
    return diskSaveLocation / folders[int(kind)] / name;
}

bool QelRemoteFileCache::CheckMD5(const std::string& address) const
{
    const std::string* listed = RemoteDicFilesMd5.Find(address);
    // An unlisted address, as before the manifest has come, passes with whatever copy there is.
    return !listed || *listed == CurrentDicFilesMd5.Get(address);
}

std::optional<std::filesystem::path> QelRemoteFileCache::FindPackaged(const std::string& address) const
{
    const bool isServers = IsOnServer(address) && address.starts_with(mServerFolder);
    // The server's folder is swapped for deliveredFolder, so "pics/x.jpg" under the one is sought
    // as "pics/x.jpg" under the other. Other addresses are looked up as they are.
    const std::string name = isServers ? deliveredFolder + address.substr(mServerFolder.size()) : address;
    return Engine::AssetRoots::Find(QelAssetUtility::GetModuleFullPathAsset(name));
}

// Says yes to a delivered file without comparing it with the list, so Load may still go to the
// server for a newer one.
bool QelRemoteFileCache::DiskCacheContains(const std::string& wanted, Kind kind)
{
    const std::string address = FileOf(wanted);
    return HasCopy(address, kind) || FindPackaged(address);
}

bool QelRemoteFileCache::HasCopy(const std::string& address, Kind kind)
{
    if (!IsOnServer(address))
        return false;
    const std::filesystem::path copy = PathOf(address, kind);
    if (!Files::Exists(copy))
        return false;
    if (!CurrentDicFilesMd5.Has(address)) { // the game ended before it was stored
        CurrentDicFilesMd5[address] = Engine::Md5(Files::Read(copy));
        mIsMD5Changed = true;
    }
    return CheckMD5(address);
}

void QelRemoteFileCache::Load(const std::string& address, Kind kind, Done done)
{
    Fetch(address, kind, true, std::move(done));
}

void QelRemoteFileCache::Download(const std::string& address, Kind kind, Done done)
{
    Fetch(address, kind, false, std::move(done));
}

void QelRemoteFileCache::Fetch(const std::string& wanted, Kind kind, bool isWanted, Done done)
{
    const std::string address = FileOf(wanted);
    auto job = std::make_shared<Job>();
    job->address = address;
    job->width = WidthIn(wanted);
    job->kind = kind;
    job->isWanted = isWanted;
    job->isKept = useDiskCache;
    job->isLogged = debugLevel <= DebugLevel::Warning;
    job->done = std::move(done);
    job->cipher = mCipher;
    job->copy = PathOf(address, kind);
    if (useDiskCache && HasCopy(address, kind))
        OpenCopy(job);
    else
        FetchAnew(job);
}

void QelRemoteFileCache::FetchAnew(const std::shared_ptr<Job>& job)
{
    const auto packaged = FindPackaged(job->address);
    // Points into the table, which a new manifest clears; the comparison on the worker therefore
    // takes its own copy of the sum.
    const std::string* listed = RemoteDicFilesMd5.Find(job->address);
    if (!IsOnServer(job->address) || (packaged && !listed))
        return OpenPackaged(job);
    if (!packaged)
        return FetchFromServer(job);
    // Most of what a server has came with the game, and nobody should wait or pay for it again.
    const auto compare = [job, path = *packaged, checkSum = *listed] { job->CompareWith(path, checkSum); };
    const auto then = [this, job] { job->isDelivered ? OpenPackaged(job) : FetchFromServer(job); };
    Engine::Workers::Run(compare, {this, then});
}

void QelRemoteFileCache::OpenPackaged(const std::shared_ptr<Job>& job)
{
    const std::filesystem::path path = FindPackaged(job->address).value_or(job->address);
    Engine::Workers::Run([job, path] { job->OpenPackaged(path); }, {this, [job] { job->Answer(); }});
}

void QelRemoteFileCache::OpenCopy(const std::shared_ptr<Job>& job)
{
    job->checkSum = CurrentDicFilesMd5.Get(job->address);
    const auto then = [this, job] {
        // A bad copy doesn't fail the request: the job goes on to the other sources before its
        // caller is answered.
        if (!job->isGood)
            return FetchAnew(job);
        LogStage("loaded disk", job->address);
        job->Answer();
    };
    LogStage("loading disk", job->address);
    Engine::Workers::Run([job] { job->OpenCopy(); }, {this, then});
}

// One file may be wanted for places of several sizes at once. It comes only once.
void QelRemoteFileCache::FetchFromServer(const std::shared_ptr<Job>& job)
{
    // The copy's path stands for address and kind but not width, so requests for different sizes
    // meet here. The first one fetches; the others wait for OnFetched.
    auto& jobs = mFetched[job->copy];
    jobs.push_back(job);
    if (jobs.size() > 1)
        return;
    job->fresh = job->copy;
    job->fresh += ".new";
    const auto onAnswer = [this, job](const Engine::HttpAnswer& answer) {
        if (!answer.IsOk()) {
            job->Warn(answer.error);
            return OnFetched(*job);
        }
        LogStage("loaded source", job->address);
        // Looked up now and not at the start, as a manifest may have come meanwhile. It also
        // replaces the sum that a failed OpenCopy left in the job.
        job->checkSum = RemoteDicFilesMd5.Get(job->address);
        Engine::Workers::Run([job] { job->TakeIn(); }, {this, [this, job] { OnFetched(*job); }});
    };
    LogStage("loading source", job->address);
    Engine::HttpClient::Send({.address = job->address, .timeout = timeout, .file = job->fresh}, {this, onAnswer});
}

void QelRemoteFileCache::OnFetched(const Job& job)
{
    if (job.isGood) {
        CurrentDicFilesMd5[job.address] = job.checkSum;
        mIsMD5Changed = true;
    }
    // If the server fails, a delivered file still serves, even one that differs from the list.
    const bool isPackaged = !job.isGood && FindPackaged(job.address);
    // Taken out before anybody is answered, so that a Load made from within done starts afresh
    // instead of joining a finished list. It also keeps the waiting jobs alive through the loop.
    const auto fetched = mFetched.extract(job.copy);
    // After a good fetch the job that made it answers directly; the others open the stored copy,
    // each at its own width.
    for (const std::shared_ptr<Job>& waiting : fetched.mapped()) {
        if (isPackaged)
            OpenPackaged(waiting);
        else
            waiting.get() == &job || !job.isGood ? waiting->Answer() : OpenCopy(waiting);
    }
}

}
