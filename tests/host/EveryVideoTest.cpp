/*
 * Collects videos first and has them paid later. It clicks each video button it finds in the
 * forms, the shop and a level, closes the video without the phone telling of a reward, and keeps
 * the place that the game had asked for. Only when all are collected does it send the success
 * messages, one by one, and each has to add to the player's belongings. What is left of the places
 * named in the tables shows which buttons were never found.
 */
#include "engine/base/Json.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Phone/Phone.h"
#include "framework/Platform/QelAdData.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelAdInfo.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Data/LevelConfig.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Data/ShopMenubar.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "host/Shortcuts.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/Model/Content.h"
#include "tests/host/EveryForm.h"

#include <algorithm>
#include <set>

using namespace Lumara;
namespace Sight = Host::Sight;
using Engine::Button;
using Kit::Frame;
using Qel::QelGameEntryBase;

namespace {

// Somebody taps on every button that shows the sign of a video, and watches it. The phone doesn't say so before he
// plays the next level.
class EveryVideoTest : public EveryForm
{
protected:
    static constexpr int FreeDraw = 1101, Banner = 200; // where other advertisements begin

    struct Watched
    {
        std::string form, place;
    };

    void SetUp() override
    {
        EveryForm::SetUp();
        // What comes before a video: an explanation, what is free today, the first steps of the chain, an empty jar.
        QelWinningService::Instance().SetShowGuide(false);
        QelDailyDareService& dare = QelDailyDareService::Instance();
        // The day is read once. The loop ends because fetching the battle data uses up what is
        // free, until IsFree says no.
        for (const int today = QelDailyDareService::GetCurrentDayOfWeek(); dare.IsFree(today);)
            dare.GetDailyDareBattleData(dare.PhotoOf(today));
        QelShopService& shop = QelShopService::Instance();
        shop.ToPay(shop.GetShopData(FreeDraw), UIFormId::ShopForm);
        QelInfiniteGiftService& chain = QelInfiniteGiftService::Instance();
        // Each receipt has to bring another step to the front; it stops with the first video there
        // and leaves that one for the test.
        while (chain.InfiniteGiftDataList().front().Kind() != ChainStep::Video)
            chain.SendReceive(chain.InfiniteGiftDataList().front());
        QelPlayerService::Instance().AddProp(PropEnumType::PiggyGold, 2000);
        Frame::RunFor(1);
    }

    static int BoardWithPadlocks()
    {
        const auto hasPadlock = [](const QelMapLevelInfo& row) {
            // The pointer to the member serves as the condition: one locked box is enough. The
            // table has to hold at least one such level, as the row found is read at once.
            return std::ranges::any_of(Content::Level(row.ConfigId).BoxDatas, &BoxData::IsLocked);
        };
        return std::ranges::find_if(QelGameEntryBase::DataTable->All<QelMapLevelInfo>(), hasPadlock)->ConfigId;
    }

    // All for which a video may be watched, in one figure.
    static double Belongings()
    {
        // The sum has no unit: 100 gold and one photo make 101. Only its growth between two calls
        // means something, so a new kind of reward has to be added here, or the test will take its
        // video for one that pays nothing.
        const QelPlayerService& player = QelPlayerService::Instance();
        double all = player.GetGold() + QelGameEntryBase::Setting->GetInt("VideoCredit");
        for (const PropEnumType prop : {PropEnumType::Diamond, PropEnumType::ClearItem, PropEnumType::MagicItem,
                                        PropEnumType::FreezeItem, PropEnumType::ShuffleItem, PropEnumType::RocketItem,
                                        PropEnumType::ClockItem, PropEnumType::Ranking_Score})
            all += player.GetProp(prop) + player.GetPropFreeNum(prop);
        for (const auto& family : QelElementDevelopService::Instance().SeriesDataList())
            all += QelElementDevelopService::Instance().GetGameIconStorageData(family->Info->Id()) != nullptr;
        all += QelPhotoService::Instance().PhotoAlbumStorageDataList().Count();
        all += QelPhotoService::Instance().GetDownloadCount(true);
        return all + QelAdActivityService::Instance().AdPlayCount();
    }

    // As often as he likes: nothing seems to have come of the first one. The last one he leaves, which the phone tells
    // twice.
    void WatchAllIn(const Engine::Node& node, const std::string& form)
    {
        for (const Engine::Image* image : node.GetAllInChildren<Engine::Image>()) {
            // The sign is only a picture; the click belongs to the button above it in the tree. A
            // sign without such a button is passed over by the loop below.
            auto* button =
                image->SpriteName() == "Common/ic_video" ? image->GetNode()->GetInParents<Button>() : nullptr;
            // Rounds 0 and 1 are watched but never answered, and round 2 is left early. A button
            // that plays each time thus adds two entries to the list.
            for (int times = 0; button && times < 3; ++times) {
                button->Click();
                Frame::RunFor(1.1f);
                // The video's own close button proves that one is playing.
                const auto close = Sight::Find("VideoNode/Node/CloseButton");
                if (close.empty())
                    break; // it leads to one, or isn't its turn yet
                const bool isLeft = times == 2;
                // How the phone will answer has to be settled before the close button is clicked
                // below.
                isLeft ? Phone().NextVideo().Refused().Twice() : Phone().NextVideo().Never();
                // The latest request is the one for this video. Its first argument is JSON text,
                // which holds the place that the reward must name later.
                const std::string asked = Phone().Asked("ShowConfigAd").back()[0].ToText();
                if (!isLeft)
                    watched.push_back({form, Engine::ParseJson(asked)["mCpPlaceId"].ToText()});
                close.front()->Get<Button>()->Click();
                Frame::RunFor(1);
            }
        }
    }

    void WatchAllInLevel()
    {
        QelGameService& game = QelGameService::Instance();
        game.StartGame(QelPhotoService::Instance().GetGuidePhoto());
        // Ready alone isn't enough: the search below needs the form to be in sight.
        ASSERT_TRUE(RunUntil([&game] { return game.IsReady() && Host::Sight::Has("GameForm"); }));
        Host::Shortcuts::Do("board", {std::to_string(BoardWithPadlocks())});
        Frame::RunFor(3);
        WatchAllIn(*Sight::Find("GameForm").front(), "GameForm");
        for (const GameRestartType reason : {GameRestartType::Rivive, GameRestartType::OutSpace}) {
            // Each round starts from a running game, whatever the round before has made of the
            // status.
            game.SetGameStatus(GameEnumStatus::GamePlaying);
            game.CheckGameLoseStatus(reason);
            Frame::RunFor(2);
            UGuiForm* form = UIExtension::GetUIForm(UIFormId::GameReviveForm);
            ASSERT_TRUE(form);
            WatchAllIn(*form->GetNode(), "GameReviveForm");
            // The form has to go before the next reason, or GetUIForm could find the old one.
            form->Close(true);
        }
        game.RestartGame();
        Frame::RunFor(3);
    }

    // By the tables.
    static std::set<std::string> Places()
    {
        std::set<std::string> places;
        for (const QelAdInfo& row : QelGameEntryBase::DataTable->All<QelAdInfo>()) {
            // Rows from 200 on are no videos, and no button is expected for them.
            if (row.Id() < Banner)
                places.insert(row.SceneId);
        }
        for (const QelShopInfo& row : QelGameEntryBase::DataTable->All<QelShopInfo>()) {
            // A shop row without a place has no video. The set keeps a place once, even if both
            // tables name it.
            if (!row.SceneId.empty())
                places.insert(row.SceneId);
        }
        return places;
    }

    // Says that a video has been watched, naming nothing but its place. The game has to find out
    // by itself what is owed, long after the form that asked may have closed.
    void TellOf(const Watched& video)
    {
        Qel::QelAdData result;
        result.mType = Qel::AdsType::AT_RewardVideo;
        result.mStatus = Qel::CallBackStatus::CALL_SUCCESS;
        result.mPlaceId = video.place;
        Phone().Tell("OnVideoAdReward", Qel::QelModelBase::Serialization2(result));
        Frame::RunFor(0.2f);
    }

    std::vector<Watched> watched;
};

}

TEST_F(EveryVideoTest, PaysHoweverLateThePhoneTellsOfIt)
{
    // Nothing is told while the forms are being visited; the list only grows until all buttons
    // have been tried.
    for (const QelUIFormInfo* row : Forms())
        With(*row, [&](const Engine::Node& form) { WatchAllIn(form, row->AssetName); });
    QelMainService::Instance().ShowMain(UIFormId::ShopForm, ShopMenubar::Wheel);
    Frame::RunFor(1);
    WatchAllIn(*Sight::Find("ShopForm").front(), "ShopForm");
    WatchAllInLevel();

    std::set<std::string> others = Places();
    // A place usually comes twice in a row, since each button was watched twice, and must pay both
    // times. The sum is taken anew for each video, so one reward can't make up for another.
    for (const Watched& video : watched) {
        others.erase(video.place);
        const double before = Belongings();
        TellOf(video);
        EXPECT_GT(Belongings(), before) << video.form << ", " << video.place;
    }
    // The two sets have to be equal: a new place in the tables that no button led to fails here,
    // and so does one of these two once it has been reached.
    EXPECT_EQ(others, (std::set<std::string>{"revive_space_daily", "revive_time_daily"}))
        << "these have the same button in other levels";
}
