#pragma once

namespace Lumara {

struct MainFormData;

// What the main frame asks of the forms behind its tabs.
class MainTab
{
public:
    virtual ~MainTab() = default;

    // Its tab was chosen while it was open; the data is none after a tap.
    virtual void ShowForm(MainFormData* data) = 0;
    // Closes it at once.
    virtual void HideForm() = 0;
};

}
