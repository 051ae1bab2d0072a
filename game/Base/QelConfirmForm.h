#pragma once

#include "framework/UI/WithChildren.h"

namespace Engine {
class Text;
}

namespace Lumara {

// A question, or a piece of news, that the start-up can't go on without. It asks once and is gone.
//
//     QelConfirmForm::ConfirmOrQuit("UpdateResource.Damaged", "UpdateResource.Retry", {this, &Procedure::Retry});
class QelConfirmForm : public Qel::WithChildren<Engine::Component>
{
public:
    using Answer = Engine::Delegate<void(bool isConfirmed)>;

    // Asks with the texts of these keys. Whoever doesn't confirm ends the game.
    static void ConfirmOrQuit(const std::string& messageKey, const std::string& confirmKey, Engine::Action onConfirmed);

    void SetText(const std::string& message, const std::string& confirm, const std::string& cancel = {});
    // A single one has nothing to choose: only the button to confirm.
    void InitForm(bool isSingle, Answer answer);
    void OnClick(bool isConfirmed);

    void OnCreated() override;

private:
    Engine::Text *MessageText = nullptr, *ConfirmText = nullptr, *CancelText = nullptr;
    Answer m_OnClick;
};

}
