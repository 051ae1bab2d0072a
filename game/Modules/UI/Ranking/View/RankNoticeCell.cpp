/*
 * Takes gift notices one at a time from QelRankingService and slides each through as a ribbon,
 * from MoveStart to MoveEnd and out to MoveEnd2. ShowNotice starts the routine Run, which has no
 * end of its own and looks for new notices while the list is empty. Show fills in the ribbon
 * before it moves, and ShowGrand may open a full-screen effect once it has arrived. The form given
 * to ShowNotice is needed for loading the pictures.
 */
#include "game/Modules/UI/Ranking/View/RankNoticeCell.h"

#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<RankNoticeCell> sRegistered("RankNoticeCell");

static constexpr int Grand = 1, Fine = 2; // how grand a gift is

void RankNoticeCell::OnCreated()
{
    // The three marks are siblings of the ribbon and not its children, or they would move along
    // with it.
    MoveStart = GetNode()->Parent()->Find("MoveStart");
    MoveEnd = GetNode()->Parent()->Find("MoveEnd");
    MoveEnd2 = GetNode()->Parent()->Find("MoveEnd2");
    mBackground = Child<Qel::QelImageList>("");
    mImg_Icon = Child<Engine::Image>("mImg_Icon");
    mGrand = Child("mImg_Icon/E_UI_Grade_4");
    mFine = Child("mImg_Icon/E_UI_Grade_1");
    mTxt_Tip = Child<Engine::Text>("mTxt_Tip");
}

void RankNoticeCell::ShowNotice(const Qel::QelUGuiFormBase* form)
{
    mUGuiFormBase = form;
    // A second call must not leave two loops running, which would share out the notices and both
    // move this node.
    mLoop.Stop();
    mLoop = StartRoutine(Run());
}

Engine::Task<> RankNoticeCell::Run()
{
    constexpr float Pause = 0.1f, Coming = 0.5f, Reading = 1, Watching = 2.6f, Leaving = 0.3f;
    QelRankingService& ranking = QelRankingService::Instance();
    for (;;) {
        // Waits at the start, so the last notice is out of the way while there is nothing to tell.
        GetNode()->SetPosition(MoveStart->Position());
        while (ranking.Notices().RankNoticeList().empty())
            co_await Engine::Seconds(Pause);
        // The list was just seen to hold something, and no wait lies between that check and this
        // removal. The notice is copied, as it has to last through the waits below.
        const QelRankNoticeData notice = *ranking.Notices().RemoveNoticeReward();
        Show(notice);
        co_await MoveTo(GetNode(), MoveEnd->Position(), Coming).SetEase(Engine::Ease::OutBack, 0.8f);
        // Asked only after the ribbon has arrived, so the effect does not cover its way in.
        const bool isGrand = ShowGrand(notice);
        // A ribbon whose effect has opened stays 2.6 seconds instead of 1, which gives the effect
        // time to play.
        co_await Engine::Seconds(isGrand ? Watching : Reading);
        co_await MoveTo(GetNode(), MoveEnd2->Position(), Leaving).SetEase(Engine::Ease::InBack);
        co_await Engine::Seconds(Pause);
    }
}

void RankNoticeCell::Show(const QelRankNoticeData& notice)
{
    const int gear = notice.Gift ? notice.Gift->Gear : 0;
    // Gears 1 to 3 pick backgrounds 0 to 2. No gift counts as gear 0 and is raised to 1, giving
    // background 0; a gear of 5 would be lowered to 3, giving background 2.
    mBackground->SetIndex(std::clamp(gear, 1, 3) - 1);
    mGrand->SetActive(gear == Grand);
    mFine->SetActive(gear == Fine);
    mTxt_Tip->SetText(notice.Message());
    const std::string picture = notice.Gift ? notice.Gift->BigUrl : "";
    // Hiding the picture also hides the two effects, which are its children.
    mImg_Icon->GetNode()->SetActive(!picture.empty());
    if (!picture.empty())
        Qel::UIUtils::ReplaceImageSpriteAsset(mUGuiFormBase, mImg_Icon, "Ranking", picture);
}

// Not over the guide, which would end under it.
bool RankNoticeCell::ShowGrand(const QelRankNoticeData& notice)
{
    if (!notice.Gift || notice.Gift->Gear != Grand || notice.Gift->SpineID <= 0 ||
        UIExtension::HasUIForm(UIFormId::NewGuideForm))
        return false;
    UIExtension::OpenUIForm(UIFormId::RankingBigEffectForm, notice.Gift->SpineID);
    // Sent only when the effect has really been opened, with this cell as the sender.
    GrandGiftShown.Push(this, notice.Gift->SpineID);
    return true;
}

}
