/*
 * Shows a dialog with a message and up to two buttons, and gives the answer to one delegate.
 * OnCreated has to find the texts before SetText and InitForm can use them; ConfirmOrQuit goes
 * through all the steps in one call. A press gives up the node and then runs the answer, so a form
 * serves for one question.
 */
#include "game/Base/QelConfirmForm.h"

#include "engine/text/Text.h"
#include "game/Base/GameEntry.h"
#include "game/Base/QelBuiltinDataComponentGame.h"
#include "kit/Localization.h"

using Qel::QelGameEntryBase;

namespace Lumara {

static const Engine::RegisteredComponent<QelConfirmForm> sRegistered("QelConfirmForm");

void QelConfirmForm::ConfirmOrQuit(const std::string& messageKey, const std::string& confirmKey,
                                   Engine::Action onConfirmed)
{
    const auto text = [](const std::string& key) { return QelGameEntryBase::Localization->GetString(key); };
    QelConfirmForm* form = GameEntry::BuiltinDataGame->MakeConfirmForm();
    form->SetText(text(messageKey), text(confirmKey), text("UpdateResource.Quit"));
    // The lambda holds its own copy of onConfirmed, since the press comes after this function has
    // returned.
    form->InitForm(false, Answer::Unowned([onConfirmed](bool isConfirmed) {
                       if (isConfirmed)
                           onConfirmed();
                       else
                           QelGameEntryBase::Shutdown(Kit::ShutdownType::Quit);
                   }));
}

void QelConfirmForm::OnCreated()
{
    MessageText = Child<Engine::Text>("CommonDialog/Content/MessageText");
    ConfirmText = Child<Engine::Text>("CommonDialog/Content/Buttons/BtnConfirm/Text");
    CancelText = Child<Engine::Text>("CommonDialog/Content/Buttons/BtnCancel/Text");
    WithChildren::OnClick("CommonDialog/Content/Buttons/BtnConfirm", [this] { OnClick(true); });
    WithChildren::OnClick("CommonDialog/Content/Buttons/BtnCancel", [this] { OnClick(false); });
}

void QelConfirmForm::SetText(const std::string& message, const std::string& confirm, const std::string& cancel)
{
    MessageText->SetText(message);
    ConfirmText->SetText(confirm);
    CancelText->SetText(cancel);
}

void QelConfirmForm::InitForm(bool isSingle, Answer answer)
{
    // The text sits inside its button, so hiding the parent takes away the whole button and not
    // just the label.
    CancelText->GetNode()->Parent()->SetActive(!isSingle);
    m_OnClick = std::move(answer);
}

void QelConfirmForm::OnClick(bool isConfirmed)
{
    GetNode()->Destroy();
    // Moved out first, so that the answer runs from a local and not from a member of a form whose
    // node is already given up.
    const Answer answer = std::exchange(m_OnClick, nullptr);
    answer(isConfirmed);
}

}
