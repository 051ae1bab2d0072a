#pragma once

#include "engine/time/Timer.h"
#include "game/Procedure/ProcedureBase.h"

#include <optional>

namespace Qel {
struct BuildInfo;
}
namespace Kit {
class WebRequestSuccess;
}

namespace Lumara {

// The game itself, until it ends: starts the features and shows the first screen. After a start without a network it
// keeps asking for the configuration document, which names the server of the photographs.
class ProcedureMain : public ProcedureBase
{
public:
    static constexpr float CheckUrlInterval = 10; // seconds of game time
    static constexpr int LongestStart = 10;       // seconds until something must be seen

    void OnEnter() override;
    void OnUpdate(float seconds, float realSeconds) override;

private:
    void ShowFirstPage();
    void WatchFirstPage();

    void OnConfig(const std::optional<Qel::BuildInfo>& info);
    void OnVersion(const Kit::WebRequestSuccess& answer);

    float mCheckUrlTime = 0;
    Engine::Timer mWatch;
    int mWatchedTime = 0;
};

}
