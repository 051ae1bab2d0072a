#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Ranking/View/RankingBoard.h"

#include <array>

namespace Qel {
class QelScrollList;
}

namespace Lumara {

enum class TriggerStatus : int;
class Countdown;
class QelRankingBubble;
class QelRankingCell;
class QelRankingGiftInfo;
class QelRankingIBegin;
class QelRankingMyCell;
class QelRankProgCell;
class QelSlideVideo;
class RankNoticeCell;

// The ranking: the photograph in view says whose list is shown. Beside the list of its series lies that of all series;
// a tap on the photograph puts both away.
class QelRankingForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    // One of the two lists, with the player's place below it.
    struct List
    {
        RankingTypeE type{};
        Qel::QelScrollList* list = nullptr;
        QelRankingIBegin* swipe = nullptr;
        QelRankingMyCell* mine = nullptr;
        Engine::Node* mark = nullptr; // on its tab
        RankingBoard board;
    };

    void BindList(std::size_t page, const std::string& list, const std::string& mine);
    void BindPanel();

    // --- Photographs
    void ShowPhotos();
    void OnPage(int index);
    void OnPhotoTap(TriggerStatus status);

    // --- Lists
    void ShowView();
    void OnBoardsChanged();
    void ShowPlayer();
    void ShowCell(std::size_t page, int index, QelRankingCell& cell);
    void ShowPage(std::size_t page, float seconds);
    void OnClickMenu(std::size_t page);
    void ShowBubble(const QelRankingGiftInfo& info, const Engine::Node* place);

    // --- Time
    void InitTimeView();
    void OnClick_OpenNextAc();
    void OnRestarted();

    // --- The panel
    enum class Panel
    {
        Shown,
        Hidden, // the player's place stays
        Away    // the gifts lie there
    };
    void Move(Panel panel, float seconds);
    void OnClick_MoveDown();
    void OnClick_ShowRank();
    void OnClick_ShowGift(bool isBuyForm);

    // --- Ways out
    void OnCloseForm();
    void OnClick_PhotoForm();

    // --- The guide
    void ShowGuide();
    void OnFormClosed(UGuiForm* form);

    QelSlideVideo* mQelSlideVideo = nullptr;
    RankNoticeCell* mRankNoticeCell = nullptr;
    QelRankingBubble* mImg_Bubble = nullptr;
    QelRankProgCell* mRankProgCell = nullptr;
    QelRankingMyCell* PermanentRankingCell = nullptr;
    Countdown* mTxt_Times = nullptr;
    Engine::Node *mScrollViewBg = nullptr, *mScrollViewBox = nullptr, *mImg_MenubarBg = nullptr;
    Engine::Node *mImg_status = nullptr, *mBtn_Next = nullptr, *mBtn_Close = nullptr;

    std::array<Engine::Node*, 3> mPhotoNames{};
    std::array<List, 2> mLists;
    std::size_t CurMenu = 0;
    Panel mPanel{};
    QelPhotoService::Photos mTempShowlist;
    const QelPhotoSeriesInfo* mCurrShowSeriesInfo = nullptr;
    Engine::Timer mGuide;
    bool mIsLeaving = false;
};

}
