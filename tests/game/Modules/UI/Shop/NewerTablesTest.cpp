#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/base/Workers.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <regex>
#include <unistd.h>

using namespace Lumara;
using Engine::Files;

namespace {

// What the studio may publish while a payment is on its way.
enum class Change
{
    None,
    OtherNumbers, // the item is gone, and what is sold in its place has a new number
    OtherItems,   // the item is still there, but whoever sold it sells another one
    HalfFigures,  // of all rewards, and of how long things last
    HigherLevels, // open what was open before
    TwoDays,      // are all that is sold of three
};

// The designers' tables as they are after that.
class NewerTables
{
public:
    static Kit::Tables& After(Change change)
    {
        static auto& all = *new std::map<Change, Kit::Tables*>;
        Kit::Tables*& tables = all[change];
        if (!tables)
            Read(*(tables = new Kit::Tables), change);
        return *tables;
    }

private:
    static void Read(Kit::Tables& tables, Change change)
    {
        const std::filesystem::path folder =
            std::filesystem::temp_directory_path() / Engine::Format("newer tables {0} {1}", getpid(), int(change));
        Engine::AssetRoots::Newer files;
        for (const std::string& name : QelDataTableNameList::DataTableNames) {
            const std::string path = "Assets/GameMain/CResources/DataTables/Txt/" + name + ".txt";
            files[path] = folder / (name + ".txt");
            Files::Write(files[path], Rewrite(name, Files::Read(*Engine::AssetRoots::Find(path)), change));
        }
        Engine::AssetRoots::SetNewer(files);
        GameTables::Read(tables);
        Engine::AssetRoots::SetNewer({});
        std::filesystem::remove_all(folder);
    }

    static std::string Rewrite(const std::string& table, const std::string& text, Change change)
    {
        std::string result;
        std::vector<std::string> columns;
        for (const std::string& line : Engine::Split(text, '\n')) {
            std::vector<std::string> cells = Engine::Split(line, '\t');
            if (cells.size() > 2 && cells[0] == "#" && cells[1] == "Id")
                columns = cells;
            const bool isRow = !line.empty() && line[0] != '#';
            if (isRow && change == Change::HalfFigures) {
                cells = Engine::Split(WithHalfRewards(line), '\t');
                for (std::size_t i = 1; i < cells.size(); ++i)
                    cells[i] = IsLength(table, columns.at(i), cells) ? Halved(cells[i]) : cells[i];
            }
            if (isRow && change == Change::TwoDays && table == "CommonInfo" && cells.at(3) == "ContPur_Ids")
                cells.at(4) = cells.at(4).substr(0, cells.at(4).rfind(','));
            if (isRow && change == Change::HigherLevels && table == "UnlockInfo")
                cells.at(2) = "99";
            if (isRow && (change == Change::OtherNumbers || change == Change::OtherItems)) {
                if (table == "ShopInfo" && change == Change::OtherItems)
                    result += line + "\n";
                for (std::size_t i = 1; i < cells.size(); ++i) {
                    if (NamesItems(table, columns.at(i), cells))
                        cells[i] = Renumbered(cells[i]);
                }
            }
            result += Engine::Join(cells, "\t") + "\n";
        }
        return result;
    }
    static bool NamesItems(const std::string& table, const std::string& column, const std::vector<std::string>& cells)
    {
        static const std::regex items("shop|payid|belongto", std::regex::icase), values("shop|id", std::regex::icase);
        if (table == "CommonInfo")
            return column == "Value" && std::regex_search(cells.at(3), values);
        return std::regex_search(column, items) || (table == "ShopInfo" && column == "Id") ||
               (table == "InfiniteGiftInfo" && column == "Cost");
    }
    static bool IsLength(const std::string& table, const std::string& column, const std::vector<std::string>& cells)
    {
        static const std::regex lengths("time|sustain", std::regex::icase);
        return std::regex_search(table == "CommonInfo" && column == "Value" ? cells.at(3) : column, lengths);
    }
    static std::string Halved(const std::string& cell)
    {
        static const std::regex whole(R"(^()(\d+)$)");
        return Changed(cell, whole, [](int number) { return (number + 1) / 2; });
    }
    static std::string Renumbered(const std::string& cell)
    {
        static const std::regex any(R"(()(\d+))");
        return Changed(cell, any, [](int number) {
            return GameTables::OfDesigners().Find<QelShopInfo>(number) ? 50'000 + number : number;
        });
    }
    static std::string WithHalfRewards(const std::string& line)
    {
        static const std::regex count(R"(("+count"+:)(\d+))");
        return Changed(line, count, [](int number) { return (number + 1) / 2; });
    }
    static std::string Changed(std::string text, const std::regex& numbers, int (*change)(int))
    {
        std::string result;
        std::smatch match;
        for (; std::regex_search(text, match, numbers); text = std::string(match.suffix()))
            result += match.prefix().str() + match[1].str() + std::to_string(change(std::stoi(match[2])));
        return result + text;
    }
};

// Everything that can be bought for money is ordered, and paid for only after newer tables have come.
class NewerTablesTest : public PlayedShop
{
protected:
    using Belongings = std::map<std::string, std::string>; // all that is stored about the player

    Kit::Tables& Tables() const override { return NewerTables::After(mNews); }

    static std::vector<int> ItemsForMoney()
    {
        std::vector<int> ids;
        for (const auto& item : Shop().mQelShopDataList) {
            if (item->CostType() == ShopCostType::Money)
                ids.push_back(item->InfoId());
        }
        return ids;
    }

    void BeginAnew()
    {
        TearDown();
        mNews = Change::None;
        SetUp();
        Engine::SeedRandom(1);
        Config().AddCustomData(Qel::QelConstant::Config::IsGM, true);
        Player().AddLevelUp(39);
        Config().AddCustomData(Qel::QelConstant::Config::IsGM, false);
        for (const Feature& feature : Features::All()) { // whatever offers there are begin now, and not after the news
            for (int look = 0; feature.isDue && look < 2; ++look)
                feature.isDue();
        }
    }
    Belongings WhatComesOf(int item, Change change)
    {
        BeginAnew();
        Order(item);
        if (QelElementDevelopData* family = Item(item).CreatOtherRewardData())
            QelElementDevelopService::Instance().SendGainGameIcon(family->Info->Id()); // he wins it meanwhile
        mNews = change;
        RestartShop();
        Kit::Frame::RunFor(1);
        return Stored();
    }
    void Order(int id)
    {
        QelShopData& item = Item(id);
        if (item.RewardData().empty() && QelReissueRegister::SellerOf(id) == "") { // the price of an offer
            phone->SetRemoteValue(
                "PushGift_Gold",
                Engine::Format(
                    R"([{{"ActivityId":1,"ActivityType":2,"ActivityShopId":{0},)"
                    R"("ActivityDurationTime":24,"ActivitCondtion":"QelCond.User_Pay == 0","reward":[{{"pid":20005,"count":500}}]}}])",
                    id));
            QelPushGiftService::Instance().PushGiftInfoHandle();
        }
        const std::string seller = QelReissueRegister::SellerOf(id);
        for (const int other : ItemsForMoney()) {
            if (other != id && seller != "" && QelReissueRegister::SellerOf(other) == seller)
                Buy(other); // this one may complete them
        }
        phone->NextPurchase().AfterRestart();
        Buy(id);
    }
    static Belongings Stored()
    {
        Qel::QelGameEntryBase::Setting->Save();
        Engine::Workers::Finish();
        std::filesystem::path newest;
        for (const auto& file : std::filesystem::directory_iterator(Engine::Folders::Persistent())) {
            const bool isSettings = file.path().stem() == "settings";
            if (isSettings && (newest.empty() || std::stoi(file.path().extension().string().substr(1)) >
                                                     std::stoi(newest.extension().string().substr(1))))
                newest = file.path();
        }
        // How often an item was bought is gone with it, and what is offered next may differ.
        static const std::regex ofItems("ShopStorageKey|KeptTime|QelPurchasesKey|QelPayDataListKey|"
                                        "DiscountStorageKey|BeginnerStorageKey");
        Belongings stored;
        for (const std::string& line : Engine::Split(Files::Read(newest), '\n')) {
            const std::vector<std::string> words = Engine::Split(line, ' '); // kind, two lengths, key, value, check sum
            if (words.size() > 5 && !std::regex_search(words[3], ofItems))
                stored[words[3]] = Engine::Join({words.begin() + 4, words.end() - 1}, " ");
        }
        return stored;
    }

    Change mNews = Change::None;
};

}

TEST_F(NewerTablesTest, WhoeverHasPaidGetsWhatWasOnTheButton)
{
    for (const int item : ItemsForMoney()) {
        const Belongings expected = WhatComesOf(item, Change::None);
        for (const Change change : {Change::OtherNumbers, Change::OtherItems, Change::HalfFigures}) {
            const Belongings stored = WhatComesOf(item, change);
            for (const auto& [key, value] : expected) {
                const auto place = stored.find(key);
                EXPECT_EQ(place == stored.end() ? "nothing" : place->second, value)
                    << item << " " << int(change) << " " << key;
            }
        }
    }
}

TEST_F(NewerTablesTest, WhatGoesOnAfterThePaymentStaysOpen)
{
    // In which form something goes on that was paid for; in none where it comes at once.
    const std::map<std::string, UIFormId> places = {{"AdActivity", {}},
                                                    {"BeginnerGift", {}},
                                                    {"ContPur", UIFormId::ContPurForm},
                                                    {"DailyDare", UIFormId::DailyDareForm},
                                                    {"DailyGift", {}},
                                                    {"IndDay", {}},
                                                    {"InfiniteGift", UIFormId::InfiniteGiftForm},
                                                    {"Ledger", {}}, // of another test
                                                    {"NoAds", {}},
                                                    {"PastGift", {}},
                                                    {"Permit", UIFormId::PermitForm},
                                                    {"PiggyG", {}},
                                                    {"VIP", {}}, // whose page is always open
                                                    {"VIPPlus", {}},
                                                    {"WorldCupGift", {}}};
    std::map<std::string, int> items; // one of each seller
    for (const int item : ItemsForMoney())
        items.emplace(QelReissueRegister::SellerOf(item), item);
    items.erase("");
    for (const auto& [seller, item] : items) {
        const auto place = places.find(seller);
        ASSERT_NE(place, places.end()) << "where goes on what " << seller << " sells?";
        if (place->second == UIFormId())
            continue;
        BeginAnew();
        QelInfiniteGiftService& chain = QelInfiniteGiftService::Instance();
        chain.SendReceive(QelInfiniteGiftData(chain.InfiniteGiftDataList().front())); // is free, the next one for sale
        Buy(item);
        mNews = Change::HigherLevels;
        RestartShop();
        EXPECT_TRUE(QelCommonUnlockService::Instance().CheckFunctionUnLock(place->second)) << seller;
    }
}

TEST_F(NewerTablesTest, WhatIsNotSoldAnyMoreNeedNotBeBought)
{
    for (const int boughtBefore : {0, 1, 2}) {
        BeginAnew();
        const int photo = QelContPurService::Instance().ContPurStorageData().Period;
        for (const int day : {1, 2, 3}) {
            if (day == boughtBefore + 1) {
                mNews = Change::TwoDays;
                RestartShop();
            }
            if (QelShopData* pack = QelContPurService::Instance().Pack(day))
                Buy(pack->InfoId());
        }
        EXPECT_TRUE(
            QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::ActivityGift, photo)->IsCollect())
            << boughtBefore;
    }
}
