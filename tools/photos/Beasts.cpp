/*
 * Models five animals on four legs, with their heads towards +x, and lists them by name for Beasts
 * to hand out. Each modeller lays overlapping limbs for body, neck and head, adds the small parts,
 * and ends with one call of Legs that takes the fore pair, the hind pair and the gait. The
 * elephant, giraffe and camel pass their gait through Calm first; the buffalo and the sheep hand
 * it on as it comes. Patterns are worked out from the place in space, so they run on across limbs
 * that share a skin. Dice vary the giraffe's patches, the camel's cloth and the sheep's curls.
 */
#include "tools/photos/BodyParts.h"

namespace {
using Skin = Clay::Skin;

// Some never gallop.
Gait Calm(const Gait& gait)
{
    return {gait.step, std::min(gait.pace, Gait::Walking)};
}

void Elephant(Clay& clay, Dice&, const Gait& gait)
{
    const Skin skin = [](Point3 at, float along) {
        // Runs from 0 to 1 along the limb, with noise to keep the wrinkles from lying like rings.
        // Squared below, it leaves narrow dark folds, at most 7 percent darker than the skin
        // between them.
        const float folds = 0.5f + 0.5f * std::sin(along * 30 + 5 * Noise(at.x * 2, at.y * 2));
        return Mix(Rgb(0x8a8490), Rgb(0xb0a8b0), Clamp01(0.5f + 0.6f * Layers(at.x * 1.6f, at.y * 1.6f, 3))) *
               (1 - 0.07f * folds * folds);
    };
    clay.Limb(
        {{{0.95f, 2.25f, 0}, 0.82f}, {{0.1f, 2.28f, 0}, 1.0f}, {{-0.8f, 2.26f, 0}, 0.95f}, {{-1.3f, 2.2f, 0}, 0.78f}},
        skin);
    clay.Limb({{{1.2f, 2.55f, 0}, 0.62f}, {{1.75f, 2.85f, 0}, 0.52f}, {{1.95f, 2.55f, 0}, 0.42f}}, skin);
    // One full swing for each step: 6.2832 is a whole turn, so the trunk is in the same place at
    // step 0 and at step 1 and a repeated walk does not jerk. At step 0.25 the tip is 0.15 farther
    // forward. The upper three joints take no part, which keeps the trunk fixed to the head.
    const float curl = 0.15f * std::sin(gait.step * 6.2832f);
    clay.Limb({{{2.1f, 2.5f, 0}, 0.33f},
               {{2.42f, 2.0f, 0}, 0.235f},
               {{2.52f, 1.4f, 0}, 0.175f},
               {{2.56f + curl, 0.9f, 0}, 0.135f},
               {{2.74f + curl, 0.58f, 0}, 0.11f},
               {{2.98f + curl, 0.55f, 0}, 0.09f}},
              skin);
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{2.08f, 2.12f, 0.26f * side}, 0.09f},
                   {{2.5f, 1.78f, 0.36f * side}, 0.07f},
                   {{2.95f, 1.82f, 0.34f * side}, 0.02f}},
                  Plain(0xfff6e4), Clay::Hard);
    // Ears like two maps of a far land.
    const Skin ear = [skin](Point3 at, float along) {
        return Mix(skin(at, along), Rgb(0xc09494), 0.3f + 0.25f * Noise(at.x * 5, at.y * 5));
    };
    // Each ear is two flattened limbs: the wide flap that hangs out at the side, and a piece that
    // joins it to the head. Without the second the flap would float, as it starts at z 1.12, well
    // clear of the skull.
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb({{{1.20f, 2.70f, 1.12f * side}, 0.54f}, {{1.22f, 2.12f, 1.16f * side}, 0.36f}}, ear, {.flat = 0.2f});
        clay.Limb({{{1.62f, 2.86f, 0.5f * side}, 0.2f}, {{1.3f, 2.74f, 1.08f * side}, 0.3f}}, ear, {.flat = 0.3f});
    }
    Eye(clay, {2.05f, 2.84f, 0.455f}, 0.05f);
    clay.Limb({{{-2.0f, 2.45f, 0}, 0.07f}, {{-2.2f, 1.95f, 0}, 0.05f}, {{-2.2f, 1.45f, 0}, 0.04f}}, skin);
    clay.Limb({{{-2.2f, 1.45f, 0}, 0.05f}, {{-2.22f, 1.2f, 0}, 0.07f}}, Plain(0x3a3438));
    const Skin nail = [](Point3 at, float) {
        // Pale nails at the bottom that fade into the grey of the skin. The sine cuts them into
        // arches about 0.2 wide: where it is 0 the pale colour reaches up to 0.12, where it is 1
        // it starts to fade at 0.02.
        return Mix(Rgb(0xe8dcd0), Rgb(0x8a8490), Smooth(0.12f, 0.2f, at.y + 0.1f * std::fabs(std::sin(at.x * 16))));
    };
    // The hind legs have 1 in the eighth place, like the fore legs. The other four animals give -1
    // there for their hind legs, so take care when copying these numbers.
    Legs(clay,
         {{{0.95f, 1.9f, 0.45f}, 0.50f}, {{0.95f, 1.45f, 0}, 0.34f}, 0.53f, 0.51f, 0.28f, 0.26f, 0.285f, 1, 0.95f},
         {{{-1.2f, 1.9f, 0.45f}, 0.56f}, {{-1.1f, 1.45f, 0}, 0.38f}, 0.54f, 0.52f, 0.28f, 0.26f, 0.285f, 1, -1.15f},
         Calm(gait), skin, nail);
}

void Giraffe(Clay& clay, Dice& dice, const Gait& gait)
{
    // Shifts the pattern to another spot, which gives each giraffe patches of its own. The skin
    // copies the number.
    const float own = dice.Roll(0, 50);
    const Skin coat = [own](Point3 at, float) {
        // Smaller patches on the upper neck and above it than on the body.
        const float size = at.y > 3.6f ? 0.26f : 0.34f;
        const float seam = Cracks(at.x / size + own, at.y / size + 0.3f * at.z);
        const Pixel patch = Mix(Rgb(0xb86a28), Rgb(0x8a4818), Clamp01(0.5f + Noise(at.x * 3, at.y * 3 + own)));
        // Pale along the seams, where seam is small, and brown inside the patches. The second
        // factor fades the patches out down the legs: they are full from 1.6 up and gone below
        // 0.9.
        return Mix(Rgb(0xffe8b8), patch, Smooth(0.08f, 0.17f, seam) * Smooth(0.9f, 1.6f, at.y));
    };
    const Skin plain = Coat(0xf0c880, 0xfff0d0, 0.4f, 1.6f);
    clay.Limb({{{0.62f, 2.75f, 0}, 0.44f},
               {{0.1f, 2.62f, 0}, 0.52f},
               {{-0.5f, 2.42f, 0}, 0.44f},
               {{-0.72f, 2.36f, 0}, 0.36f}},
              coat);
    // The neck ends here, and head, eye, ears and horns are placed from here, so they move with
    // it. The middle joints of the neck and the lower joints of the mane are fixed points in the
    // scene and have to be moved by hand.
    const Point3 poll{1.85f, 5.45f, 0};
    clay.Limb({{{0.72f, 2.95f, 0}, 0.40f}, {{1.05f, 3.75f, 0}, 0.25f}, {{1.5f, 4.75f, 0}, 0.175f}, {poll, 0.14f}},
              coat);
    clay.Limb({{poll + Point3{0.03f, 0, 0}, 0.17f},
               {poll + Point3{0.28f, -0.12f, 0}, 0.13f},
               {poll + Point3{0.58f, -0.28f, 0}, 0.085f},
               {poll + Point3{0.68f, -0.33f, 0}, 0.08f}},
              plain);
    Eye(clay, poll + Point3{0.17f, 0.06f, 0.13f}, 0.042f);
    Ball(clay, poll + Point3{0.72f, -0.28f, 0.05f}, 0.018f, Plain(0x3a2414));
    Ears(clay, poll + Point3{-0.06f, 0.08f, 0.1f}, poll + Point3{-0.26f, 0.16f, 0.26f}, 0.06f, plain);
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb(
            {{poll + Point3{0.02f, 0.1f, 0.07f * side}, 0.036f}, {poll + Point3{-0.03f, 0.33f, 0.08f * side}, 0.03f}},
            plain, Clay::Hard);
        Ball(clay, poll + Point3{-0.03f, 0.35f, 0.08f * side}, 0.045f, Plain(0x3a2414));
    }
    clay.Limb({{poll + Point3{-0.12f, 0.06f, 0}, 0.05f},
               {{1.34f, 4.78f, 0}, 0.07f},
               {{0.84f, 3.82f, 0}, 0.08f},
               {{0.42f, 3.2f, 0}, 0.05f}},
              Hair(0x8a4a20), {.flat = 0.5f, .isHard = true});
    clay.Limb({{{-1.02f, 2.5f, 0}, 0.045f}, {{-1.2f, 2.1f, 0}, 0.03f}, {{-1.2f, 1.7f, 0}, 0.03f}}, plain);
    // The tuft starts at the very point where the tail ends, so that no gap shows.
    clay.Limb({{{-1.2f, 1.7f, 0}, 0.05f}, {{-1.2f, 1.4f, 0}, 0.03f}}, Hair(0x2a1a12), Clay::Hard);
    Legs(clay, {{{0.6f, 2.6f, 0.2f}, 0.30f}, {{0.6f, 2.05f, 0}, 0.17f}, 0.98f, 0.96f, 0.09f, 0.062f, 0.095f, 1, 0.62f},
         {{{-0.66f, 2.3f, 0.2f}, 0.32f}, {{-0.55f, 1.85f, 0}, 0.19f}, 0.88f, 0.90f, 0.09f, 0.062f, 0.095f, -1, -0.74f},
         Calm(gait), coat, Plain(0x4a3020));
}

void Buffalo(Clay& clay, Dice&, const Gait& gait)
{
    const Skin skin = Coat(0x5a5460, 0x6e6670, 0.7f, 1.5f), horn = [](Point3, float along) {
        return Mix(Rgb(0x6a6058), Rgb(0xe8dcc4), Smooth(0.1f, 0.7f, along)) * (1 - 0.15f * std::sin(along * 60));
    };
    clay.Limb({{{0.72f, 1.12f, 0}, 0.36f},
               {{0.42f, 1.2f, 0}, 0.46f},
               {{-0.2f, 1.12f, 0}, 0.48f},
               {{-0.74f, 1.16f, 0}, 0.40f},
               {{-0.98f, 1.14f, 0}, 0.30f}},
              skin);
    // As with the giraffe, the whole head hangs on this point, horns included.
    const Point3 poll{1.32f, 1.36f, 0};
    clay.Limb({{{0.72f, 1.26f, 0}, 0.33f}, {poll, 0.21f}}, skin);
    clay.Limb({{poll + Point3{0.02f, 0.02f, 0}, 0.2f},
               {poll + Point3{0.24f, -0.17f, 0}, 0.155f},
               {poll + Point3{0.44f, -0.36f, 0}, 0.115f}},
              skin);
    clay.Limb({{poll + Point3{0.46f, -0.38f, 0}, 0.11f}, {poll + Point3{0.51f, -0.42f, 0}, 0.095f}}, Plain(0x2a2428));
    Eye(clay, poll + Point3{0.17f, -0.02f, 0.165f}, 0.034f);
    Ears(clay, poll + Point3{-0.08f, 0.0f, 0.19f}, poll + Point3{-0.2f, -0.08f, 0.42f}, 0.07f, skin);
    // The horns sweep out, back and up while they thin from 0.075 to 0.016. At the tip z comes in
    // again, from 0.50 to 0.40, which gives them their hook.
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{poll + Point3{0.02f, 0.14f, 0.12f * side}, 0.075f},
                   {poll + Point3{-0.16f, 0.18f, 0.38f * side}, 0.066f},
                   {poll + Point3{-0.42f, 0.30f, 0.50f * side}, 0.05f},
                   {poll + Point3{-0.56f, 0.52f, 0.40f * side}, 0.016f}},
                  horn, Clay::Hard);
    clay.Limb({{{-1.24f, 1.28f, 0}, 0.045f}, {{-1.38f, 0.9f, 0}, 0.03f}, {{-1.36f, 0.62f, 0}, 0.045f}}, skin);
    Legs(clay,
         {{{0.62f, 0.98f, 0.2f}, 0.24f}, {{0.62f, 0.72f, 0}, 0.15f}, 0.32f, 0.28f, 0.095f, 0.07f, 0.09f, 1, 0.62f},
         {{{-0.82f, 1.02f, 0.2f}, 0.28f}, {{-0.72f, 0.74f, 0}, 0.17f}, 0.34f, 0.32f, 0.095f, 0.07f, 0.09f, -1, -0.86f},
         gait, skin, Plain(0x241e22));
}

void Camel(Clay& clay, Dice& dice, const Gait& gait)
{
    const std::uint32_t cloths[][2] = {
        {0xc8283c, 0xffc53d}, {0x2a6ab8, 0xffe08a}, {0x7a3aa8, 0xffc53d}, {0x1a8a7a, 0xfff0b0}};
    // The first colour makes the ground of the blanket and the bridle, the second its border and
    // the bags, so that the whole harness matches.
    const auto& cloth = cloths[dice.Pick(4)];
    const Skin fur = Coat(0xc08a50, 0xdcae78, 0.9f, 2.0f), shag = Hair(0x8a5a30);
    // A blanket with a woven border lies over the hump.
    const Skin body = [fur, red = Rgb(cloth[0]), gold = Rgb(cloth[1])](Point3 at, float along) {
        // Treats the blanket as a rectangle with its middle at x -0.05, 0.46 to each side, and its
        // hem at height 1.28. out is above 0 outside it and otherwise tells, as a negative number,
        // how deep inside the point lies. At x 0.2 and height 1.6, side is -0.21 and hem is -0.32,
        // so out is -0.21.
        const float side = std::fabs(at.x + 0.05f) - 0.46f, hem = 1.28f - at.y, out = std::max(side, hem);
        if (out > 0)
            return fur(at, along);
        const float woven = std::fabs(std::sin(at.x * 26)) + std::fabs(std::sin(at.y * 26));
        // Going inwards from the edge: a gold band 0.05 wide, red, a thin gold line between 0.10
        // and 0.13, red again, and from 0.17 on gold dots. woven is small just where both sines
        // are near 0, which sets the dots in a grid about 0.12 apart.
        return out > -0.05f || (out > -0.13f && out < -0.10f) || (out < -0.17f && woven < 0.55f) ? gold : red;
    };
    clay.Limb(
        {{{0.62f, 1.48f, 0}, 0.29f}, {{0.2f, 1.5f, 0}, 0.38f}, {{-0.3f, 1.52f, 0}, 0.37f}, {{-0.72f, 1.5f, 0}, 0.27f}},
        body);
    // The hump takes the same skin as the trunk, so the blanket runs over both without a seam.
    clay.Limb({{{0.1f, 1.74f, 0}, 0.26f}, {{-0.06f, 2.06f, 0}, 0.19f}, {{-0.26f, 1.74f, 0}, 0.26f}}, body);
    const Point3 poll{1.56f, 2.30f, 0};
    clay.Limb({{{0.66f, 1.46f, 0}, 0.24f},
               {{1.0f, 1.34f, 0}, 0.165f},
               {{1.28f, 1.56f, 0}, 0.13f},
               {{1.40f, 1.96f, 0}, 0.105f},
               {poll, 0.10f}},
              fur);
    clay.Limb({{poll, 0.125f},
               {poll + Point3{0.2f, -0.01f, 0}, 0.10f},
               {poll + Point3{0.42f, -0.09f, 0}, 0.078f},
               {poll + Point3{0.47f, -0.11f, 0}, 0.075f}},
              fur);
    Eye(clay, poll + Point3{0.13f, 0.05f, 0.10f}, 0.028f);
    Ball(clay, poll + Point3{0.53f, -0.08f, 0.03f}, 0.014f, Plain(0x3a2418));
    Ears(clay, poll + Point3{-0.07f, 0.07f, 0.06f}, poll + Point3{-0.15f, 0.17f, 0.09f}, 0.034f, fur);
    clay.Limb({{{0.98f, 1.17f, 0}, 0.04f}, {{1.28f, 1.40f, 0}, 0.05f}, {{1.44f, 1.84f, 0}, 0.03f}}, shag,
              {.flat = 0.6f, .isHard = true});
    // Bridle and reins.
    const Skin strap = Plain(cloth[0]);
    clay.Limb({{poll + Point3{0.31f, 0.05f, 0.05f}, 0.016f},
               {poll + Point3{0.32f, -0.06f, 0.09f}, 0.016f},
               {poll + Point3{0.30f, -0.14f, 0.04f}, 0.016f}},
              strap, Clay::Hard);
    // The rein starts on the bridle but ends at a fixed point by the hump. Like the bridle, it is
    // made on the +z side alone.
    clay.Limb(
        {{poll + Point3{0.32f, -0.05f, 0.09f}, 0.012f}, {{1.2f, 1.78f, 0.14f}, 0.012f}, {{0.5f, 1.86f, 0.2f}, 0.012f}},
        strap, Clay::Hard);
    // A bag on each side.
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{-0.2f, 1.42f, 0.42f * side}, 0.15f}, {{0.12f, 1.42f, 0.42f * side}, 0.15f}}, Plain(cloth[1]),
                  {.flat = 0.7f, .isHard = true});
    clay.Limb({{{-0.99f, 1.58f, 0}, 0.04f}, {{-1.1f, 1.2f, 0}, 0.028f}, {{-1.08f, 0.98f, 0}, 0.05f}}, fur);
    Legs(clay,
         {{{0.56f, 1.32f, 0.16f}, 0.2f}, {{0.56f, 1.06f, 0}, 0.115f}, 0.50f, 0.45f, 0.072f, 0.046f, 0.085f, 1, 0.58f},
         {{{-0.66f, 1.38f, 0.16f}, 0.23f},
          {{-0.52f, 1.08f, 0}, 0.14f},
          0.50f,
          0.52f,
          0.072f,
          0.046f,
          0.085f,
          -1,
          -0.70f},
         Calm(gait), fur, Plain(0x9a6a3c));
}

void Sheep(Clay& clay, Dice& dice, const Gait& gait)
{
    const Skin wool = [](Point3 at, float) {
        return Mix(Rgb(0xe4dccc), Rgb(0xfffcf4), Clamp01(0.5f + 0.9f * Noise(at.x * 9, at.y * 9 + at.z * 5)));
    };
    const Skin dark = Plain(0x3a3034);
    // A smooth core, which fills the gaps that would show between the curls.
    clay.Limb({{{0.24f, 0.62f, 0}, 0.23f}, {{-0.28f, 0.61f, 0}, 0.24f}}, wool);
    // Its curls lie in rows round the body.
    for (int i = 0; i < 48; ++i) {
        // Nine curls to a row; the sixth row gets the last three. turn is an angle round the body,
        // 0 facing +z and 1.57 on top, and odd curls are pushed on by 0.3 so that neighbours do
        // not line up. out shrinks towards both ends to round them off. Curl 13 is column 4 of row
        // 1: before the roll x is -0.02, turn is 0.22 and out about 0.215, so it sits at height
        // 0.67 on the near flank.
        const float x = -0.48f + 0.115f * (i % 9) + dice.Roll(-0.02f, 0.02f),
                    turn = -0.7f + 0.62f * (i / 9) + 0.3f * (i % 2), out = 0.215f - 0.45f * x * x;
        Ball(clay, {x, 0.62f + out * std::sin(turn), out * std::cos(turn)}, 0.075f, wool, {});
    }
    clay.Limb({{{0.46f, 0.78f, 0}, 0.105f}, {{0.60f, 0.72f, 0}, 0.085f}, {{0.72f, 0.63f, 0}, 0.055f}}, dark,
              Clay::Hard);
    Ball(clay, {0.44f, 0.87f, 0}, 0.095f, wool, {});
    Ball(clay, {0.585f, 0.765f, 0.072f}, 0.022f, Plain(0xfffaf0));
    // The pupil lies a little farther out than the white, or it would be buried in it.
    Ball(clay, {0.592f, 0.765f, 0.088f}, 0.012f, Plain(0x100c0c));
    Ears(clay, {0.47f, 0.80f, 0.09f}, {0.40f, 0.74f, 0.22f}, 0.034f, dark);
    Legs(clay,
         {{{0.22f, 0.52f, 0.1f}, 0.08f}, {{0.22f, 0.38f, 0}, 0.045f}, 0.16f, 0.18f, 0.034f, 0.028f, 0.034f, 1, 0.23f},
         {{{-0.3f, 0.52f, 0.1f}, 0.09f}, {{-0.28f, 0.38f, 0}, 0.05f}, 0.16f, 0.18f, 0.034f, 0.028f, 0.034f, -1, -0.32f},
         gait, dark, dark);
}
}

const FigureKinds& Beasts()
{
    // Made at the first call and kept, so callers may hold on to the reference.
    static const FigureKinds kinds = {
        {"elephant", {5.4f, 0.30f, Elephant, 0, 1.5f}}, {"giraffe", {5.9f, 0.20f, Giraffe, 0, 1.94f}},
        {"buffalo", {3.3f, 0.16f, Buffalo, 0, 0.6f}},   {"camel", {3.2f, 0.14f, Camel, 0, 0.95f}},
        {"sheep", {1.3f, 0.06f, Sheep, 0, 0.34f}},
    };
    return kinds;
}
