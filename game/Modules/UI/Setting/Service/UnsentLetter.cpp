/*
 * Stores a letter, hands it to the platform's mail and waits for the answer in OnSent. Only a
 * successful answer empties the stored letter, so after a failure the player finds the text again.
 */
#include "game/Modules/UI/Setting/Service/UnsentLetter.h"

#include "engine/base/Format.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "kit/Localization.h"

using Qel::QelGameEntryBase;

namespace Lumara {

void UnsentLetter::Send(std::string content, std::string address)
{
    // Must come before SendEmail, whose arguments are read back from the stored letter.
    mLetter.Set({std::move(content), std::move(address)});
    mIsOnItsWay = true;
    QelGameEntryBase::Platform->SendEmail("", Content(), Tags(), Address(), {this, &UnsentLetter::OnSent});
}

void UnsentLetter::OnSent(bool isSent)
{
    // Cleared before answered is raised, as listeners ask IsOnItsWay() to draw their button.
    mIsOnItsWay = false;
    if (isSent)
        mLetter.Set({});
    UIExtension::ShowTip(isSent ? "Feedback_Email_SubmitSuccess" : "Feedback_Email_NotSent");
    answered(isSent);
}

std::string UnsentLetter::Tags()
{
    const QelPlayerService& player = QelPlayerService::Instance();
    auto& phone = *QelGameEntryBase::Platform;
    const std::string country = phone.CustomMethodByString("getCountry", "");
    const std::string device = phone.CustomMethodByString("DeviceInfo", "");
    return Engine::Format("LEVELTYPE: {0}\nLIFETIME:{1}\nLANGUAGE:{2}\nCOUNTRY:{3}\nDEVICE:{4}", player.GetLevel(),
                          player.GetLoginDays(), Engine::NameOf(Kit::Localization::SystemLanguage()), country, device);
}

}
