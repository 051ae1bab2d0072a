#pragma once

#include "framework/UI/QelUGuiGroupHelper.h"

namespace Lumara {

// Keeps a group of forms clear of notches that the phone reports without saying how high they are.
class GameGroupHelper : public Qel::QelUGuiGroupHelper
{
public:
    void OnStarted() override;
};

}
