#pragma once

#include "framework/UI/QelUIFormBaseInfo.h"

namespace Lumara {

// A form of the game. Its id is its UIFormId.
class QelUIFormInfo : public Qel::QelUIFormBaseInfo
{
};

}
