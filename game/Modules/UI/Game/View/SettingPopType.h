#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// What the player is asked about once more.
enum class SettingPopType : int
{
    SettingPopType_Quit = 0,
    SettingPopType_Restart = 1
};
ENUM_NAMES(SettingPopType, SettingPopType_Quit, SettingPopType_Restart)

}
