/*
 * Sends web requests on one worker thread and hands their answers back on the thread that calls
 * Update. A transfer is shared by both sides: Send notes it in the waiting list and queues it, the
 * worker runs it through curl and stores the answer, and Update matches that answer to its
 * callback by number. The mutex guards the queue, the answers and the open count; the waiting list
 * has no lock, so Send, Cancel, Update and Finish belong on one thread.
 */
#include "engine/web/HttpClient.h"

#include "engine/web/Transfer.h"

#include <algorithm>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

namespace Engine {

namespace {

// The thread on which all transfers run side by side.
class WebThread
{
public:
    WebThread()
    {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        mMulti = curl_multi_init();
        mThread = std::thread([this] { Work(); });
    }

    ~WebThread()
    {
        // The flag is set before the wake-up, so that the woken loop sees it and the join needn't
        // sit out the poll. Only after the join may this thread touch the running list.
        mIsEnding = true;
        curl_multi_wakeup(mMulti);
        mThread.join();
        for (const auto& transfer : mRunning)
            curl_multi_remove_handle(mMulti, transfer->Handle());
        mRunning.clear();
        curl_multi_cleanup(mMulti);
    }

    void Add(std::shared_ptr<Transfer> transfer)
    {
        {
            const std::lock_guard lock(mMutex);
            mNew.push_back(std::move(transfer));
            // Counted from here, not from the start of the transfer, so that Finish also waits for
            // queued ones.
            ++mOpen;
        }
        // A wake-up sent while the worker isn't polling makes its next poll return at once, so a
        // new transfer isn't left lying.
        WakeUp();
    }

    void WakeUp() { curl_multi_wakeup(mMulti); }

    std::map<int, HttpAnswer> TakeAnswers()
    {
        const std::lock_guard lock(mMutex);
        return std::exchange(mAnswers, {});
    }

    void Finish()
    {
        std::unique_lock lock(mMutex);
        // The answer is stored under the same lock that lowers the count, so at 0 all answers are
        // in place. Their callbacks still need an Update.
        mIdle.wait(lock, [this] { return mOpen == 0; });
    }

private:
    void Work()
    {
        while (!mIsEnding) {
            Begin();
            int running = 0;
            curl_multi_perform(mMulti, &running);
            int left = 0;
            while (const CURLMsg* message = curl_multi_info_read(mMulti, &left)) {
                // The result is passed by value, as curl's message doesn't outlive the removal of
                // its handle.
                if (message->msg == CURLMSG_DONE)
                    End(message->easy_handle, message->data.result);
            }
            DropCancelled();
            curl_multi_poll(mMulti, nullptr, 0, 1000, nullptr);
        }
    }

    void Begin()
    {
        std::vector<std::shared_ptr<Transfer>> fresh;
        {
            const std::lock_guard lock(mMutex);
            fresh.swap(mNew);
        }
        for (std::shared_ptr<Transfer>& transfer : fresh) {
            curl_multi_add_handle(mMulti, transfer->Handle());
            mRunning.push_back(std::move(transfer));
        }
    }

    void End(const CURL* handle, CURLcode result)
    {
        const auto place = std::find_if(mRunning.begin(), mRunning.end(),
                                        [handle](const auto& transfer) { return transfer->Handle() == handle; });
        // Keeps the transfer alive once it is erased from the list, since its handle and answer
        // are still needed.
        const std::shared_ptr<Transfer> transfer = *place;
        mRunning.erase(place);
        curl_multi_remove_handle(mMulti, transfer->Handle());
        HttpAnswer answer = transfer->Conclude(result);
        const std::lock_guard lock(mMutex);
        mAnswers.emplace(transfer->Number(), std::move(answer));
        --mOpen;
        mIdle.notify_all();
    }

    // Those that wait for a silent server never get to look at their own flag.
    void DropCancelled()
    {
        // Backwards, because End erases: if entry 1 of 0 to 2 goes, the old entry 2 moves to 1,
        // but has been looked at already.
        for (std::size_t i = mRunning.size(); i-- > 0;) {
            if (mRunning[i]->isCancelled)
                End(mRunning[i]->Handle(), CURLE_ABORTED_BY_CALLBACK);
        }
    }

    CURLM* mMulti = nullptr;
    std::vector<std::shared_ptr<Transfer>> mRunning; // the thread's own

    std::mutex mMutex;
    std::condition_variable mIdle;
    std::vector<std::shared_ptr<Transfer>> mNew;
    std::map<int, HttpAnswer> mAnswers;
    int mOpen = 0;
    std::atomic<bool> mIsEnding = false;
    std::thread mThread;
};

WebThread& TheThread()
{
    // Made at the first Send; the other calls return early while nothing waits, and so don't start
    // a thread.
    static WebThread thread;
    return thread;
}

// What the main thread knows of a request.
struct Waiting
{
    int number;
    std::shared_ptr<Transfer> transfer;
    HttpClient::Done done;
    HttpClient::Progress progress;
    std::int64_t reported = 0;
};

std::vector<Waiting> sWaiting;
int sLastNumber = 0;

std::vector<Waiting>::iterator FindWaiting(int number)
{
    return std::find_if(sWaiting.begin(), sWaiting.end(),
                        [number](const Waiting& waiting) { return waiting.number == number; });
}

void ReportProgress()
{
    // A callback may send or cancel requests, so nothing of the list is held while it runs.
    struct Report
    {
        int number;
        HttpClient::Progress progress;
        HttpProgress state;
    };
    std::vector<Report> reports;
    for (Waiting& waiting : sWaiting) {
        // Read once, so that the number compared, remembered and reported is the same.
        const std::int64_t received = waiting.transfer->received;
        if (!waiting.progress || received == waiting.reported)
            continue;
        waiting.reported = received;
        reports.push_back({waiting.number, waiting.progress, {received, waiting.transfer->total}});
    }
    for (const Report& report : reports) {
        // An earlier callback in this round may have cancelled this request.
        if (FindWaiting(report.number) != sWaiting.end())
            Guarded("progress of a web request", [&] { report.progress(report.state); });
    }
}

}

int HttpClient::Send(HttpRequest request, Done done, Progress progress)
{
    WebThread& thread = TheThread(); // first, as it sets the library up
    const int number = ++sLastNumber;
    auto transfer = std::make_shared<Transfer>(number, std::move(request));
    sWaiting.push_back({number, transfer, std::move(done), std::move(progress)});
    thread.Add(std::move(transfer));
    return number;
}

void HttpClient::Cancel(int number)
{
    const auto waiting = FindWaiting(number);
    if (waiting == sWaiting.end())
        return;
    // The worker holds its own reference, so the entry can go at once. With it goes the callback:
    // an answer that still arrives finds no entry and is dropped.
    waiting->transfer->isCancelled = true;
    sWaiting.erase(waiting);
    TheThread().WakeUp();
}

void HttpClient::Update()
{
    if (sWaiting.empty())
        return;
    ReportProgress();
    for (const auto& [number, answer] : TheThread().TakeAnswers()) {
        const auto waiting = FindWaiting(number);
        if (waiting == sWaiting.end())
            continue;
        // Taken out before the call, as the callback may send or cancel requests and so invalidate
        // the iterator.
        const Done done = std::move(waiting->done);
        sWaiting.erase(waiting);
        Guarded("answer of a web request", [&, &answer = answer] { done(answer); });
    }
}

void HttpClient::Finish()
{
    if (!sWaiting.empty())
        TheThread().Finish();
}

}
