/*
 * Plays the game at random on a simulated phone and checks after each frame, once the game is
 * ready, that the player has lost nothing, owes nothing and got something for each payment. Live
 * begins with an empty folder, jumps to some level and then mixes taps, drags, pauses, restarts
 * and odd answers from the store until enough taps are made. Now and then Rest checks that a
 * patient player finds the way home and that the phone's purchases match the game's. Everything
 * that goes wrong is gathered in one text, which ends the life and is reported with its seed and
 * the last taps.
 */
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/time/Clock.h"
#include "engine/time/PhoneTime.h"
#include "framework/Phone/Phone.h"
#include "game/Base/UGuiForm.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/NewGuide/View/QelNewGuideClick.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Data/QelVipData.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "host/Shortcuts.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/FromEnvironment.h"
#include "tests/engine/media/MediaMaker.h"
#include "tests/host/WholeGame.h"

#include <algorithm>
#include <deque>
#include <iostream>
#include <map>
#include <random>
#include <sstream>

using namespace Lumara;
namespace Sight = Host::Sight;
using Engine::Clock;
using Engine::Pointer;
using Engine::Scene;
using Engine::Vec2;
using Qel::PhoneReply;

namespace {

// What somebody has and what he has spent, so that none of it ever gets less; helpers alone are used up.
struct Belongings
{
    double gold = 0, diamonds = 0;
    int level = 0, photos = 0, families = 0, noAds = 0, passes = 0, tickets = 0, helpers = 0, payments = 0;
    bool isInDebt = false;

    // Adds what was spent to what is left, so that buying isn't losing: 100 gold before, then 70
    // left and 30 spent, is still 100.
    static Belongings Now()
    {
        const QelPlayerService& player = QelPlayerService::Instance();
        const QelPropCostData& spent = player.PropCostData();
        Belongings all;
        all.gold = double(player.GetGold()) + double(spent.Cumulative_Gold_Cost);
        all.diamonds = player.GetProp(PropEnumType::Diamond) + spent.Cumulative_Diamond_Cost;
        all.level = player.GetLevel();
        all.photos = QelPhotoService::Instance().PhotoAlbumStorageDataList().Count();
        // Adds 1 for each family that has stored data; the comparison gives true or false.
        for (const auto& family : QelElementDevelopService::Instance().SeriesDataList())
            all.families += QelElementDevelopService::Instance().GetGameIconStorageData(family->Info->Id()) != nullptr;
        all.tickets = player.GetProp(PropEnumType::Ranking_Score);
        all.noAds = player.GetProp(PropEnumType::NoAds);
        all.passes = QelDailyDareService::Instance().IsBuyPass();
        for (const PermitType track : {PermitType::High, PermitType::Ultra})
            all.passes += QelPermitService::Instance().Owns(track);
        // Counts up before asking, so the first tier is 1, and ends at the first tier that has no
        // data.
        for (int tier = 0; const QelVipData* club = QelVipService::Instance().GetVipData(++tier);)
            all.passes += club->ReceiveCount();
        all.payments = QelShopService::Instance().GetPaySuccessCount();
        all.isInDebt = player.GetGold() < 0 || player.GetProp(PropEnumType::Diamond) < 0;
        for (const PropEnumType kind : {PropEnumType::ClearItem, PropEnumType::MagicItem, PropEnumType::FreezeItem,
                                        PropEnumType::ShuffleItem, PropEnumType::RocketItem, PropEnumType::ClockItem}) {
            // Bought and free helpers are added up, but each is checked by itself, so that one
            // below zero can't hide behind the other.
            const int count = player.GetProp(kind), free = player.GetPropFreeNum(kind);
            all.helpers += count + free;
            all.isInDebt = all.isInDebt || count < 0 || free < 0;
        }
        return all;
    }

    // Passes, tickets and helpers are left out, so they may become fewer. Gold may come out 2
    // lower through rounding: from 1000 down to 998 is no loss, 997 is one.
    bool HasLost(const Belongings& now) const
    {
        constexpr double Rounded = 2;
        return now.gold + Rounded < gold || now.diamonds < diamonds || now.level < level || now.photos < photos ||
               now.families < families || now.noAds < noAds || now.payments < payments;
    }
    // One thing more of any kind is enough. Level and payments don't count, since neither is
    // something that a purchase hands over.
    bool HasMore(const Belongings& now) const
    {
        return now.gold > gold || now.diamonds > diamonds || now.photos > photos || now.families > families ||
               now.noAds > noAds || now.passes > passes || now.helpers > helpers || now.tickets > tickets;
    }
    friend std::ostream& operator<<(std::ostream& out, const Belongings& all)
    {
        return out << "level " << all.level << ", " << all.gold << " gold, " << all.diamonds << " diamonds, "
                   << all.photos << " photographs, " << all.families << " families, " << all.noAds << " no ads, "
                   << all.passes << " passes, " << all.tickets << " tickets, " << all.helpers << " helpers, "
                   << all.payments << " payments";
    }
};

// Somebody who does anything at any moment, on a phone that stumbles, folds, forgets the date and ends the game, with a
// store that answers as it likes. STUMBLES=100 lives so many lives, from STUMBLE_SEED on, of STUMBLE_TAPS taps each.
class StumblingPhoneTest : public WholeGame
{
protected:
    void SetUp() override
    {
        // The clock is replaced before the game is built, so it never sees the real date. The
        // first value jumps whenever mDate is changed, while the second just runs on with the time
        // passed, in milliseconds.
        Engine::PhoneTime::Simulate([this] {
            const auto passed = std::int64_t((Clock::RealTime() - mBegan) * 1000);
            return Engine::PhoneTime{mDate + passed, Hour + passed, std::to_string(mBoot)};
        });
        // An error that is only logged ends the life as well, because any complaint stops the loop
        // in Live.
        mListener = Engine::AddLogListener([this](Engine::LogKind kind, std::string_view text, std::string_view) {
            if (kind == Engine::LogKind::Exception || kind == Engine::LogKind::Error)
                Complain("logged: " + std::string(text));
        });
        WholeGame::SetUp();
        MakeVideosSmall();
    }
    void TearDown() override
    {
        // The game goes first, while the simulated clock and the listener still stand. The clock
        // and the canvas are shared by the whole program, so later tests need them back as they
        // were.
        WholeGame::TearDown();
        Engine::RemoveLogListener(mListener);
        Engine::PhoneTime::Simulate({});
        Scene::SetCanvasSize({1080, 1920});
    }

    // The seed feeds both the hands and the engine's own chance. Both are set before BeginAnew, so
    // the start of the game draws from them too.
    void Live(int seed, int taps)
    {
        mChance.seed(unsigned(seed));
        Engine::SeedRandom(std::uint64_t(seed));
        mTaps = mStarts = 0;
        mLongest = 0;
        mComplaints.clear();
        BeginAnew();
        RunUntil([this] { return IsReady(); });
        Host::Shortcuts::Do("level", {std::to_string(OneOf({1, 5, 14, 30, 60}))});
        // The first complaint ends the life, so that the last taps in the report are those that
        // led to it.
        while (mTaps < taps && mComplaints.empty()) {
            DoSomething();
            // The first rest comes at 250 taps and the next one 1000 taps later. A life of 300
            // taps therefore has one.
            if (mTaps >= mNextRest)
                Rest();
        }
        std::cout << "seed " << seed << ": " << mTaps << " taps, " << mStarts << " starts, home in " << mLongest
                  << " s at most, " << mHad << std::endl;
        EXPECT_EQ(mComplaints, "") << "STUMBLE_SEED=" << seed << ", after " << mTaps << " taps, the last on\n"
                                   << Engine::Join({mLast.begin(), mLast.end()}, "\n");
    }

private:
    // Nobody watches them, and they would take most of the time.
    void MakeVideosSmall() const
    {
        // Two tiny films stand in for all the others; those whose name ends in _Loop.mp4 get one
        // of their own.
        const std::string done = Engine::MediaPath("done.mp4"), loop = Engine::MediaPath("loop.mp4");
        Engine::WriteVideo(done, 180);
        Engine::WriteVideo(loop, 135);
        for (const auto& entry : std::filesystem::recursive_directory_iterator(File("Modules/Lumaras"))) {
            const std::string name = entry.path().filename();
            if (!name.ends_with(".mp4"))
                continue;
            // A link can't be made where a file already lies, so the old one has to go first.
            std::filesystem::remove(entry.path());
            std::filesystem::create_symlink(name.ends_with("_Loop.mp4") ? loop : done, entry.path());
        }
    }

    static constexpr std::int64_t Hour = 3'600'000, Day = 24 * Hour, Noon = 1'772'337'600'000;

    // The upper end is included: Upto(2) gives 0, 1 or 2.
    int Upto(int most) { return std::uniform_int_distribution(0, most)(mChance); }
    // True once in so many times on average: Once(5) draws from 0 to 4 and wants the 0.
    bool Once(int in) { return Upto(in - 1) == 0; }
    // Entries may be repeated to weigh more: of {1, 1, 1, 4, 12} the 1 comes three times in five.
    // The list must not be empty.
    template <class T>
    T OneOf(std::initializer_list<T> list)
    {
        return list.begin()[Upto(int(list.size()) - 1)];
    }
    void Complain(const std::string& what) { mComplaints += what + "\n"; }

    // --- The game and what must be true

    void BeginAnew()
    {
        // The game must be closed before its folder is deleted.
        End();
        std::filesystem::remove_all(PlayersFolder());
        mDate = Noon;
        mBoot = 0;
        mBegan = Clock::RealTime();
        // Forgets the belongings of the life before, which would otherwise all seem lost on the
        // first check.
        mHad = {};
        mNextRest = 250;
        Begin();
    }
    void Begin()
    {
        mIsReady = false;
        ++mStarts;
        Start();
    }
    // Stays true once it was, even while the shortcut can't be used. Begin and a game that has
    // stopped set it back.
    bool IsReady() { return mIsReady = mIsReady || Host::Shortcuts::CanDo("level"); }

    void Frame(float seconds = 1 / 30.0f)
    {
        Kit::Frame::Run(seconds);
        // Must come before GoesOn, so that a game which has just ended isn't checked on the
        // strength of the old answer. The next one is looked at only when it is ready itself.
        mIsReady = mIsReady && game->IsRunning();
        if (!game->GoesOn()) // he may have wanted to leave
            Begin();
        if (IsReady())
            Check();
    }
    // Rounds up to whole frames: 0.05 s at a thirtieth each makes two. Zero seconds make none.
    void Frames(float seconds, float each = 1 / 30.0f)
    {
        for (; seconds > 0; seconds -= each)
            Frame(each);
    }

    void Check()
    {
        // Compared with the frame before, not with the beginning, so a complaint shows just the
        // step that went wrong. A payment and what it brings must therefore appear within the same
        // frame.
        const Belongings now = Belongings::Now();
        const char* wrong = now.isInDebt                                         ? "in debt"
                            : mHad.HasLost(now)                                  ? "lost"
                            : now.payments > mHad.payments && !mHad.HasMore(now) ? "paid for nothing"
                                                                                 : nullptr;
        if (wrong) {
            std::ostringstream change;
            change << wrong << ":\n  " << mHad << "\n  " << now;
            Complain(change.str());
        }
        mHad = now;
    }

    // Time that the game doesn't see: the phone sleeps, or has other things to do.
    static void Pass(double seconds)
    {
        // With a scale of zero the step moves the clock but not the game's own time. The former
        // scale may itself be zero during a pause, so it is put back and not set to one.
        const float scale = Clock::TimeScale();
        Clock::SetTimeScale(0);
        Clock::Step(float(seconds));
        Clock::SetTimeScale(scale);
    }
    void Stumble()
    {
        // Up to 1.7 s are lost, and then comes a single frame ten times as long as usual.
        Pass(Upto(170) / 100.0);
        Frame(1 / 3.0f);
    }

    // Now and then he calms down and wants to go home. All that was paid for must have come by then.
    void Rest()
    {
        // Calm hands tap once, wait a little longer and look at all the buttons. The counts are
        // cleared so that each button gets its turn again.
        mIsCalm = true;
        mTapped.clear();
        Scene::Pause(false);
        Phone().hasVideos = true;
        if (!FindsHome())
            Complain("held by" + FormsInFront());
        // Gives replies that are under way time to come; the longest delay that Mislead sets is 50
        // s.
        Frames(60, 0.1f);
        // Killed, not closed, so what was bought must already have been saved, and replies kept
        // for after a restart get their chance.
        Restart(true);
        if (!RunUntil([this] { return IsReady(); }))
            return Complain("the game doesn't start");
        Frames(1);
        // The phone's memory is the other side of the account. A purchase that never arrived and
        // one that was counted twice both show as a difference.
        if (const auto paid = Qel::PhoneMemory::Load().bought.size(); int(paid) != mHad.payments)
            Complain("paid " + std::to_string(paid) + " times, got it " + std::to_string(mHad.payments) + " times");
        mNextRest = mTaps + 1000;
        mIsCalm = false;
    }
    static std::string FormsInFront()
    {
        std::string names;
        for (const UGuiForm* form : Scene::Root().GetAllInChildren<UGuiForm>())
            names += " " + form->GetNode()->Name();
        return names;
    }
    bool FindsHome()
    {
        const double since = Clock::RealTime();
        // Waiting that isn't the game's fault extends the limit of 300 s, but it has a limit of
        // its own, 600 s.
        double held = 0; // by a phone that is slow to give the screen back after a video
        while (!Sight::CanTouch("Mask/PlayBtn")) {
            if (Clock::RealTime() > since + held + 300 || held > 600)
                return false;
            // Time stands still and no video is showing, so tapping would lead nowhere. The half
            // second is added to what is forgiven.
            if (Clock::TimeScale() == 0 && !Sight::Has("VideoNode")) {
                Frames(0.5f);
                held += 0.5;
                continue;
            }
            // Half the time he takes the way out if there is one. Otherwise one try in three goes
            // to the board and the rest to buttons, since some pages are left only by playing or
            // by choosing something.
            if (const auto cross = Once(2) ? Sight::WayOut() : std::nullopt)
                Touch(*cross);
            else if (Once(3))
                PlayBoard();
            else
                Touch(PointOfButton());
            Frames(0.5f);
        }
        mLongest = std::max(mLongest, Clock::RealTime() - since);
        return true;
    }

    void Restart(bool isKilled)
    {
        isKilled ? Kill() : End();
        // From a second to more than a day of 86,400 s, so that daily things change over between
        // two starts.
        Pass(OneOf({1, 60, 7200, 100'000}));
        Begin();
    }

    // --- The hands

    void DoSomething()
    {
        // Read as percent: 60 for buttons, 10 each for any point and the board, 8 for waiting, 5
        // for a stumble, 2 each for folding and misleading, 1 for leaving. Of the last 2, a fifth
        // becomes a long wait and a tenth forgets the time; otherwise nothing happens.
        const int what = Upto(99);
        if (what < 60)
            Touch(PointOfButton());
        else if (what < 70)
            Touch(AnyPoint());
        else if (what < 80)
            PlayBoard();
        else if (what < 88)
            Frames(float(Upto(300)) / 100);
        else if (what < 93)
            Stumble();
        else if (what < 95)
            Fold();
        else if (what < 97)
            Mislead();
        else if (what < 98)
            Leave();
        else if (Once(5))
            Frames(float(Upto(120)), 0.1f);
        else if (Once(8))
            ForgetTime();
    }

    Vec2 AnyPoint() { return Scene::CanvasSize() * Vec2{float(Upto(100)) / 100, float(Upto(100)) / 100}; }

    // Through the holes of a guide, too.
    static bool IsLit(Vec2 place)
    {
        // Only what lies on top matters. Without a guide's sheet there, the place counts as lit.
        const auto hits = Pointer::HitsAt(place);
        const auto* sheet = hits.empty() ? nullptr : hits.front().node->Get<QelNewGuideClick>();
        return !sheet || sheet->IsClickInHole(place);
    }
    static bool Reaches(const Engine::Node& button)
    {
        const Vec2 place = Sight::Middle(button);
        auto hits = Pointer::HitsAt(place);
        // The sheet lies over everything and would make each button seem covered. It is taken out
        // to see what is on top beneath it, and IsLit then asks whether the place is in a hole.
        std::erase_if(hits, [](const Pointer::Hit& hit) { return hit.node->Get<QelNewGuideClick>() != nullptr; });
        return !hits.empty() && hits.front().node->IsBelow(&button) && IsLit(place);
    }

    // Of the buttons that can be reached, the one that was tapped least: whoever looks for a way tries everything. In a
    // hurry he sees only a few.
    Vec2 PointOfButton()
    {
        const auto buttons = Scene::Root().GetAllInChildren<Engine::Button>();
        std::string least;
        // Remains the answer where no button can be reached.
        Vec2 place = AnyPoint();
        const std::size_t count = mIsCalm ? buttons.size() : std::min<std::size_t>(buttons.size(), 12);
        // May equal the number of buttons; the remainder below turns that into 0. Without any
        // buttons the loop doesn't run, so nothing is divided by zero.
        const auto first = std::size_t(Upto(int(buttons.size())));
        for (std::size_t i = 0; i < count; ++i) {
            const Engine::Node* node = buttons[(first + i) % buttons.size()]->GetNode();
            const std::string path = node->Path();
            // Of buttons tapped equally often the first one found stays. The random beginning
            // keeps that from being the same one each time.
            if (!Reaches(*node) || (!least.empty() && mTapped[path] >= mTapped[least]))
                continue;
            least = path;
            place = Sight::Middle(*node);
        }
        ++mTapped[least];
        return place;
    }

    void Press(Vec2 place)
    {
        const auto hits = Pointer::HitsAt(place);
        // Noted before the press, which may change the scene and take the node away.
        mLast.push_back(hits.empty() ? "nothing" : hits.front().node->Path());
        if (mLast.size() > 12)
            mLast.pop_front();
        ++mTaps;
        Pointer::Press(place);
    }
    void Touch(Vec2 place)
    {
        // In a hurry one touch in five is three taps, which finds buttons that act twice.
        for (int times = !mIsCalm && Once(5) ? 3 : 1; times > 0; --times) {
            Press(place);
            Meanwhile();
            // The finger slides off and is lifted at the old place all the same.
            if (!mIsCalm && Once(12)) {
                Pointer::Move(AnyPoint());
                Frame();
            }
            Pointer::Release(place);
            Frames(mIsCalm ? 0.3f : float(OneOf({1, 1, 1, 4, 12})) / 30);
        }
    }
    void Meanwhile()
    {
        // Calm hands get 0 and so just hold for 0.05 s. Of the 61 outcomes the last 12 do nothing,
        // so press and release fall into the same frame.
        const int what = mIsCalm ? 0 : Upto(60);
        if (what < 40)
            Frames(0.05f);
        else if (what < 45)
            Stumble();
        else if (what < 47)
            Frames(1);
        else if (what == 47)
            Fold();
        else if (what == 48)
            Leave();
    }

    // From a shelf to another one that has the same and room for it, if he sees any such.
    void PlayBoard()
    {
        // The service is asked only in a game that is ready. Without a board the move becomes a
        // tap.
        const QelLevels* levels = IsReady() ? QelGameService::Instance().mLevels.Get() : nullptr;
        if (!levels || levels->Containers().IsEmpty())
            return Touch(PointOfButton());
        const auto& shelves = levels->Containers();
        const auto any = [&] { return (shelves.begin() + Upto(int(shelves.Count()) - 1))->second.Get(); };
        Vec2 start = AnyPoint(), end = AnyPoint();
        // Gives up after 200 tries. The points are set before the match is checked, so without a
        // good move he drags the last goods he looked at, or between two random points if he found
        // none.
        for (int i = 0; i < 200; ++i) {
            const QelBaseShelve *from = any(), *to = any();
            if (!from || !to || from == to || to->FindFrontEmptyPosition().empty())
                continue;
            const std::vector<int> goods = from->FrontGoodDic_NoUsed(), others = to->FrontGoodDic_NoUsed();
            const int slot = Upto(2);
            // A slot beyond the end, or one that holds nothing, has no goods to drag.
            if (slot >= std::ssize(goods) || goods[std::size_t(slot)] <= 0)
                continue;
            start = PlaceOf(*from, slot);
            end = PlaceOf(*to, to->FindFrontEmptyPosition().front());
            if (std::ranges::count(others, goods[std::size_t(slot)]) > 0 && IsLit(start) && IsLit(end))
                break;
        }
        Press(start);
        Frame();
        // Goes by way of the middle, with frames between, so that the game sees a drag and not a
        // jump.
        Pointer::Move(Engine::Lerp(start, end, 0.5f));
        Frame();
        Pointer::Move(end);
        Meanwhile();
        Pointer::Release(end);
        Frame();
    }
    static Vec2 PlaceOf(const QelBaseShelve& shelf, int slot)
    {
        // Shelves know places in the world, while the pointer works with those on the screen.
        return Engine::Screen::FromWorld(shelf.FindGoodPostion(slot) + Vec2{0, 50});
    }

    void Fold()
    {
        Scene::SetCanvasSize(OneOf<Vec2>({{1080, 1920}, {1080, 2400}, {1440, 1920}}));
        Frame();
    }

    void Leave()
    {
        Pointer::LoseFocus();
        Scene::Pause(true);
        // Sometimes frames still run while the game is paused, before the time away passes.
        if (Once(4))
            Frames(1);
        Pass(OneOf({0, 3, 40, 4000, 90'000}));
        Scene::Pause(false);
        Frame();
    }

    void ForgetTime()
    {
        // The boot changes only half the time, so the game meets a new date both with and without
        // a restart of the phone.
        mBoot += Upto(1);
        const std::int64_t passed = std::int64_t((Clock::RealTime() - mBegan) * 1000);
        // The last choice makes the date zero: the clock reports mDate plus the time passed, and
        // the two cancel out. The others repeat noon, go back an hour or jump ahead 30 days.
        mDate = OneOf({Noon, Noon, Noon - Hour, Noon + 30 * Day, -passed});
        Restart(Once(2));
    }

    // The store and the advertisers answer late, twice, in the wrong order or not at all.
    void Mislead()
    {
        const float delay = float(OneOf({0, 1, 5, 20, 50}));
        // Success is listed twice, so half of the answers are good and a quarter each cancelled or
        // failed.
        const auto why = OneOf({PhoneReply::Status::CALL_SUCCESS, PhoneReply::Status::CALL_SUCCESS,
                                PhoneReply::Status::CALL_CANCEL, PhoneReply::Status::CALL_FALIED});
        PhoneReply& reply = Once(2) ? Phone().NextPurchase() : Phone().NextVideo();
        reply.After(delay).Refused(why);
        reply.isRepeated = Once(3);
        reply.isList = Once(4);
        reply.isAfterRestart = Once(6);
        reply.isBeforeReturn = Once(3);
        reply.lateness = float(OneOf({0, 0, 2, 20}));
        reply.isSilent = Once(8);
        if (Once(3))
            Phone().TellWhatWasBought();
        if (Once(4)) // whichever it waits for; it may be paid all the same
            Phone().Tell("PaymentReturnData", R"({"mPayId":0,"mStatus":4})");
        Phone().hasVideos = !Once(5);
    }

    std::mt19937 mChance;
    std::int64_t mDate = Noon;
    // The simulated clock counts from here. BeginAnew moves it on, so each life begins at mDate.
    double mBegan = Clock::RealTime();
    int mBoot = 0, mListener = 0, mTaps = 0, mStarts = 0, mNextRest = 0;
    bool mIsReady = false, mIsCalm = false;
    std::deque<std::string> mLast;
    std::map<std::string, int> mTapped; // by their paths
    double mLongest = 0;                // way home
    // As of the last check; it is kept across restarts, so losing something between two starts is
    // noticed too.
    Belongings mHad;
    std::string mComplaints;
};

}

TEST_F(StumblingPhoneTest, HoldsNobodyAndKeepsWhatIsHis)
{
    // With STUMBLE_SEED=7 and STUMBLES=3 the seeds are 7, 8 and 9. A complaint in one life doesn't
    // keep the next from being lived, and a seed that failed can be tried alone.
    const int first = FromEnvironment("STUMBLE_SEED", 1), lives = FromEnvironment("STUMBLES", 1);
    for (int seed = first; seed < first + lives; ++seed)
        Live(seed, FromEnvironment("STUMBLE_TAPS", 300));
}
