#pragma once

#include "framework/Definition/Enums.h"

namespace Qel {

// How the phone answers one purchase or one video; as it stands, with success at once.
//
//     phone.NextPurchase().After(3).AsList();
class PhoneReply
{
public:
    using Status = CallBackStatus;

    PhoneReply& Refused(Status why = Status::CALL_CANCEL) { return status = why, *this; }
    PhoneReply& After(float seconds) { return delay = seconds, *this; }
    PhoneReply& Twice() { return isRepeated = true, *this; }
    PhoneReply& Never() { return isSilent = true, *this; }
    // Purchases only: together with all that was bought before; paid, but the game hears of it when it starts again.
    PhoneReply& AsList() { return isList = true, *this; }
    PhoneReply& AfterRestart() { return isAfterRestart = true, *this; }
    // Videos only: told while the video still fills the screen, which it does for the delay.
    PhoneReply& BeforeReturn() { return isBeforeReturn = true, *this; }
    // Videos only: told when the game has gone on for so long.
    PhoneReply& Late(float seconds) { return lateness = seconds, *this; }

    Status status = Status::CALL_SUCCESS;
    float delay = 0, lateness = 0;
    bool isRepeated = false, isSilent = false, isList = false, isAfterRestart = false;
    bool isBeforeReturn = false;
};

}
