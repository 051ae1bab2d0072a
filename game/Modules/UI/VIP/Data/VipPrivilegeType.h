/*
 * Gives each privilege a bit of its own, so that a membership holds its privileges in one number:
 * 1 and 4 together make 5.
 */
#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// What memberships open, a bit each.
enum class VipPrivilegeType : int
{
    // No bit is tested for 0, so HasPrivilege grants it to whoever has any privilege at all.
    VipPrivilegeType_NULL = 0,
    VipPrivilegeType_UnLockElement = 1,
    VipPrivilegeType_MainQuestRewards = 2,
    VipPrivilegeType_Max_Combo_20 = 4,
    VipPrivilegeType_Chests_ADFree = 8,
    VipPrivilegeType_FreeImageDownload = 16,
    VipPrivilegeType_Free_Revive1 = 32,
    VipPrivilegeType_Item_Upgrade_Cost = 64,
    VipPrivilegeType_FreeGiveDiamonds = 128
};
ENUM_NAMES(VipPrivilegeType, VipPrivilegeType_NULL, VipPrivilegeType_UnLockElement, VipPrivilegeType_MainQuestRewards,
           VipPrivilegeType_Max_Combo_20, VipPrivilegeType_Chests_ADFree, VipPrivilegeType_FreeImageDownload,
           VipPrivilegeType_Free_Revive1, VipPrivilegeType_Item_Upgrade_Cost, VipPrivilegeType_FreeGiveDiamonds)

}
