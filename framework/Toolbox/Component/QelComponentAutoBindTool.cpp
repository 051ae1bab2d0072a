/*
 * Makes the component known to layouts under the name they write.
 */
#include "framework/Toolbox/Component/QelComponentAutoBindTool.h"

namespace Qel {

static const Engine::RegisteredComponent<QelComponentAutoBindTool> sRegistered("QelComponentAutoBindTool");

}
