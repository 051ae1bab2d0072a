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
//
// A store knows the date. Where it names a later one than the phone, the calendar goes on from that, until the phone's
// date has caught up. Days begin when they do on the phone all the same.
struct KeptTime
{
    std::int64_t Moment = 0; // of the game's clock
    std::int64_t Date = 0, Uptime = 0;
    std::string Boot;
    std::int64_t Guessed = 0;          // of all the time that has passed, that for which the phone was off
    std::optional<std::int64_t> Heard; // by how much a store's date was ahead of this clock, had that guessed nothing

    MEMBERS(KeptTime, Moment, Date, Uptime, Boot, Guessed, Heard)

    void Keep(std::int64_t moment, const Engine::PhoneTime& phone); // with every save
    void GoOn(const Engine::PhoneTime& phone);                      // at the next start
    void Hear(std::int64_t date, std::int64_t moment);              // which it was then, or later
    std::int64_t Lead() const;                                      // of the calendar

private:
    void Delay(std::int64_t passed);
};

}
