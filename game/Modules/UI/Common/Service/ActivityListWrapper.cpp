#include "game/Modules/UI/Common/Service/ActivityListWrapper.h"

#include "engine/base/Log.h"
#include "engine/base/Value.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"

namespace Lumara {

void ActivityListWrapper::ForEach(const std::string& key, const std::function<void(const std::string& entry)>& read)
{
    const Qel::QelFBCData* value = GameEntry::Platform->GetQelFBCData(key);
    if (!value || value->Value().empty())
        return;
    const std::string where = "the remote value " + key;
    Engine::Guarded(where, [&] {
        const Engine::Value list = Engine::ParseJson(value->Value());
        const auto* entries = list.Find<Engine::ValueList>();
        if (!entries)
            throw Engine::JsonError("it is no list");
        for (const Engine::Value& entry : *entries)
            Engine::Guarded(where, [&] { read(Engine::ToJson(entry)); });
    });
}

}
