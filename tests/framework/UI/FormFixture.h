#pragma once

#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "kit/Forms.h"
#include "kit/Frame.h"
#include "kit/Localization.h"
#include "tests/framework/FreshGame.h"

// A fresh game that can open forms, in the groups "Second" (depth 2) and "Third" (3), with English and German texts.
class FormFixture : public FreshGame
{
protected:
    void SetUp() override;

    // Opens a layout written in place; the form on its root is of class T.
    template <class T = Qel::QelUGuiFormBase>
    T* Open(const std::string& layout, const std::string& group = "Second", bool pausesCovered = false)
    {
        const std::string path = "Test" + std::to_string(++mLayouts);
        Engine::Templates::Define(path, layout);
        return dynamic_cast<T*>(forms->Find(forms->Open(path, group, pausesCovered)));
    }

    void SetLanguage(Kit::Language language);

    Kit::Forms* forms = nullptr;

private:
    int mLayouts = 0;
};
