#pragma once

#include "engine/base/Delegate.h"
#include "framework/Factory/QelInstance.h"

#include <string>

namespace Lumara {

// What the player wrote to the makers of the game stays until it has left the phone, wherever he goes meanwhile.
class UnsentLetter : public Qel::QelInstance<UnsentLetter>
{
public:
    const std::string& Content() const { return mContent; }
    const std::string& Address() const { return mAddress; } // of the player
    bool IsOnItsWay() const { return mIsOnItsWay; }

    void Send(std::string content, std::string address);
    Engine::Signal<bool> answered; // whether it has left

private:
    void OnSent(bool isSent);
    static std::string Tags(); // who writes, from which phone

    std::string mContent, mAddress;
    bool mIsOnItsWay = false;
};

}
