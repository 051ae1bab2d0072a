#pragma once

#include "engine/time/Tween.h"
#include "game/Base/UGuiForm.h"

#include <array>

namespace Lumara {

struct MainFormData;
class Introductions;
class QelSelectBtn;

// The frame around everything outside the levels: a bar with five tabs below, and the form of the chosen tab above it.
class QelMainForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

    void ShowView(MainFormData* data);

private:
    struct Tab
    {
        UIFormId form;
        const char* button;
        float pause; // in which no other tap counts
    };
    static const std::array<Tab, 5> Tabs;

    static UIFormId Selected();
    void OnClick_Tab(const Tab& tab);
    void SetBtnSelect();
    void SelectBtn();
    void HideCurrForm();
    void CloseOhterForm();

    void ShowFirst();
    void ShowAgain(bool isIntroducing);
    void PlaceBar(float y);
    void SlideBar(float y);

    void OnPageDue(MainFormData* data);
    void OnMenusLeave();
    void OnFormOpened(UGuiForm* form);
    void OnFormClosed(UGuiForm* form);

    bool IsPre = false; // the first screen after the start
    std::array<QelSelectBtn*, 5> mSelectBtns{};
    Engine::Node* mBottomContent = nullptr;
    std::vector<UIFormId> mOpenUiFormIdList; // what lies above the frame and isn't part of it
    Engine::Ref<MainFormData> mMainFormData;
    Introductions* mIntroductions = nullptr;
    Engine::Tween mSlide;
};

}
