#pragma once

#include "framework/UI/UICell.h"
#include "game/Base/UGuiForm.h"

#include <array>

namespace Engine {
class Image;
class Text;
class TextInput;
}
namespace Qel {
class QelImageList;
class QelScrollList;
}

namespace Lumara {

// A picture that players can take for themselves.
class QelUserHeadCell : public Qel::UICell
{
public:
    void OnCreated() override;
    void SetData(int index, const Qel::QelUGuiFormBase* form, bool isSelected, Engine::Delegate<void(int)> callBack);

private:
    void OnClick_Select();

    Engine::Node* mImg_Select = nullptr;
    Engine::Image* mImg_Head = nullptr;
    int mIndex = 0;
    Engine::Delegate<void(int)> mCallBack;
};

// The player's profile: the name and picture that others see in rankings, to be changed here, and the best results.
class QelUserHeadForm : public UGuiForm
{
public:
    static constexpr int LongestName = 12;

    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    // One of the two best results.
    struct Record
    {
        Engine::Text *score = nullptr, *time = nullptr, *place = nullptr;
        Qel::QelImageList* badge = nullptr;

        void Show(int points, std::int64_t millis, int rank, int places) const;
    };

    void ShowView();
    void ShowHead(int index, QelUserHeadCell& cell);
    void SelectHead(int index);
    void OnClick_Save();

    Engine::Image *mImgHead = nullptr, *mImgLv = nullptr;
    Engine::Text* mTxtLv = nullptr;
    Qel::QelImageList* mImgVipIcon = nullptr;
    std::array<Record, 2> mRecords; // in one series, among all players
    Engine::TextInput* mNameStr = nullptr;
    Qel::QelScrollList* mScrollList = nullptr;
    int HeadIndex = 0; // the picture that was touched, and isn't saved yet
};

}
