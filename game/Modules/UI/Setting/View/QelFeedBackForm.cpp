/*
 * Takes a letter and an address from two inputs, checks them and passes them to UnsentLetter,
 * which outlives a closing of the form. The answer comes back through its signal to OnAnswered.
 * The submit button is grey as long as a letter is on its way.
 */
#include "game/Modules/UI/Setting/View/QelFeedBackForm.h"

#include "engine/input/TextInput.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Setting/Service/UnsentLetter.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelFeedBackForm> sRegistered("QelFeedBackForm");

void QelFeedBackForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mContentStr = Child<Engine::TextInput>("CommonDialog/Content/Input");
    mEmailStr = Child<Engine::TextInput>("CommonDialog/Content/Input2");
    mSubmit = Child("CommonDialog/Content/Button_Submit");
    OnClick("CommonDialog/Content/Button_Submit", &QelFeedBackForm::OnClick_Submit);
    ClosesWith("CommonDialog/mBtn_Close");
    UnsentLetter::Instance().answered.Add(this, &QelFeedBackForm::OnAnswered);
}

void QelFeedBackForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    const UnsentLetter& letter = UnsentLetter::Instance();
    // After a failed attempt the stored text is back in the inputs; after a success both are
    // empty.
    mContentStr->SetText(letter.Content());
    mEmailStr->SetText(letter.Address());
    ShowState();
}

void QelFeedBackForm::ShowState()
{
    Qel::UIUtils::SetGray(mSubmit, UnsentLetter::Instance().IsOnItsWay());
}

void QelFeedBackForm::OnClick_Submit()
{
    constexpr float Pause = 0.3f; // whoever thinks better of it may leave at once
    // The letter is asked first, so a touch during sending doesn't use up a click.
    if (UnsentLetter::Instance().IsOnItsWay() || !TakeClick(Pause))
        return;
    const std::string &content = mContentStr->GetText(), &address = mEmailStr->GetText();
    if (content.empty())
        return UIExtension::ShowTip("Feedback_Content_EmptyTips");
    // Only an @ somewhere is required, so an empty address is turned away here as well.
    if (address.find('@') == std::string::npos)
        return UIExtension::ShowTip("Feedback_Email_ErrorTips");
    UnsentLetter::Instance().Send(content, address);
    ShowState();
}

void QelFeedBackForm::OnAnswered(bool isSent)
{
    ShowState();
    // The answer may arrive after the player has left; then only the button is brought up to date.
    if (isSent && IsOpen())
        CloseWithClip();
}

}
