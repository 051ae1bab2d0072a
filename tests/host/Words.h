#pragma once

#include "engine/base/Geometry.h"

#include <string>

namespace Engine {
class Node;
class Text;
}

// Where words stand on the screen, and whether a player can read them.
namespace Words {

// Which may be more or less than the rectangle they were given.
Engine::Rect WordsOf(const Engine::Text& text);
// False for what is faded out, empty, or lies in a list that has to be scrolled first.
bool CanBeRead(const Engine::Text& text);
// What the form says at this place, for whoever would lie on it. What a list shows doesn't count: it scrolls.
std::string Below(const Engine::Rect& place, const Engine::Node& form);
// The same for the words of the guide that is open, on the form that they speak of.
std::string BelowGuide();

Engine::Rect Screen();
bool Overlap(const Engine::Rect& a, const Engine::Rect& b);
bool Holds(const Engine::Rect& outer, const Engine::Rect& inner);

}
