/*
 * Checks that reports on task progress wait for the next frame and then arrive in the order in
 * which they were made. The listener writes each report into one string, as the task's number with
 * either the amount added or the word "broken" for a reset.
 */
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;

class QelTaskServiceTest : public PlayedGame
{
};

TEST_F(QelTaskServiceTest, ReportsArriveInOrderAfterTheirFrame)
{
    std::string heard;
    // Declared after the string it writes to, so the listener goes first when the test ends.
    Engine::Scope listener;
    const auto onReport = [&heard](Engine::Object*, Kit::EventArgs& e) {
        const auto data = static_cast<Qel::QelEventArgs&>(e).UserData.As<TaskProgData>();
        heard += std::to_string(int(data.TaskType));
        heard += data.ProgressReset ? " broken, " : " +" + std::to_string(data.AddCount) + ", ";
    };
    Qel::QelNotification::AddNotification(Task_EventId, {&listener, onReport});
    QelTaskService& tasks = QelTaskService::Instance();
    tasks.AddTaskProgress(CommonTaskType::Task_Match_Amout, 3);
    tasks.TaskProgressInit(CommonTaskType::Task_ContinuousSuccess);
    // Neither 0 nor a negative amount may be reported, so no coins appear in the expected text.
    tasks.AddTaskProgress(CommonTaskType::Task_Obtain_Coin_Amout, 0);
    tasks.AddTaskProgress(CommonTaskType::Task_Obtain_Coin_Amout, -50);
    tasks.AddTaskProgress(CommonTaskType::Task_Pay, 1);
    EXPECT_EQ(heard, "");
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(heard, "12 +3, 2 broken, 1 +1, ");
}
