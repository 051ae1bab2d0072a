/*
 * Collects functions that drop kept content and calls them in the order of their registration.
 */
#include "engine/base/KeptContent.h"

#include <vector>

namespace Engine {

namespace {

std::vector<void (*)()>& All()
{
    // Made on first use, since constants in other files may register before this file's own are
    // set up.
    static std::vector<void (*)()> all;
    return all;
}

}

KeptContent::KeptContent(void (*forget)())
{
    All().push_back(forget);
}

void KeptContent::Forget()
{
    for (const auto forget : All())
        forget();
}

}
