/*
 * Passes logged errors to a reporter and writes all log entries to a file if asked. Listen runs
 * for each entry, writes it, and sends errors and exceptions to MakeReport, directly on the main
 * thread or by way of the workers from any other. The state is shared by the whole program, and
 * LogMessageReceived must be called on the main thread, since it remembers its caller's thread as
 * that one.
 */
#include "framework/Util/QelLogHelper.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "framework/Util/QelString.h"

#include <ctime>
#include <fstream>
#include <thread>

namespace Qel {

namespace {

QelLogHelper::Report sReport;
std::ofstream sFile;
std::thread::id sMainThread;
// Set while a report is made, so that an error logged by the reporter doesn't lead back into it. A
// plain bool is enough because it is only touched on the main thread.
bool sIsReporting = false;

void OpenFile()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    char time[32];
    std::strftime(time, sizeof time, "%Y-%m-%d-%H-%M-%S", &local);
    const auto path = Engine::Folders::Persistent() / ("Lumara_Log_" + std::string(time) + ".txt");
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    sFile.open(path);
    if (!sFile)
        Engine::LogWarning("no log file can be written at " + path.string());
}

// On the main thread. Whoever reports may log errors, which aren't reported again.
void MakeReport(std::string_view message, const std::string& stack)
{
    if (sIsReporting)
        return;
    sIsReporting = true;
    const auto [name, reason] = QelString::GetMessageParts(message);
    Engine::Guarded("crash report", [&, &name = name, &reason = reason] { sReport(name, reason, stack); });
    sIsReporting = false;
}

void Listen(Engine::LogKind kind, std::string_view message, std::string_view stack)
{
    // std::endl flushes after every entry, so the last lines before a crash aren't left in the
    // stream's buffer.
    if (sFile.is_open())
        sFile << message << '\n' << stack << std::endl;
    if (kind != Engine::LogKind::Error && kind != Engine::LogKind::Exception)
        return;
    if (std::this_thread::get_id() == sMainThread)
        return MakeReport(message, std::string(stack));
    // The job itself is empty; only the action that follows it matters. It owns copies of both
    // texts, as the views needn't outlive this call.
    Engine::Workers::Run([] {}, Engine::Action::Unowned([text = std::string(message), trace = std::string(stack)] {
                             MakeReport(text, trace);
                         }));
}

}

void QelLogHelper::LogMessageReceived(Report report, bool writesFile)
{
    sReport = std::move(report);
    sMainThread = std::this_thread::get_id();
    // A file once open stays in use, even if a later call passes false.
    if (writesFile && !sFile.is_open())
        OpenFile();
    // A static is initialized once, so further calls don't add a second listener. The reporter and
    // thread are set before it, as Listen needs both.
    static const int listener = Engine::AddLogListener(&Listen);
    (void)listener;
}

}
