#pragma once

#include "game/Modules/UI/Home/View/MainPage.h"

#include <map>

namespace Lumara {

enum class TriggerStatus : int;
class QelCommonEntBase;
class QelCommonTopCurrency;
class QelHomeHeadCell;
class QelSlideVideo;

// The home page: the photographs that are being played for, each with its Play button, and around them the ways to
// offers and events.
class QelHomeForm : public MainPage
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

    void ShowForm(MainFormData* data) override;
    void InitHeadPos(); // another page covers it: puts the box of series away
    void RefreshBtn();

    // None when the page has no entry for that form.
    QelCommonEntBase* GetQelCommonEntBase(UIFormId id) const;

private:
    void HeadBack(bool isShow);
    void OnClick_MoveDown(TriggerStatus status);

    QelCommonTopCurrency* mCommonTopCurrency = nullptr;
    QelSlideVideo* mQelSlideVideo = nullptr;
    std::vector<QelCommonEntBase*> mQelHomeEntBase;
    std::map<UIFormId, QelCommonEntBase*> mDicHomeEntBase;
    QelHomeHeadCell* mQelHomeHeadCell = nullptr;
    Engine::Node *mTopRightContent = nullptr, *mTopLeftContent = nullptr;
    Engine::Node* mFreeStrip = nullptr; // for notes in passing
    Engine::Vec2 mFreeOnPage, mFreeInBox;
};

}
