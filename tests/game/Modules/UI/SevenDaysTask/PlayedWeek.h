/*
 * Brings a game to the first day of a running task week and gives tests two ways through time:
 * leaving, which drops the services and reads the record again, and playing on, which keeps them
 * and lets frames run. Progress goes in through the task service, and results are read back from
 * the weekly service and its record.
 */
#pragma once

#include "engine/scene/Node.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

// A week of tasks that has begun, in a game that knows midnight; with a ViewTest, on its screens too.
template <class Game>
class WeekIn : public Game
{
protected:
    void SetUp() override
    {
        Game::SetUp();
        while (!Weekly().IsRunning())
            Lumara::QelPlayerService::Instance().LevelUp();
        Kit::Frame::Run(0.01f);
        mClock = Engine::Node::Create("Clock")->Add<Lumara::QelCommonTimeManager>();
    }

    // The player leaves, and comes back after so many hours.
    static void ComeBackAfter(double hours)
    {
        // The services go before the clock moves, so that none of them lives through the absence;
        // OnInit then meets the whole gap at once.
        Qel::QelInstances::ForgetAll();
        Game::PassHours(hours);
        Weekly().OnInit();
    }
    // He goes on playing.
    static void PlayOn(double hours)
    {
        Game::PassHours(hours);
        Kit::Frame::RunFor(1.1f);
    }

    static Lumara::QelSevenDaysTaskService& Weekly() { return Lumara::QelSevenDaysTaskService::Instance(); }
    static const Lumara::QelSevenDaysStorageData& Record() { return Weekly().SevenDaysStorageData(); }
    static Lumara::SevenDaysData Task(int id)
    {
        for (const Lumara::SevenDaysData& task : Lumara::TaskWeek::Of(Record()))
            if (task.Info().Id() == id)
                return task;
        throw std::runtime_error("no such task this week: " + std::to_string(id));
    }
    static void Do(Lumara::CommonTaskType kind, int count)
    {
        Lumara::QelTaskService::Instance().AddTaskProgress(kind, count);
        Kit::Frame::Run(0.01f);
    }
    static void Finish(const Lumara::SevenDaysData& task)
    {
        // Adds just what is missing: with 29 of 30 done that is 1. Only the kind is passed on, so
        // other tasks of the same kind may move too.
        Do(task.Kind(), task.Info().TaskCompleteValue - task.GetTaskProgress());
    }

private:
    Engine::Ref<Lumara::QelCommonTimeManager> mClock;
};

using PlayedWeek = WeekIn<PlayedGame>;
