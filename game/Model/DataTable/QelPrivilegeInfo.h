#pragma once

#include "framework/Model/QelModelBase.h"
#include "game/Model/DataTable/NumberedColumns.h"

namespace Lumara {

// Something that members can do and others can't.
class QelPrivilegeInfo : public Qel::QelModelBase
{
public:
    int PrivilegeType = 0; // a bit of VipPrivilegeType
    bool IsVipPrivilege = false;
    int Privilege1 = 0, Privilege2 = 0, Privilege3 = 0;
    std::string Icon, Module, DescId;
    MEMBERS(QelPrivilegeInfo, PrivilegeType, IsVipPrivilege, Privilege1, Privilege2, Privilege3, Icon, Module, DescId)

    // By the number in the column's name, and by place from 0. Throw where there is none.
    int GetPrivilege(int id) const { return Privileges().Get(id); }
    int GetPrivilegeAt(int index) const { return Privileges().GetAt(index); }
    int PrivilegeCount() const { return Privileges().Count(); }

private:
    NumberedColumns<int, 3> Privileges() const { return {"Privilege", 1, {&Privilege1, &Privilege2, &Privilege3}}; }
};

}
