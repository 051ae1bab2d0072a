#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Extension/UIFormId.h"

namespace Lumara {

// The two looks of a tab in the main frame's bar.
class QelSelectBtn : public Qel::WithChildren<Engine::Component>
{
public:
    void SetType(UIFormId type) { mHomeBtnType = type; }
    void SetSelect(UIFormId type);

    void OnCreated() override;

private:
    UIFormId mHomeBtnType = UIFormId::HomeForm;
    Engine::Node *mImg_Default = nullptr, *mImg_Select = nullptr;
};

}
