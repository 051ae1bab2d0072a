#pragma once

#include "engine/base/Geometry.h"
#include "framework/UI/WithChildren.h"

#include <array>
#include <span>

namespace Lumara {

class LandingStars;
class QelCommonShowGirl;
class QelGameSuccessData;

// What a level has won: photographs of its chapter, and the stars that it has reached in all.
class WonPhotos : public Qel::WithChildren<Engine::Component>
{
public:
    void Show(const QelGameSuccessData& won);

    void OnCreated() override;

private:
    struct Place // of a photograph: which slot, and which of the chapter
    {
        int slot, photo;
        Engine::Vec2 pos;
        float scale, turn;
    };

    static std::span<const Place> PlacesFor(int code);
    void ShowPhoto(const QelGameSuccessData& won, const Place& place, bool isBig);
    // Places a photograph, counted from 1.
    void OnSetTransFormInfo(int index, Engine::Vec2 pos, float localScale, float turn);

    LandingStars* mStars = nullptr;
    std::array<Engine::Node*, 3> mSlots{};
    std::array<QelCommonShowGirl*, 3> mPhotos{};
};

}
