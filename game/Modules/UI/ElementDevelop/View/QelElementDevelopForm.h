#pragma once

#include "game/Modules/UI/Home/View/MainPage.h"

namespace Qel {
class QelScrollList;
}

namespace Lumara {

class QelCommonTopCurrency;
class QelElementDevelopCell;

// The page of the goods: all families, the player's own first, and a button that improves whatever there is gold for.
// Its first visit points at that button.
class QelElementDevelopForm : public MainPage
{
public:
    static constexpr const char* mExplainedKey = "ElementDevelop_UpGrade";

    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;
    void ShowForm(MainFormData* data) override;

private:
    void ShowView();
    void OnHandleListShow(int index, QelElementDevelopCell& cell);
    void OnClick_OnceClickUpGrade();

    void Explain();
    void ShowGuide();
    static void HoldTaps(bool isHeld);

    Qel::QelScrollList* mScrollView = nullptr;
    Engine::Node* mOnceClickUpGrade = nullptr;
    QelCommonTopCurrency* mCommonTopCurrency = nullptr;
    Engine::Timer mGuide;
};

}
