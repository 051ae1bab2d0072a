#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Value.h"
#include "game/Extension/UIFormId.h"

namespace Lumara {

// What the main frame is asked to show. There is one, which the main frame and the forms that it opens share.
struct MainFormData : Engine::Object
{
    UIFormId formId = UIFormId::MainForm; // a tab, a form above it, or the main frame itself at the start
    Engine::Value userData;
    bool IsPre = false;      // the first screen after the start
    Engine::Action CallBack; // goes on with the home page's pop-ups; whoever was opened calls it once when it closes
};

}
