#pragma once

#include "engine/scene/Component.h"
#include "engine/text/GlyphPages.h"

namespace Lumara {

// On the home page: draws the letters that were needed lately, a few a frame, so that no form has to draw all of its
// own when it opens. What was needed is remembered for the next run.
class LettersAhead : public Engine::Component
{
public:
    void OnCreated() override { Read(); }
    void OnEnabled() override { Write(); }
    void OnFrame() override;

private:
    void Read();
    void Write() const;

    std::vector<Engine::GlyphWish> mWishes; // the next one is the last
};

}
