#pragma once

#include <map>
#include <string>

// The colours of the game by name, and the shades that art sources make from them.
class Palette
{
public:
    explicit Palette(const std::string& path);

    // Replaces every colour word by a hex colour: "@coral", "@coral+20" (a fifth of the way to white),
    // "@coral-20" (a fifth of the way to its deep shade) and "@coral*50" (half transparent).
    std::string Resolve(const std::string& text) const;

private:
    struct Colour
    {
        double red, green, blue;
    };

    std::string ResolveOne(const std::string& text, std::size_t& at) const;

    std::map<std::string, Colour> mColours;
};
