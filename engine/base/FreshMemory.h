#pragma once

#include "engine/base/Delegate.h"

#include <memory>

namespace Engine {

// The first touch of a page of new memory takes longer than much of the work on it: in a frame that opened a large form
// it was a third. This asks for so many bytes and has a worker touch them. When they are let go, their pages serve
// whoever needs memory next.
std::shared_ptr<char[]> FreshMemory(std::size_t size, Action whenTouched = {});

}
