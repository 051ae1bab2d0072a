#pragma once

#include "framework/UI/WithChildren.h"

#include <array>

namespace Lumara {

// The panel with the ranking's lists, which slides out of the photograph's way. While it is hidden, the player's own
// place stays at the lower edge.
class RankingPanel : public Qel::WithChildren<Engine::Component>
{
public:
    static constexpr float SlideTime = 0.3f;

    enum class State
    {
        Shown,
        Hidden,
        Away // with the player's place, as the gifts lie there
    };

    void Move(State state, float seconds = SlideTime);
    bool Is(State state) const { return mState == state; }

    void OnCreated() override;

private:
    void Slide(Engine::Node* node, float y, float seconds);
    void OnResized();

    Engine::Node *mPhoto = nullptr, *mGround = nullptr, *mScrollViewBg = nullptr, *mBtn_Next = nullptr,
                 *mMine = nullptr;
    std::array<Engine::Node*, 3> mPhotoNames{};
    State mState{};
};

}
