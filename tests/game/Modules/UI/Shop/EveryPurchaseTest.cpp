/*
 * Buys the shop's items one after another and compares the player's belongings with a forecast
 * made beforehand. The forecast starts from a snapshot, adds the rewards on the item and takes off
 * its price. The first test checks this after each single purchase; the second sums up the
 * purchases for money under one kind of store answer and checks them after a restart. For items
 * with a registered seller the first test checks only the receive count, and the second leaves
 * them out.
 */
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Data/QelRewardSerializeData.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;
using Reply = Qel::PhoneReply;

namespace {

// Everything that can be bought, in each way to pay, with each kind of answer. What services add for what they sell is
// theirs to test; here it only has to be delivered once.
class EveryPurchaseTest : public PlayedShop
{
protected:
    using Belongings = std::map<PropEnumType, int>;

    Kit::Tables& Tables() const override { return GameTables::OfDesigners(); }

    static Belongings Owned()
    {
        Belongings owned;
        for (const QelPropInfo& prop : Qel::QelGameEntryBase::DataTable->All<QelPropInfo>())
            owned[PropEnumType(prop.PropEnum)] = Player().GetProp(PropEnumType(prop.PropEnum));
        // Gold and developing props are written after the loop, because the loop may already have
        // put a plain GetProp figure under the same keys, and these two are counted from their own
        // sources.
        owned[PropEnumType::Gold] = int(Player().GetGold());
        owned[PropEnumType::DevelopingProps] =
            int(std::ranges::count_if(QelElementDevelopService::Instance().SeriesDataList(),
                                      [](const auto& family) { return family->IsCollect(); }));
        return owned;
    }
    // What its shelf promises.
    static void AddRewardsOf(const QelShopData& item, Belongings& to)
    {
        if (item.RewardData().empty())
            return;
        for (const QelRewardData& reward : item.RewardData())
            to[PropEnumType(reward.PropInfo()->PropEnum)] += reward.count;
        // The comparison counts as 0 or 1, so an item raises the number of collected families by
        // one at most.
        to[PropEnumType::DevelopingProps] += item.CreatOtherRewardData() != nullptr;
    }
    static bool HasSeller(int id) { return QelReissueRegister::SellerOf(id) != ""; }
};

}

TEST_F(EveryPurchaseTest, TakesThePriceAndBringsTheGoodsOnce)
{
    constexpr ButtonType Normal = ButtonType::ButtonType_Normal, Video = ButtonType::ButtonType_ADS;
    for (const auto& item : Shop().mQelShopDataList) {
        const int id = item->InfoId(), price = int(item->Info().Cost);
        const ShopCostType cost = item->CostType();
        const bool isGold = cost == ShopCostType::Gold || cost == ShopCostType::GoldOrVideo;
        // An item for gold or video goes through twice: at a price of 300 the forecast loses 300
        // gold for Normal and nothing for Video. Other items are bought once, with Normal.
        for (const ButtonType type : {Normal, Video}) {
            if (type == Video && cost != ShopCostType::GoldOrVideo)
                continue;
            Own(10'000, 1'000);
            Belongings expected = Owned();
            AddRewardsOf(*item, expected);
            expected[PropEnumType::Gold] -= isGold && type == Normal ? price : 0;
            expected[PropEnumType::Diamond] -= cost == ShopCostType::Diamonds ? price : 0;
            const int received = item->ShopStorageData().ReceiveCount();
            Buy(id, type);
            Kit::Frame::RunFor(1); // the longest that anybody watches
            EXPECT_EQ(item->ShopStorageData().ReceiveCount(), received + 1) << id;
            EXPECT_TRUE(HasSeller(id) || Owned() == expected) << id;
        }
    }
}

TEST_F(EveryPurchaseTest, WhateverTheStoreAnswersAndWhenever)
{
    const struct
    {
        const char* name;
        void (*answer)(Reply&);
        int deliveries;
    } cases[] = {
        {"late", [](Reply& reply) { reply.After(0.2f); }, 1},
        {"twice", [](Reply& reply) { reply.Twice(); }, 1},
        {"with all the earlier ones", [](Reply& reply) { reply.AsList(); }, 1},
        {"after the game was killed", [](Reply& reply) { reply.AfterRestart(); }, 1},
        {"never", [](Reply& reply) { reply.Never(); }, 0},
        {"no", [](Reply& reply) { reply.Refused(); }, 0},
    };
    for (const auto& [name, answer, deliveries] : cases) {
        Own(0, 0);
        Belongings expected = Owned();
        std::map<int, int> received;
        for (const auto& item : Shop().mQelShopDataList) {
            if (item->CostType() != ShopCostType::Money || !item->TodayIsBuy() || HasSeller(item->InfoId()))
                continue;
            // Kept by number and not by pointer, so it can be compared after the restart. With no
            // deliveries the count has to stay as it was.
            received[item->InfoId()] = item->ShopStorageData().ReceiveCount() + deliveries;
            if (deliveries > 0)
                AddRewardsOf(*item, expected);
            // Set before Buy, because it is meant for the next purchase and would otherwise hit
            // the item after this one.
            answer(phone->NextPurchase());
            Buy(item->InfoId());
            // 0.3 is more than the 0.2 of the late answer, so that one still comes before the next
            // item is ordered.
            Kit::Frame::Run(0.3f);
            PassHours(0.01); // a silent store doesn't keep the next one waiting for longer
        }
        // The check waits until the shop has restarted and the phone has told what was bought, so
        // goods that either step brings a second time show up in it.
        RestartShop();
        phone->TellWhatWasBought();
        for (const auto& [id, count] : received)
            EXPECT_EQ(Item(id).ShopStorageData().ReceiveCount(), count) << id << " " << name;
        EXPECT_EQ(Owned(), expected) << name;
    }
}
