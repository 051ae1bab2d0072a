#pragma once

// Where things of the scene fall in the picture. The eye looks level; x is to the right, z away, heights are above
// the water, all in metres.
struct View
{
    int width = 0, height = 0;
    float horizon = 0;
    float focal = 0;
    float eye = 0;

    float X(float x, float z) const { return static_cast<float>(width) * 0.5f + x / z * focal; }
    float Y(float up, float z) const { return horizon + focal * (eye - up) / z; }
    // The row of the same point's reflection in the water.
    float MirrorY(float up, float z) const { return horizon + focal * (eye + up) / z; }
    // Pixels to a metre.
    float Scale(float z) const { return focal / z; }

    View Resized(int newWidth) const
    {
        const float factor = static_cast<float>(newWidth) / static_cast<float>(width);
        return {newWidth, static_cast<int>(static_cast<float>(height) * factor + 0.5f), horizon * factor,
                focal * factor, eye};
    }
};
