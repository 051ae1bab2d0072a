/*
 * Declares a form that shows seven day cells, keeps one day selected and holds the nodes and texts
 * around them. Control comes in through the two overrides, OnInit and OnOpen, and through the
 * click handlers. The selected day, the week number and the hidden flag are members, so they last
 * from one click to the next.
 */
#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Home/Data/MainFormData.h"

#include <array>

namespace Engine {
class CanvasGroup;
class Text;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class Countdown;
class QelDailyDareCell;
class QelShopBtn;
class QelSlideVideoMask;

// The daily challenge: the week, the photograph of one of its days, and the way into its battle.
class QelDailyDareForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void FindButtons();
    void FindPass();

    void ShowDays();
    void RefreshView();
    void ShowBattle();
    void ShowPass();
    void RefreshPhotoInfo();
    void Select(int index);

    void OnDayClick(int index);
    void OnClick_Slide();
    void ShowListView(bool isShown, float seconds);
    void ShowPhotoAbove(float panel, float seconds);
    void OnClick_StartGame();
    bool StartGame(bool isAd);
    void OnClick_Close();

    // An index from 0: Monday is 0, Thursday 3 and Sunday 6. It counts the same days as the seven
    // cells.
    int mSelected = 0; // the day, from Monday on
    std::int64_t mWeek = 0;
    bool mIsHide = false;
    Engine::Ref<MainFormData> mMainFormData;

    // Seven places, so an index has to be from 0 to 6. Like the pointers below, they start out
    // null and keep nothing alive.
    std::array<QelDailyDareCell*, 7> mCells{};
    QelSlideVideoMask* mQelSlideVideoMask = nullptr;
    Engine::Node* mPhotoPlace = nullptr;
    Engine::Node *mListBox = nullptr, *mBtn = nullptr, *mPlayBtn = nullptr, *mImg_status = nullptr;
    Engine::CanvasGroup* mWeekGroup = nullptr;
    Engine::Node *mClaimTips = nullptr, *mHelpTips = nullptr, *mImg_VideoIcon = nullptr, *mImg_Free = nullptr;
    Qel::QelUILocalization *mTxt_BattleCount = nullptr, *mTxt_Refresh = nullptr, *mTxt_Value = nullptr;
    Engine::Text* mTxt_Count = nullptr;
    QelShopBtn* ShopBuyBtn = nullptr;
    Engine::Node* mOwned = nullptr;
    Countdown* mTxt_Time = nullptr;
};

}
