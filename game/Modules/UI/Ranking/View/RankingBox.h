#pragma once

#include "framework/UI/UICell.h"
#include "game/Modules/UI/Ranking/View/RankingBoard.h"

namespace Engine {
class Text;
}
namespace Qel {
class QelScrollList;
}

namespace Lumara {

class QelPhotoSeriesInfo;

// One who cheers for the series in the album.
class QelPhotoRankingCell : public Qel::UICell
{
public:
    void ShowData(const RankingBoard::Row& user, int index);

    void OnCreated() override;

private:
    Engine::Text *mTxt_Rank = nullptr, *mTxt_Name = nullptr, *mTxt_Score = nullptr;
    Engine::Text *mTxt_Rank1 = nullptr, *mTxt_Score1 = nullptr; // the same in white, from the fourth place on
};

// Who cheers for the series that the album shows, at the side of its photograph. It folds away.
class RankingBox : public Qel::WithChildren<Engine::Component>
{
public:
    void ShowRankList(const QelPhotoSeriesInfo* series);

    void OnCreated() override;

private:
    void ShowCell(int index, QelPhotoRankingCell& cell);
    void OnClick_Hide();

    Engine::Node *mBox = nullptr, *mHide_Btn = nullptr, *mArrow = nullptr;
    Qel::QelScrollList* mRankScrollView = nullptr;
    RankingBoard mBoard;
    const QelPhotoSeriesInfo* mSeries = nullptr;
    bool mIsFolded = false;
};

}
