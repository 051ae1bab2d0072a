#pragma once

#include "framework/Network/QelNetData.h"

namespace Qel {

// Where commands go that take another way than HTTP, once there is one. It answers them itself.
class QelSocketInterface
{
public:
    inline static QelSocketInterface* Delegate = nullptr;

    virtual ~QelSocketInterface() = default;
    virtual void SendMsg(const QelNetDataPtr& netData) { (void)netData; }
};

}
