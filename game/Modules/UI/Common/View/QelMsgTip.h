#pragma once

#include "game/Base/UGuiForm.h"

namespace Engine {
class Text;
}

namespace Lumara {

// A line that shows for a moment, or until the next one comes. Open it with the words, in the player's language:
//
//     UIExtension::ShowTip("Ad.Break");
class QelMsgTip : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void FitPanel();
    void Leave();

    Engine::Text* mText_Message = nullptr;
    inline static Engine::Ref<QelMsgTip> sLast;
};

}
