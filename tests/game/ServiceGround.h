#pragma once

namespace Engine {
class Node;
}

// Puts below the game's services what they stand on beside tables and settings: modules, and the components of the start
// scene, whose node it answers. Tests and benchmarks add a phone to it.
Engine::Node* LayServiceGround();
