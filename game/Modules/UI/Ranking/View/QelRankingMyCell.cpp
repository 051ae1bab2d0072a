/*
 * Shows the player's score and place from a RankingBoard, and his name and head from
 * QelPlayerService. InitData brings the board's numbers and the form, while the name and head are
 * also refreshed whenever the cell is enabled or ProfileChanged comes. A click on the gift button
 * is passed on through onButton, and one on the rank picture opens UserHeadForm.
 */
#include "game/Modules/UI/Ranking/View/QelRankingMyCell.h"

#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Ranking/View/RankingBoard.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingMyCell> sRegistered("QelRankingMyCell");

void QelRankingMyCell::OnCreated()
{
    mImg_Head = Child<Engine::Image>("mImg_Head");
    mTxtName = Child<Engine::Text>("mTxtName");
    mTxtScore = Child<Engine::Text>("mTxtScore");
    mTxt_MyRank = Child<Engine::Text>("mImg_ChartRank/mTxt_MyRank");
    // The node is kept so that Button() can give it to others, who hang further clicks on it or
    // point at it.
    mButton_Gift = OnClick("mButton_Gift", [this] { onButton(); })->GetNode();
    OnClick("mImg_ChartRank", &QelRankingMyCell::OnClick_OpenUserHeadForm);
    Listen(ProfileChanged, &QelRankingMyCell::ShowUserInfo);
}

void QelRankingMyCell::InitData(const RankingBoard& board, const Qel::QelUGuiFormBase* form)
{
    mUGuiFormBase = form;
    mTxtScore->SetText(std::to_string(board.MyScore()));
    // Places count from 0, so 0 reads "1"; -1 means not among the rows shown and reads "-".
    mTxt_MyRank->SetText(board.MyPlace() < 0 ? "-" : std::to_string(board.MyPlace() + 1));
    ShowUserInfo();
}

void QelRankingMyCell::ShowUserInfo()
{
    // The cell can be enabled, or a profile can change, before InitData has brought the form that
    // the picture is loaded for.
    if (!mUGuiFormBase)
        return;
    const QelUserData& player = QelPlayerService::Instance().UserData();
    mTxtName->SetText(player.mName);
    Qel::UIUtils::ReplaceImageSpriteAsset(mUGuiFormBase, mImg_Head, "Common_Head", std::to_string(player.mHeadIndex));
}

void QelRankingMyCell::OnClick_OpenUserHeadForm()
{
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::UserHeadForm);
}

}
