#pragma once

#include "engine/layout/Template.h"
#include "game/Base/UGuiForm.h"
#include "kit/Forms.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

// A game that can also open its real layouts. What services open is still only noted.
class ViewTest : public PlayedGame
{
protected:
    void SetUp() override;
    void TearDown() override;

    // A layout by its name; `module` says where it lies.
    template <class T>
    T* Open(const std::string& name, Engine::Value userData = {}, const std::string& module = "Common")
    {
        return OpenPath<T>("Assets/GameMain/CResources/Modules/" + module + "/Prefabs/" + name + ".xml",
                           std::move(userData));
    }
    // A form of no other use with these parts in it.
    Lumara::UGuiForm* Show(const std::string& parts)
    {
        const std::string path = "View" + std::to_string(++mLayouts);
        Engine::Templates::Define(path, "<ViewForm anchor='Fill'>" + parts + "</ViewForm>");
        return OpenPath<Lumara::UGuiForm>(path, {});
    }

    template <class T>
    T* OpenPath(const std::string& path, Engine::Value userData)
    {
        return dynamic_cast<T*>(mForms->Find(mForms->Open(path, "Top", false, std::move(userData))));
    }

private:
    Kit::Forms* mForms = nullptr;
    Engine::Node* mLoader = nullptr;
    inline static int mLayouts = 0;
};
