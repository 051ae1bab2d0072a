#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Engine {

// Left and right in turn, 44100 frames a second.
using Samples = std::vector<std::int16_t>;

// Where a test may write its files: a folder of this run, removed at its end.
std::string MediaPath(const std::string& name);

// A note on both sides.
Samples MakeNote(double frequency, int frames);

// Samples as they are, in a plain sound file.
void WriteWav(const std::string& path, const Samples& samples);

// Compressed; the ending of the path names the kind: ogg or mp3.
void WriteSound(const std::string& path, const Samples& samples);

// An H.264 video, 30 frames a second, mostly 64 by 48 points; frame i is even gray of brightness GrayOf(i). A phone
// adds a second sound, and two tracks of what it measured meanwhile.
void WriteVideo(const std::string& path, int frames, const Samples& sound = {}, int width = 64, bool isOfPhone = false);
inline int GrayOf(int frame)
{
    return 30 + frame * 6;
}

}
