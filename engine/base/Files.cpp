#include "engine/base/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <mutex>
#include <stdexcept>
#include <unistd.h>

namespace Engine {

namespace {

[[noreturn]] void Fail(const std::filesystem::path& path, const char* what, int reason = errno)
{
    throw std::runtime_error(path.string() + " can't be " + what + ": " + std::strerror(reason));
}

bool WriteAll(int file, std::string_view bytes)
{
    while (!bytes.empty()) {
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR)
            return false;
        bytes.remove_prefix(std::size_t(std::max<ssize_t>(written, 0)));
    }
    return true;
}

// Without this a file that was moved into place may be gone after a power cut.
void FlushFolder(const std::filesystem::path& folder)
{
    const int file = ::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0)
        return;
    ::fsync(file);
    ::close(file);
}

void Replace(const std::filesystem::path& path, std::string_view bytes, bool isFlushed)
{
    if (path.has_parent_path())
        std::filesystem::create_directories(path.parent_path());
    const std::filesystem::path fresh = path.string() + ".new";
    // Of a run that was killed; or a link, through which we would write somewhere else.
    ::unlink(fresh.c_str());
    const int file = ::open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0644);
    if (file < 0)
        Fail(fresh, "written");
    const int reason = WriteAll(file, bytes) && (!isFlushed || ::fsync(file) == 0) ? 0 : errno;
    ::close(file);
    if (reason != 0) {
        Files::Remove(fresh);
        Fail(fresh, "written", reason);
    }
    std::filesystem::rename(fresh, path);
}

std::filesystem::path sPersistent = std::filesystem::current_path() / "data";
std::vector<std::filesystem::path> sRoots;
AssetRoots::Newer sNewer;
std::mutex sNewerLock; // workers look things up while it changes

}

std::string Files::Read(const std::filesystem::path& path)
{
    if (std::error_code error; std::filesystem::is_directory(path, error))
        Fail(path, "read", EISDIR);
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file)
        Fail(path, "read");
    std::string bytes(std::size_t(std::max<std::streamoff>(file.tellg(), 0)), '\0');
    file.seekg(0);
    file.read(bytes.data(), std::streamsize(bytes.size()));
    if (file.bad())
        Fail(path, "read");
    bytes.resize(std::size_t(file.gcount())); // what the system tells about itself is shorter than it claims to be
    return bytes;
}

void Files::Write(const std::filesystem::path& path, std::string_view bytes)
{
    Replace(path, bytes, true);
    FlushFolder(path.parent_path());
}

void Files::WriteSoon(const std::filesystem::path& path, std::string_view bytes)
{
    Replace(path, bytes, false);
}

void Files::Flush(const std::filesystem::path& path)
{
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        Fail(path, "flushed");
    const int reason = ::fsync(file) == 0 ? 0 : errno;
    ::close(file);
    if (reason != 0)
        Fail(path, "flushed", reason);
    FlushFolder(path.parent_path());
}

bool Files::Exists(const std::filesystem::path& path)
{
    std::error_code error;
    return std::filesystem::is_regular_file(path, error);
}

void Files::Remove(const std::filesystem::path& path)
{
    std::error_code error;
    std::filesystem::remove(path, error);
}

void Files::KeepNewest(const std::filesystem::path& folder, std::uintmax_t mostBytes)
{
    struct File
    {
        std::filesystem::file_time_type time;
        std::uintmax_t size;
        std::filesystem::path path;
    };
    std::vector<File> files;
    std::error_code error; // somebody else may remove some meanwhile
    std::filesystem::recursive_directory_iterator entry(folder, error);
    for (; !error && entry != std::filesystem::recursive_directory_iterator(); entry.increment(error)) {
        std::error_code gone;
        const File file{entry->last_write_time(gone), entry->file_size(gone), entry->path()};
        if (!gone)
            files.push_back(file);
    }
    std::ranges::sort(files, std::greater(), &File::time);
    std::uintmax_t sum = 0;
    for (const File& file : files) {
        sum += file.size;
        if (sum > mostBytes)
            Remove(file.path);
    }
}

void Files::Touch(const std::filesystem::path& path)
{
    std::error_code error;
    std::filesystem::last_write_time(path, std::filesystem::file_time_type::clock::now(), error);
}

std::vector<std::string> Files::List(const std::filesystem::path& folder)
{
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
        if (entry.is_regular_file())
            names.push_back(entry.path().filename().string());
    }
    std::sort(names.begin(), names.end());
    return names;
}

const std::filesystem::path& Folders::Persistent()
{
    return sPersistent;
}

std::filesystem::path Folders::Temporary()
{
    return sPersistent / "Temporary"; // the computer's own belongs to all its users
}

std::filesystem::path Folders::ReadOnly()
{
    return sRoots.empty() ? std::filesystem::current_path() : sRoots.front();
}

void Folders::SetPersistent(std::filesystem::path folder)
{
    sPersistent = std::move(folder);
}

void AssetRoots::Add(std::filesystem::path root)
{
    if (std::find(sRoots.begin(), sRoots.end(), root) == sRoots.end())
        sRoots.push_back(std::move(root));
}

void AssetRoots::SetNewer(Newer files)
{
    const std::lock_guard lock(sNewerLock);
    sNewer.swap(files);
}

std::optional<std::filesystem::path> AssetRoots::Find(std::string_view path)
{
    {
        const std::lock_guard lock(sNewerLock);
        if (const auto file = sNewer.find(std::string(path)); file != sNewer.end())
            return file->second;
    }
    return FindDelivered(path);
}

std::optional<std::filesystem::path> AssetRoots::FindDelivered(std::string_view path)
{
    const std::filesystem::path logical(path);
    if (logical.is_absolute() || std::find(logical.begin(), logical.end(), "..") != logical.end())
        return std::nullopt;
    for (const std::filesystem::path& root : sRoots) {
        std::error_code error;
        const std::filesystem::path file = root / logical; // or a folder, where a slash ends the path
        if (path.ends_with('/') ? std::filesystem::is_directory(file, error) : Files::Exists(file))
            return file;
    }
    return std::nullopt;
}

}
