#pragma once

#include "engine/input/PointerEvent.h"

namespace Qel {

// Puts the keyboard away when the field that is being typed into is tapped once more.
class QelInputFieldReactive : public Engine::Component, public Engine::PressHandler
{
public:
    void OnPointerDown(const Engine::PointerEvent& event) override;
};

}
