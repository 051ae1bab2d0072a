/*
 * Simulates short-lived sprite copies and writes them into one mesh. Play sets the number of
 * particles due and the room for them; OnFrame then moves the flying ones, emits what is due and
 * marks the mesh as changed, and Fill turns each particle into a quad. A particle draws its random
 * values once, in Emit; size, fade and shade over its life come from the key rows.
 */
#include "engine/motion/Particles.h"

#include "engine/motion/LooksRandom.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

namespace Engine {

static const RegisteredComponent<Particles> sRegistered("Particles");

namespace {

constexpr std::size_t MostParticles = 500;

// Without keys particles pop up, shrink a little and fade at the end.
void Prepare(KeyRow& keys, const char* otherwise, const Type& type)
{
    // The default goes in first, so it passes the same check as a row that was set.
    if (keys.IsEmpty())
        keys = KeyRow(otherwise);
    if (!keys.Fits(type))
        keys = {};
}

Vec2 Way(float degrees)
{
    return {std::cos(degrees * DegreesToRadians), std::sin(degrees * DegreesToRadians)};
}

}

void Particles::SetStartColor(const Color& color)
{
    mHasTwoColors = false;
    SetColor(color);
}

void Particles::SetStartColors(const Color& one, const Color& other)
{
    SetColor(one);
    mOtherColor = other;
    mHasTwoColors = true;
}

void Particles::SetIsGlowing(bool isGlowing)
{
    // One material for all glowing particles, made at the first call; a change to it would show on
    // each of them.
    static const MaterialPtr glow = std::make_shared<Material>("Glow", "Glow");
    mIsGlowing = isGlowing;
    SetMaterial(isGlowing ? glow : nullptr);
}

void Particles::OnEnabled()
{
    mFlying.clear();
    Play();
}

void Particles::OnDisabled()
{
    mFlying.clear();
    mIsEmitting = false;
}

void Particles::Play()
{
    Prepare(mGrow, "0: 0.3, 0.15: 1, 1: 0.6", TypeOf<float>());
    Prepare(mFade, "0: 1, 0.6: 1, 1: 0", TypeOf<float>());
    Prepare(mShade, "#FFFFFF", TypeOf<Color>());
    // The burst plus what the rate can keep alive at once: burst 12, rate 10 and a life of up to 1
    // second give 12 + 10 + 2 = 24. Particles still flying from an earlier round may raise the
    // room further.
    const float most = float(mBurst) + mRate * std::max(mLife.x, mLife.y) + 2;
    mRoom = std::max(mFlying.size(), std::min(std::size_t(most), MostParticles));
    mFlying.reserve(MostParticles);
    mTime = 0;
    // The burst is simply a debt of particles, paid by the loop in OnFrame.
    mDue = float(mBurst);
    mIsEmitting = mIsNew = true;
}

void Particles::OnFrame()
{
    if (!IsPlaying())
        return;
    {
        const Scene::Unhurried isEndless(mRate > 0 && mSeconds <= 0); // dust in the light
        MarkChanged();
    }
    // The first frame after Play counts as 0 seconds, so time that passed before it isn't charged
    // to the effect.
    const float seconds = std::exchange(mIsNew, false) ? 0 : Clock::DeltaTime();
    // Moving comes before emitting, so new particles are first drawn at age 0, where they were
    // born.
    Move(seconds);
    if (mIsEmitting) {
        mTime += seconds;
        // Fractions carry over: a rate of 10 at 60 frames a second adds about 0.17, one particle
        // every sixth frame.
        mDue += mRate * seconds;
        for (; mDue >= 1 && mFlying.size() < mRoom; --mDue)
            Emit();
        // When the room is full, the backlog is dropped down to one, or it would burst out as soon
        // as places came free.
        mDue = std::min(mDue, 1.0f);
        mIsEmitting = mRate > 0 && (mSeconds <= 0 || mTime < mSeconds);
    }
    if (!IsPlaying())
        mRoom = 0;
}

void Particles::Move(float seconds)
{
    // Exponential, so the loss doesn't depend on the frame rate: a drag of 1 keeps about 37 %
    // after a second.
    const float kept = std::exp(-mDrag * seconds);
    for (Particle& particle : mFlying) {
        particle.age += seconds;
        particle.velocity = particle.velocity * kept - Vec2{0, mGravity * seconds};
        particle.position += particle.velocity * seconds;
        particle.turn += particle.spin * seconds;
    }
    std::erase_if(mFlying, [](const Particle& particle) { return particle.age >= particle.life; });
}

void Particles::Emit()
{
    Particle particle{};
    particle.position = {LooksRandom(-mArea.x / 2, mArea.x / 2), LooksRandom(-mArea.y / 2, mArea.y / 2)};
    particle.velocity = Way(mDirection + LooksRandom(-mSpread / 2, mSpread / 2)) * LooksRandom(mSpeed);
    // Fill divides by the life, so it must stay above 0.
    particle.life = std::max(LooksRandom(mLife), 0.01f);
    particle.size = LooksRandom(mSize);
    particle.turn = LooksRandom(mTurn);
    particle.spin = LooksRandom(mSpin);
    particle.color = mHasTwoColors ? Lerp(GetColor(), mOtherColor, LooksRandom(0, 1)) : GetColor();
    // Only the position is converted; the velocity keeps its angle, now along the world's axes,
    // however the node is turned.
    if (mIsInWorld)
        particle.position = GetNode()->ToWorld()(particle.position);
    mFlying.push_back(particle);
}

void Particles::Fill(Mesh& mesh)
{
    if (!GetSprite())
        return;
    const Affine toNode = mIsInWorld ? GetNode()->ToWorld().Inverse() : Affine();
    const Sprite& sprite = *GetSprite();
    const Rect part = sprite.texture->Part(sprite.pixels);
    const Vec2 shape = sprite.Size() / std::max({sprite.pixels.width, sprite.pixels.height, 1.0f});
    for (const Particle& particle : mFlying) {
        const float t = particle.age / particle.life;
        const Vec2 half = shape * (particle.size * mGrow.Get<float>(t) / 2);
        const Vec2 way = Way(particle.turn), right = way * half.x, up = Vec2{-way.y, way.x} * half.y;
        Color color = particle.color * mShade.Get<Color>(t);
        color.a *= mFade.Get<float>(t);
        // Adds the quad for its texture part and colour; the corners are then placed by hand,
        // clockwise from the upper left, because the particle may be turned.
        mesh.AddQuad({}, part, Packed(color));
        MeshVertex* corner = &mesh.vertices[mesh.vertices.size() - 4];
        for (const Vec2 place : {up - right, up + right, right - up, -right - up})
            (corner++)->position = toNode(particle.position + place);
    }
    // Fills up with quads without area, which keeps the vertex count steady.
    mesh.vertices.resize(std::max(mRoom, mFlying.size()) * 4);
}

}
