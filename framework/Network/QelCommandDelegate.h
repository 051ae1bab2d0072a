#pragma once

#include "framework/Network/QelNetData.h"

namespace Qel {

// Knows what the server's answers consist of. The game derives its own and puts it into Delegate.
class QelCommandDelegate
{
public:
    inline static QelCommandDelegate* Delegate = nullptr;

    virtual ~QelCommandDelegate() = default;
    virtual void UpdateDataToServer(const Engine::Value& mode, bool toServer) { (void)mode, (void)toServer; }
    // Turns an answer into the record that the command's caller expects.
    virtual void ExecuteCommand(QelNetData& nd, const std::string& data);
    virtual QelNetDataPtr CreateQelNetData(const std::string& eventName, const std::string& data);
    virtual void AddCommand(const QelNetDataPtr& nd);
    virtual void ErrorCommand(const QelNetDataPtr& netData) { (void)netData; }
};

}
