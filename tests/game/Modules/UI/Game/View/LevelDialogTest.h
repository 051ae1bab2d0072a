#pragma once

#include "engine/input/Button.h"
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

    void OpenDialog(const std::string& name, Engine::Value userData = {})
    {
        const std::string path = "Assets/GameMain/CResources/Modules/Game/Prefabs/" + name + ".xml";
        mDialog = OpenPath<Lumara::UGuiForm>(path, std::move(userData));
        ASSERT_TRUE(mDialog);
    }
    bool IsOpen() const { return mDialog && mDialog->GetNode()->IsActiveInTree(); }
    Engine::Node* Part(const std::string& path) const { return mDialog->GetNode()->Find(path); }
    void Press(const std::string& button) const { Part(button)->Get<Engine::Button>()->Click(); }

    auto Opened(Lumara::UIFormId form) const { return std::ranges::count(forms, form); }
    // What statistics heard under this name.
    auto Counted(const std::string& event) const
    {
        return std::ranges::count_if(phone->Asked("onTrack"),
                                     [&](const auto& arguments) { return arguments[0].ToText() == event; });
    }

    Engine::Ref<Lumara::UGuiForm> mDialog;
};
