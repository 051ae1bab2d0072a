#pragma once

#include <vector>

namespace Lumara {

class QelReissueInterface;

// All services that can hand out purchases again.
class QelReissueRegister
{
public:
    using Accessor = QelReissueInterface* (*)(); // none while that service hasn't been used

    static const std::vector<Accessor>& List();
    // For a purchase that comes before anybody has asked for the service that sold it.
    static void StartAll();
};

}
