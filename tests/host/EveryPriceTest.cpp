/*
 * Goes through all that is sold, buys something, and goes through it again, since each purchase
 * may change what is offered and what it holds. For every button with an item, it reckons what the
 * contents would cost alone, and looks for a clock if the offer ends. It also holds percentages
 * written on a form against the same reckoning. ShopPrices supplies the prices of single things,
 * and the fixture gathers what belongs to an item. The list of selling forms, the tale of
 * purchases and the number of tags carry over from look to look.
 */
#include "engine/base/Format.h"
#include "engine/text/Text.h"
#include "framework/Phone/Phone.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoGiftSeriesInfo.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelPropBuyInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QelCommonEntBase.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"
#include "game/Modules/UI/Home/View/QelHomeForm.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"
#include "game/Modules/UI/Shop/Data/QelDiscountData.h"
#include "game/Modules/UI/Shop/Data/ShopCellType.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"
#include "host/Shortcuts.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/host/EveryForm.h"

#include <algorithm>
#include <map>
#include <regex>

using namespace Lumara;
using Engine::Node;
using Engine::Text;
using F = UIFormId;
using Qel::QelGameEntryBase;

namespace {

// What things cost in the shop when they are bought one by one.
class ShopPrices
{
public:
    // Enough for a price; none where something is among them that the shop doesn't sell alone.
    static std::optional<double> Of(const QelRewardDataList& things)
    {
        // Everything is turned into gold or diamonds first: three of a prop whose shop item costs
        // 100, with 500 gold beside them, make 800 gold. The price is taken from the whole amount,
        // because larger packs may be cheaper by the piece and two halves needn't cost what the
        // whole does.
        std::map<PropEnumType, double> amounts;
        for (const QelRewardData& thing : things) {
            const auto kind = PropEnumType(thing.PropInfo()->PropEnum);
            const auto* helper = QelGameEntryBase::DataTable->Find<QelPropBuyInfo>(int(kind));
            if (helper)
                amounts[PropEnumType::Gold] += thing.count * double(Item(helper->ShopID).Info().Cost);
            else if (kind == PropEnumType::Gold || kind == PropEnumType::Diamond)
                amounts[kind] += thing.count;
            else
                return std::nullopt;
        }
        // An empty list comes to 0 and not to none, so a caller has to tell the two apart.
        double price = 0;
        for (const auto& [kind, amount] : amounts)
            price += OfAmount(kind, amount);
        return price;
    }
    // The result is dereferenced unasked, so the id must be one that the shop knows.
    static QelShopData& Item(int id) { return *QelShopService::Instance().GetShopData(id); }

private:
    // Who needs more than one pack holds and less than the next pays something between.
    static double OfAmount(PropEnumType kind, double amount)
    {
        // The pair of zeros is where the line to the smallest pack begins. With packs of 1000 for
        // 2 and 5000 for 8, an amount of 2000 costs 2 + 6 * 1000 / 4000 = 3.5, and one of 500
        // costs 1.
        std::map<double, double> packs = {{0, 0}};
        for (const auto& item : QelShopService::Instance().mQelShopDataList) {
            const auto shelf = ShopCellType(item->Info().CellType);
            const bool isPack = (kind == PropEnumType::Gold && shelf == ShopCellType::Coin) ||
                                (kind == PropEnumType::Diamond && shelf == ShopCellType::Diamond);
            // Only packs sold for money count, as the result is a price in money. Two packs with
            // the same amount leave the later one's price.
            if (isPack && item->CostType() == ShopCostType::Money &&
                item->RewardData()[0].PropInfo()->PropEnum == int(kind))
                packs[item->RewardData()[0].count] = double(item->Info().Cost);
        }
        // The first pack that is large enough. An amount that fits a pack exactly gets just that
        // pack's price.
        const auto more = packs.lower_bound(amount);
        // Beyond the largest pack its rate goes on: if 5000 cost 8, then 10000 cost 16.
        if (more == packs.end())
            return packs.rbegin()->second / packs.rbegin()->first * amount;
        // Only an amount of 0 or less gets here. It also keeps std::prev from stepping before the
        // first pack.
        if (more == packs.begin())
            return 0;
        const auto less = std::prev(more);
        return less->second + (more->second - less->second) * (amount - less->first) / (more->first - less->first);
    }
};

// Looks at all that is for sale, as somebody would who reckons before he buys.
class EveryPriceTest : public EveryForm
{
protected:
    static QelShopData& Item(int id) { return ShopPrices::Item(id); }
    static std::vector<QelShopBtn*> ButtonsOf(const Node& part)
    {
        std::vector<QelShopBtn*> buttons = part.GetAllInChildren<QelShopBtn>();
        // Buttons without an item are dropped, so whoever gets this list may use ShopData unasked.
        std::erase_if(buttons, [](const QelShopBtn* button) { return !button->ShopData(); });
        return buttons;
    }

    void Look()
    {
        if (mShops.empty())
            mShops = Forms();
        // The condition does the work: each call opens a form and checks it. What it returns only
        // decides whether the form is looked at again after the next purchase.
        std::erase_if(mShops, [this](const QelUIFormInfo* row) { return !LookAt(*row); });
        CheckLifetimeOffer();
    }
    // False for a form that sells nothing.
    bool LookAt(const QelUIFormInfo& row)
    {
        const bool wasOpen = UIExtension::HasUIForm(row.Id());
        if (!wasOpen)
            Host::Shortcuts::Do("open", {row.AssetName});
        Kit::Frame::RunFor(0.5f);
        UGuiForm* form = UIExtension::GetUIForm(row.Id()); // none when nothing is offered now
        // Not a failure here, and the form stays on the list, because a later purchase may bring
        // its offer.
        if (!form)
            return true;
        const Node& node = *form->GetNode();
        const std::vector<QelShopBtn*> buttons = ButtonsOf(node);
        for (const QelShopBtn* button : buttons) {
            CheckPrice(*button->ShopData());
            CheckClock(F(row.Id()), node, *button);
        }
        if (F(row.Id()) != F::PushGiftForm) // those numbers come from a server
            CheckTags(node);
        if (!wasOpen && form->IsOpen())
            form->Close(true);
        Kit::Frame::RunFor(0.1f);
        // Forms without a button to buy with are left out from now on, which spares opening them
        // after every purchase.
        return !buttons.empty();
    }

    // --- Nothing costs more together than apart

    // That the player can reach: each chapter brings one.
    static int LastLevel()
    {
        // With 12 chapters of which 10 belong to a series that is shown, this is 11.
        const QelPhotoService& photos = QelPhotoService::Instance();
        return 1 + int(std::ranges::count_if(photos.AllChapters(), [&photos](const auto& chapter) {
                   return PhotoCatalogue::IsSeriesShown(photos.GetSeriesInfo(chapter->Info->Series), F::PhotoForm);
               }));
    }
    static QelRewardDataList Contents(const QelShopData& item)
    {
        // Begins with a copy of what the item hands over at once. The rest adds what the same
        // purchase brings elsewhere or later, so that the comparison is with all that the player
        // gets for his money.
        QelRewardDataList contents = item.RewardData();
        const auto add = [&contents](const QelRewardDataList& more) {
            contents.insert(contents.end(), more.begin(), more.end());
        };
        for (const QelDailyGiftData& gift : QelDailyGiftService::Instance().ListData()) {
            if (gift.ShopData() == &item)
                add(gift.Reward());
        }
        // The item is compared by address with that of each track. Levels beyond the last that can
        // be reached are left out, or the pass would seem to hold more than anybody can get from
        // it.
        for (const PermitType track : {PermitType::High, PermitType::Ultra}) {
            if (QelPermitService::Instance().ShopData(track) != &item)
                continue;
            for (const QelPermitInfoData& level : QelPermitService::Instance().Levels()) {
                if (level.Level() <= LastLevel())
                    add(level.Reward(track));
            }
        }
        if (QelDailyDareService::Instance().ShopData() == &item) {
            for (const QelDailyDareData& day : QelDailyDareService::Instance().DailyDareData())
                add(day.HighRewardData);
        }
        // Only the rewards that are left are counted, so the worth of this offer shrinks as they
        // are collected.
        if (QelAdActivityService::Instance().Sells(item.InfoId()))
            add(QelAdActivityService::Instance().RewardsLeft());
        // What breaking pays is asked for at this moment, so the comparison is with the present
        // amount.
        if (item.InfoId() == QelPiggyService::Instance().Piggy_buy_id)
            add({{20005, QelPiggyService::Instance().BreakingPays()}});
        return contents;
    }
    void CheckPrice(const QelShopData& item)
    {
        const QelRewardDataList contents = Contents(item);
        const auto apart = ShopPrices::Of(contents);
        // Nothing to compare where the item isn't paid with money, where a part of it isn't sold
        // alone, or where it holds nothing that is listed.
        if (item.CostType() != ShopCostType::Money || !apart || contents.empty())
            return;
        // The cent is for rounding: a price of 4.99 passes against 4.985 and fails against 4.97.
        EXPECT_LE(item.GetGoodsPriceByNum(), *apart + Cent) << item.InfoId() << mStory;
    }

    // Membership for life with a series of photographs, which are sold alone, too.
    void CheckLifetimeOffer() const
    {
        // Once he is a member for life or nothing is offered, there is nothing to compare.
        const QelVIPPulsService& offer = QelVIPPulsService::Instance();
        if (!offer.IsOffered() || QelVipService::Instance().VipType() == VipType_Lefttime)
            return;
        const auto* series = QelGameEntryBase::DataTable->Find<QelPhotoGiftSeriesInfo>(offer.Series()->Id());
        EXPECT_FALSE(QelIndDayGiftService::Instance().IsBuySeriesId(series->Id())) << "he has them" << mStory;
        const float membership = QelVipService::Instance().GetVipData(VipType_Lefttime)->AppShopData()->Info().Cost;
        // Strictly between the two: with a membership at 20 and a series at 5, an offer of 22
        // passes, while 20 would give the photographs away and 25 would save nothing.
        EXPECT_GT(offer.Item()->Info().Cost, membership);
        EXPECT_LT(offer.Item()->Info().Cost, membership + Item(series->ShopId).Info().Cost);
    }

    // --- What ends soon has its clock

    static std::int64_t EndOf(F form, const QelShopData& item)
    {
        // From the closest source to the furthest: the item's own discount, its time on the shelf,
        // the form's own end, and at last the entry on the home page. The first that knows an end
        // decides.
        if (const QelDiscountData* discount = item.IsDiscount())
            return discount->mEndTime;
        // The end of the window that is always open means no end at all, so the search goes on.
        if (const std::int64_t end = QelShopService::OnShelf(item).End; end != OfferWindow::Always().End)
            return end;
        if (form == F::DailyDareForm)
            return QelDailyDareService::Instance().GameDailyStorageData().WeekEndTime;
        if (form == F::VIPPulsForm)
            return QelVIPPulsService::Instance().EndTimes();
        // The home form has to be open, as it is used unasked. The form without ads has no entry
        // of its own here and goes by that of AdActivityForm. No entry gives 0, and then no clock
        // is demanded.
        const auto* home = UIExtension::GetUIForm<QelHomeForm>(F::HomeForm);
        QelCommonEntBase* entry = home->GetQelCommonEntBase(form == F::AdActivityNoAdsForm ? F::AdActivityForm : form);
        return entry ? entry->EndTime() : 0;
    }
    void CheckClock(F form, const Node& node, const QelShopBtn& button)
    {
        if (EndOf(form, *button.ShopData()) <= 0)
            return;
        const Node* offer = button.GetNode(); // all that belongs to this button alone
        // Climbs as long as the parent holds no other button. Of three offers side by side, the
        // climb ends at the one with this button, because their common parent has three.
        while (offer != &node && ButtonsOf(*offer->Parent()).size() == 1)
            offer = offer->Parent();
        // On these shelves many things lie together, and a neighbour's clock must not pass for
        // this one's. Elsewhere a clock anywhere on the form will do.
        const bool isOnShelf = form == F::ShopForm || form == F::ShopDialogForm || form == F::ShopInsufficientPropForm;
        const auto clocks = (isOnShelf ? *offer : node).GetAllInChildren<Countdown>();
        // A clock that stands still doesn't count, and a form without any fails as well.
        EXPECT_TRUE(std::ranges::any_of(clocks, &Countdown::IsRunning))
            << Engine::NameOf(form) << " sells " << button.ShopData()->InfoId() << " without its clock" << mStory;
    }

    // --- What a tag says is true

    void CheckTags(const Node& form)
    {
        for (const Text* text : form.GetAllInChildren<Text>()) {
            std::smatch tag;
            const std::string words = text->GetText();
            if (!std::regex_search(words, tag, std::regex("(\\d+)% (off|value)")))
                continue;
            const Node* offer = text->GetNode();
            // Climbs from the words to the nearest node with a button below it. If it finds
            // several there, nobody could say whose price the tag speaks of, and the check of this
            // form ends.
            while (offer != &form && ButtonsOf(*offer).empty())
                offer = offer->Parent();
            const std::vector<QelShopBtn*> buttons = ButtonsOf(*offer);
            ASSERT_EQ(buttons.size(), 1u) << text->GetNode()->Path() << " belongs to no price" << mStory;
            const QelShopData& item = *buttons.front()->ShopData();
            const double price = double(item.GetGoodsPriceByNum()), apart = Apart(item, form);
            // At a price of 6 against 10 apart, 40% off is true. At 5 against 10, it is 200%
            // value.
            const double truth = tag[2] == "off" ? 100 * (1 - price / apart) : 100 * apart / price;
            // A tag may say less than the truth but hardly more. Where 40% off is true, 35 to 40
            // pass; where 200% value is true, 150 to 200 do. The half above lets 39.5 be written
            // as 40.
            const double modesty = tag[2] == "off" ? 5 : 50; // numbers may be round
            EXPECT_LE(std::stoi(tag[1]), truth + 0.5) << item.InfoId() << mStory;
            EXPECT_GE(std::stoi(tag[1]), truth - modesty) << item.InfoId() << mStory;
            ++mTags;
        }
    }
    static double Apart(const QelShopData& item, const Node& form)
    {
        // A discount is measured against the item's own usual price, not against its contents.
        if (item.IsDiscount())
            return double(item.Info().Cost);
        const std::vector<QelDailyGiftData>& gifts = QelDailyGiftService::Instance().ListData();
        // Contents that have no price alone count as 0. The truth then falls to 0 or below, and a
        // tag that promises anything fails.
        if (gifts.back().ShopData() != &item)
            return ShopPrices::Of(Contents(item)).value_or(0);
        // The last of the daily gifts is compared with its neighbours: beside buttons at 2, 3 and
        // 4 it is worth 9. Its own button adds 0.
        double sum = 0; // of the tags beside it
        for (const QelShopBtn* button : ButtonsOf(form))
            sum += button->ShopData() == &item ? 0 : double(button->ShopData()->GetGoodsPriceByNum());
        return sum;
    }

    void Buy(int id)
    {
        // Written before the purchase, so that a failure afterwards names everything bought so
        // far, in order.
        mStory += Engine::Format(", then {0}", id);
        QelShopService::Instance().ToPay(&Item(id), F::ShopForm);
        // Rewards may appear one after another, so they are closed after each of three seconds and
        // don't lie over the next look.
        for (int i = 0; i < 3; ++i) {
            Kit::Frame::RunFor(1);
            for (const F reward : {F::CommonRewardForm, F::CommonRewardPhotoForm})
                UIExtension::CloseUIForm(reward);
        }
    }

    static constexpr double Cent = 0.01;
    std::vector<const QelUIFormInfo*> mShops; // what sold nothing at the last look is left out
    std::string mStory = "\nafter nothing was bought";
    // Counted because a tag that isn't recognised is passed over in silence, and a test that reads
    // none would succeed.
    int mTags = 0;
};

}

TEST_F(EveryPriceTest, IsTrueWhateverWasBoughtBefore)
{
    const std::size_t chapters = QelPhotoService::Instance().AllChapters().size();
    // Contents adds up the levels of the pass by the number of chapters, which makes sense only if
    // both run equally far.
    EXPECT_EQ(QelPermitService::Instance().Levels().back().Level(), 1 + int(chapters)) << "the level pass is as long";
    // Set before the first look, so that this offer can be among those that are checked.
    Phone().SetRemoteValue("PushGift_Gold", R"([{"ActivityId":1,"ActivityType":2,"ActivityShopId":2001,)"
                                            R"("ActivityDurationTime":24,"reward":[{"pid":20005,"count":900}]}])");
    Look();
    // Asked before anything is bought, as purchases may take offers and their tags away.
    EXPECT_GE(mTags, 8) << "they could be read";
    // The purchases pile up and none is undone, so each look sees the game after all those before
    // it. Another order would test other states.
    for (const int id : {701, 501, 601, 801, 1002, 1201, 703, 1501, 1801, 1003, 1012}) {
        Buy(id);
        Look();
    }
}
