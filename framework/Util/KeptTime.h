#pragma once

#include "engine/base/Type.h"
#include "engine/time/PhoneTime.h"

#include <vector>

namespace Qel {

// What the game's clock and the phone's date showed at the last save. From that follows what the game's clock shows at
// the next start, whatever was done to the date meanwhile.
//
// Until the phone is switched off, it knows itself how much time has passed. Then only its date can tell. That isn't
// believed when it has gone back, nor when it goes on by weeks to where it was before: then only the time counts for
// which the phone has been on again.
struct KeptTime
{
    std::int64_t Moment = 0; // of the game's clock
    std::int64_t Date = 0, Uptime = 0;
    std::string Boot;
    std::vector<std::int64_t> Leads; // by how much its dates are ahead of the game's clock, each once

    // Time for which there is only the date's word, and how much of that was untrue: the date was put back since.
    struct Gap
    {
        std::int64_t Since = 0, Length = 0, Untrue = 0;
        MEMBERS(Gap, Since, Length, Untrue)
    };
    std::vector<Gap> Gaps;

    MEMBERS(KeptTime, Moment, Date, Uptime, Boot, Leads, Gaps)

    void Keep(std::int64_t moment, const Engine::PhoneTime& phone); // with every save
    void GoOn(const Engine::PhoneTime& phone);                      // at the next start
    std::int64_t Lead() const { return Date - Moment; }
    std::int64_t EndOf(std::int64_t start, std::int64_t length) const;

private:
    void Remember(Gap gap);
    std::int64_t Guess(std::int64_t date, std::int64_t known) const;
    void TakeBack(std::int64_t time);
    void Delay(std::int64_t passed);
};

}
