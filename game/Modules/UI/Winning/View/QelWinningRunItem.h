#pragma once

#include "framework/UI/WithChildren.h"

#include <vector>

namespace Engine {
class Image;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

// The win streak at a glance, or when it opens.
class QelWinningRunItem : public Qel::WithChildren<Engine::Component>
{
public:
    // Explains the streak once, when nothing else is being explained.
    void RefreshView();

    void OnCreated() override;

private:
    void ShowStreak(int streak);
    void OnHelpClick();

    Engine::Image* numImg = nullptr;
    Qel::QelUILocalization *unlock_txt = nullptr, *unlock_txts = nullptr, *bili_txt = nullptr;
    std::vector<Engine::Node*> sliderImgs;
    Engine::Node *unlockimg = nullptr, *help_btn = nullptr;
};

}
