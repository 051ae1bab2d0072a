#include "game/Modules/UI/Shop/Service/OlderOrders.h"

#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include <algorithm>

namespace Lumara {

namespace {

// What has other words today.
struct OlderOrder
{
    UIFormId seller{}; // was known by his form
    int family = 0;    // the first that the player didn't have at the tap; if need be, the next one came in its place

    MEMBERS(OlderOrder, seller, family)
};

// Only who sold in those days.
constexpr std::pair<UIFormId, const char*> Names[] = {
    {UIFormId::AdActivityForm, "AdActivity"},
    {UIFormId::BeginnerGiftForm, "BeginnerGift"},
    {UIFormId::ContPurForm, "ContPur"},
    {UIFormId::DailyDareForm, "DailyDare"},
    {UIFormId::DailyGiftForm, "DailyGift"},
    {UIFormId::GoldGiftForm, "GoldGift"},
    {UIFormId::IndDayGiftForm, "IndDay"},
    {UIFormId::InfiniteGiftForm, "InfiniteGift"},
    {UIFormId::NoADSForm, "NoAds"},
    {UIFormId::PastGiftForm, "PastGift"},
    {UIFormId::PermitForm, "Permit"},
    {UIFormId::PiggyGForm, "PiggyG"},
    {UIFormId::PushGiftForm, "PushGift"},
    {UIFormId::ShopForm, "Wheel"},
    {UIFormId::VipForm, "VIP"},
    {UIFormId::VIPPulsForm, "VIPPlus"},
    {UIFormId::WorldCupGiftForm, "WorldCupGift"},
};

std::string NameOf(UIFormId seller)
{
    const auto name = std::ranges::find(Names, seller, &std::pair<UIFormId, const char*>::first);
    return name == std::end(Names) ? "form " + std::to_string(int(seller)) : name->second; // one who isn't there waits
}

}

ShopOrder OlderOrders::Read(const std::string& note)
{
    auto order = Engine::FromJson<ShopOrder>(note);
    const auto older = Engine::FromJson<OlderOrder>(note);
    if (older.seller != UIFormId())
        order.soldBy = NameOf(older.seller);
    if (older.family > 0) {
        const QelShopData* item = QelShopService::Instance().GetShopData(order.shopId);
        order.families = item ? item->Families() : std::vector<int>();
        order.families.insert(order.families.begin(), older.family);
    }
    return order;
}

}
