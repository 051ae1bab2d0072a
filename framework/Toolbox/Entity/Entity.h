#pragma once

#include "framework/Toolbox/Entity/EntityData.h"
#include "kit/Entities.h"

namespace Engine {

class ClipPlayer;

}

namespace Qel {

// The base of the studio's entities: it takes its place from the data that it is shown with.
class Entity : public Kit::EntityLogic
{
public:
    Qel::EntityData* EntityData() const { return m_EntityData; }
    int Id() const { return EntityId(); }

    void OnInit(const Engine::Value& userData) override;
    void OnShow(const Engine::Value& userData) override;
    void OnHide(bool isShutdown, const Engine::Value& userData) override;

    Engine::ClipPlayer* CachedAnimation() const { return mCachedAnimation; } // on this very node
    Engine::ClipPlayer* CachedAnimator() const { return mCachedAnimator; }   // the first here or below

private:
    Engine::Ref<Qel::EntityData> m_EntityData;
    Engine::Ref<Engine::ClipPlayer> mCachedAnimation, mCachedAnimator;
};

}
