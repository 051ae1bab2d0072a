#pragma once

#include "engine/base/Json.h"

#include <functional>
#include <string>
#include <vector>

namespace Lumara {

// A remote value that holds a list. Each entry is read by itself, so that a slip in one costs that one and a line in
// the log, and no other.
//
//     for (const ActivityData& offer : ActivityListWrapper::Read<ActivityData>("PushGift_Mix"))
class ActivityListWrapper
{
public:
    template <class T>
    static std::vector<T> Read(const std::string& key)
    {
        std::vector<T> entries;
        ForEach(key, [&](const std::string& entry) { entries.push_back(Engine::FromJson<T>(entry)); });
        return entries;
    }

private:
    static void ForEach(const std::string& key, const std::function<void(const std::string& entry)>& read);
};

}
