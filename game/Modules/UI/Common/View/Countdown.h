#pragma once

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

#include <cstdint>

namespace Lumara {

enum class TimeStyle : int
{
    Days,  // 1d 01:01:01, and 23:59:59 on the last day
    Hours, // 25:01:01
    Short  // 1d 01h, and 23:59:59 on the last day
};

// Writes on its text how long something still lasts, and says when it is over. A text with a key has the time in its
// first place. While it is hidden it rests; what was over meanwhile is told when it shows again.
//
//     <Text name="mTxt_Time" style="Light" with="Countdown"/>
//
//     mTime = Child<Countdown>("Content/mTxt_Time");
//     mTime->Run(offer.EndTime, {Opening(), [this] { Close(); }});
class Countdown : public Engine::Component
{
public:
    // In milliseconds of the game's clock. The action runs once.
    void Run(std::int64_t endMillis, Engine::Action atEnd = {}, TimeStyle style = TimeStyle::Hours);
    void Stop() { mEnd = 0; }
    bool IsRunning() const { return mEnd > 0; }

    void OnFrame() override;

private:
    void Write(std::int64_t seconds);

    std::int64_t mEnd = 0, mWritten = -1;
    TimeStyle mStyle = TimeStyle::Hours;
    Engine::Action mAtEnd;
};

}
