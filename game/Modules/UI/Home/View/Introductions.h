#pragma once

#include "framework/UI/WithChildren.h"

namespace Lumara {

class UGuiForm;

// Lets features introduce themselves on the home page, one after another: each waits until the one before is closed. It
// sits on the node of the main frame.
class Introductions : public Qel::WithChildren<Engine::Component>
{
public:
    // Begins with those that are due now, if the player is on the home page. Purchases that came late go first.
    void ShowTempOpenList();
    // A level has led to another page than home: they begin as soon as he goes there.
    void SetPostponed(bool isPostponed) { mIsPostponed = isPostponed; }
    void OnHome();

    void OnCreated() override;

private:
    void OnFormClosed(UGuiForm* form);
    void PopNext();

    bool mIsPostponed = false;
};

}
