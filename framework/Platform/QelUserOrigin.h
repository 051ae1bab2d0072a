#pragma once

#include "framework/Definition/Enums.h"

#include <string>

namespace Qel {

// Whether the player came by himself or through an advertisement, from what the phone's side tells of links and
// networks. What it told is kept with the player's data.
class QelUserOrigin
{
public:
    void OnDeepLinkData(const std::string& deepLinkDataStr);
    void OnAttributionData(const std::string& attributionDataStr);

    UsereAttributes Check();
    // One of the networks that don't count, by the remote values.
    static bool IsFiltered(const std::string& network);

private:
    bool isReset = false; // there was news since the last decision
    UsereAttributes usereAttribute = UsereAttributes::UNone;
};

}
