#include "tools/photos/Details.h"

void RoundWindow(Sketch& s, float x, float y, float size, std::uint32_t frame)
{
    s.Oval(x, y, size, size).Fill(frame);
    s.Oval(x, y, size * 0.76f, size * 0.76f).Glass(LampLight, 1.3f);
    s.Box(x - size * 0.07f, y - size * 0.78f, size * 0.14f, size * 1.56f).Fill(frame);
    s.Box(x - size * 0.78f, y - size * 0.07f, size * 1.56f, size * 0.14f).Fill(frame);
}

void LeafHeap(Sketch& s, Dice& dice, const LeafColours& colours, float x, float y, float halfWidth, float halfHeight,
              int count, float leaf)
{
    for (int i = 0; i < count; ++i) {
        const float turn = dice.Roll(0, 6.2832f), away = std::sqrt(dice.Roll()), side = std::cos(turn) * away,
                    up = std::sin(turn) * away, sunny = 2.65f * i / count + (side + up * 1.5f) * 0.55f;
        s.Oval(x + side * halfWidth, y + up * halfHeight, halfWidth * leaf * dice.Roll(0.8f, 1.2f),
               halfWidth * leaf * 0.7f)
            .Fill(colours[std::clamp(static_cast<int>(sunny + dice.Roll()), 0, 3)]);
    }
}
