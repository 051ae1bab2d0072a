/*
 * Adds the modules first, then the components on a new start node, and enters each of them where
 * the game looks for it. The caller has to destroy the node and reset the analytics when it is
 * done.
 */
#include "tests/game/ServiceGround.h"

#include "engine/scene/Node.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "kit/Localization.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"

using Lumara::GameEntry;

Engine::Node* LayServiceGround()
{
    GameEntry::Localization = Kit::Modules::Add<Kit::Localization>();
    GameEntry::Resource = Kit::Modules::Add<Kit::Resources>();
    GameEntry::Sound = Kit::Modules::Add<Kit::Sounds>();
    Engine::Node* scene = Engine::Node::Create("Start");
    GameEntry::QelConfig = scene->Add<Qel::QelConfigComponent>();
    GameEntry::Platform = scene->Add<Lumara::PlatformComponent>();
    // Framework code reaches the platform through the base class, so both entries have to name the
    // same component.
    Qel::QelGameEntryBase::Platform = GameEntry::Platform.Get();
    GameEntry::ResourceLoader = scene->Add<Qel::QelResourceLoaderComponent>();
    GameEntry::Analytics = Qel::QelAnalyticsBase::Create();
    return scene;
}
