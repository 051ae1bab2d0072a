#pragma once

#include <array>
#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Engine {

class MediaReader;

// A decoded sound: stereo, 44100 frames a second. Any number of voices of the mixer may play it at once, also while
// the rest of it is still being decoded.
class SoundClip
{
public:
    static constexpr int Rate = 44100;

    // Decodes the whole sound before it returns: for effects, and for callers on a worker.
    static std::shared_ptr<SoundClip> Load(const std::string& path);
    static std::shared_ptr<SoundClip> Load(const std::string& name, std::vector<std::uint8_t> bytes);
    // Returns at once and decodes on a thread of its own: for music and the sound track of a video.
    static std::shared_ptr<SoundClip> Stream(const std::string& path);

    SoundClip();
    ~SoundClip();
    SoundClip(const SoundClip&) = delete;
    SoundClip& operator=(const SoundClip&) = delete;

    // Frames that can be played by now; all of them once IsComplete().
    std::int64_t Length() const { return mLength.load(std::memory_order_acquire); }
    bool IsComplete() const { return mIsComplete.load(std::memory_order_acquire); }
    double Seconds() const { return static_cast<double>(Length()) / Rate; }
    // Returns when so many frames can be played, or all there are.
    void WaitFor(std::int64_t length) const;

    // Left and right sample of a frame below Length().
    const std::int16_t* Frame(std::int64_t index) const
    {
        return mBlocks[static_cast<std::size_t>(index / BlockLength)].get() + index % BlockLength * 2;
    }

    // Why the sound is missing or ends early; empty when all is well. Valid once IsComplete().
    const std::string& Error() const { return mError; }
    // Writes the error to the log, the first time only.
    void ReportError();

private:
    static constexpr std::int64_t BlockLength = 65536;
    static constexpr std::size_t MostBlocks = 256; // six minutes

    void Decode(MediaReader& reader);
    bool Append(const std::vector<std::int16_t>& samples);
    void Complete(const std::string& error);

    // Blocks never move once they are filled, so the mixer reads them without a lock.
    std::array<std::unique_ptr<std::int16_t[]>, MostBlocks> mBlocks;
    std::atomic<std::int64_t> mLength = 0;
    std::atomic<bool> mIsComplete = false;
    std::atomic<bool> mIsCancelled = false;
    std::string mError;
    bool mIsReported = false;
    mutable std::mutex mMutex;
    mutable std::condition_variable mGrown;
    std::thread mThread;
};

}
