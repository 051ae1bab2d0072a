#pragma once

#include <string>

namespace Lumara {

class QelPhotoData;

// What the album says about a series at a glance.
struct SeriesState
{
    int collected = 0, count = 0;  // chapters; photographs where a series has none
    QelPhotoData* cover = nullptr; // the newest one
    bool isOpen = false;

    float Share() const { return count > 0 ? float(collected) / float(count) : 0; }
};

// The words for something that opens later.
struct LockText
{
    std::string key; // empty when there is nothing to say
    int value = 0;   // the level or the day
};

}
