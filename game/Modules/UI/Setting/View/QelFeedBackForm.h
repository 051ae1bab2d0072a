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
    void SetIsSending(bool isSending);
    void OnSent(bool isSent);
    static std::string Tags(); // who writes, from which phone

    Engine::TextInput *mContentStr = nullptr, *mEmailStr = nullptr;
    Engine::Node* mSubmit = nullptr;
    bool mIsSending = false;
    bool mIsUnsent = false; // the letter is on its way, or couldn't leave and waits for another try
};

}
