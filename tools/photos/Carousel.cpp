/*
 * Paints a carousel in two ways from the same Horse, Floor and Roof: as one still picture, and as
 * a mover that keeps the parts as separate sprites. The mover paints its sprites once when it is
 * made, and after that each frame just places them, far horses first and roof last. The horses
 * move on a circle seen from the side, so their place on it decides position, size, and whether
 * they pass before or behind the mirrors.
 */
#include "tools/photos/Mover.h"
#include "tools/photos/ThingKind.h"

namespace {
constexpr int Horses = 10;
// Round is the radius of the horses' circle. The other three bound the picture for both the still
// and the moving carousel; the roof reaches 9 to each side and its knob 13.4 up.
constexpr float Round = 7, Left = -9.2f, Right = 9.2f, Top = 13.6f;

// A wooden horse on its pole, in the middle of a leap.
void Horse(Sketch& s, float x, float y, std::uint32_t coat, std::uint32_t saddle)
{
    constexpr float glow = 0.35f;
    // The pole goes first so that the body hides its middle. It spans 1.4 below to 4 above y, and
    // the bounds of the horse sprites must hold that.
    s.Box(x - 0.07f, y - 1.4f, 0.14f, 5.4f).Fill(0xffe080, 0.6f);
    // Three x offsets for hip, knee and hoof, then the height of the hoof.
    for (const auto& [hip, knee, hoof, low] : {std::tuple{-0.62f, -1.0f, -1.35f, -0.95f},
                                               {-0.5f, -0.62f, -1.0f, -1.1f},
                                               {0.5f, 1.0f, 0.95f, -0.95f},
                                               {0.6f, 1.3f, 1.5f, -0.55f}})
        s.Move(x + hip, y - 0.2f).Line(x + knee, y - 0.6f).Line(x + hoof, y + low).Stroke(0.2f, coat, glow);
    s.Move(x - 0.85f, y + 0.25f)
        .Curve(x - 1.3f, y + 0.4f, x - 1.4f, y - 0.1f, x - 1.25f, y - 0.5f)
        .Stroke(0.2f, saddle, glow);
    s.Oval(x, y, 0.95f, 0.46f).Fill(coat, glow);
    s.Shape({{x + 0.3f, y + 0.1f}, {x + 0.9f, y - 0.05f}, {x + 1.3f, y + 0.95f}, {x + 0.95f, y + 1.25f}})
        .Fill(coat, glow);
    s.Shape({{x + 0.9f, y + 1.3f},
             {x + 1.05f, y + 1.55f},
             {x + 1.25f, y + 1.3f},
             {x + 1.75f, y + 0.85f},
             {x + 1.6f, y + 0.66f},
             {x + 1.15f, y + 0.86f}})
        .Fill(coat, glow);
    s.Move(x + 0.3f, y + 0.4f)
        .Curve(x + 0.5f, y + 0.8f, x + 0.75f, y + 1.1f, x + 0.95f, y + 1.35f)
        .Stroke(0.22f, saddle, glow);
    s.Box(x - 0.32f, y - 0.1f, 0.64f, 0.58f).Fill(saddle, glow);
    s.Oval(x + 1.25f, y + 1.12f, 0.06f, 0.06f).Fill(0x2a1a20);
}

void Floor(Sketch& s)
{
    s.Box(-8, 0, 16, 1).Rise(0xb04a6a, 0xffa0b8);
    for (int i = 0; i < 16; ++i)
        s.Oval(-7.5f + i, 0.5f, 0.16f, 0.16f).Fill(0xfff0b0, 2.4f);
    // Mirrors in golden frames hide what turns the floor.
    s.Box(-2.4f, 1, 4.8f, 6.4f).Round(0xc87830, 0xffd070);
    for (const float x : {-1.5f, 0.0f, 1.5f})
        s.Doorway(x, 1.5f, 0.6f, 5.2f, 6.4f).Rise(0xffc880, 0xfff0c8, 1.1f);
}

void Roof(Sketch& s)
{
    // Ten stripes, 1.8 wide at the eaves and 0.05 at the top, side by side from -9 to 9.
    for (int i = 0; i < 10; ++i)
        s.Shape({{-9 + i * 1.8f, 7.2f},
                 {-7.2f + i * 1.8f, 7.2f},
                 {-0.1f + (i - 4) * 0.05f, 12.4f},
                 {-0.1f + (i - 5) * 0.05f, 12.4f}})
            .Fill(i % 2 ? 0xfff4e4 : 0xf0506a, 0.4f);
    for (int i = 0; i < 10; ++i) {
        // Each flap hangs under the middle of a stripe and has the other colour.
        s.Oval(-8.1f + i * 1.8f, 7.1f, 0.9f, 0.7f).Fill(i % 2 ? 0xf0506a : 0xfff4e4, 0.4f);
        s.Oval(-8.1f + i * 1.8f, 7.3f, 0.2f, 0.2f).Fill(0xfff0b0, 3);
    }
    s.Oval(0, 12.8f, 0.6f, 0.6f).Fill(0xffd060, 1);
}

void Carousel(Sketch& s, Dice&)
{
    const std::uint32_t coats[] = {0xffffff, 0xffd0a0, 0xb0d8ff, 0xffb0c8, 0xd8c0ff};
    const std::uint32_t saddles[] = {0xf0406a, 0x2ab0c0, 0x8a5ae0};
    Floor(s);
    for (int i = 0; i < 6; ++i)
        Horse(s, -6.6f + i * 2.64f, 2.6f + 0.8f * (i % 2), coats[i % 5], saddles[i % 3]);
    // Must follow the horses, as it covers the tops of their poles.
    Roof(s);
}

// A carousel that turns: two horses further in each loop, where the next ones look the same.
class Roundabout : public PlacedMover
{
public:
    Roundabout(const SceneLine& line, const Setting& at) : PlacedMover(line, at, 24)
    {
        // The parts are painted at the size they have in the view, so drawing needn't scale the
        // floor and roof for distance again.
        const float scale = at.view.Scale(mZ) * mSize;
        const auto paint = [&](float left, float right, float top, float below, auto draw) {
            Sketch sketch(at.light, left, right, top, below, scale);
            draw(sketch);
            return sketch.Finish();
        };
        // Floor and roof share the same bounds, so drawing both at 0,0 lines them up.
        mFloor = paint(Left, Right, Top, 0, Floor);
        mRoof = paint(Left, Right, Top, 0, Roof);
        mHorses = {paint(-2, 2, 4.1f, 1.6f, [](Sketch& s) { Horse(s, 0, 0, 0xffffff, 0xf0406a); }),
                   paint(-2, 2, 4.1f, 1.6f, [](Sketch& s) { Horse(s, 0, 0, 0xffc8a0, 0x2ab0c0); })};
        // Leaves the two coats at 0 and 1 and their mirrored copies at 2 and 3, the order
        // DrawHorses counts on. TurnedRound works on its own copy, so growing the list does it no
        // harm.
        for (const int i : {0, 1})
            mHorses.push_back(TurnedRound(mHorses[i]));
    }

    void Draw(Frame& frame) const override
    {
        // The floor picture includes the mirrors, so it has to come between the far and the near
        // horses.
        DrawHorses(frame, false);
        DrawAt(frame, mFloor, 0, 0, 1);
        DrawHorses(frame, true);
        DrawAt(frame, mRoof, 0, 0, 1);
    }

private:
    static Sprite TurnedRound(Sprite sprite)
    {
        for (int y = 0; y < sprite.picture.h; ++y)
            std::reverse(sprite.picture.Row(y), sprite.picture.Row(y) + sprite.picture.w);
        // The foot is mirrored too, or a turned horse would shift sideways if its foot isn't in
        // the middle.
        sprite.footX = sprite.picture.w - sprite.footX;
        return sprite;
    }

    // Those on the far side run back behind the mirrors.
    void DrawHorses(Frame& frame, bool isFront) const
    {
        for (int i = 0; i < Horses; ++i) {
            // A full Turn moves horse 0 to where horse 2 began. The two coats alternate, so Horses
            // must stay even or the loop would show a jump.
            const float turn = (i + 2 * frame.Turn(1)) / Horses * 6.2831853f, near = std::cos(turn);
            // The two calls split the circle, so each horse is drawn once a frame. In front sin
            // grows and horses run right, the way they are painted; behind they run left and need
            // the mirrored copies.
            if ((near > 0) == isFront)
                DrawAt(frame, mHorses[i % 2 + (isFront ? 0 : 2)], std::sin(turn) * Round,
                       3 + 0.45f * frame.Wave(2, i * 0.5f), 0.9f + 0.1f * near);
        }
    }

    void DrawAt(Frame& frame, const Sprite& sprite, float x, float up, float size) const
    {
        Pose pose = Standing(frame, x, up);
        // Multiplies rather than sets, to keep the size that Standing gave.
        pose.size *= size;
        frame.Draw(sprite, pose);
    }

    Sprite mFloor, mRoof;
    std::vector<Sprite> mHorses;
};
}

const ThingKinds& Carousels()
{
    static const ThingKinds kinds = {{"carousel", {Left, Right, Top, 0, Carousel}}};
    return kinds;
}

std::unique_ptr<Mover> MakeCarousel(const SceneLine& line, const Setting& setting)
{
    return std::make_unique<Roundabout>(line, setting);
}
