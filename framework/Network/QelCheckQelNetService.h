#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Network/QelNetData.h"

namespace Qel {

// Finds out whether the internet can be reached at all: asks a few public addresses, each up to three times.
class QelCheckQelNetService : public QelInstance<QelCheckQelNetService>
{
public:
    using CallBack = Engine::Delegate<void(bool isReached)>;

    void InitData() override;

    // Ignored while a check is running.
    void StartDoCheckNet(CallBack callBack);
    // Nobody hears of the running check any more.
    void StopCheckNet();
    void DoAddCommand();

    std::vector<std::string> CheckUrls; // in the order in which they are asked

private:
    void OnAnswer(bool isReached);
    void Finish(bool isReached);

    int mCheckCount = 0; // failures of the present address
    CallBack mCallBack;
    bool mDoChecking = false;
    std::size_t mUrlIndex = 0;
    int mCheckNumber = 0; // answers that belong to an earlier check don't count
};

}
