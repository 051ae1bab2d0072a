#pragma once

#include "engine/base/Type.h"
#include "engine/time/PhoneTime.h"

namespace Qel {

// What the game's clock and the phone's date showed at the last save. From that follows what the game's clock shows at
// the next start, whatever was done to the date meanwhile.
//
// Until the phone is switched off, it knows itself how much time has passed. Then, or on another phone, only the date
// can tell. That isn't believed when it has gone back, nor when it goes on by years: then only the time counts for
// which the phone has been on. One that was behind and is put right goes on by more than time does: the clock follows
// it to where it is, and no further.
struct KeptTime
{
    std::int64_t Moment = 0; // of the game's clock
    std::int64_t Date = 0, Uptime = 0;
    std::string Boot;
    std::int64_t Guessed = 0; // of all the time that has passed, that for which the phone was off

    MEMBERS(KeptTime, Moment, Date, Uptime, Boot, Guessed)

    void Keep(std::int64_t moment, const Engine::PhoneTime& phone); // with every save
    void GoOn(const Engine::PhoneTime& phone);                      // at the next start
    std::int64_t Lead() const { return Date - Moment; }

private:
    void Delay(std::int64_t passed);
};

}
