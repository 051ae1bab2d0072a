#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <array>

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

// The picture of a prop and how much there is of it, as in "x5": what all rewards, offers and prices are made of. It
// can be used before its node was ever shown.
//
//     mReward->SetRewardObj(&reward, GetNode()->Name());
class QelCommonPropAndAmount : public Qel::WithChildren<Engine::Component>
{
public:
    using Text = const std::string&;

    // None hides it. The owner is the name by which the pictures are given back. A family of goods shows its newest
    // picture, `scale` times as large, and a glow for its quality if that is wanted.
    void SetRewardObj(const QelRewardData* reward, Text owner, Text symbol = "x", float scale = 1,
                      bool isNativeSize = false, bool isShowGrade = false);
    void SetProp(const QelPropInfo* prop, int count, Text owner, Text symbol = "x", float scale = 1,
                 bool isNativeSize = false);
    void SetImageAndCount(int count, Text picture, Text owner, Text atlas, bool isNativeSize = false);
    void SetCount(int count, Text symbol);
    void SetCount(Text key); // words of the dictionary instead of a number

    Engine::Image* Icon();

    void OnCreated() override { SetUp(); }
    void OnDestroyed() override;

private:
    void SetUp();
    void SetElement(const QelRewardData& reward, Text symbol, float scale, bool isNativeSize, bool isShowGrade);
    void ShowGrade(int quality); // 0 for none

    Engine::Image* mIcon = nullptr;
    Qel::QelUILocalization* mCount = nullptr;
    Engine::Text* mCountText = nullptr;
    Engine::Vec2 mIconLocalSc{1, 1};
    Engine::Node* mGradeParent = nullptr;
    std::array<Engine::Node*, 6> mGrade{};
    std::string mAssetsName;
};

}
