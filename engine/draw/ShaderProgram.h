#pragma once

#include <string>

namespace Engine {

// Builds a program for the graphics card. A source that it doesn't take is logged with the card's own words, and the
// answer is 0.
unsigned BuildShaderProgram(const std::string& vertexShader, const std::string& fragmentShader,
                            const std::string& name);

}
