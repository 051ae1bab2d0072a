#pragma once

#include "engine/layout/Template.h"
#include "game/Base/UGuiForm.h"
#include "kit/Forms.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

#include <algorithm>

// A game that can also open its real layouts. What services open is still only noted.
class ViewTest : public PlayedGame
{
protected:
    void SetUp() override;
    void TearDown() override;

    // A layout by its name; `module` says where it lies.
    template <class T = Lumara::UGuiForm>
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

    // --- The form that was opened last
    bool IsOpen() const { return mForm && mForm->GetNode()->IsActiveInTree(); }
    Engine::Node* Part(const std::string& path) const { return mForm->GetNode()->Find(path); }
    void Press(const std::string& button) const;

    // --- What it brought about
    auto Opened(Lumara::UIFormId id) const { return std::ranges::count(forms, id); }
    // What statistics heard under this name.
    auto Counted(const std::string& event) const
    {
        return std::ranges::count_if(phone->Asked("onTrack"),
                                     [&](const auto& arguments) { return arguments[0].ToText() == event; });
    }

    Engine::Ref<Lumara::UGuiForm> mForm;

private:
    template <class T>
    T* OpenPath(const std::string& path, Engine::Value userData)
    {
        Kit::Form* form = mForms->Find(mForms->Open(path, "Top", false, std::move(userData)));
        mForm = dynamic_cast<Lumara::UGuiForm*>(form);
        return dynamic_cast<T*>(form);
    }

    Kit::Forms* mForms = nullptr;
    Engine::Node* mLoader = nullptr;
    inline static int mLayouts = 0;
};
