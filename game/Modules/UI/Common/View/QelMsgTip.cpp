/*
 * Shows a message in a panel that fits it, and closes by itself. OnOpen sends away the tip that is
 * still open, sets the text, fits the panel and then starts the time to read, for the panel's
 * width decides how many lines there are to count.
 */
#include "game/Modules/UI/Common/View/QelMsgTip.h"

#include "engine/text/Text.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelMsgTip> sRegistered("QelMsgTip");

void QelMsgTip::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mText_Message = Child<Engine::Text>("Image/MessageTxt");
}

void QelMsgTip::OnOpen(const Engine::Value& userData)
{
    constexpr float TimeToRead = 1.5f; // a line
    UGuiForm::OnOpen(userData);
    if (QelMsgTip* last = sLast.Get(); last && last != this && last->IsOpen())
        last->Leave(); // they lie at the same place
    sLast = this;
    const auto* message = userData.Find<std::string>();
    mText_Message->SetText(message ? *message : "");
    FitPanel();
    // Three lines stay for 4.5 seconds; an empty text counts as one line.
    Delay(TimeToRead * float(std::max<std::size_t>(mText_Message->Lines().size(), 1)), &QelMsgTip::Leave);
}

// As wide as the words, which take more lines beyond the screen's width.
void QelMsgTip::FitPanel()
{
    constexpr float Narrowest = 420, Widest = 980;
    Engine::Node* words = mText_Message->GetNode();
    Engine::Node* panel = words->Parent();
    // Taken before the panel changes. Words 300 wide with a margin of 60 ask for 362 and get 420;
    // words of 1000 ask for 1062 and get 980. The height comes second, as it depends on where the
    // lines break at that width.
    const Engine::Vec2 margin = panel->Size() - words->Size();
    panel->SetSize({std::clamp(mText_Message->PreferredSize().x + margin.x + 2, Narrowest, Widest), panel->Size().y});
    panel->SetSize({panel->Size().x, mText_Message->PreferredSize().y + margin.y});
}

void QelMsgTip::Leave()
{
    CloseWithClip();
}

}
