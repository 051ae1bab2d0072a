#pragma once

#include "game/Base/HQelUGuiForm.h"

namespace Engine {
class Skeleton;
}

namespace Lumara {

// A gift so grand that it crosses the whole screen. It is opened with the number of its figure, and closes by itself.
class QelRankingBigEffectForm : public HQelUGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    Engine::Skeleton* mFigure = nullptr;
};

}
