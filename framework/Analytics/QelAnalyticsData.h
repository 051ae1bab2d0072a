#pragma once

#include "engine/base/Value.h"
#include "kit/References.h"

namespace Qel {

// The parameters of one analytics event, in the order in which they were set. From a pool: whoever sends it gives it
// back.
class QelAnalyticsData : public Kit::Reference
{
public:
    std::string EventId;
    Engine::ValueMap ParamData;

    static QelAnalyticsData* Create() { return Kit::References::Take<QelAnalyticsData>(); }
    void Release() { Kit::References::Return(this); }

    void SetValue(const std::string& key, int value) { ParamData[key] = value; }
    void SetValue(const std::string& key, const std::string& value) { ParamData[key] = value; }
    void SetValue(const std::string& key, const char* value) { ParamData[key] = std::string(value); }
    void SetValue(const std::string& key, bool value) { ParamData[key] = value; }
    void SetValue(const std::string& key, double value) { ParamData[key] = value; }
    int Count() const { return int(ParamData.Count()); }

    std::string ToString() const; // as JSON

    void Clear() override;
};

}
