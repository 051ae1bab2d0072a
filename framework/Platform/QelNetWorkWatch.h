#pragma once

#include "engine/base/Ref.h"
#include "framework/Definition/Enums.h"

namespace Qel {

// Knows whether the game is online. A phone that has a network may still not get through to the internet: then the
// watch tries again every minute, for a while.
class QelNetWorkWatch : public Engine::Object
{
public:
    static QelEnumNetWorkState DeviceState(); // what the phone says
    QelEnumNetWorkState State() const { return mState; }
    bool IsOpen() const { return mState == QelEnumNetWorkState::Wifi || mState == QelEnumNetWorkState::Mobile; }

    void Update();

private:
    void OnProbe(bool isReached);

    QelEnumNetWorkState mState = QelEnumNetWorkState::None;
    int mAloneNotNetCheckCount = 0;
};

}
