#pragma once

#include "engine/base/Value.h"
#include "engine/time/Task.h"

#include <functional>
#include <optional>

namespace Engine {
class CanvasGroup;
class Image;
}
namespace Kit {
class Form;
class Forms;
}

namespace Qel {

class QelUGuiFormBase;
class QelUIFormBaseInfo;

// Opens, finds and closes forms by their rows in the table of forms. The group "Third" shows one form at a time: while
// it does, opening another by id answers none.
class QelUIExtensionBase
{
public:
    using Text = const std::string&;
    using Row = const QelUIFormBaseInfo&;

    // Names the table that ids stand for; without one there are no rows.
    static void SetRows(std::function<const QelUIFormBaseInfo*(int id)> find);
    static void Init();
    static bool IsShowForm() { return sThirdForm != 0; }

    static const QelUIFormBaseInfo* GetUIFormInfo(int id);

    // The number of this opening, or none when nothing was opened.
    static std::optional<int> OpenUIForm(Kit::Forms* ui, int id, Engine::Value userData = {});
    static std::optional<int> OpenUIForm(Kit::Forms* ui, Row row, Engine::Value userData = {});

    static void CloseUIForm(Kit::Forms* ui, QelUGuiFormBase* form);
    static void CloseUIForm(Kit::Forms* ui, int id);
    static void ShowNextForm(Kit::Forms* ui, Text assetName);

    // In one group only where a name is given; a group that doesn't exist has no forms.
    static bool HasUIForm(Kit::Forms* ui, Row row, Text groupName = {});
    static bool HasUIForm(Kit::Forms* ui, int id, Text groupName = {});
    static QelUGuiFormBase* GetUIForm(Kit::Forms* ui, Row row, Text groupName = {});
    static QelUGuiFormBase* GetUIFormBase(Kit::Forms* ui, int id, Text groupName = {});
    static std::vector<Kit::Form*> GetUIForms(Kit::Forms* ui, Row row);
    static bool IsLoadingUIForm(Kit::Forms* ui, Row row);

    // At an even pace, in game time.
    static Engine::Task<> FadeToAlpha(Engine::Ref<Engine::CanvasGroup> group, float alpha, float duration);
    // Shows a single picture once it is loaded.
    static void ImageLoadAsset(Engine::Image* image, Text filePath, Engine::Action callback);

private:
    static void WatchFailures();

    // The opening that holds the group "Third"; -1 while it is under way or belongs to a form that was there before.
    inline static int sThirdForm = 0;
};

}
