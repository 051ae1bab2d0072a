#pragma once

#include "framework/Analytics/QelAnalyticsBase.h"
#include "framework/Base/QelGameEntryBase.h"

namespace Lumara {

class PlatformComponent;
class QelBuiltinDataComponent;
class QelBuiltinDataComponentGame;

// The object of the start scene through which everybody reaches what the game stands on. GameStart, its other half,
// fills the handles and starts the game.
class GameEntry : public Qel::QelGameEntryBase
{
public:
    inline static Handle<PlatformComponent> Platform;
    inline static Handle<QelBuiltinDataComponent> BuiltinData;
    inline static Handle<QelBuiltinDataComponentGame> BuiltinDataGame;
    inline static std::unique_ptr<Qel::QelAnalyticsBase> Analytics;
};

}
