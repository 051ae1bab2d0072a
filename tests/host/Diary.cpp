/*
 * Keeps a diary of what a player is shown over several days and fails the test when a pop-up or a
 * break comes at a bad time. OpenGame listens for opened forms and begun levels, Look is called to
 * find what has no event of its own, and the calendar functions set the clock. Both ways of
 * noticing share the count of interruptions since the last level, what came before and the last
 * pop-up. An entry is written before it is judged, so a failure can name it.
 */
#include "tests/host/Diary.h"

#include "engine/base/Format.h"
#include "engine/scene/Node.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "host/Sight.h"

#include <gtest/gtest.h>

using namespace Lumara;
namespace Sight = Host::Sight;
using Qel::QelTimeUtils;
using F = UIFormId;

namespace {

// Pages, results, the way into a level, what explains them, and notices that leave by themselves.
const std::set<F> PartOfPlaying = {F::MainForm,         F::HomeForm,
                                   F::ShopForm,         F::ElementDevelopForm,
                                   F::PhotoForm,        F::VipForm,
                                   F::GameForm,         F::CommonTransitionForm,
                                   F::GameSuccessForm,  F::GameFailForm,
                                   F::GameReviveForm,   F::WinningOutPropForm,
                                   F::NewGuideForm,     F::ElementDevelopContinuousUpLevelForm,
                                   F::MsgTip,           F::WinningOutHintForm,
                                   F::GamePropTipsForm, F::CommonRewardForm,
                                   F::CommonAdsForm,    F::SevenDaysTaskBubbleForm,
                                   F::DailyDareForm};
// These must stay away on the first day. A pop-up that is in neither set may come then, but the
// other rules hold for it.
const std::set<F> Offers = {F::NoADSForm,        F::VipPopForm,          F::VIPPulsForm,      F::GoldGiftForm,
                            F::BeginnerGiftForm, F::DailyGiftForm,       F::ContPurForm,      F::PushGiftForm,
                            F::AdActivityForm,   F::AdActivityNoAdsForm, F::InfiniteGiftForm, F::WorldCupGiftForm,
                            F::IndDayGiftForm,   F::PastGiftForm};

const Qel::DateTime Eve(2026, 3, 5); // of the first day

}

// --- The calendar

int Diary::Day()
{
    // Whole days since midnight of the eve: March 6 at 20:30 is day 1, and the eve itself is day
    // 0.
    return int((QelTimeUtils::CurrentNetTime() - Eve) / QelTimeUtils::DayMillis);
}

void Diary::GoTo(int day, int hour, int minute)
{
    // GoTo(1, 20, 30) adds one day and 1230 minutes to the eve.
    const Qel::DateTime time = Eve.AddDays(day).AddMillis((hour * 60 + minute) * 60'000);
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::DateTimeToMillis(time));
}

void Diary::Pass(int seconds)
{
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + seconds * 1000);
}

// --- What there is to see

void Diary::OpenGame()
{
    FormOpened.Add({&mEars, [this](UGuiForm* form) { OnOpened(form); }});
    LevelBegins.Add({&mEars, [this](bool) { mSinceLevel = 0; }});
    mBefore = "the start";
    mSinceLevel = 0;
    // A form that belongs to playing is never judged, so the first pop-up cannot equal it. Known
    // entries of the home page are kept, and a second start does not report them as new.
    mLast = F::MainForm;
}

void Diary::Look()
{
    LookForBreak();
    for (const std::string& entry : HomeEntries()) {
        if (mKnownEntries.insert(entry).second)
            Write("new on the home page: " + entry);
    }
}

std::vector<std::string> Diary::HomeEntries()
{
    std::vector<std::string> entries;
    for (const std::string corner : {"TopLeftContent/", "TopRightContent/"}) {
        // The name is searched without its slash, which is kept for the entries: "TopLeftContent/"
        // becomes the prefix of each child's name. Without a home page the list stays empty.
        for (const Engine::Node* column : Sight::Find("HomeForm/" + corner.substr(0, corner.size() - 1))) {
            for (const Engine::Node* entry : column->Children()) {
                if (entry->IsActiveInTree())
                    entries.push_back(corner + entry->Name());
            }
        }
    }
    return entries;
}

void Diary::LookForBreak()
{
    const auto shown = Sight::Find("VideoNode");
    const bool isBreak = !shown.empty() && Sight::TextOf(shown.front()) == "AT_Interstitial";
    // A break lasts over many looks but is written once, at the first that sees it. The flag falls
    // again when the video is gone, and the next break counts anew.
    if (isBreak && !std::exchange(mIsBreak, true)) {
        Write("a break after " + mBefore);
        SCOPED_TRACE(mLines.back());
        EXPECT_GT(Day(), 1) << "the first evening belongs to playing";
        const bool hasOwnOffer = mBefore == "NoADSForm"; // which lies behind it
        // The offer before it has raised the count already, so such a break is neither checked nor
        // counted again.
        EXPECT_TRUE(hasOwnOffer || mSinceLevel++ == 0) << "something else was there since the last level";
    }
    mIsBreak = isBreak;
}

void Diary::OnOpened(UGuiForm* form)
{
    if (!form)
        return;
    const F id{form->GetUiformid()};
    mHasAnswer = true;
    // Noted before the return below, as results are part of playing but later entries want to name
    // them.
    if (id == F::GameSuccessForm || id == F::GameFailForm)
        mBefore = id == F::GameFailForm ? "a defeat" : "a win";
    if (mIsAsking || PartOfPlaying.contains(id))
        return;
    Write(Engine::Format("{0} after {1}", Engine::NameOf(id), mBefore));
    // Judged before mLast changes, or every pop-up would seem to follow itself.
    Judge(id);
    mBefore = Engine::NameOf(id);
    mLast = id;
}

void Diary::Judge(F popUp)
{
    const QelGameService& game = QelGameService::Instance();
    SCOPED_TRACE(mLines.back());
    EXPECT_FALSE(game.IsPlaying() || game.IsReady()) << "it interrupts a level";
    EXPECT_TRUE(Day() > 1 || !Offers.contains(popUp)) << "the first evening belongs to playing";
    EXPECT_NE(popUp, mLast) << "it came just before";
    // The first pop-up after a level finds 0 and passes; the next finds 1 and fails, unless
    // another level has begun.
    EXPECT_EQ(mSinceLevel++, 0) << "something else was there since the last level";
}

void Diary::Write(const std::string& what)
{
    const Qel::DateTime now = QelTimeUtils::CurrentNetTime();
    // Gives lines such as "day 2, 08:05, level 7: a break after a win".
    mLines.push_back(Engine::Format("day {0}, {1:D2}:{2:D2}, level {3}: {4}", Day(), now.Hour(), now.Minute(),
                                    QelPlayerService::Instance().GetLevel(), what));
}
