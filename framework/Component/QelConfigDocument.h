#pragma once

#include "framework/Model/QelGroup.h"

#include <optional>

namespace Qel {

// How documents of configuration values are read, wherever they come from.
class QelConfigDocument
{
public:
    // The entries of a list of phones that are meant for this one, in their order.
    static std::vector<Engine::Value> EntriesFor(const Engine::Value& allowed, const std::string& gaid);
    // Flags, whole numbers, texts, and objects as JSON texts; none for anything else.
    static std::optional<QelGroup> ToGroup(const std::string& name, const Engine::Value& value);
    // Puts all members of an object among the remote values.
    static void ApplyConfig(const Engine::Value& config);
};

}
