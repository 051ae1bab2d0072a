/*
 * Stores the direction in which a mesh effect mirrors its graphic; setting one goes through
 * MarkChanged, and Modify takes the vertex stream by reference to rework it in place.
 */
#pragma once

#include "engine/draw/Graphic.h"

namespace Qel {

enum class EFlipType
{
    Horizontal,
    Vertical,
    HorizontalAndVertical
};
ENUM_NAMES(EFlipType, Horizontal, Vertical, HorizontalAndVertical)

// Mirrors the graphic on its node about the middle of its rectangle.
class Flip : public Engine::MeshEffect
{
public:
    EFlipType FlipType() const { return m_FlipType; }
    // Marks the effect changed even when the type is the one it already had.
    void SetFlipType(EFlipType type)
    {
        m_FlipType = type;
        MarkChanged();
    }

    void Modify(std::vector<Engine::MeshVertex>& stream) override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Stored("flip", &Flip::m_FlipType);
    }

private:
    EFlipType m_FlipType = EFlipType::Horizontal;
};

}
