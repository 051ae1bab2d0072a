#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Ranking/View/RankingGuide.h"
#include "game/Modules/UI/Ranking/View/RankingPanel.h"

namespace Lumara {

class Countdown;
class QelRankingBubble;
class QelRankingGiftInfo;
class QelRankingMyCell;
class QelRankProgCell;
class RankNoticeCell;
class RankingLists;
class RankingPhotos;

// The ranking: the photograph in view says whose list is shown. Beside the list of its series lies that of all series;
// a tap on the photograph puts both away.
class QelRankingForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void BindLists();

    // --- Lists
    void ShowSeries();
    void ShowView();
    void OnBoardsChanged();
    void ShowBubble(const QelRankingGiftInfo& info, const Engine::Node* place);

    // --- Time
    void InitTimeView();
    void OnClick_OpenNextAc();
    void OnRestarted();

    // --- The panel
    void OnPhotoTap();
    void OnClick_MoveDown();
    void OnClick_ShowRank();
    void OnClick_ShowGift(bool isBuyForm);
    void OnFormClosed();

    // --- Ways out
    void OnCloseForm();
    void OnClick_PhotoForm();

    RankingGuide::Pages Explain() const;

    RankingPhotos* mPhotos = nullptr;
    RankingLists* mLists = nullptr;
    RankingPanel* mPanel = nullptr;
    RankNoticeCell* mRankNoticeCell = nullptr;
    QelRankingBubble* mImg_Bubble = nullptr;
    QelRankProgCell* mRankProgCell = nullptr;
    QelRankingMyCell* PermanentRankingCell = nullptr;
    Countdown* mTxt_Times = nullptr;
    Engine::Node *mScrollViewBg = nullptr, *mImg_MenubarBg = nullptr;
    Engine::Node *mImg_status = nullptr, *mBtn_Next = nullptr;
    Engine::Timer mGifts; // are on their way
    bool mIsLeaving = false;
};

}
