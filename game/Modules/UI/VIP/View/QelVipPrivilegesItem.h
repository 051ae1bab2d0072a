#pragma once

#include "framework/UI/WithChildren.h"

namespace Engine {
class CanvasGroup;
}
namespace Qel {
class QelImageList;
}

namespace Lumara {

class QelPrivilegeInfo;

// Something that members may do, ticked off while the membership that is looked at has it.
class QelVipPrivilegesItem : public Qel::WithChildren<Engine::Component>
{
public:
    void InitData(const QelPrivilegeInfo& data);
    bool RefreshData(int tier); // answers whether that membership has it

    void OnCreated() override;

private:
    const QelPrivilegeInfo* mVipPrivilegeInfo = nullptr;
    Engine::CanvasGroup* mCG_Group = nullptr;
    Qel::QelImageList* mImage_Activate = nullptr;
};

}
