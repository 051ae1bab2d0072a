#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Network/QelNetData.h"

namespace Qel {

// What somebody wants from the web. Exactly one of the two is called, unless its owner is gone by then.
struct QelCustomWebRequest
{
    std::string URL;
    Engine::Delegate<void(const std::string& body)> OnSucceed;
    Engine::Delegate<void(const std::string& error)> OnFail;
    // Of the body. Enough for any document, parts of which may be kept with the player's progress.
    std::size_t Limit = 256 << 10;
};

// Talks HTTP: with the game's server in its own wrapping, and with anybody else.
class QelNetService : public QelInstance<QelNetService>
{
public:
    void SetServerUrl(const std::string& url);
    void HttpUrl(const QelNetDataPtr& nd);
    // "command#body" or "command", without an answer.
    void HttpUrl(const std::string& url);
    void CustomRequest(const QelCustomWebRequest& request);

private:
    std::string AddressOf(const std::string& server, const std::string& command) const;

    std::string mServerUrl;
};

}
