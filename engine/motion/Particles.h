#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/KeyRow.h"

#include <vector>

namespace Engine {

// Many small copies of a sprite that fly, turn and fade: sparkles, confetti, dust. Begins whenever its node appears;
// switching the node off and on begins anew.
//
//     <Particles sprite="Common/star" glow="true" burst="12" speed="200 500" gravity="600" color="gold"/>
//
// Ranges ("200 500") are drawn by lot for every particle. Rows of keys (KeyRow.h) run over a particle's life, from 0
// to 1.
class Particles : public SpriteRenderer
{
public:
    // The colour at the start: one, or for each particle one between two.
    void SetStartColor(const Color& color);
    void SetStartColors(const Color& one, const Color& other);
    const Color& OtherColor() const { return mOtherColor; }
    void SetOtherColor(const Color& color) { SetStartColors(GetColor(), color); }

    // Added to what lies below, like light.
    bool IsGlowing() const { return mIsGlowing; }
    void SetIsGlowing(bool isGlowing);

    // From the beginning; what is flying goes on.
    void Play();
    // No new ones; what is flying goes on.
    void Stop() { mIsEmitting = false; }
    bool IsPlaying() const { return mIsEmitting || !mFlying.empty(); }
    int Count() const { return int(mFlying.size()); }

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<SpriteRenderer>();
        d.Property("color2", &Particles::OtherColor, &Particles::SetOtherColor);
        d.Hidden("twoColors", &Particles::mHasTwoColors); // copied after the colour, which switches it on
        d.Property("glow", &Particles::IsGlowing, &Particles::SetIsGlowing);
        d.Field("burst", &Particles::mBurst);
        d.Field("rate", &Particles::mRate);
        d.Field("seconds", &Particles::mSeconds);
        d.Field("life", &Particles::mLife);
        d.Field("area", &Particles::mArea);
        d.Field("speed", &Particles::mSpeed);
        d.Field("direction", &Particles::mDirection);
        d.Field("spread", &Particles::mSpread);
        d.Field("gravity", &Particles::mGravity);
        d.Field("drag", &Particles::mDrag);
        d.Field("turn", &Particles::mTurn);
        d.Field("spin", &Particles::mSpin);
        d.Field("particleSize", &Particles::mSize);
        d.Field("grow", &Particles::mGrow);
        d.Field("fade", &Particles::mFade);
        d.Field("shade", &Particles::mShade);
        d.Field("world", &Particles::mIsInWorld);
    }

protected:
    void Fill(Mesh& mesh) override;

private:
    struct Particle
    {
        Vec2 position, velocity;
        float age, life, size, turn, spin;
        Color color;
    };

    void Emit();
    void Move(float seconds);

    Color mOtherColor;
    bool mHasTwoColors = false, mIsGlowing = false;

    int mBurst = 0;          // at the beginning
    float mRate = 0;         // a second
    float mSeconds = 0;      // how long new ones come; 0 for ever
    Vec2 mLife{0.6f, 1};     // in seconds
    Vec2 mArea;              // width and height of where they come from
    Vec2 mSpeed{100, 200};   // in units a second
    float mDirection = 90;   // up
    float mSpread = 360;     // the angle over which they scatter
    float mGravity = 0;      // downwards, in units a second, each second
    float mDrag = 0;         // the part of its speed that a particle loses in a second, roughly
    Vec2 mTurn{0, 0}, mSpin; // degrees at the start, and a second
    Vec2 mSize{40, 40};      // of the longer side
    KeyRow mGrow, mFade, mShade;
    bool mIsInWorld = false; // what flies stays behind when the node moves

    std::vector<Particle> mFlying;
    std::size_t mRoom = 0; // quads in the mesh, so that it keeps its length while particles come and go
    float mTime = 0, mDue = 0;
    bool mIsEmitting = false, mIsNew = false;
};

}
