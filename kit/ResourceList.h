#pragma once

#include "engine/base/Type.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Kit {

// Every resource of one version of the game, as the studio has published it.
struct ResourceList
{
    static constexpr const char* FileName = "Resources.json.gz";
    static constexpr const char* BaseGroup = "Base"; // what every player needs

    struct File
    {
        std::string Name; // the logical path that the game asks for
        std::string Group;
        std::string Hash;            // SHA-256
        std::int64_t Length = 0;     // bytes
        std::int64_t SentLength = 0; // bytes on their way; fewer where the file is packed

        // Where the server keeps it. Two versions share what they have in common.
        std::string Address() const { return "Files/" + Hash.substr(0, 2) + "/" + Hash; }
        MEMBERS(File, Name, Group, Hash, Length, SentLength)
    };

    int Version = 0;
    std::vector<File> Files;
    MEMBERS(ResourceList, Version, Files)

    // Throws for a text that is no list, or one that would write outside the player's folder or fill his phone.
    static ResourceList Read(std::string_view json);
};

}
