/*
 * Checks the words of one scene line against a table that gives each verb its nouns, its number
 * values and its colour values. CheckWords tests the verb, then the noun, then each value by name,
 * and ends at the first that doesn't fit with a message listing what would have. Verbs without
 * nouns of their own get them from the name lists of plants, movers and things, so that a name
 * added there is known here by itself.
 */
#include "tools/photos/Vocabulary.h"

#include "tools/photos/Mover.h"
#include "tools/photos/Plants.h"
#include "tools/photos/Things.h"

namespace {
using Words = std::set<std::string>;

struct Verb
{
    // Which nouns fit; none means any that can be painted or moved.
    Words nouns;
    // Which set holds a name decides how its value is read; colours are asked first.
    Words numbers, colours;
};

const Words hours = {"dawn", "morning", "noon", "golden", "sunset", "dusk", "night", "grey"};
const Words hourNumbers = {"sun", "up", "bright", "stars", "lamps", "haze"};
const Words hourColours = {"top", "middle", "low", "glow", "light", "shade"};
const Words moverNumbers = {"n", "x", "z", "up", "size", "seed", "strength", "wind", "high", "wide", "rock", "run"};
const Words moverColours = {"colour", "low", "top"};

const std::map<std::string, Verb>& Verbs()
{
    static const std::map<std::string, Verb> verbs = {
        {"place",
         {{"alps", "hills", "dunes", "karst", "volcano", "canyon", "islands", "cliffs", "fjord", "plain", "clouds",
           "ice", "sea", "reef", "terraces", "salt", "moon", "lava", "stacks"},
          {"shore", "bank", "far", "high", "gap", "open", "arms", "summit", "snow", "woods", "size", "seed", "rough",
           "bare", "water", "step", "wet", "lava"},
          {"tint", "rock", "sand", "pool"}}},
        {"season", {{"spring", "summer", "autumn", "winter"}, {}, {}}},
        {"hour", {hours, hourNumbers, hourColours}},
        {"later", {hours, hourNumbers, hourColours}},
        {"camera", {{"at"}, {"eye", "horizon", "zoom"}, {}}},
        {"film", {{"with"}, {"glow", "rich", "loop", "finish"}, {}}},
        {"clouds", {{"puffs", "wisps", "towers"}, {"cover", "size", "low", "high"}, {}}},
        {"stars", {{"with"}, {"way"}, {}}},
        {"water", {{"with"}, {"waves", "mirror", "glow"}, {"deep", "shallow"}}},
        {"through", {{"cave", "gate", "window", "branches"}, {"seed", "x", "size"}, {"colour"}}},
        {"put", {{}, {"n", "x", "z", "size", "up", "rows", "swing", "wet", "seed", "high", "bushes"}, {}}},
        {"move", {{}, moverNumbers, moverColours}},
        {"finish", {{}, moverNumbers, moverColours}},
    };
    return verbs;
}

std::string List(const Words& words)
{
    std::string list;
    for (const std::string& word : words)
        list += (list.empty() ? "" : ", ") + word;
    return list;
}

// The nouns of a verb that fits whatever can be painted or moved.
Words Painted(const std::string& verb)
{
    // A set of its own, since the merge below adds to it; names found in both lists stay single.
    Words words = verb == "put" ? PlantNames() : MoverNames();
    words.merge(ThingNames());
    if (verb == "put")
        words.insert("cliff");
    if (verb == "finish")
        words.insert("light");
    return words;
}
}

void CheckWords(const SceneLine& line)
{
    const auto verb = Verbs().find(line.verb);
    if (verb == Verbs().end()) {
        Words known;
        for (const auto& [word, rules] : Verbs())
            known.insert(word);
        // Fail must not return, as the next step reads through verb. The table has no title, so it
        // is named by hand.
        line.Fail("a line can't start with '" + line.verb + "'; known are title, " + List(known));
    }
    // An empty set in the table means the wide choice and not that no noun fits: 'put' takes
    // whatever Painted gathers, while 'stars' takes just 'with'.
    const Words nouns = verb->second.nouns.empty() ? Painted(line.verb) : verb->second.nouns;
    if (!nouns.contains(line.noun))
        line.Fail("'" + line.verb + "' doesn't know '" + line.noun + "'; known are " + List(nouns));
    for (const auto& [name, value] : line.values) {
        if (verb->second.colours.contains(name)) {
            // What is read is dropped here; the call serves only to have the value looked at as a
            // colour.
            line.Colour(name, 0);
        } else if (verb->second.numbers.contains(name)) {
            line.Range(name, {});
        } else {
            Words known = verb->second.numbers;
            known.insert(verb->second.colours.begin(), verb->second.colours.end());
            line.Fail("'" + line.verb + "' has no '" + name + "'; known are " + List(known));
        }
    }
}
