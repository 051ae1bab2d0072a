#include "framework/Component/QelConfigDocument.h"

#include "engine/base/Json.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

std::vector<Engine::Value> QelConfigDocument::EntriesFor(const Engine::Value& allowed, const std::string& gaid)
{
    std::vector<Engine::Value> entries;
    const auto* list = allowed.Find<Engine::ValueList>();
    if (!list || gaid.empty())
        return entries;
    for (const Engine::Value& entry : *list) {
        if (const auto* text = entry["gaid"].Find<std::string>(); text && *text == gaid)
            entries.push_back(entry);
    }
    return entries;
}

std::optional<QelGroup> QelConfigDocument::ToGroup(const std::string& name, const Engine::Value& value)
{
    if (value.Is<bool>())
        return QelGroup(QelGroup::DataType::Bool, name, value, {});
    if (value.Is<int>())
        return QelGroup(QelGroup::DataType::Int, name, value, {});
    if (value.Is<std::string>())
        return QelGroup(QelGroup::DataType::String, name, value, {});
    if (value.Is<Engine::ValueMap>())
        return QelGroup(QelGroup::DataType::String, name, Engine::ToJson(value), {});
    return std::nullopt;
}

void QelConfigDocument::ApplyConfig(const Engine::Value& config)
{
    const auto* members = config.Find<Engine::ValueMap>();
    if (!members)
        return QelDebug::Error("The 'config' value is not an object.");
    for (const auto& [key, value] : *members) {
        if (auto group = ToGroup(key, value))
            QelGameEntryBase::QelConfig->AddRemoteConfigDic(key, std::move(*group));
        else
            QelDebug::LogW0("Config key '" + key + "' has a non-boolean value and will be ignored.");
    }
}

}
