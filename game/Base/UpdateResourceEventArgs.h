#pragma once

#include "framework/Notification/QelEventArgs.h"

namespace Lumara {

enum class UpdateResourceEventType : int
{
    NotNetwork = 0,
    UpdateBuildInfo = 1,
    UpdateResourceFile = 2,
    CheckResourceFile = 3,
    UpdateResource = 4,
    LoadResource = 5,
    CloseForm = 6,
    ShowVideo = 7,
    BackLogin = 8,
    LoadResourceFinish = 9,
    CloseLoading = 10, // the first real screen stands
    ShowCG = 11
};

// Tells the loading screen how far the start has come.
//
//     UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::CloseLoading);
class UpdateResourceEventArgs : public Qel::QelGameEventArgs
{
public:
    static int EventId();
    int Id() const override { return EventId(); }
    void Clear() override { UserData = {}; }

    static UpdateResourceEventArgs* Create(UpdateResourceEventType eventType, Engine::Value userData = {});
    // Heard at the beginning of the next frame.
    static void Fire(Engine::Object* sender, UpdateResourceEventType eventType);

    UpdateResourceEventType EventType{};
    Engine::Value UserData;
};

}
