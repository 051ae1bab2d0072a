#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// Seven days of tasks, with a prize for those who finish them.
class QelSevenDaysTaskService : public Qel::QelInstance<QelSevenDaysTaskService>
{
public:
    void OnInit() {}
};

}
