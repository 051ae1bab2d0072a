#pragma once

namespace Lumara {

// The memberships, which are rows of VipInfo. 0 stands for none.
enum VipType : int
{
    VipType_7Days = 1,
    VipType_30Days = 2,
    VipType_Lefttime = 3 // for good
};

}
