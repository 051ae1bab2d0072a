/*
 * Gives the kit's entity its clip players when it is set up, its name and place at each show, and
 * hands its node's name to the unloading when it hides. Place logs an error for user data without
 * an EntityData pointer.
 */
#include "framework/Toolbox/Entity/Entity.h"

#include "engine/motion/ClipPlayer.h"
#include "framework/Util/UI/UIUtils.h"

namespace Qel {

void Entity::OnInit(const Engine::Value& userData)
{
    EntityLogic::OnInit(userData);
    mCachedAnimation = GetNode()->Get<Engine::ClipPlayer>();
    mCachedAnimator = GetNode()->GetInChildren<Engine::ClipPlayer>(true);
}

void Entity::OnShow(const Engine::Value& userData)
{
    EntityLogic::OnShow(userData);
    auto* const* data = userData.Find<Qel::EntityData*>();
    m_EntityData = data ? *data : nullptr;
    Qel::EntityData::Place(*this, m_EntityData);
}

void Entity::OnHide(bool isShutdown, const Engine::Value& userData)
{
    EntityLogic::OnHide(isShutdown, userData);
    UIUtils::UnloadDependencyObjFromAsset(GetNode()->Name());
}

}
