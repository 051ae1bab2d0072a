#pragma once

#include "engine/scene/Component.h"

namespace Lumara {

// The game's clock hand: everything that counts down moves with it once a second, what came last first. It also tells
// when a day is over (MidnightPassed, UtcMidnightPassed). It stands in the start scene and rests while game time does.
//
//     QelCommonTimeManager::Ins->AddActionList({this, &QelRankingForm::UpdataTimes});
class QelCommonTimeManager : public Engine::Component
{
public:
    inline static Engine::Ref<QelCommonTimeManager> Ins;

    // Adding an action twice does no harm. One that leaves is not called any more, one that comes waits for the next
    // second; both may happen inside an action.
    void AddActionList(const Engine::Action& action);
    void RemoveActionList(const Engine::Action& action);

    int EndOfDayTimestamp() const; // seconds left of the day

    void OnCreated() override;

private:
    struct ActionData
    {
        bool IsStart = false;
        Engine::Action Action;
    };

    void InitServer(); // begins to count the seconds
    void CreatDayTimestamp();
    void UpdateTime();

    std::int64_t mMidnight = 0, mUtcMidnight = 0; // the next ones
    std::vector<ActionData> mActionList;
};

}
