/*
 * Checks which log calls get through, how stack frames are turned into links, and how errors reach
 * a reporter and a file. The fixture listens to the log and collects its lines in mLines. The
 * listener and the switch are global, so TearDown removes the one and resets the other before the
 * next test.
 */
#include "framework/Util/QelDebug.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "framework/Util/QelLogHelper.h"
#include "tests/framework/FreshGame.h"

#include <fstream>
#include <sstream>

using namespace Qel;

class QelDebugTest : public FreshGame
{
protected:
    void SetUp() override
    {
        FreshGame::SetUp();
        mListener = Engine::AddLogListener([this](Engine::LogKind kind, std::string_view message, std::string_view) {
            mLines.emplace_back(kind, message);
        });
    }
    void TearDown() override
    {
        Engine::RemoveLogListener(mListener);
        QelDebug::SetSwitch({});
        FreshGame::TearDown();
    }

    int mListener = 0;
    std::vector<std::pair<Engine::LogKind, std::string>> mLines;
};

TEST_F(QelDebugTest, MostLinesAreQuietUntilLoggingIsSwitchedOn)
{
    const auto writeAll = [] {
        QelDebug::Log("a");
        QelDebug::LogD("{0} of {1}", 3, "six");
        QelDebug::LogWarning("b");
        QelDebug::LogE("c");
        QelDebug::Error("d");
        QelDebug::LogError("e");
    };
    using Line = std::pair<Engine::LogKind, std::string>;
    // Without the switch only Error and LogError get through, and LogError's line arrives as mere
    // information. The mark in front and the blank lines behind are added to each message.
    const Line error{Engine::LogKind::Error, ">> d \n \n"}, information{Engine::LogKind::Info, ">> e \n \n"};
    writeAll();
    EXPECT_EQ(mLines, (std::vector<Line>{error, information}));

    mLines.clear();
    // The switch is a function that gives the answer, not a stored flag. Once it says yes, each of
    // the six calls writes one line.
    QelDebug::SetSwitch(Engine::Delegate<bool()>::Unowned([] { return true; }));
    writeAll();
    ASSERT_EQ(mLines.size(), 6u);
    EXPECT_EQ(mLines[1], Line(Engine::LogKind::Info, ">> 3 of six \n \n"));
    EXPECT_EQ(QelDebug::GetMessage("{0} of {1", 3), "{0} of {1"); // a broken pattern is written as it is
}

TEST_F(QelDebugTest, FramesLinkToTheirSource)
{
    // Path and line number are taken from what follows "(at ", divided at the colon. A frame
    // without that part comes back unchanged.
    EXPECT_EQ(QelDebug::GetRealFileName("Board.Drop () (at Scripts/Board2.cpp:42)"),
              "Board.Drop () (at <a href=\"Scripts/Board2.cpp\" line=\"42\">Scripts/Board2.cpp:42</a>)");
    EXPECT_EQ(QelDebug::GetRealFileName("Board.Drop ()"), "Board.Drop ()");
    // The 2 in the file name and the bracket at the end must not get into the number.
    EXPECT_EQ(QelDebug::LogFileNameToFileLine("Board2.cpp:42)"), 42);
    EXPECT_EQ(QelDebug::ParseFileLineStartIndex("Board"), -1);
    // The result is the index where the line number starts: 0 if the text is nothing else, -1 if
    // there is none.
    EXPECT_EQ(QelDebug::ParseFileLineStartIndex("42"), 0);
}

TEST_F(QelDebugTest, ErrorsAreReportedOnceOnTheMainThreadAndWrittenToTheFile)
{
    struct Reporter : Engine::Object
    {
        void Report(const std::string& name, const std::string& reason, const std::string&)
        {
            reports.push_back(name + "/" + reason);
            QelDebug::Error("reported"); // reaches no listener, or this would never end
        }
        std::vector<std::string> reports;
    } reporter;

    const std::filesystem::path folder = Engine::Folders::Persistent();
    Engine::Folders::SetPersistent("/dev/null/nowhere"); // where no file can be written the game goes on without one
    QelLogHelper::LogMessageReceived({&reporter, &Reporter::Report}, true);
    Engine::Folders::SetPersistent(folder);
    // The reporter has now been handed over twice, yet the error below may reach it only once.
    QelLogHelper::LogMessageReceived({&reporter, &Reporter::Report}, true);
    Engine::LogError("IndexError: out of range: 7");
    Engine::LogWarning("not reported");
    // What stands before the first colon becomes the name, and the rest is the reason, even with
    // another colon in it. The warning isn't reported.
    EXPECT_EQ(reporter.reports, std::vector<std::string>{"IndexError/out of range: 7"});
    Engine::Workers::Run([] { Engine::LogError("from afar"); }, {});
    Engine::Workers::Finish();
    // The worker is done, but its error still waits: reports are made on the main thread, during
    // Update. A message without a name in front is reported as an "Exception".
    EXPECT_EQ(reporter.reports.size(), 1u);
    Engine::Workers::Update();
    Engine::Workers::Finish();
    Engine::Workers::Update();
    EXPECT_EQ(reporter.reports.back(), "Exception/from afar");

    std::stringstream written;
    for (const auto& file : std::filesystem::directory_iterator(Engine::Folders::Persistent()))
        written << std::ifstream(file.path()).rdbuf();
    // The file receives warnings too, not only what the reporter is told. Its name isn't needed,
    // since the test reads whatever lies in the folder.
    EXPECT_NE(written.str().find("not reported"), std::string::npos);
}
