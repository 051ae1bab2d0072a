#pragma once

#include "tools/photos/Scene.h"

#include <string_view>

// One kind of sound in a photograph: an instrument that plays between two keys, again and again.
struct Voice
{
    std::string_view instrument;
    // In decibels.
    double volume;
    int low, high;
    // Seconds of one tone, and from one to the next. Tones of a stream lie half over each other; without a pause they
    // sound when the thing itself begins something.
    double length, pause;
    // Seconds from that beginning to what is heard of it.
    double delay = 0;
};

// What can be heard where nothing moves but air and water.
std::vector<Voice> VoicesOfPlace(const Scene& scene, bool hasWater);
// What a thing sounds like that moves; nothing where it is silent.
const std::vector<Voice>& VoicesOf(const SceneLine& line);
