#pragma once

#include "engine/scene/Component.h"
#include "framework/Definition/Enums.h"

namespace Qel {

class QelResourceLoaderCacheData;

// Something that shows a file, for the form of that name.
struct QelResourceLoaderTarget
{
    Engine::Ref<Engine::Component> object;
    std::string markName;
    bool isSetNativeSize = false;
};

// A file that somebody waits for.
struct QelResourceLoaderData
{
    std::string FilePath;
    Qel::ResType ResType = Qel::ResType::None;
    Engine::Signal<CallBackStatus, const std::string&, QelResourceLoaderCacheData*> Callfunc;
    std::vector<QelResourceLoaderTarget> Targets;
    bool IsLoading = false; // else it waits for its turn
    bool IsPreDownload = false;
    int TryCount = 0;
    int Priority = 0;
    std::int64_t CreateTime = 0;
};

// A file that is shown somewhere.
struct QelResourceLoaderDependency
{
    QelResourceLoaderTarget Target;
    QelResourceLoaderCacheData* CacheData;
};

}
