/*
 * Sends a player's feedback as a mail from the account that the phone's side names to that same
 * account. Send fetches account and password, looks up the server with ServerOf and builds the
 * body with Text; the mail then reports its outcome to a callback. When account or password is
 * empty, the body goes to the phone's side instead and the result is known before Send returns.
 */
#include "framework/Platform/QelFeedbackMail.h"

#include "engine/base/Strings.h"
#include "engine/web/Mail.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Base.h"

namespace Qel {

// Tries the account's own domain first, then the usual one from the settings, and gives an empty
// text if neither has a server.
std::string QelFeedbackMail::ServerOf(const std::string& account)
{
    const Engine::Value& settings = QelSceneText::Document()["Mail"];
    const std::string own = Engine::ToLower(account.substr(std::min(account.rfind('@'), account.size())));
    const auto* usual = settings["Domain"].Find<std::string>();
    for (const std::string& domain : {own, usual ? *usual : ""}) {
        if (const auto* server = settings["Servers"][domain].Find<std::string>())
            return *server;
    }
    return {};
}

void QelFeedbackMail::Send(PlatformComponentBase& platform, const QelFeedbackMail& mail, Done done)
{
    const std::string account = platform.CustomMethodByString(QelConstant::ActionName::FeedbackEmail, "");
    const std::string password = platform.CustomMethodByString(QelConstant::ActionName::FeedbackEmailPassword, "");
    if (account.empty() || password.empty()) {
        const bool isTaken = platform.CustomMethodByString(TakeLetter, mail.Text(platform)) == "1";
        if (!isTaken)
            QelDebug::LogEST(" Email or Password is null", ">>> send email");
        // Here done runs inside Send, so a caller must be ready for it before Send returns.
        return done(isTaken);
    }

    const Engine::Mail letter{.server = ServerOf(account),
                              .account = account,
                              .password = password,
                              .from = account,
                              .to = account,
                              .subject =
                                  Engine::Format("【{0}】{1}", QelGameEntryBase::Base->ProductName(), mail.title),
                              .text = mail.Text(platform)};
    // The lambda owns done, which therefore outlives this call until the mail has finished.
    letter.Send(Engine::Delegate<void(const std::string&)>::Unowned([done = std::move(done)](const std::string& error) {
        QelDebug::LogD(error.empty() ? ">>> send email  success" : ">>> send email  fail" + error);
        done(error.empty());
    }));
}

// The title isn't part of the body; it goes into the subject. Empty customTags still leave a blank
// line before the dashes.
std::string QelFeedbackMail::Text(PlatformComponentBase& platform) const
{
    std::string text = "MAILTYPE:Feedback\n";
    text += "VERSION:" + QelGameEntryBase::Base->Version() + "\n";
    text += "PACKAGE:" + platform.PackageName() + "\n";
    text += "EMAIL:" + playerEmail + "\n";
    text += "TIME:" + QelTimeUtils::CurrentTime(true) + "\n";
    text += "GAID:" + platform.UniqueIdentifier() + "\n";
    text += "DataTowerId:" + platform.DataTowerId() + "\n";
    text += customTags + "\n";
    text += std::string(100, '-') + "\n";
    return text + content;
}

}
