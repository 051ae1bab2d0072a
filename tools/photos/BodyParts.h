#pragma once

#include "tools/photos/Figures.h"

// Skins and limbs that many figures share.

Clay::Skin Plain(std::uint32_t colour);
// A coat that is darker on the back and paler below, with a little life in it.
Clay::Skin Coat(std::uint32_t back, std::uint32_t belly, float from, float to);
// Hair that hangs in strands.
Clay::Skin Hair(std::uint32_t colour);

void Ball(Clay& clay, Point3 at, float size, const Clay::Skin& skin, const Clay::Form& form = Clay::Hard);
// A dark eye with a spark of light.
void Eye(Clay& clay, Point3 at, float size);
// One on each side.
void Ears(Clay& clay, Point3 foot, Point3 tip, float wide, const Clay::Skin& skin);

// One leg: where it grows out of the body, the joint below that, two bones to the ankle, and the hoof.
struct LegPlan
{
    Clay::Joint root, second;
    float upper, lower;
    float knee, ankle, hoof; // how thick
    float bend;              // 1 where the knee points ahead, -1 where it points back
    float foot;              // where it stands at rest
};

// All four, one before the other.
void Legs(Clay& clay, const LegPlan& fore, const LegPlan& hind, const Gait& gait, const Clay::Skin& skin,
          const Clay::Skin& hoof);
