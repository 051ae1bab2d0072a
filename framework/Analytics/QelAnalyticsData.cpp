/*
 * Turns the parameters into JSON, without the EventId, which appears only in the log, and empties
 * both for reuse.
 */
#include "framework/Analytics/QelAnalyticsData.h"

#include "engine/base/Json.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

std::string QelAnalyticsData::ToString() const
{
    std::string text = Engine::ToJson(Engine::Value(ParamData));
    QelDebug::LogD("QelAnalyticsData->{0}={1}", EventId, text);
    return text;
}

void QelAnalyticsData::Clear()
{
    EventId.clear();
    ParamData.Clear();
}

}
