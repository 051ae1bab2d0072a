#pragma once

#include "engine/base/Geometry.h"

#include <optional>
#include <string>
#include <vector>

namespace Engine {
class Node;
}

// What somebody who looks at the screen can see and reach. A path names a node by the last of its names
// ("GameReviveForm/Content/BtnGold"); only what is switched on counts.
namespace Host::Sight {

std::vector<Engine::Node*> Find(const std::string& path);
inline bool Has(const std::string& path)
{
    return !Find(path).empty();
}
std::string TextOf(const Engine::Node* node); // what is written on it and below it

// Points of the canvas from its lower left corner, as a finger uses them.
Engine::Vec2 Middle(const Engine::Node& node);
// The middle of the first node of that path that isn't covered, and has been seen. Throws with the reason why there is
// none.
Engine::Vec2 TouchPoint(const std::string& path);
bool CanTouch(const std::string& path); // whether there is one
// A cross or the like with which the player can leave what lies in front; crosses have names of many kinds.
std::optional<Engine::Vec2> WayOut();

}
