#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"

#include <array>

namespace Engine {
class Skeleton;
}

namespace Lumara {

class QelCheckInCell;

// The rewards of seven days. That of today can be taken as it is, or twice for a video.
class QelCheckInForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowView();
    void OnChanged();
    void OnClaimClick();
    void OnDoubleClick();
    void OnSeen();

    std::array<QelCheckInCell*, QelCheckInService::Days> mSign7DayItemScriptArray{};
    Engine::Node *mBtn_Claim = nullptr, *mBtn_Double = nullptr;
    Engine::Skeleton* mSpine = nullptr;
};

}
