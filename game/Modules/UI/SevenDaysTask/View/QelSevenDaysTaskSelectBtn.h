#pragma once

#include "framework/UI/WithChildren.h"

namespace Engine {
class Text;
}

namespace Lumara {

// The tab of a day: whether it has come, and how much waits there.
class QelSevenDaysTaskSelectBtn : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(int day, Engine::Delegate<void(int day)> onSelect);
    void Refresh(int selectedDay);

    void OnCreated() override;

private:
    int mDayIndex = 0; // from 1
    Engine::Delegate<void(int)> ScelectHandle;
    Engine::Node *mSelectImage = nullptr, *mUnlockImag = nullptr, *mComplete = nullptr, *mRedPoint = nullptr;
    Engine::Text* mCount = nullptr;
};

}
