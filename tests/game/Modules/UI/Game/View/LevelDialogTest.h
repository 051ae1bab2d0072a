/*
 * Starts the level of the guide photograph and puts it into play, so that a test can open a dialog
 * over it. The recorded forms are cleared at the end of SetUp, so what a test finds there is its
 * own doing.
 */
#pragma once

#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

// A level that is being played, and one of the dialogs over it.
class LevelDialogTest : public ViewTest
{
protected:
    using Status = Lumara::GameEnumStatus;

    void SetUp() override
    {
        ViewTest::SetUp();
        Game().StartGame(Photo());
        Game().SetGameStatus(Status::GameReady);
        Game().ChangeGameStatus(Status::GamePlaying);
        SetGold(1000);
        forms.clear();
    }

    static Lumara::QelGameService& Game() { return Lumara::QelGameService::Instance(); }
    static Lumara::QelPhotoData* Photo() { return Lumara::QelPhotoService::Instance().GetGuidePhoto(); }
    static void SetGold(float gold) { Player().SetProp(Lumara::PropEnumType::Gold, gold); }

    // The assertion ends only this method when the dialog doesn't open; the test that called it
    // goes on.
    void OpenDialog(const std::string& name, Engine::Value userData = {})
    {
        ASSERT_TRUE(Open(name, std::move(userData), "Game"));
    }
};
