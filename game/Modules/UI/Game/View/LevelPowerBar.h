#pragma once

#include "framework/UI/WithChildren.h"

#include <array>

namespace Engine {
class Image;
class Slider;
}

namespace Lumara {

class LevelClock;
class LevelStages;
struct QelFlyItem;

// The bar of the level form that fills with every merge. Its three stars stand where the photograph comes alive. In a
// daily challenge there is none, and combos give time instead.
class LevelPowerBar : public Qel::WithChildren<Engine::Component>
{
public:
    void Reset(int firstStar); // those before it were reached in an earlier level
    void OnMergeGoods(const QelFlyItem& item);
    void OnCombo(const QelFlyItem& item);
    void OnAddScore(float power, bool isCombo, int times = 1); // a rocket may count a good several times
    const Engine::Node* BarNode() const { return mBar; }

    void OnCreated() override;
    void OnStarted() override { PlaceStars(); }

private:
    Engine::Vec2 FillEnd() const;
    static float PowerOf(int kind); // of a good; 0 for an unknown one
    void SetScoreValue(float gain, int times);
    float Most() const; // as long as the video of a stage wasn't seen, the bar stays between it and the next
    void ShowStars();
    void PlaceStars();

    Engine::Node *mBar = nullptr, *mBeginPos = nullptr;
    Engine::Slider* mSlider = nullptr;
    std::array<Engine::Node*, 3> mStars{};
    std::array<Engine::Image*, 3> mLitStars{};
    LevelStages* mStages = nullptr;
    LevelClock* mClock = nullptr;
};

}
