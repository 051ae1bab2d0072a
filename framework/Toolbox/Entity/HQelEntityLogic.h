#pragma once

#include "framework/Toolbox/Entity/HQelEntityData.h"
#include "kit/Entities.h"

namespace Qel {

// The logic of such an entity. The game brings no scripts, so there is nothing that would act in its place.
class HQelEntityLogic : public Kit::EntityLogic
{
public:
    int Id() const { return EntityId(); }
    Engine::Object* GetHotfixInstance() const { return nullptr; }

    void OnInit(const Engine::Value& userData) override;
    void OnShow(const Engine::Value& userData) override;

protected:
    Engine::Ref<HQelEntityData> m_Data;
    std::string m_HotfixEntityLogicName;
};

}
