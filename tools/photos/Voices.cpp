/*
 * Tells which sounds belong to a scene: VoicesOf looks up the noun of a line in a fixed table, and
 * VoicesOfPlace puts together the background from land, season, hour and water. Both give lists of
 * Voice, which only describe what to play. Voices with a name at the top can serve several things,
 * so a change there is heard in each of them; those fitted to one thing stand in its row. A noun
 * outside the table is silent, not an error.
 */
#include "tools/photos/Voices.h"

#include <set>

namespace {
using Voices = std::vector<Voice>;

// The fields are instrument, volume, lowest and highest key, length and pause. Here a tone lasts 3
// seconds and the next starts after 1.5, halfway through it, so the wind has no gap.
constexpr Voice Breeze{"wind", -17, 64, 71, 3, 1.5};
// Seven decibels above Breeze, about 2.2 times its amplitude.
constexpr Voice Gale{"wind", -10, 60, 74, 2.4, 1.2};
constexpr Voice Ripples{"brook", -13, 74, 79, 2, 1};
constexpr Voice Waves{"surf", -9, 74, 79, 4, 2.2};
constexpr Voice Falls{"rush", -7, 79, 84, 2, 1};
constexpr Voice Bubbles{"bubble", -11, 67, 86, 0.25, 0.3};
// The pause counts from start to start: 0.7 seconds of splash every 1.5 leave 0.8 of silence
// between strokes.
constexpr Voice Paddles{"splash", -13, 79, 84, 0.7, 1.5};
constexpr Voice Birdsong{"bird", -13, 98, 106, 1, 1.5};
constexpr Voice Crickets{"cricket", -22, 105, 108, 2, 1};
constexpr Voice Crackle{"fire", -6, 57, 62, 2, 1};
constexpr Voice Flutter{"wings", -9, 69, 76, 1.2, 0.9};
// What shines and can't be heard at all sounds as music would tell it.
constexpr Voice Chimes{"glockenspiel", -10, 79, 93, 0.5, 0.5};
constexpr Voice Dust{"sparkle", -9, 88, 96, 1.4, 1.1};
constexpr Voice Glow{"pad", -11, 57, 69, 2.4, 1.2};
constexpr Voice Harp{"harp", -7, 60, 81, 0.6, 0.36};
constexpr Voice Tune{"musicbox", -7, 76, 91, 0.4, 0.3};
constexpr Voice Horn{"clarinet", -6, 48, 55, 1.4, 3};

const std::map<std::string, Voices>& Things()
{
    // Built on the first call and not changed after, so references into it hold. A pause of 0
    // marks a voice that waits for the thing to begin something: the thunder of 'lightning' sounds
    // 0.15 seconds after that, for 3 seconds, while the Gale beside it runs on as a stream.
    // Instruments are views of literals; a name built at run time would have to outlive the table.
    static const std::map<std::string, Voices> things = {
        // In the air
        {"petals", {Breeze, Harp}},
        {"leaves", {Breeze, {"shaker", -16, 60, 60, 0.1, 0.4}, {"kalimba", -8, 67, 84, 0.5, 0.55}}},
        {"snow", {Breeze, {"triangle", -20, 103, 103, 0.5, 1.6}, {"musicbox", -10, 79, 93, 0.5, 0.6}}},
        {"rain", {{"rush", -9, 91, 93, 2, 1}, {"brook", -9, 91, 96, 1, 0.5}}},
        {"embers", {Crackle}},
        {"bubbles", {Bubbles}},
        {"seeds", {Breeze, {"kalimba", -9, 72, 88, 0.5, 0.6}}},
        {"stardust", {Dust, Glow}},
        {"fireflies", {Crickets, {"kalimba", -10, 76, 91, 0.5, 0.7}}},
        {"smoke", {{"fire", -13, 57, 62, 2, 1}}},
        {"butterflies", {Harp, {"wings", -15, 76, 81, 0.8, 0.6}}},
        {"kite", {Gale, {"wings", -8, 67, 72, 1.5, 1.1}}},
        {"balloon", {Breeze, {"rush", -7, 74, 79, 1.4, 1.9}, Glow}},
        {"airship", {{"motor", -9, 48, 48, 2, 1}, Breeze, Horn}},
        {"carpet", {Gale, Harp, Dust}},
        {"dragon", {{"whoosh", -3, 60, 67, 1.8, 1.1}, {"handdrum", -6, 48, 50, 0.5, 0.75}, Harp}},
        {"isle", {Glow, {"brook", -14, 81, 84, 2, 1}}},
        {"rocket", {{"thunder", -3, 55, 55, 3, 1.1}, {"rush", -6, 72, 74, 2, 1}}},
        // In the sky
        {"aurora", {Glow, {"hum", -10, 60, 72, 2.4, 1.6}, Dust}},
        {"meteors", {Glow, {"sparkle", -6, 91, 100, 0.8, 0.5}}},
        {"comet", {Glow, Dust, {"whoosh", -8, 69, 81, 2.6, 1.7}}},
        {"rainbow", {Harp, Glow, {"bird", -14, 98, 106, 1, 1.4}}},
        {"rays", {Glow, Chimes}},
        {"skylantern", {Glow, {"vibraphone", -8, 67, 84, 0.9, 0.6}}},
        {"waterlantern", {Ripples, {"vibraphone", -8, 67, 84, 0.9, 0.65}}},
        {"lightning", {{"thunder", 0, 52, 57, 3, 0, 0.15}, Gale}},
        {"fireworks", {{"burst", 0, 55, 62, 1.6, 0, 0.42}}},
        {"beam", {Waves, Horn}},
        {"light", {Glow, Chimes}},
        // Water and fire
        {"waterfall", {Falls}},
        {"fountain", {{"rush", -8, 86, 91, 2, 1}, {"brook", -6, 84, 91, 2, 1}}},
        {"geyser", {{"rush", -2, 84, 91, 2, 1}, {"thunder", -9, 52, 55, 2.5, 1.7}}},
        {"eruption", {{"thunder", 0, 50, 55, 3, 1.1}, Crackle}},
        // Alive
        {"birds", {Birdsong, {"bird", -9, 93, 103, 1, 0.45}, Flutter}},
        {"whale", {{"splash", 0, 69, 72, 2, 0, 1.55}, {"hum", -5, 55, 64, 2, 1.7}, Waves}},
        {"dolphin", {{"splash", -5, 76, 81, 1, 0, 1.6}, {"bird", -12, 96, 103, 0.6, 0.9}, Ripples}},
        {"fish", {Bubbles, Harp}},
        {"turtle", {Bubbles, Glow}},
        {"jellyfish", {Bubbles, Glow}},
        {"swan", {Ripples, {"splash", -15, 81, 84, 0.6, 2}}},
        {"horse", {{"hooves", -2, 55, 60, 2, 1}}},
        {"zebra", {{"hooves", -2, 55, 60, 2, 1}}},
        {"deer", {{"hooves", -7, 60, 64, 2, 1}, Chimes}},
        {"camel", {{"handdrum", -10, 50, 50, 0.4, 0.8}, Chimes}},
        {"elephant", {{"thud", -3, 43, 45, 0.4, 0.7}, {"clarinet", -4, 57, 64, 0.9, 2}}},
        {"flamingo", {Ripples, Flutter}},
        {"penguin", {Ripples, {"clarinet", -12, 67, 74, 0.25, 0.7}}},
        {"toucan", {{"bird", -6, 86, 93, 1, 1.2}}},
        // On the water
        {"rowboat", {Paddles}},
        {"canoe", {Paddles}},
        {"gondola", {Paddles}},
        {"sailboat", {Waves, Breeze, {"triangle", -20, 103, 103, 0.5, 2.3}}},
        {"junk", {Ripples, {"woodblock", -18, 67, 72, 0.2, 1.9}}},
        {"tug", {{"motor", -5, 48, 50, 2, 1}}},
        {"ship", {{"motor", -12, 45, 45, 2, 1}, Horn}},
        {"freighter", {{"motor", -9, 45, 45, 2, 1}, Horn}},
        {"bow", {Waves, Horn}},
        {"duckling", {Ripples, {"clarinet", -14, 88, 93, 0.12, 0.5}, {"splash", -16, 84, 88, 0.5, 1.1}}},
        {"bathduck", {Ripples, {"clarinet", -8, 72, 76, 0.2, 1.1}}},
        {"icebears", {Ripples}},
        // Built
        {"train", {{"motor", -3, 52, 52, 2, 1}, {"rush", -9, 88, 88, 0.7, 0.55}, Horn}},
        {"sails", {{"whoosh", -9, 60, 64, 1.5, 0.9}, {"woodblock", -20, 60, 62, 0.2, 1.1}}},
        {"wheel", {Tune}},
        {"carousel", {Tune, {"harp", -9, 60, 67, 0.6, 0.6}}},
        {"coaster", {{"whoosh", -3, 67, 76, 1.8, 1.2}, {"motor", -8, 57, 57, 1.6, 0.8}}},
    };
    return things;
}
}

const std::vector<Voice>& VoicesOf(const SceneLine& line)
{
    // Static, because a reference to it is returned.
    static const Voices silent;
    const auto thing = Things().find(line.noun);
    // Both sides are lasting objects of one type, so nothing is copied.
    return thing == Things().end() ? silent : thing->second;
}

std::vector<Voice> VoicesOfPlace(const Scene& scene, bool hasWater)
{
    // Seas get surf where other water ripples; lifeless lands get neither birds nor crickets.
    static const std::set<std::string> seas = {"sea", "islands", "cliffs", "stacks"},
                                       lifeless = {"moon", "lava", "salt"};
    const std::string &land = scene.One("place").noun, &hour = scene.One("hour").noun;
    // The moon and the reef return before the common part: the moon has no sound of wind or water
    // even if hasWater is set, and the reef has bubbles in place of both.
    if (land == "moon")
        return {{"pad", -8, 48, 60, 3, 1.5}};
    if (land == "reef")
        return {{"pad", -12, 48, 60, 3, 1.5}, Bubbles};
    Voices voices;
    if (hasWater)
        voices.push_back(seas.contains(land) ? Waves : Ripples);
    if (land == "lava")
        voices.push_back(Crackle);
    voices.push_back(Breeze);
    // Nothing sings here, whatever the hour. Lava with water thus ends with Ripples, Crackle and
    // Breeze; a sea with water on a summer noon goes on and gets Waves, Breeze and Birdsong.
    if (lifeless.contains(land) || scene.One("season").noun == "winter" || land == "ice" || land == "clouds")
        return voices;
    // Hours other than these two, 'dawn' and 'grey' included, get birds.
    if (hour == "night" || hour == "dusk")
        voices.push_back(Crickets);
    else
        voices.push_back(Birdsong);
    return voices;
}
