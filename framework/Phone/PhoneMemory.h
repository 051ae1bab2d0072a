#pragma once

#include "framework/Platform/QelPayData.h"

#include <string>

namespace Qel {

// What a phone knows whether the game runs or not. It lies beside the player's data, in a file that people can read and
// change: remote values, for instance.
struct PhoneMemory
{
    std::vector<QelPayData> bought;
    std::vector<std::string> untold;                           // orders of which the game hasn't heard yet
    Engine::OrderedMap<std::string, std::string> remoteValues; // by key
    Engine::OrderedMap<std::string, std::string> savedGames;   // by name
    std::string attribution = "Organic", deepLink, consent;
    MEMBERS(PhoneMemory, bought, untold, remoteValues, savedGames, attribution, deepLink, consent)

    static PhoneMemory Load();
    void Save() const;
};

}
