/*
 * Lists those who cheer for the series of the album, in a box that folds away to the side.
 * ShowRankList remembers the series, decides whether the box is seen at all and builds a new
 * RankingBoard, from which the scroll list then fills its cells through ShowCell. The events
 * RankingScored and RankingMoved run the same path again for the remembered series. Folding only
 * moves the box and leaves the rows alone.
 */
#include "game/Modules/UI/Ranking/View/RankingBox.h"

#include "engine/base/Format.h"
#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "framework/UI/QelScrollList.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

namespace Lumara {

static const Engine::RegisteredComponent<RankingBox> sBox("RankingBox");
static const Engine::RegisteredComponent<QelPhotoRankingCell> sCell("QelPhotoRankingCell");

// --- A row

void QelPhotoRankingCell::OnCreated()
{
    mTxt_Rank = Child<Engine::Text>("mTxt_Rank");
    mTxt_Name = Child<Engine::Text>("mTxt_Name");
    mTxt_Score = Child<Engine::Text>("mTxt_Score");
    mTxt_Rank1 = Child<Engine::Text>("mTxt_Rank1");
    mTxt_Score1 = Child<Engine::Text>("mTxt_Score1");
}

void QelPhotoRankingCell::ShowData(const RankingBoard::Row& user, int index)
{
    // Rank and score exist twice in the cell, in two styles. Indices 0 to 2 show the first pair
    // and index 3, which reads "4.", the second; both are filled and only one is active.
    constexpr int Winners = 3;
    mTxt_Name->SetText(user.name);
    for (Engine::Text* rank : {mTxt_Rank, mTxt_Rank1})
        rank->SetText(Engine::Format("{0}.", index + 1));
    for (Engine::Text* score : {mTxt_Score, mTxt_Score1})
        score->SetText(std::to_string(user.score));
    // Both pairs are switched every time, because a cell may have shown another place before.
    for (const Engine::Text* text : {mTxt_Rank, mTxt_Score})
        text->GetNode()->SetActive(index < Winners);
    for (const Engine::Text* text : {mTxt_Rank1, mTxt_Score1})
        text->GetNode()->SetActive(index >= Winners);
}

// --- The box

void RankingBox::OnCreated()
{
    mBox = Child("Box");
    mRankScrollView = Child<Qel::QelScrollList>("Box/ScrollView");
    mRankScrollView->FillWith(this, &RankingBox::ShowCell);
    mHide_Btn = OnClick("Box/mHide_Btn", &RankingBox::OnClick_Hide)->GetNode();
    mArrow = Child("Box/mHide_Btn/Arrow");
    // Before the first ShowRankList the series is null, so an event then merely hides the box.
    const auto refresh = [this] { ShowRankList(mSeries); };
    Listen(RankingScored, refresh);
    Listen(RankingMoved, refresh);
}

void RankingBox::ShowRankList(const QelPhotoSeriesInfo* series)
{
    // Stored even when the box stays hidden, so that a later event can bring it up once the
    // conditions are met.
    mSeries = series;
    // Before the first ranking begins there is nobody in it.
    const bool isSeen = series && QelRankingService::Instance().RankingStorageData().EndTime > 0 &&
                        QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::RankingForm);
    GetNode()->SetActive(isSeen);
    if (!isSeen)
        return;
    // The board has to be new before the list is told its count, since ShowCell reads the rows
    // from it.
    mBoard = RankingBoard(RankingTypeE::HostRanking, series->Id());
    mRankScrollView->SetChildCount(int(mBoard.Rows().size()));
    mRankScrollView->RefreshViewItem();
}

void RankingBox::ShowCell(int index, QelPhotoRankingCell& cell)
{
    // An index beyond the rows leaves the cell as it is.
    if (index < int(mBoard.Rows().size()))
        cell.ShowData(mBoard.Rows()[std::size_t(index)], index);
}

void RankingBox::OnClick_Hide()
{
    constexpr float Seconds = 0.3f;
    SoundExtension::PlayClick();
    mIsFolded = !mIsFolded;
    // A scale of -1 mirrors the arrow, so it points the other way while folded.
    mArrow->SetScale({mIsFolded ? -1.0f : 1.0f, 1});
    // A second click during the slide turns it round from where the box is, instead of having two
    // tweens pull at it.
    Engine::Tween::KillAll(mBox);
    // Folding leaves as much as the button's width: with a box 300 wide and a button of 40, x goes
    // to 40 - 300 = -260.
    AnchoredMoveXTo(mBox, mIsFolded ? mHide_Btn->Size().x - mBox->Size().x : 0, Seconds)
        .SetEase(Engine::Ease::OutCubic);
}

}
