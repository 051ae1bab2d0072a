/*
 * Takes one score through reading, performing, mixing and finishing, and writes the Ogg file last,
 * so an exception in an earlier step ends the run before WriteOgg is called. Exit code 2 means
 * wrong usage, 1 a failure.
 */
#include <cstdio>
#include <exception>

#include "tools/sounds/Master.h"
#include "tools/sounds/Mix.h"
#include "tools/sounds/OggFile.h"

// Turns one score into one sound file.
int main(int count, char** arguments)
{
    if (count != 3) {
        std::fprintf(stderr, "usage: %s <score> <file.ogg>\n", arguments[0]);
        return 2;
    }
    try {
        const Sounds::Performance performance = Sounds::Perform(Sounds::ReadSheet(arguments[1]), arguments[1]);
        Sounds::Stereo sound = Sounds::Mix(performance);
        Sounds::Finish(sound, performance.isMusic);
        Sounds::WriteOgg(sound, arguments[2]);
    } catch (const Sounds::ScoreError& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s:1: %s\n", arguments[1], error.what());
        return 1;
    }
    return 0;
}
