#pragma once

#include "engine/draw/SpriteRenderer.h"

#include <array>

namespace Engine {

// A ribbon that its node draws behind itself as it moves. Switched off and on again it begins without any.
//
//     <Trail sprite="Common/soft" width="40" seconds="0.3" color="gold"/>
class Trail : public SpriteRenderer
{
public:
    void OnEnabled() override { mCount = 0; }
    void OnLateFrame() override;

    // How far the ribbon reaches back, in canvas units.
    float LengthNow() const;

    static void Describe(auto& d)
    {
        d.template Base<SpriteRenderer>();
        d.Field("width", &Trail::mWidth);
        d.Field("seconds", &Trail::mSeconds);
    }

protected:
    void Fill(Mesh& mesh) override;

private:
    static constexpr std::size_t MostPoints = 32;
    struct Point
    {
        Vec2 place; // in the world
        double time;
    };

    float mWidth = 30;
    float mSeconds = 0.3f;                 // how long each point stays
    std::array<Point, MostPoints> mPoints; // the newest first
    std::size_t mCount = 0;
};

}
