#pragma once

#include "tools/photos/Noise.h"
#include "tools/photos/Sketch.h"

#include <map>
#include <string>

// Behind windows and paper, by night.
constexpr std::uint32_t LampLight = 0xffc46a;

// One kind of thing: how far it reaches from where it stands, in metres, and how it is drawn.
struct ThingKind
{
    float left, right, top, below;
    void (*draw)(Sketch&, Dice&);
};

// By the names that scenes use.
using ThingKinds = std::map<std::string, ThingKind>;

const ThingKinds& Buildings();
const ThingKinds& Downtown();  // where cities are high and bright
const ThingKinds& Dwellings(); // where people live far from towns
const ThingKinds& Palaces();
const ThingKinds& Ruins();     // what stones remember
const ThingKinds& Landmarks(); // temples, bridges and whatever else a place is known for
const ThingKinds& Props();     // small things that people put up: lanterns, tents, stalls
const ThingKinds& Crafts();    // what people travel in
const ThingKinds& Railway();
const ThingKinds& Harbour();   // big ships and what serves them
const ThingKinds& Space();     // the moon, and how to get there
const ThingKinds& Wonders();   // what nobody expects where it stands
const ThingKinds& Sweets();    // a land to eat
const ThingKinds& Fairyland(); // mushrooms, and islands in the air
const ThingKinds& Carousels();
const ThingKinds& Coasters();
const ThingKinds& Birds();
const ThingKinds& SeaLife();
