/*
 * A form with two inputs and a submit button, which leaves keeping and sending the text to
 * UnsentLetter and hears from it through OnAnswered.
 */
#pragma once

#include "game/Base/UGuiForm.h"

namespace Engine {
class TextInput;
}

namespace Lumara {

// A letter to the makers of the game.
class QelFeedBackForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void OnClick_Submit();
    void ShowState();
    void OnAnswered(bool isSent);

    Engine::TextInput *mContentStr = nullptr, *mEmailStr = nullptr;
    Engine::Node* mSubmit = nullptr;
};

}
