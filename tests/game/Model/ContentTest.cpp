/*
 * Holds the game's tables, texts, levels, sprites, layouts and code against each other, so that
 * what one of them names exists in the other. Small checks take a cell with its row and return a
 * complaint or an empty text; lists tie them to columns and to values of CommonInfo, and one test
 * runs them all. Other tests go the opposite way, from numbers, enumerations and words in the code
 * to the tables, or reckon rules that span several tables. Content keeps the tables, dictionaries
 * and atlases it has read, so the tests share them and need no order among themselves.
 */
#include "tests/game/Model/Content.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/text/Font.h"
#include "game/Extension/UIFormId.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Permit/Data/PermitType.h"
#include "game/Modules/UI/Task/Data/CommonTaskType.h"
#include "game/Modules/UI/VIP/Data/VipPrivilegeType.h"
#include "kit/Tables.h"

#include <cmath>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

using Engine::Format;
using namespace Lumara;
using Row = ContentTable::Row;

namespace {

// Says what a cell names that doesn't exist; nothing when all is well.
using Check = std::function<std::string(const std::string& value, const Row& row)>;

// Makes a check for one table. The lists below are built before any test runs, so the check just
// keeps the name, and the table is read when the check is first called.
Check RowOf(const std::string& table)
{
    return [table](const std::string& value, const Row&) -> std::string {
        for (const int id : Content::Numbers(value)) {
            // Zero and negative numbers stand for no row and pass, as does an empty cell. Of 0,5
            // only 5 is looked up.
            if (id > 0 && !Content::Table(table).ids.contains(id))
                return Format("{0} has no row {1}", table, id);
        }
        return "";
    };
}

// All numbers stand in some column of another table.
Check ValueOf(const std::string& table, const std::string& column)
{
    // Unlike RowOf this lets no number pass unseen: a 0 has to stand in the other column, too.
    return [table, column](const std::string& value, const Row&) -> std::string {
        for (const int number : Content::Numbers(value)) {
            if (!Content::Table(table).Has(column, number))
                return Format("no row of {0} has the {1} {2}", table, column, number);
        }
        return "";
    };
}

// From the first number to the last.
std::string LevelsBetween(const std::string& value, const Row&)
{
    // Needs two numbers, as at() throws otherwise. Both ends belong to the run: 5,8 asks for the
    // rows 5, 6, 7 and 8.
    const std::vector<int> ends = Content::Numbers(value);
    for (int level = ends.at(0); level <= ends.at(1); ++level) {
        if (!Content::Table("MapLevelInfo").ids.contains(level))
            return Format("MapLevelInfo has no row {0}", level);
    }
    return "";
}

std::string Text(const std::string& value, const Row&)
{
    // Asking the English dictionary is enough, because AllLanguagesSayTheSame compares the keys of
    // the others with it. An empty cell means that no text is shown.
    return value.empty() || Content::Texts("English").contains(value) ? "" : "there is no text " + value;
}

// The cell holds a JSON list of items, each with a pid, which is an Id of PropInfo, and a count.
// An item that lacks one of them throws, which fails the test as well.
std::string Rewards(const std::string& value, const Row&)
{
    if (value.empty())
        return "";
    for (const auto& item : nlohmann::json::parse(value)) {
        const Row* prop = Content::Table("PropInfo").Find(item.at("pid"));
        if (!prop)
            return "PropInfo has no row " + item.at("pid").dump();
        if (item.at("count") <= 0)
            return "nothing is given of " + prop->at("Name");
        // Items of this kind also say which family they belong to. Only they are asked for an Id,
        // since at() would throw for an item without one.
        if (prop->at("PropEnum") == "2000" && !Content::Table("ElementDevelopSeriesInfo").ids.contains(item.at("Id")))
            return "ElementDevelopSeriesInfo has no row " + item.at("Id").dump();
    }
    return "";
}

// In the atlas of this name, or in the one that another column names.
Check Sprite(const std::string& atlas, const std::string& atlasColumn = "")
{
    // Sprite("Home_Head") always looks into that atlas, while Sprite("", "Module") takes the atlas
    // from the cell Module of the same row. An empty value passes before any atlas is opened, so a
    // row without a sprite may leave its atlas empty, too.
    return [atlas, atlasColumn](const std::string& value, const Row& row) -> std::string {
        const std::string& name = atlasColumn.empty() ? atlas : row.at(atlasColumn);
        return value.empty() || Content::HasSprite(name, value) ? "" : Format("{0} has no sprite {1}", name, value);
    };
}

// Gold and diamonds show a heap as large as their amount.
std::string Heaps(const std::string& atlas, const Row& row)
{
    const std::string& kind = row.at("PropEnum");
    if (kind != "1" && kind != "2")
        return "";
    // Kind 1 needs the icons 1 to 6, kind 2 the icons 7 to 12. They are asked of the atlas that
    // the row's Module names, as this check is tied to that column.
    const int first = kind == "1" ? 1 : 7;
    for (int icon = first; icon < first + 6; ++icon) {
        if (!Content::HasSprite(atlas, Format("ui_Common_icon_{0}", icon)))
            return Format("{0} has no sprite ui_Common_icon_{1}", atlas, icon);
    }
    return "";
}

// Videos are baked from the scene that the photograph was painted from, and named like it.
std::string Photograph(const std::string& value, const Row& row)
{
    // The folder comes from FilePath of the same row, so the check fits only tables that have this
    // column and both names of videos.
    if (!Content::HasFile(Format("Photos/{0}/{1}.scene", row.at("FilePath"), value)))
        return "nobody painted " + value;
    // For the image 0101_MirrorLake the row must name 0101_MirrorLake_Loop and
    // 0101_MirrorLake_Done. Only the names are compared here, not the files.
    return row.at("LoopVideoName") == value + "_Loop" && row.at("CompleteVideoName") == value + "_Done"
               ? ""
               : "the videos belong to another photograph";
}

// "Main/L/0101_MirrorLake.jpg" or "Main/V/0101_MirrorLake_Loop.bytes"
std::string Preview(const std::string& value, const Row&)
{
    return Content::HasFile("CResources/Modules/Lumaras/" + value) ? "" : "nobody painted " + value;
}

std::string Sound(const std::string& value, const Row&)
{
    // Either folder will do. Whether a row is music or a sound is the matter of KindOfSound, which
    // goes by the Id.
    return Content::HasFile("Scores/Effects/" + value + ".score") ||
                   Content::HasFile("Scores/Music/" + value + ".score")
               ? ""
               : "nobody wrote the score " + value;
}

// The code picks music from the first six rows.
std::string KindOfSound(const std::string& value, const Row& row)
{
    // The rows 1 to 6 must have the type 1 and all later ones the type 2, so a new piece of music
    // can't simply be added at the end of the table.
    return value == (std::stoi(row.at("Id")) <= 6 ? "1" : "2") ? "" : "music and sounds are mixed up";
}

// A number that can't be read would count as 0.
std::string KindOfValue(const std::string& value, const Row& row)
{
    const std::string& number = row.at("Value");
    // The cell KeyType decides how Value of the same row must be readable. A kind that isn't
    // listed here ends at the last comparison and fails, so a misspelled kind is noticed even when
    // its value is fine.
    const bool isFine = value == "int"                          ? Engine::ParseInt(number).has_value()
                        : value == "float" || value == "double" ? Engine::ParseDouble(number).has_value()
                                                                : value == "string";
    return isFine ? "" : Format("{0} is not of the kind {1}", number, value);
}

std::string Group(const std::string& value, const Row&)
{
    return std::set<std::string>{"First", "Second", "Third", "Top"}.contains(value) ? "" : "there is no group " + value;
}

// The cell is the name of an atlas, and both marks must be in it, whichever privilege the row is
// about.
std::string MarksOfMembers(const std::string& atlas, const Row&)
{
    return Content::HasSprite(atlas, "ui_VIP_icon_1") && Content::HasSprite(atlas, "ui_VIP_icon_2")
               ? ""
               : atlas + " lacks the marks of what members may do";
}

std::string Layout(const std::string& value, const Row& row)
{
    // A form lies in the folder of its module: the module Game and the asset Pause would need
    // CResources/Modules/Game/Prefabs/Pause.xml.
    const std::string& module = row.at("ModuleName");
    const std::string path = Format("CResources/Modules/{0}/Prefabs/{1}.xml", module, value);
    return Content::HasFile(path) ? "" : path + " is missing";
}

// Locks of its shelves open for an advertisement, too.
std::string LevelFile(const std::string& value, const Row&)
{
    const std::string path = "CResources/Modules/Game/Config/Level_" + value + ".json";
    if (!Content::HasFile(path))
        return path + " is missing";
    const nlohmann::json level = nlohmann::json::parse(Engine::Files::Read(Content::Folder() / path));
    for (const auto& box : level.at("BoxDatas")) {
        // A box without ADSort counts as 0, which means no advertisement. BoxDatas itself must be
        // there, as at() throws without it.
        const int advertisement = box.value("ADSort", 0);
        if (advertisement > 0 && !Content::Table("AdInfo").ids.contains(advertisement))
            return Format("AdInfo has no row {0}, which {1} names", advertisement, path);
    }
    return "";
}

// Each place is a table and a column, parted by a point. "Id" is a column like others here, for
// tables whose rows share their numbers with another table or with sprites. Columns that aren't
// listed aren't checked, so a new column that names something needs a line here; a misspelled one
// throws as soon as the table has a row.
const std::vector<std::pair<std::string, Check>> sReferences = {
    {"AdActivityInfo.RewardInfoId", RowOf("CommonRewardInfo")},
    {"BeginnerGiftInfo.ShopId", RowOf("ShopInfo")},
    {"CommonInfo.KeyType", KindOfValue},
    {"CommonRewardInfo.Reward0", Rewards},
    {"CommonRewardInfo.Reward1", Rewards},
    {"CommonRewardInfo.Reward2", Rewards},
    {"DailyDareInfo.LoopLevelIds", LevelsBetween},
    {"DailyDareInfo.FreeReward", RowOf("CommonRewardInfo")},
    {"DailyDareInfo.HighReward", RowOf("CommonRewardInfo")},
    {"DailyDareInfo.Language", Text},
    {"DailyGiftInfo.ShopId", RowOf("ShopInfo")},
    {"DailyGiftInfo.Reward", RowOf("CommonRewardInfo")},
    {"DailyGiftInfo.DefaultReward", RowOf("CommonRewardInfo")},
    {"DailyRewardInfo.Rewards", RowOf("CommonRewardInfo")},
    {"DailyRewardInfo.SpecialRewards", RowOf("CommonRewardInfo")},
    {"DiscountInfo.UnlockId", RowOf("UnlockInfo")},
    {"ElementDevelopSeriesInfo.UnlockId", RowOf("UnlockInfo")},
    {"ElementDevelopSeriesInfo.LanguageId", Text},
    {"ElementDevelopSeriesInfo.Jump", RowOf("UIFormInfo")},
    {"FunctionUnlockInfo.UIFormId", RowOf("UIFormInfo")},
    {"FunctionUnlockInfo.UnlockId", RowOf("UnlockInfo")},
    {"FunctionUnlockInfo.AUnlockId", RowOf("UnlockInfo")},
    {"GoldGiftInfo.PayShopId", RowOf("ShopInfo")},
    {"GoldGiftInfo.NoPayShopId", RowOf("ShopInfo")},
    {"GuideGameInfo.PhotoMainChapterInfoId", RowOf("PhotoMainChapterInfo")},
    {"InfiniteGiftInfo.Reward", Rewards},
    {"InfiniteGiftInfo.SpareId", RowOf("InfiniteGiftInfo")},
    {"InsufficientPropInfo.Language", Text},
    {"InsufficientPropInfo.TitleLanguage", Text},
    {"InsufficientPropInfo.PropInfoId", RowOf("PropInfo")},
    {"InsufficientPropInfo.ShopId", RowOf("ShopInfo")},
    {"InsufficientPropInfo.SpareShopId", RowOf("ShopInfo")},
    {"MainEventInfo.UIformId", RowOf("UIFormInfo")},
    {"MapLevelInfo.ConfigId", LevelFile},
    {"PastGiftInfo.Id", RowOf("PhotoSeriesInfo")},
    {"PastGiftInfo.OrigShopId", RowOf("ShopInfo")},
    {"PastGiftInfo.Vip7Shopid", RowOf("ShopInfo")},
    {"PastGiftInfo.Vip30Shopid", RowOf("ShopInfo")},
    {"PastGiftInfo.VipInfiniteShopid", RowOf("ShopInfo")},
    {"PermitInfo.ShopId", RowOf("ShopInfo")},
    {"PermitRewardInfo.FreeReward", Rewards},
    {"PermitRewardInfo.HighReward", Rewards},
    {"PermitRewardInfo.UltraReward", Rewards},
    {"PhotoGiftSeriesInfo.Id", RowOf("PhotoSeriesInfo")},
    {"PhotoGiftSeriesInfo.ShopId", RowOf("ShopInfo")},
    {"PhotoGiftSeriesInfo.Title", Text},
    {"PhotoGiftSeriesInfo.Hint", Text},
    {"PhotoInfoActivityGift.ImageName", Photograph},
    {"PhotoInfoActivityGift.SeriesId", RowOf("PhotoSeriesInfo")},
    {"PhotoInfoDaily.ImageName", Photograph},
    {"PhotoInfoDaily.SeriesId", RowOf("PhotoSeriesInfo")},
    {"PhotoInfoLongTerm.ImageName", Photograph},
    {"PhotoInfoLongTerm.SeriesId", RowOf("PhotoSeriesInfo")},
    {"PhotoInfoMain.ImageName", Photograph},
    {"PhotoMainChapterInfo.Series", RowOf("PhotoSeriesInfo")},
    {"PhotoMainChapterInfo.APhotoList", RowOf("PhotoInfoMain")},
    {"PhotoMainChapterInfo.BPhotoList", RowOf("PhotoInfoMain")},
    {"PhotoMainChapterInfo.UnlockId", RowOf("UnlockInfo")},
    {"PhotoSeriesInfo.Id", Sprite("Home_Head")},
    {"PhotoSeriesInfo.Name", Text},
    {"PhotoSeriesInfo.Language", Text},
    {"PhotoSeriesInfo.Describe", Text},
    {"PhotoSeriesInfo.ImageUrl", Preview},
    {"PhotoSeriesInfo.VideoUrl", Preview},
    {"PrivilegeInfo.DescId", Text},
    {"PrivilegeInfo.Module", MarksOfMembers},
    {"PropBuyInfo.ShopID", RowOf("ShopInfo")},
    {"PropBuyInfo.DescId", Text},
    {"PropInfo.Icon", Sprite("", "Module")},
    {"PropInfo.BigIcon", Sprite("", "Module")},
    {"PropInfo.Module", Heaps},
    {"PropInfo.Name", Text},
    {"PropInfo.DescId", Text},
    {"RankingExtraScoreInfo.PayId", RowOf("ShopInfo")},
    {"RankingExtraScoreInfo.RewardId", RowOf("CommonRewardInfo")},
    {"RankingGiftInfo.Reward", RowOf("CommonRewardInfo")},
    {"RankingGiftInfo.Cost", RowOf("CommonRewardInfo")},
    {"RankingGiftInfo.GiftName", Text},
    {"RankingGiftInfo.BigUrl", Sprite("Ranking")},
    {"RankingLevelInfo.Icon", Sprite("Common_RankLv")},
    {"RankingScoreInfo.ProgRewardType", ValueOf("RankingGiftInfo", "Type")},
    {"RankingScoreInfo.RankRewardType", ValueOf("RankingGiftInfo", "Type")},
    {"SceneInfo.BackgroundMusicId", RowOf("SoundInfo")},
    {"SevenDaysTaskInfo.TaskInfoId", RowOf("TaskInfo")},
    {"SevenDaysTaskInfo.Rewards", RowOf("CommonRewardInfo")},
    {"SevenDaysTaskInfo.SpecialRewards", RowOf("CommonRewardInfo")},
    {"ShopGiftRewardInfo.PropInfoId", RowOf("PropInfo")},
    {"ShopGiftRewardInfo.RewardIds", RowOf("ElementDevelopSeriesInfo")},
    {"ShopGiftRewardInfo.ShopIds", RowOf("ShopInfo")},
    {"ShopInfo.BelongTo", RowOf("ShopInfo")},
    {"ShopInfo.Reward", RowOf("CommonRewardInfo")},
    {"ShopInfo.AppIcon", Sprite("", "Module")},
    {"ShopInfo.TitleName", Text},
    {"SoundInfo.AssetName", Sound},
    {"SoundInfo.Type", KindOfSound},
    {"TaskInfo.Id", Sprite("SevenDaysTask_Icon")},
    {"TaskInfo.TaskDes", Text},
    {"UIFormInfo.AssetName", Layout},
    {"UIFormInfo.UIGroupName", Group},
    {"VipInfo.AppShopId", RowOf("ShopInfo")},
    {"VipInfo.VipDescription", Text},
    {"VipInfo.VipBtnSubscribe", Text},
    {"VipInfo.VipSubscribe", Text},
    {"WheelTurnInfo.TitleName", Text},
    {"WheelTurnInfo.ManyShopId", RowOf("ShopInfo")},
    {"WheelTurnInfo.OnceShopId", RowOf("ShopInfo")},
};

// The values of CommonInfo that name rows.
const std::map<std::string, Check> sCommonReferences = {
    {"AdActivityNoAds_Shops", RowOf("ShopInfo")},
    {"ContPur_Ids", RowOf("ShopInfo")},
    {"ContPur_PhotoId", RowOf("PhotoInfoActivityGift")},
    {"DailyBattle_RefreshCostId", RowOf("CommonRewardInfo")},
    {"GameFail_AD_Scene", RowOf("AdInfo")},
    {"GameWin_AD_Scene", RowOf("AdInfo")},
    {"LoopLevel_BeginID", RowOf("MapLevelInfo")},
    {"LoopLevel_EndID", RowOf("MapLevelInfo")},
    {"NoAds_Id", RowOf("ShopInfo")},
    {"OutProp_AD_ID", RowOf("AdInfo")},
    {"Piggy_ads_id", RowOf("ShopInfo")},
    {"Piggy_buy_id", RowOf("ShopInfo")},
    {"Rank_BuyIds", RowOf("ShopInfo")},
    {"Restart_AddTime_SceneID", RowOf("AdInfo")},
    {"VipPlusBySeriesId", RowOf("PhotoSeriesInfo")},
    {"VipPlusPropShopId", RowOf("ShopInfo")},
    {"VipPlusVipShopId", RowOf("ShopInfo")},
    {"VipPrivilege_PackageID", RowOf("ShopInfo")},
    {"WeeklyOffer_Id", RowOf("ShopInfo")},
    {"WorldCupBySeriesId", RowOf("PhotoSeriesInfo")},
    {"WorldCup_ShopId", RowOf("ShopInfo")},
};

// An empty cell or one without a number in front throws, so this is for columns that are filled in
// every row it is asked for.
int Int(const Row& row, const std::string& column)
{
    return std::stoi(row.at(column));
}

// CommonInfo is looked up by its Key and not by its Id. The exception matters to the last lines of
// TextsAndValuesThatCodeAndLayoutsNameExist, which find missing keys by it; anywhere else it fails
// the test that asked.
const std::string& CommonValue(const std::string& key)
{
    for (const Row& row : Content::Table("CommonInfo").rows) {
        if (row.at("Key") == key)
            return row.at("Value");
    }
    throw std::runtime_error("CommonInfo has no value " + key);
}

// What stands between these words in a source, wherever they come. Names that the code puts together are left out.
std::vector<std::string> Between(const std::string& source, std::string_view before, std::string_view behind)
{
    std::vector<std::string> found;
    for (std::size_t i = source.find(before); i != std::string::npos; i = source.find(before, i + 1)) {
        const std::size_t start = i + before.size();
        const std::size_t end = source.find(behind, start);
        // A plus behind the closing word tells that the name goes on: SetKey("Title") gives Title,
        // but SetKey("Item_" + id) gives nothing, since Item_ alone is no key.
        if (!source.substr(end + behind.size(), 3).starts_with(" +"))
            found.push_back(source.substr(start, end - start));
    }
    return found;
}

// Compares three things: the files in the folder, the list of names that the game loads, and the
// columns that its row types declare.
TEST(ContentTest, TablesLoadAndTheirHeadsNameTheColumns)
{
    const std::filesystem::path folder = Content::Folder() / "CResources/DataTables/Txt";
    // Each file must be listed exactly once. The loop below reads a file for each listed name, so
    // together they show that the folder and the list are the same.
    for (const std::string& file : Engine::Files::List(folder))
        EXPECT_EQ(std::ranges::count(QelDataTableNameList::DataTableNames, file.substr(0, file.find('.'))), 1) << file;
    Kit::Tables tables;
    for (const std::string& name : QelDataTableNameList::DataTableNames) {
        const std::string file = name + ".txt";
        Kit::TableBase* table = tables.Create("Lumara.Qel" + name);
        // The table is used right below, so the test can't go on without it.
        ASSERT_TRUE(table) << name;
        EXPECT_NO_THROW(Kit::ReadTable(file, Engine::Files::Read(folder / file), *table));

        // The names are gathered in the order of the type's members. Vectors are equal only in the
        // same order, so a column that was moved in the file fails like one that was renamed.
        std::vector<std::string> columns;
        for (const Engine::Member& member : static_cast<Kit::TableRows*>(table)->Columns().Members())
            columns.push_back(member.name);
        EXPECT_EQ(Content::Table(name).columns, columns) << name;
    }
    const std::filesystem::path copies = PROJECT_FOLDER "/tests/game/Tables";
    for (const std::string& file : Engine::Files::List(copies)) {
        // A copy may have other rows than the designers' table, but its head must be the same, or
        // the game's types couldn't be read from it.
        const std::string name = file.substr(0, file.find('.'));
        EXPECT_EQ(ContentTable(name, copies).columns, Content::Table(name).columns) << "the tests' copy of " << name;
    }
}

// Runs the two lists of checks. Complaints are expected to be empty rather than asserted, so one
// run shows all that is missing, each with its place and row.
TEST(ContentTest, EverythingThatTablesNameExists)
{
    for (const auto& [place, check] : sReferences) {
        const std::size_t point = place.find('.');
        // "ShopInfo.Reward" is split into the table ShopInfo and the column Reward.
        const std::string column = place.substr(point + 1);
        for (const Row& row : Content::Table(place.substr(0, point)).rows) {
            const std::string missing = check(row.at(column), row);
            EXPECT_EQ(missing, "") << place << " of row " << row.at("Id");
        }
    }
    // These values have no row to go with them, so an empty one is passed. Only checks that ignore
    // the row, like those of RowOf, fit into this list; one that reads a neighbouring cell would
    // throw.
    for (const auto& [key, check] : sCommonReferences)
        EXPECT_EQ(check(CommonValue(key), {}), "") << "CommonInfo " << key;
}

// Each of these is a row, but for those that stand for nothing, come with the program or have become others.
const struct
{
    // Written like the places in sReferences. The number of each member has to occur in this
    // column.
    const char* place;
    std::span<const Engine::EnumName> members;
    // These are compared by name, so a member that is renamed in the code must be renamed here as
    // well, or its row is asked for again.
    std::set<std::string_view> others;
} sEnumerations[] = {
    {"PermitInfo.PermitCode", Engine::NamesOf<PermitType>(), {}},
    {"PrivilegeInfo.PrivilegeType", Engine::NamesOf<VipPrivilegeType>(), {"VipPrivilegeType_NULL"}},
    {"PropInfo.PropEnum", Engine::NamesOf<PropEnumType>(), {"None"}},
    {"TaskInfo.Id", Engine::NamesOf<CommonTaskType>(), {}},
    {"UIFormInfo.Id", Engine::NamesOf<UIFormId>(), {"ConfirmForm", "LoadingLayer", "SuccessForm"}},
};

// What else the code asks for by number. "1 10-13" stands for 1, 10, 11, 12 and 13.
const std::vector<std::pair<std::string, std::string>> sKnownToTheCode = {
    {"AdInfo.Id", "1 10-13 20-21 23 27 29 31 200 300-301"},
    {"DailyDareInfo.Id", "0-6"},
    {"DailyRewardInfo.Id", "1-7"},
    {"DiscountInfo.Id", "1-3"},
    {"FunctionUnlockInfo.Id", "120 122"},
    {"GuideGameInfo.SystemLanguagePic", "0-1"},
    {"InsufficientPropInfo.PropInfoId", "20005-20006"},
    {"MainEventInfo.Id", "1 7 10"},
    {"MainEventInfo.UIformId", "20006 20008 20012 20017 20019 20050"},
    {"PropBuyInfo.Id", "10-15"},
    {"PropInfo.Id", "20005"},
    {"RankingExtraScoreInfo.Id", "55-56"},
    {"RankingScoreInfo.Id", "0"},
    {"SoundInfo.Id", "1-51"},
    {"VipInfo.VipType", "1-3"},
    {"WheelTurnInfo.Id", "1 3"},
};

// The column needn't be the Id: "MainEventInfo.UIformId" asks whether any row opens the form of
// this number.
bool HasRow(const std::string& place, int number)
{
    const std::size_t point = place.find('.');
    return Content::Table(place.substr(0, point)).Has(place.substr(point + 1), number);
}

// Goes from the code to the tables: first the members of enumerations, then single numbers, then
// the forms of features, and at last the run of levels that are repeated.
TEST(ContentTest, RowsThatTheCodeAsksForExist)
{
    for (const auto& [place, members, others] : sEnumerations) {
        for (const Engine::EnumName& member : members)
            EXPECT_TRUE(others.contains(member.name) || HasRow(place, int(member.number)))
                << place << " " << member.name;
    }
    for (const auto& [place, numbers] : sKnownToTheCode) {
        for (const std::string& run : Engine::Split(numbers, ' ')) {
            // For 10-13 the last number is read behind the dash, and stoi below stops at the dash
            // and gives 10. For 27 there is no dash: find gives npos, one more wraps round to 0,
            // and the whole piece is read, so first and last are both 27.
            const int last = std::stoi(run.substr(run.find('-') + 1));
            for (int number = std::stoi(run); number <= last; ++number)
                EXPECT_TRUE(HasRow(place, number)) << place << " " << number;
        }
    }
    for (const Feature& feature : Features::All()) {
        // A feature with any of these three set needs a row of FunctionUnlockInfo that names its
        // form. The others are passed over.
        const bool introducesItself = feature.isDue || feature.mayPop || feature.onPop;
        EXPECT_TRUE(!introducesItself || HasRow("FunctionUnlockInfo.UIFormId", int(feature.form)))
            << Engine::NameOf(feature.form) << " stays closed";
    }
    // sCommonReferences has asked for the two ends only. Joined by a comma they become a cell as
    // LevelsBetween reads it, which asks for all levels in between, too.
    EXPECT_EQ(LevelsBetween(CommonValue("LoopLevel_BeginID") + "," + CommonValue("LoopLevel_EndID"), {}), "");
}

// What no code adds to a node can only come from a layout. Bases need no place of their own, and aren't registered.
TEST(ContentTest, NoComponentIsWithoutAPlace)
{
    // A registration such as RegisteredComponent<Door> sDoor("Door") gives the piece Door>
    // sDoor("Door. The type ends at the first angle bracket, and the registered name begins behind
    // the last quote.
    for (const std::string& component : Between(Content::Code(), "RegisteredComponent<", "\")")) {
        const std::string type = component.substr(0, component.find('>'));
        const std::string name = component.substr(component.rfind('"') + 1);
        // The code is searched for exactly these words, so the type must be written there as in
        // its registration. With a namespace in only one of the two places it wouldn't be found.
        const bool isAdded = Content::Code().find("Add<" + type + ">") != std::string::npos ||
                             Content::Code().find("Singleton<" + type + ">") != std::string::npos;
        // Layouts know a component by its registered name and not by its type, so that name is
        // looked for, and as a whole word: DoorFrame is no place for Door.
        EXPECT_TRUE(isAdded || Content::IsInLayouts(name)) << name;
    }
}

// The numbers in mustOpen are kept by hand. A new form that something waits for has to be added
// there, or it could be put into the group "Third" unnoticed.
TEST(ContentTest, FormsAreFoundAndNeverDropped)
{
    // While the group "Third" shows a form it drops all others, and with them whatever waits for them to close.
    const std::set<int> mustOpen = {10003, 10005, 20001, 20002, 20005, 20006, 20008,
                                    20012, 20017, 20035, 20036, 20040, 20042};
    std::set<std::string> names;
    for (const Row& form : Content::Table("UIFormInfo").rows) {
        // insert tells whether the name is new, so a second row with the same asset fails.
        EXPECT_TRUE(names.insert(form.at("AssetName")).second) << form.at("AssetName") << " has two numbers";
        EXPECT_FALSE(form.at("UIGroupName") == "Third" && mustOpen.contains(Int(form, "Id"))) << form.at("AssetName");
    }
}

// Goods have a sprite for each copy at each star, and one for their disguise.
TEST(ContentTest, FamiliesHaveGoodsForAllTheirStars)
{
    for (const Row& family : Content::Table("ElementDevelopSeriesInfo").rows) {
        for (const Row& level : Content::Table("QualityStarInfoData").rows) {
            // The name is put together from the family, the cell of the column for its quality,
            // and the copy. A family 12 of quality 3 reads the column Quality3; if that says 5,
            // the copy 01 is the sprite 12501.
            const std::string name = family.at("Id") + level.at("Quality" + family.at("Quality"));
            // The first sprite that is missing ends the test, so there may be more than the one it
            // names.
            for (const char* copy : {"00", "01", "02", "03", "04", "10"})
                ASSERT_TRUE(Content::HasSprite("Common_Icon", name + copy)) << name + copy;
        }
    }
}

TEST(ContentTest, AllLanguagesSayTheSame)
{
    // Gathers the places that are filled in later, such as {0}, by taking three characters from
    // each brace. As a set it leaves out order and repetition, so a translation may turn "{0} of
    // {1}" into "{1}: {0}", but may not lose or add a place.
    const auto places = [](const std::string& text) {
        std::set<std::string> found;
        for (std::size_t i = text.find('{'); i != std::string::npos; i = text.find('{', i + 1))
            found.insert(text.substr(i, 3));
        return found;
    };
    const std::map<std::string, std::string>& english = Content::Texts("English");
    for (const Row& language : Content::Table("LanguageTypeInfo").rows) {
        const std::string& name = language.at("Language");
        const std::map<std::string, std::string>& texts = Content::Texts(name);
        // Each dictionary states its own language, which shows when one lies in the folder of
        // another.
        EXPECT_EQ(texts.at("Language"), name);
        // The same size, and each English key found below, mean that the keys are the same: a key
        // that only the translation has would make it larger.
        EXPECT_EQ(texts.size(), english.size()) << name;
        for (const auto& [key, text] : english) {
            const auto translated = texts.find(key);
            // The entry is read in the next lines, so the test must stop when there is none.
            ASSERT_NE(translated, texts.end()) << name << " lacks " << key;
            EXPECT_EQ(places(translated->second), places(text)) << name << ", " << key;
            EXPECT_FALSE(translated->second.empty()) << name << ", " << key;
        }
    }
    // Captions have keys of their own, an @ before the name of the series. English alone is asked,
    // as the other languages were found above to have the same keys.
    for (const Row& series : Content::Table("PhotoSeriesInfo").rows) // captions over photographs
        EXPECT_TRUE(english.contains("@" + series.at("Name"))) << series.at("Name");
}

// One that the Japanese typeface lacks would stand among them as China writes it.
TEST(ContentTest, JapaneseTextsAreOfOneTypeface)
{
    // Here the block of East Asian punctuation begins, followed by kana and the common ideographs.
    // Letters before it, such as Latin ones and digits, may come from another typeface.
    constexpr char32_t FirstOfEastAsia = 0x3000;
    Engine::Font& font = Engine::Font::Instance();
    // A kana shows which family serves Japanese, so the test needs no name of a typeface.
    const int family = font.Find(U'あ', true).family;
    for (const auto& [key, text] : Content::Texts("Japanese")) {
        // NextCharacter takes one character off the front of the rest, however many bytes it has,
        // so the loop ends when nothing is left.
        for (std::string_view rest = text; !rest.empty();) {
            const Engine::Letter& letter = font.Find(Engine::NextCharacter(rest), true);
            // A blank has no shape that could look foreign, so its family doesn't matter.
            EXPECT_TRUE(letter.code < FirstOfEastAsia || letter.isBlank || letter.family == family)
                << key << ": " << text;
        }
    }
}

TEST(ContentTest, MembersGetAsMuchAsWordsPromise)
{
    // A fraction such as 0.29 times 100 comes out slightly below 29. Rounding gives 29, where
    // cutting off the decimals would give 28 and ask the texts for a wrong figure.
    const int saving = int(std::lround(std::stod(CommonValue("ElementDevelop_Vip_Float")) * 100));
    // Each text is tied to the value it talks about. When designers change one of these values,
    // the texts of all languages have to follow.
    const std::pair<const char*, std::string> figures[] = {
        {"VIP_Privilege_Combo", CommonValue("VIPCombo_MaxNum")},
        {"VIP_Privilege_Save", CommonValue("DownVideo_Vip_Limit")},
        {"VIP_Privilege_Upgrade", std::to_string(saving)},
    };
    for (const Row& language : Content::Table("LanguageTypeInfo").rows) {
        for (const auto& [key, figure] : figures) {
            const std::string& text = Content::Texts(language.at("Language")).at(key);
            EXPECT_NE(text.find(figure), std::string::npos) << text << ": it is " << figure;
        }
    }
}

// Collects the keys that layouts and code write out in full and looks for them in both
// dictionaries, then does the same for keys of CommonInfo.
TEST(ContentTest, TextsAndValuesThatCodeAndLayoutsNameExist)
{
    const std::map<std::string, std::string>& texts = Content::Texts("English");
    // What players may have to read before the dictionary is there comes with the program; both serve side by side.
    const nlohmann::json builtIn =
        nlohmann::json::parse(Engine::Files::Read(Content::Folder() / "Configs/Dictionary.json")).at(0);
    // A key in both would leave open which text is shown. "Language" is left out, as each
    // dictionary names its language by it.
    for (const auto& [key, text] : texts)
        EXPECT_FALSE(key != "Language" && builtIn.contains(key)) << key << " stands in both dictionaries";

    // The blank in front keeps attributes out whose names merely end in key.
    std::vector<std::string> keys = Between(Content::Layouts(), " key=\"", "\"");
    // Only calls with a literal right behind the bracket are found. A key that arrives in a
    // variable isn't seen here.
    for (const char* call : {"Localization->GetString(\"", "ShowTip(\"", "SetKey(\""})
        std::ranges::move(Between(Content::Code(), call, "\""), std::back_inserter(keys));
    for (const std::string& key : keys) {
        // An empty key or one with a brace is no finished key and can't be looked up.
        const bool isGiven = key.empty() || key.find('{') != std::string::npos; // by whoever uses the part
        EXPECT_TRUE(isGiven || builtIn.contains(key) || texts.contains(key)) << "there is no text " << key;
    }
    // CommonValue in this file throws for a key without a row, so calling it is the whole check.
    for (const std::string& key : Between(Content::Code(), "CommonValue(\"", "\""))
        EXPECT_NO_THROW(CommonValue(key));
}

// The player's level grows by one with each chapter. Should the next one not be open then, the player would be sent
// home, or have nothing left to do.
TEST(ContentTest, EachChapterIsOpenWhenTheStoryComesToIt)
{
    // The level that the player has when a chapter comes up, reckoned along the rows. Their order
    // in the table therefore counts as the order of the story.
    int level = 0;
    for (const Row& chapter : Content::Table("PhotoMainChapterInfo").rows) {
        for (const char* list : {"APhotoList", "BPhotoList"})
            EXPECT_EQ(Content::Numbers(chapter.at(list)).size(), 4u)
                << "chapter " << chapter.at("Id"); // cover and stars
        const Row* series = Content::Table("PhotoSeriesInfo").Find(Int(chapter, "Series"));
        // A series with a condition stands outside the count: it is left before the level grows,
        // so the chapters behind it aren't granted a level for it.
        if (!series->at("ShowCondtion").empty())
            continue;
        const Row* unlock = Content::Table("UnlockInfo").Find(Int(chapter, "UnlockId"));
        // The level grows before it is compared: the first counted chapter may ask for level 1 at
        // most, the second for level 2, and so on.
        EXPECT_LE(Int(*unlock, "Level"), ++level) << "chapter " << chapter.at("Id");
    }
}

// Each album entry is stored by its number alone.
TEST(ContentTest, NoTwoPhotographsShareANumber)
{
    // One set serves all four tables, so a number used in one of them can't be used in another.
    std::set<int> all;
    for (const char* table : {"PhotoInfoMain", "PhotoInfoDaily", "PhotoInfoLongTerm", "PhotoInfoActivityGift"}) {
        for (const int id : Content::Table(table).ids)
            EXPECT_TRUE(all.insert(id).second) << table << ", row " << id;
    }
}

TEST(ContentTest, OffersKeepToTheirRules)
{
    std::set<int> steps;
    for (const Row& step : Content::Table("InfiniteGiftInfo").rows) {
        // Cost names a row of ShopInfo only in steps that are sold. That is why the column is
        // checked here and not in sReferences.
        const bool isForSale = step.at("BuyType") == "1";
        EXPECT_EQ(isForSale ? RowOf("ShopInfo")(step.at("Cost"), step) : "", "") << "step " << step.at("Id");
        // Spare steps are no links of the chain and may have any number.
        if (step.at("IsSpare") == "False")
            steps.insert(Int(step, "Id"));
    }
    // Numbers without a gap span just as many as there are: 1 to 5 gives 5 - 1 + 1 = 5 for five
    // steps. Were 3 missing, the span would still be 5, but with four steps.
    EXPECT_EQ(*steps.rbegin() - *steps.begin() + 1, int(steps.size())) << "the chain offer has a gap";

    // Draws of one purchase never run out of sectors.
    for (const Row& wheel : Content::Table("WheelTurnInfo").rows) {
        int lasting = 0;
        for (int i = 0; i < 7; ++i) {
            const std::vector<int> sector = Content::Numbers(wheel.at("Reward" + std::to_string(i)));
            // The parts of a sector are read by position below, so a shorter list must end the
            // test here.
            ASSERT_EQ(sector.size(), 4u) << "WheelTurnInfo, row " << wheel.at("Id");
            // The second number is the first of a range and the third is the one behind its end,
            // so the range must hold at least one number.
            EXPECT_LT(sector[1], sector[2]) << "WheelTurnInfo, row " << wheel.at("Id");
            EXPECT_TRUE(Content::Table("PropInfo").Has("PropEnum", sector[0]))
                << "WheelTurnInfo, row " << wheel.at("Id");
            // Only sectors of the kind 2000 draw families; for others the condition fails at once.
            // A sector that begins with 2000,5,8 asks for the families 5, 6 and 7.
            for (int family = sector[1]; sector[0] == 2000 && family < sector[2]; ++family)
                EXPECT_TRUE(Content::Table("ElementDevelopSeriesInfo").ids.contains(family)) << family;
            // Counts the sectors whose kind is 2 at most, as the comparison adds 1 or 0. Each
            // wheel needs one of them.
            lasting += sector[0] <= 2;
        }
        EXPECT_GT(lasting, 0) << "WheelTurnInfo, row " << wheel.at("Id");
    }
}

// The score of a week's tasks must reach the grand prize.
TEST(ContentTest, TheGrandPrizeCanBeWonEveryWeek)
{
    // Adds up by week what the tasks give of the kind 3000. An entry starts at 0, so two tasks
    // with 30 and 50 in the same week make 80.
    std::map<int, int> scores;
    for (const Row& task : Content::Table("SevenDaysTaskInfo").rows) {
        const Row* reward = Content::Table("CommonRewardInfo").Find(Int(task, "Rewards"));
        // Only Reward0 is counted, so a score that is given in Reward1 or Reward2 doesn't help a
        // week here.
        for (const auto& item : nlohmann::json::parse(reward->at("Reward0"))) {
            if (Content::Table("PropInfo").Find(item.at("pid"))->at("PropEnum") == "3000")
                scores[Int(task, "Week")] += item.at("count").get<int>();
        }
    }
    // The grand prize is taken to be the last row, so new tasks belong above it. Its week of -1
    // proves that the right row was found.
    const Row& grandPrize = Content::Table("SevenDaysTaskInfo").rows.back();
    EXPECT_EQ(grandPrize.at("Week"), "-1");
    // Each week must reach the value by itself: with a prize at 100, two weeks of 60 each would
    // both fail.
    for (const auto& [week, score] : scores)
        EXPECT_GE(score, Int(grandPrize, "TaskCompleteValue")) << "week " << week;
}

}
