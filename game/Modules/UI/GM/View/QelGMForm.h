#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/GM/Data/QelGMData.h"

#include <array>
#include <functional>
#include <vector>

namespace Engine {
class Text;
class TextInput;
}

namespace Lumara {

// The developers' panel: the switches of QelGMService, goods and levels for nothing. Where the developers' tools are
// off, nothing leads here, and its buttons change nothing that a player has.
class QelGMForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

    // Builds another board in the level that is being played, and has the next levels follow it. False, and nothing
    // changes, where there is no such board or no level to play it in.
    static bool JumpToBoard(int level);

private:
    using Switch = QelGMData::Index;

    // The two pictures of a switch.
    struct ToggleIconPair
    {
        Engine::Node *OnState = nullptr, *OffState = nullptr;
        Switch state{};
    };

    // Clicks and acts where the developers' tools are on.
    void BindButton(std::string_view path, std::function<void()> action);
    void BindSwitch(std::size_t index, const std::string& path, Switch state);
    void BindGift(std::string_view path, std::vector<PropEnumType> kinds, int count);
    static void ShowIcon(const ToggleIconPair& icon);
    void Toggle(Switch state);
    void ShowTexts();
    void SkipLevel();
    Engine::Task<> PickBackground();

    std::array<ToggleIconPair, 8> iconPairs;
    Engine::Text *mButton_PhotoText = nullptr, *Text_Country = nullptr;
    Engine::TextInput* mLevelInput = nullptr;
};

}
