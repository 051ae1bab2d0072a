/*
 * Works out what emptying the jar pays, sells it in two ways and keeps what is still to be shown.
 * Promise fixes the amounts for an order, and OnSold books them in the player's record. mFellOut
 * is only a list for display: it gathers what the player hasn't been shown until ShowWhatFellOut
 * takes it, called by OnSeen or by the open form. The sums rest on the limits that InitData reads,
 * so it has to run first.
 */
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"

#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"

#include <algorithm>

namespace Lumara {

namespace {

const RegisteredSeller<QelPiggyService> sSeller{"PiggyG", UIFormId::PiggyGForm};
const RegisteredFeature sFeature({.form = UIFormId::PiggyGForm,
                                  .start = [] { QelPiggyService::Instance().ShowMark(); }});

constexpr const char* Source = "PiggyGForm";

// Travels with the order as JSON. A video takes out just what it pays, so both numbers are equal;
// the hammer takes the whole jar and pays by a sum of its own.
struct JarForSale
{
    int gold = 0;    // what it pays
    int fromJar = 0; // what it takes out
    MEMBERS(JarForSale, gold, fromJar)
};

bool IsFormOpen()
{
    return UIExtension::HasUIForm(UIFormId::PiggyGForm);
}

}

void QelPiggyService::InitData()
{
    const QelCommonService& common = QelCommonService::Instance();
    Piggy_ads_id = common.GetIntCommonValue("Piggy_ads_id");
    Piggy_buy_id = common.GetIntCommonValue("Piggy_buy_id");
    mPiggy_Minimum_gold_coins = common.GetIntCommonValue("Piggy_Minimum_gold_coins");
    mPiggy_Incentive_video_coins = common.GetIntCommonValue("Piggy_Incentive_video_coins");
    mPiggy_Maxmum_gold_coins = common.GetIntCommonValue("Piggy_Maxmum_gold_coins");
    Piggy_Buy_Coins = common.GetIntCommonValue("Piggy_Buy_coins");

    PropChanged.Add({this, [this](PropEnumType kind) {
                         if (kind == PropEnumType::PiggyGold)
                             ShowMark();
                     }});
}

// --- What is in it

int QelPiggyService::Jar()
{
    return QelPlayerService::Instance().GetProp(PropEnumType::PiggyGold);
}

int QelPiggyService::MoodAt(int jar) const
{
    // With a minimum of 100, a video amount of 500 and a maximum of 1000, a jar of 99 gives 1, one
    // of 100 to 499 gives 2 and one of 500 to 1000 gives 3.
    if (jar >= mPiggy_Incentive_video_coins && jar <= mPiggy_Maxmum_gold_coins)
        return 3;
    return jar >= mPiggy_Minimum_gold_coins && mPiggy_Minimum_gold_coins < mPiggy_Incentive_video_coins ? 2 : 1;
}

int QelPiggyService::VideoPays() const
{
    // With the same limits a jar of 80 pays 0, one of 300 pays 300 and one of 900 pays 500.
    return Jar() < mPiggy_Minimum_gold_coins ? 0 : std::min(Jar(), mPiggy_Incentive_video_coins);
}

int QelPiggyService::BreakingPays() const
{
    // Only the content up to the maximum is doubled: with 200 on top and a maximum of 1000, a jar
    // of 1100 pays 200 + 2 * 1000 = 2200.
    return Piggy_Buy_Coins + 2 * std::clamp(Jar(), 0, std::max(mPiggy_Maxmum_gold_coins, 0));
}

float QelPiggyService::PartOfJar(int gold) const
{
    return mPiggy_Maxmum_gold_coins > 0 ? std::clamp(float(gold) / float(mPiggy_Maxmum_gold_coins), 0.f, 1.f) : 0;
}

void QelPiggyService::ShowMark() const
{
    QelRedPointService::Instance().SetRedPointCount(RedPointType::PiggyRedPoint, Jar() >= mPiggy_Minimum_gold_coins);
}

// --- How it is emptied

std::string QelPiggyService::Promise(const QelShopData& item) const
{
    const bool isBreaking = item.InfoId() == Piggy_buy_id;
    return Engine::ToJson(isBreaking ? JarForSale{BreakingPays(), Jar()} : JarForSale{VideoPays(), VideoPays()});
}

// Meanwhile the jar may have been emptied otherwise, and some more may lie in it. Both buttons keep their word: whoever
// has seen the video gets what was on it, though the hammer was quicker.
void QelPiggyService::OnSold(const ShopOrder& order)
{
    const auto promise = order.Promised<JarForSale>();
    // Coins that a video shakes out fly into the purse, where there is a jar that has them and a form that shows it.
    const bool isSeen = order.shopId == Piggy_ads_id && Jar() >= promise.fromJar && IsFormOpen();
    QelPlayerService& player = QelPlayerService::Instance();
    player.AddProp(PropEnumType::Gold, promise.gold, Source);
    // Takes out the promised amount, not the present content: with 300 promised and 340 in the jar
    // by now, 40 stay. If the jar holds less than was promised, it ends at 0 and the gold is paid
    // in full all the same.
    player.SetProp(PropEnumType::PiggyGold, std::max(Jar() - promise.fromJar, 0));
    if (!isSeen)
        FallOut(promise.gold, order.tickets);
}

void QelPiggyService::FallOut(int gold, const QelRewardDataList& tickets)
{
    const QelPropInfo* row = QelCommonService::Instance().GetPropInfoByType(PropEnumType::Gold);
    if (row && gold > 0)
        mFellOut = QelCommonService::MergeRewardRun(mFellOut, {{row->Id(), gold}});
    mFellOut = QelCommonService::MergeRewardRun(mFellOut, tickets); // which the shop pays
}

void QelPiggyService::OnSeen(const ShopOrder&)
{
    // An open form shows it itself, when its animation is over.
    if (!IsFormOpen())
        ShowWhatFellOut();
}

bool QelPiggyService::ShowWhatFellOut()
{
    // The list is emptied before it is shown, so a second caller finds nothing and gets false.
    const QelRewardDataList rewards = std::exchange(mFellOut, {});
    Rewards::Show(rewards, UIFormId::PiggyGForm);
    return !rewards.empty();
}

}
