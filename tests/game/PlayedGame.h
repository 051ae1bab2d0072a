#pragma once

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Phone/Phone.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "tests/framework/FreshGame.h"

namespace Engine {
class Node;
}
namespace Kit {
class Tables;
}

// A game whose services can run: with all its tables, and a phone that writes down what it is asked. There is no
// screen: forms that somebody wants to open or close are only noted.
class PlayedGame : public FreshGame
{
protected:
    void SetUp() override;
    void TearDown() override;

    void Restart(); // ends the game and starts it again with what was stored

    // Those with amounts for tests; who reckons from what designers wrote answers GameTables::OfDesigners().
    virtual Kit::Tables& Tables() const;

    static void PassHours(double hours);
    // Developers' mode, remote values and the like.
    static Qel::QelConfigComponent& Config();
    static Lumara::QelPlayerService& Player() { return Lumara::QelPlayerService::Instance(); }

    std::unique_ptr<Qel::Phone> phone;
    std::vector<Lumara::UIFormId> forms;

private:
    void SetUpScene();
    void TearDownScene();

    Engine::Ref<Engine::Node> mScene;
};
