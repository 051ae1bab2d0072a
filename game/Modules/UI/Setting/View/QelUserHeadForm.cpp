/*
 * Shows the player's profile with level, VIP icon and two best results, and lets the name and
 * picture be changed. A touch on a picture only sets HeadIndex, which the list then marks.
 * OnClick_Save checks the name and hands both to QelPlayerService. When ProfileChanged comes, the
 * view and the list are drawn again from the player's data.
 */
#include "game/Modules/UI/Setting/View/QelUserHeadForm.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/input/TextInput.h"
#include "framework/UI/QelScrollList.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/QelString.h"
#include "framework/Util/QelTimeUtils.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelRankingLevelInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

using Qel::QelString;
using Qel::QelTimeUtils;
using Qel::UIUtils;

namespace Lumara {

static const Engine::RegisteredComponent<QelUserHeadForm> sForm("QelUserHeadForm");
static const Engine::RegisteredComponent<QelUserHeadCell> sCell("QelUserHeadCell");

// --- A picture

void QelUserHeadCell::OnCreated()
{
    mImg_Select = Child("mImg_Select");
    mImg_Head = Child<Engine::Image>("mImg_Head");
    OnClick("", &QelUserHeadCell::OnClick_Select);
}

void QelUserHeadCell::SetData(int index, const Qel::QelUGuiFormBase* form, bool isSelected,
                              Engine::Delegate<void(int)> callBack)
{
    mIndex = index;
    mCallBack = std::move(callBack);
    mImg_Select->SetActive(isSelected);
    // The pictures are named by their number, so index has to be one that exists in Common_Head.
    UIUtils::ReplaceImageSpriteAsset(form, mImg_Head, "Common_Head", std::to_string(index), true);
}

void QelUserHeadCell::OnClick_Select()
{
    SoundExtension::PlayClick();
    // The cell doesn't mark itself; the form notes the number and refills the list, which also
    // clears the old mark.
    mCallBack(mIndex);
}

// --- The form

void QelUserHeadForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    const std::string content = "CommonDialog/Content/";
    mImgHead = Child<Engine::Image>(content + "mImgHead");
    mImgLv = Child<Engine::Image>(content + "mImgLv");
    mTxtLv = Child<Engine::Text>(content + "mTxtLv");
    mImgVipIcon = Child<Qel::QelImageList>(content + "mImgVipIcon");
    const char* badges[] = {"mImg_One", "mImg_Total"};
    // The texts end in the record's number, such as mTxtTime0 and mTxtTime1, while the badges have
    // names of their own. The order matters: 0 is the result in one series, 1 the total.
    for (std::size_t i = 0; i < mRecords.size(); ++i) {
        const std::string number = std::to_string(i);
        mRecords[i] = {Child<Engine::Text>(content + "mTxtRankingCount" + number),
                       Child<Engine::Text>(content + "mTxtTime" + number),
                       Child<Engine::Text>(content + "mTxtRanking" + number),
                       Child<Qel::QelImageList>(content + badges[i])};
    }
    mNameStr = Child<Engine::TextInput>(content + "Input2");
    mScrollList = Child<Qel::QelScrollList>(content + "ScrollView");
    mScrollList->FillWith(this, &QelUserHeadForm::ShowHead);
    OnClick(content + "Button_Save", &QelUserHeadForm::OnClick_Save);
    ClosesWith("CommonDialog/mBtn_Close");
    // ShowView also writes the stored name into the input, so a name being typed is replaced when
    // this comes.
    Listen(ProfileChanged, [this] {
        ShowView();
        mScrollList->RefreshViewItem();
    });
}

void QelUserHeadForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // Starts from the saved picture, so a choice that was left unsaved is forgotten at the next
    // opening.
    HeadIndex = QelPlayerService::Instance().UserData().mHeadIndex;
    ShowView();
    mScrollList->SetChildCount(QelCommonService::Instance().GetIntCommonValue("Head_Count"));
    mScrollList->RefreshViewItem();
}

void QelUserHeadForm::ShowView()
{
    const QelUserData& player = QelPlayerService::Instance().UserData();
    mNameStr->SetText(player.mName);
    UIUtils::ReplaceImageSpriteAsset(this, mImgHead, "Common_Head", std::to_string(player.mHeadIndex), true);
    mImgVipIcon->SetIndex(QelVipService::Instance().VipType());

    const QelRankingService& ranking = QelRankingService::Instance();
    // Without a level the text and icon stay as they are.
    if (const QelRankingLevelInfo* level = ranking.GetUserRankLv()) {
        mTxtLv->SetText(Engine::Format("LV.{0}", level->Id()));
        UIUtils::ReplaceImageSpriteAsset(this, mImgLv, "Common_RankLv", level->Icon, true);
    }
    const QelRankingHighlightStorageData& best = ranking.HighlightStorageData();
    // The last number is how many places are told exactly; the two rankings have different limits.
    mRecords[0].Show(best.OneScore, best.OneTime, best.OneRank, ranking.Rules().Rank_UserCount);
    mRecords[1].Show(best.TotalScore, best.TotalTime, best.TotalRank, ranking.Rules().Rank_TipCount);
}

// The first three places have a medal each, the others a number on a plain badge.
void QelUserHeadForm::Record::Show(int points, std::int64_t millis, int rank, int places) const
{
    constexpr int Medals = 3;
    constexpr float AboveDate = -312, InMiddle = -337;
    // Ranks count from 0, and a negative one means no medal. With 100 places, rank 0 shows the
    // first medal and no number, rank 3 the plain badge with 4, and rank 100 or -1 the plain badge
    // with 100+.
    const bool hasMedal = rank >= 0 && rank < Medals;
    score->SetText(std::to_string(points));
    time->SetText(millis > 0 ? QelString::FormatYYYYMMDD(QelTimeUtils::GetDateTimeM(millis)) : "");
    // Without a date the score moves down by 25 to the middle, as the line below it is empty.
    score->GetNode()->SetAnchoredPosition({score->GetNode()->AnchoredPosition().x, millis > 0 ? AboveDate : InMiddle});
    badge->SetIndex(hasMedal ? rank : Medals, true);
    if (hasMedal)
        place->SetText("");
    else if (rank >= 0 && rank < places)
        place->SetText(std::to_string(rank + 1));
    else
        place->SetText(std::to_string(places) + "+");
}

void QelUserHeadForm::ShowHead(int index, QelUserHeadCell& cell)
{
    // List entries count from 0 but pictures from 1, so entry 0 is picture 1.
    const int number = index + 1;
    cell.SetData(number, this, number == HeadIndex, {this, &QelUserHeadForm::SelectHead});
}

void QelUserHeadForm::SelectHead(int index)
{
    HeadIndex = index;
    // Refills the cells, so that ShowHead compares them with the new HeadIndex and the mark moves.
    mScrollList->RefreshViewItem();
}

void QelUserHeadForm::OnClick_Save()
{
    constexpr float Pause = 0.3f; // whoever has saved may leave at once
    if (!TakeClick(Pause))
        return;
    // A copy, because ShowView may refill the input when the profile changes, and the name must
    // stay as it was checked.
    const std::string name = mNameStr->GetText();
    if (name.empty())
        return UIExtension::ShowTip("User_Name_Null");
    // Twelve characters still pass, the thirteenth is refused. Nothing is saved when either check
    // fails, not even the picture.
    if (mNameStr->Length() > LongestName)
        return UIExtension::ShowTip("User_Name_LengthMax");
    QelPlayerService::Instance().SetName(name);
    QelPlayerService::Instance().SetHead(HeadIndex);
    UIExtension::ShowTip("User_Save_Succ");
}

}
