/*
 * Keeps the forget functions that QelInstance adds for each service it makes, and calls them from
 * the newest to the oldest.
 */
#include "framework/Factory/QelInstance.h"

#include "engine/base/Log.h"

#include <vector>

namespace Qel {

namespace {

std::vector<void (*)()> sLiving; // in the order in which they were made

}

void QelInstances::ForgetAll()
{
    while (!sLiving.empty()) {
        void (*const forget)() = sLiving.back();
        // Taken off before the call: if forgetting one service makes another, that one is added
        // behind and the loop forgets it too.
        sLiving.pop_back();
        Engine::Guarded("forgetting a service", forget);
    }
}

void QelInstances::Add(void (*forget)())
{
    sLiving.push_back(forget);
}

void QelInstances::Remove(void (*forget)())
{
    std::erase(sLiving, forget);
}

}
