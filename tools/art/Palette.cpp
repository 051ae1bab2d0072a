/*
 * Reads named colours from a text file and puts hex colours in place of the colour words in a
 * text. Resolve copies plain characters and hands each "@" to ResolveOne, which moves the shared
 * position behind the word and its shades. Faults in the file are thrown with their line, an
 * unknown name without one.
 */
#include "tools/art/Palette.h"

#include "tools/art/SourceError.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <sstream>

namespace {

// Leaves the position at the first character that is no digit. Without digits the number is 0, so
// "@coral+" is plain coral.
int ReadNumber(const std::string& text, std::size_t& at)
{
    int number = 0;
    while (at < text.size() && std::isdigit(static_cast<unsigned char>(text[at])))
        number = number * 10 + (text[at++] - '0');
    return number;
}

}

Palette::Palette(const std::string& path)
{
    std::ifstream file(path);
    if (!file)
        throw SourceError(path, 1, "cannot read the palette");
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
        std::istringstream words(line);
        std::string name, hex;
        // Blank lines and comments are skipped but still counted, which keeps the line numbers in
        // errors right.
        if (!(words >> name) || name[0] == '#')
            continue;
        unsigned red, green, blue;
        if (!(words >> hex) || std::sscanf(hex.c_str(), "#%2x%2x%2x", &red, &green, &blue) != 3)
            throw SourceError(path, number, "expected a name and a colour like #FF7A59");
        // A repeated name takes its last colour. Names must consist of letters, as ResolveOne
        // reads nothing else.
        mColours[name] = {red / 255.0, green / 255.0, blue / 255.0};
    }
}

std::string Palette::Resolve(const std::string& text) const
{
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        if (text[at] == '@')
            result += ResolveOne(text, ++at);
        else
            result += text[at++];
    }
    return result;
}

std::string Palette::ResolveOne(const std::string& text, std::size_t& at) const
{
    std::string name;
    while (at < text.size() && std::isalpha(static_cast<unsigned char>(text[at])))
        name += text[at++];
    const auto found = mColours.find(name);
    if (found == mColours.end())
        throw std::runtime_error("no colour '" + name + "' in the palette");

    Colour colour = found->second;
    double alpha = 1;
    // Shades work one after another on the result so far, whereas a later "*" replaces the earlier
    // alpha.
    while (at < text.size() && (text[at] == '+' || text[at] == '-' || text[at] == '*')) {
        const char kind = text[at++];
        // The cap at 100 keeps a channel from overshooting its target, and so between 0 and 1.
        const double amount = std::min(ReadNumber(text, at), 100) / 100.0;
        if (kind == '*')
            alpha = amount;
        // A channel of 0.5 becomes 0.6 with "+20". Its deep shade is 0.5 * 0.5 * 0.8 = 0.2, so
        // "-50" gives 0.35.
        for (double* channel : {&colour.red, &colour.green, &colour.blue}) {
            // The deep shade is the squared colour: it stays warm where plain darkening would turn it grey.
            if (kind == '+')
                *channel += (1 - *channel) * amount;
            else if (kind == '-')
                *channel += (*channel * *channel * 0.8 - *channel) * amount;
        }
    }
    const auto byte = [](double value) { return static_cast<unsigned>(std::lround(value * 255)); };
    char hex[10];
    std::snprintf(hex, sizeof hex, "#%02x%02x%02x%02x", byte(colour.red), byte(colour.green), byte(colour.blue),
                  byte(alpha));
    // Comparing exactly is fine, since alpha is either untouched or a quotient that is exactly 1
    // at 100. An opaque colour drops its last two digits.
    return alpha == 1 ? std::string(hex, 7) : std::string(hex);
}
