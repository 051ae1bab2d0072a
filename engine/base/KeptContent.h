#pragma once

namespace Engine {

// Layouts, clips, atlases and the like are read once and kept for whoever asks next. Whoever keeps such things says here
// how they are forgotten. When another version of the game's files takes over, all are forgotten together: a screen whose
// layout is newer than its pictures would be worse than an old one.
class KeptContent
{
public:
    explicit KeptContent(void (*forget)()); // a constant beside what is kept
    static void Forget();
};

}
