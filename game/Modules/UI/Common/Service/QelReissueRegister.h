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
};

}
