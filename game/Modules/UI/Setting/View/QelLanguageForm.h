#pragma once

#include "framework/UI/UICell.h"
#include "game/Base/EventId.h"
#include "game/Base/UGuiForm.h"

namespace Engine {
class Text;
}
namespace Qel {
class QelScrollList;
}

namespace Lumara {

class QelLanguageTypeInfo;

// The player has chosen another language: its name as in the table of languages.
inline constexpr Qel::News<std::string> LanguageChosen{Language_EventId, "LanguageRefreshSelect"};

// A language under its own name, and whether it is the one in use.
class QelLanguageItem : public Qel::UICell
{
public:
    void OnCreated() override;
    void SetData(const QelLanguageTypeInfo& info);

private:
    void RefreshData(const std::string& language);
    void ClickButton();

    Engine::Text* mText_Language = nullptr;
    Engine::Node* mImage_Select = nullptr;
    const QelLanguageTypeInfo* mInfo = nullptr;
};

// The languages of the game. A touch on one changes all texts at once, also those below this form.
class QelLanguageForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowLanguage(int index, QelLanguageItem& item);

    Qel::QelScrollList* mScrollList = nullptr;
};

}
