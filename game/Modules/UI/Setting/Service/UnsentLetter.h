#pragma once

#include "engine/base/Delegate.h"
#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"

#include <string>

namespace Lumara {

// What the player wrote to the makers of the game stays until it has left the phone, even if he closes the game.
class UnsentLetter : public Qel::QelInstance<UnsentLetter>
{
public:
    const std::string& Content() const { return mLetter->content; }
    const std::string& Address() const { return mLetter->address; } // of the player
    bool IsOnItsWay() const { return mIsOnItsWay; }

    void Send(std::string content, std::string address);
    Engine::Signal<bool> answered; // whether it has left

private:
    struct Letter
    {
        std::string content, address;
        MEMBERS(Letter, content, address)
    };

    void OnSent(bool isSent);
    static std::string Tags(); // who writes, from which phone

    Qel::Stored<Letter> mLetter{"UnsentLetter"};
    bool mIsOnItsWay = false;
};

}
