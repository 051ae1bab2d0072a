#pragma once

#include "tools/photos/Clay.h"
#include "tools/photos/Noise.h"

#include <map>
#include <optional>
#include <set>
#include <string>

// How an animal moves, and which part of its step we see, from 0 to 1.
struct Gait
{
    enum Pace
    {
        Standing,
        Walking,
        Running
    };

    float step = 0;
    Pace pace = Standing;
};

// Something modelled in clay: how long or high it is, in metres, how far its limbs grow into each other, what they are,
// how much of it hangs below the place where it is, and how far one stride brings it.
struct FigureKind
{
    float metres, soft;
    void (*build)(Clay&, Dice&, const Gait&);
    float below = 0, stride = 0;
};

// By the names that scenes use.
using FigureKinds = std::map<std::string, FigureKind>;

const FigureKinds& Horses();   // and deer
const FigureKinds& Beasts();   // that are heavier
const FigureKinds& Bears();    // and ducks, small ones and one for giants
const FigureKinds& Swimmers(); // and birds that wade
const FigureKinds& Boats();    // small ones, and a carpet that flies
const FigureKinds& Reef();
const FigureKinds& Stones(); // and a snowman

// Models a figure; nothing where the name is none. Scale is pixels to a metre.
std::optional<Sprite> PaintFigure(const std::string& name, const Light& light, std::uint32_t seed, float scale,
                                  const Gait& gait);
// How long or high it is, in metres, or 0.
float FigureSize(const std::string& name);
// How far an animal comes with one stride.
float FigureStride(const std::string& name, Gait::Pace pace);
std::set<std::string> FigureNames();
