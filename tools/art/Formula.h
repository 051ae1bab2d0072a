#pragma once

#include <string>

// Works out every "{…}" in a text, such as "{120-8*2}", and puts the result in its place.
std::string ResolveFormulas(const std::string& text);
