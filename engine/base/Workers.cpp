/*
 * Keeps a few threads that take jobs from one queue, and holds each follow-up until the main
 * thread asks for it. Run queues a job, a worker does it and files its follow-up under the job's
 * number, and Update runs what has been filed. One mutex guards the queue, the results and the
 * counters; jobs and follow-ups run outside it.
 */
#include "engine/base/Workers.h"

#include <SDL2/SDL_thread.h>
#include <algorithm>
#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <openssl/crypto.h>
#include <thread>

namespace Engine {

namespace {

class Pool
{
public:
    Pool()
    {
        // Before the threads, so that it outlives them. Asked for nothing, it would do nothing.
        OPENSSL_init_crypto(OPENSSL_INIT_ADD_ALL_DIGESTS, nullptr);
        // One core is left to the main thread: 8 cores give 4 workers, 3 give 2, and an unknown
        // count, reported as 0, still gives 1.
        const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1;
        for (unsigned i = 0; i < count; ++i)
            mThreads.emplace_back([this] { Work(); });
    }

    ~Pool()
    {
        {
            const std::lock_guard lock(mMutex);
            mIsEnding = true;
        }
        mWakeUp.notify_all();
        for (std::thread& thread : mThreads)
            thread.join();
    }

    void Add(std::function<void()> job, Action then)
    {
        {
            const std::lock_guard lock(mMutex);
            mWaiting.push_back({++mLastNumber, std::move(job), std::move(then)});
        }
        mWakeUp.notify_one();
    }

    void HandBack()
    {
        // Sorted by number, but only among what is finished now: if job 2 ends a frame before job
        // 1, its follow-up runs first. Swapping the map out lets a follow-up call Run without
        // locking the mutex twice.
        std::map<int, Action> done;
        {
            const std::lock_guard lock(mMutex);
            done.swap(mDone);
        }
        for (const auto& [number, then] : done)
            Guarded("after background work", then);
    }

    void Finish()
    {
        std::unique_lock lock(mMutex);
        // Follow-ups are not run here; they wait in mDone for the next Update.
        mIdle.wait(lock, [this] { return mWaiting.empty() && mRunning == 0; });
    }

private:
    struct Job
    {
        int number;
        std::function<void()> work;
        Action then;
    };

    void Work()
    {
        std::unique_lock lock(mMutex);
        for (;;) {
            mWakeUp.wait(lock, [this] { return mIsEnding || !mWaiting.empty(); });
            // Jobs still waiting at the end are dropped, not run.
            if (mIsEnding)
                return SDL_TLSCleanup(); // the texts of errors in pictures that this thread decoded
            Job job = std::move(mWaiting.front());
            mWaiting.pop_front();
            ++mRunning;
            lock.unlock();
            Guarded("background work", job.work);
            job.work = nullptr; // whatever it holds is released here, not on the main thread
            lock.lock();
            // Filed under the same lock that lowers mRunning, so whoever Finish wakes finds every
            // result in place.
            mDone.emplace(job.number, std::move(job.then));
            --mRunning;
            mIdle.notify_all();
        }
    }

    std::mutex mMutex;
    std::condition_variable mWakeUp, mIdle;
    std::deque<Job> mWaiting;
    std::map<int, Action> mDone;
    std::vector<std::thread> mThreads;
    int mLastNumber = 0, mRunning = 0;
    bool mIsEnding = false;
};

Pool& ThePool()
{
    static Pool pool;
    return pool;
}

}

void Workers::Run(std::function<void()> job, Action then)
{
    ThePool().Add(std::move(job), std::move(then));
}

void Workers::Update()
{
    ThePool().HandBack();
}

void Workers::Finish()
{
    ThePool().Finish();
}

}
