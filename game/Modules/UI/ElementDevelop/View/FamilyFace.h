#pragma once

#include "framework/UI/WithChildren.h"

#include <array>

namespace Engine {
class Image;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelElementDevelopData;

// A family as it looks with some of its stars: the picture, the stars, and what sparkles around its quality. They may
// lie anywhere below.
class FamilyFace : public Qel::WithChildren<Engine::Component>
{
public:
    void Show(QelElementDevelopData& family, int starLv, const Qel::QelUGuiFormBase* form);
    void Hide(); // a family that the player can't use yet

    Engine::Node* Picture() const;
    Engine::Node* Star(int number) const { return mStars[std::size_t(number - 1)]; } // from 1

    void OnCreated() override;

private:
    void ShowQuality(int quality); // 0 for none

    Engine::Image* mImg_Icon = nullptr;
    std::array<Engine::Node*, 5> mStars{};
    std::array<Engine::Node*, 6> mGradeList{};
};

}
