/*
 * Declares a list row that one ShowView call fills and that reports a tap on its reward through a
 * callback. The child pointers are null until OnCreated has run.
 */
#pragma once

#include "framework/UI/UICell.h"
#include "game/Modules/UI/Ranking/View/QelRankingBubble.h"
#include "game/Modules/UI/Ranking/View/RankingBoard.h"

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelImageList;
class QelUGuiFormBase;
}

namespace Lumara {

class QelCommonPropAndAmount;

// One place in a list of the ranking, with what it wins.
class QelRankingCell : public Qel::UICell
{
public:
    void ShowView(const RankingBoard::Row& user, RankingTypeE type, int index, const Qel::QelUGuiFormBase* form,
                  QelRankingBubble::Show showBubble);

    void OnCreated() override;

private:
    void ShowPlace(bool isMe);
    void ShowLevel(const RankingBoard::Row& user, const Qel::QelUGuiFormBase* form);
    void ShowReward(const Qel::QelUGuiFormBase* form);
    void OnClick_ShowGift();

    Qel::QelImageList *mImgBg = nullptr, *mImg_ChartRank = nullptr;
    Engine::Text *mTxt_MyRank = nullptr, *mTxtName = nullptr, *mTxtScore = nullptr, *mTxtLv = nullptr;
    Engine::Image *mImg_Head = nullptr, *mImg_LV = nullptr, *mImg_Icon = nullptr;
    Engine::Node *mImg_OtherRank = nullptr, *mBtn_Reward = nullptr;
    QelCommonPropAndAmount* mPropAndAmount = nullptr;

    RankingTypeE RankingType{};
    // Counts from 0, so the winner has 0 and shows as 1 wherever a number is drawn.
    int RankIndex = 0;
    // Replaced by each ShowView. It gets the reward and the node of the reward button.
    QelRankingBubble::Show mShowBubbleAc;
};

}
