/*
 * Turns an end time into a text that counts down in whole seconds. Run stores the end and writes
 * the first value; after that OnFrame works out what is left from the clock, so skipped frames
 * cause no drift. Write touches the text only when the second has changed, and an mEnd of 0 means
 * nothing is running.
 */
#include "game/Modules/UI/Common/View/Countdown.h"

#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/QelString.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Localization.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<Countdown> sRegistered("Countdown");

static std::string Written(std::int64_t seconds, TimeStyle style)
{
    constexpr std::int64_t Day = 24 * 3600;
    // 86399 seconds still read 23:59:59; from 86400 on the styles with days take over.
    if (style == TimeStyle::Hours || seconds < Day)
        return Qel::QelString::GetHourAndMinAndSec(seconds);
    Kit::Localization& texts = *Qel::QelGameEntryBase::Localization;
    const std::string day = texts.GetString("Time_Day");
    return style == TimeStyle::Days
               ? Qel::QelString::GetDayAndHourAndMinAndSec(seconds, day)
               : Qel::QelString::GetDayAndHourAndMinAndSec2(seconds, day, texts.GetString("Time_Hour"));
}

void Countdown::Run(std::int64_t endMillis, Engine::Action atEnd, TimeStyle style)
{
    // Zero means stopped, so an end of 0 or less becomes 1: long past, yet the next OnFrame still
    // runs the action.
    mEnd = std::max<std::int64_t>(endMillis, 1);
    mAtEnd = std::move(atEnd);
    mStyle = style;
    // Seconds are never negative here, so -1 makes the first Write go through even if the last
    // countdown stood at the same value.
    mWritten = -1;
    Write(std::max<std::int64_t>(mEnd - Qel::QelTimeUtils::CurrentTimeMillis(), 0) / 1000);
}

void Countdown::OnFrame()
{
    if (mEnd == 0)
        return;
    const std::int64_t left = mEnd - Qel::QelTimeUtils::CurrentTimeMillis();
    // Rounded down: 999 ms left already read as 0, but the action waits until nothing is left.
    Write(std::max<std::int64_t>(left, 0) / 1000);
    if (left > 0)
        return;
    Stop();
    // Both the end and the action are cleared before the call, so an action that calls Run again
    // keeps what it has just set.
    std::exchange(mAtEnd, {})();
}

void Countdown::Write(std::int64_t seconds)
{
    if (seconds == mWritten)
        return;
    mWritten = seconds;
    const std::string time = Written(seconds, mStyle);
    auto* caption = GetNode()->Get<Qel::QelUILocalization>();
    if (caption && !caption->Key().empty())
        caption->SetText(time);
    else if (auto* text = GetNode()->Get<Engine::Text>())
        text->SetText(time);
}

}
