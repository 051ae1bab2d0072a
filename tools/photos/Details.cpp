/*
 * Draws two details that larger drawings can share: a window, and a crown built from tufts of
 * single leaves with the dice spreading them.
 */
#include "tools/photos/Details.h"

void RoundWindow(Sketch& s, float x, float y, float size, std::uint32_t frame)
{
    s.Oval(x, y, size, size).Fill(frame);
    s.Oval(x, y, size * 0.76f, size * 0.76f).Glass(LampLight, 1.3f);
    // The bars are 1.56 of size long and the glass is 1.52 across, so their ends run into the
    // frame and leave no gap.
    s.Box(x - size * 0.07f, y - size * 0.78f, size * 0.14f, size * 1.56f).Fill(frame);
    s.Box(x - size * 0.78f, y - size * 0.07f, size * 1.56f, size * 0.14f).Fill(frame);
}

void LeafHeap(Sketch& s, Dice& dice, const LeafColours& colours, float x, float y, float halfWidth, float halfHeight,
              float leaf)
{
    // Leaves grow in tufts, and each tuft is round: dark below, sunny on top. Those in front hang lowest.
    constexpr int tufts = 44;
    // The lower limit on length grows as the scale shrinks, so leaves in a small drawing do not
    // become too fine to see.
    const float radius = halfWidth * 0.3f, length = std::max(leaf, 1.3f / s.scale);
    // The number follows the area of a tuft over that of a leaf. A radius of 1.5 with a length of
    // 0.5 gives 45; a radius of 3 would give 180 and is held to 130.
    const int leaves = static_cast<int>(std::clamp(5 * radius * radius / (length * length), 8.0f, 130.0f));
    for (int tuft = 0; tuft < tufts; ++tuft) {
        // Tufts go from top to bottom, kept within a circle that is then stretched to the crown.
        const float high = 1 - 2 * (tuft + 0.5f) / tufts, wide = std::sqrt(1 - high * high) * dice.Roll(-1, 1);
        const float middleX = x + wide * (halfWidth - radius * 0.8f), middleY = y + high * (halfHeight - radius * 0.6f);
        for (int i = 0; i < leaves; ++i) {
            // The root spreads leaves evenly over the tuft instead of crowding its middle. Later
            // leaves are sunnier, so the bright ones lie on top.
            const float turn = dice.Roll(0, 6.2832f), away = std::sqrt(dice.Roll()), side = std::cos(turn) * away,
                        up = std::sin(turn) * away,
                        sunny = 0.9f + 1.3f * i / leaves + 0.9f * up + 0.5f * (side + wide + high);
            const float lean = dice.Roll(0, 6.2832f), size = length * dice.Roll(0.7f, 1.1f),
                        alongX = std::cos(lean) * size, alongY = std::sin(lean) * size, leafX = middleX + side * radius,
                        leafY = middleY + up * radius * 0.8f;
            s.Move(leafX - alongX, leafY - alongY)
                .Curve(leafX - alongY * 0.6f, leafY + alongX * 0.6f, leafX + alongX * 0.5f - alongY * 0.5f,
                       leafY + alongY * 0.5f + alongX * 0.5f, leafX + alongX, leafY + alongY)
                .Curve(leafX + alongX * 0.5f + alongY * 0.5f, leafY + alongY * 0.5f - alongX * 0.5f,
                       leafX + alongY * 0.6f, leafY - alongX * 0.6f, leafX - alongX, leafY - alongY)
                .Close()
                .Fill(colours[std::clamp(static_cast<int>(sunny + dice.Roll(-0.5f, 0.5f)), 0, 3)]);
        }
    }
}
