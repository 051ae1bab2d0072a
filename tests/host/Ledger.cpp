/*
 * Keeps books on what the game tells the player and compares them with what he owns. Open
 * subscribes to the game's events; the handlers turn rewards and uses into calls of Tell, which
 * adds them to mTold and to the readable page. Difference works out what the purse should hold
 * from the last page, mTold and what was spent. TurnPage takes the present state as right and
 * starts afresh, so it has to come before the first Difference.
 */
#include "tests/host/Ledger.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Node.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCommonRewardCell.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "host/Sight.h"

#include <algorithm>
#include <cmath>

using namespace Lumara;
using enum PropEnumType;

namespace {

constexpr PropEnumType Boosts[] = {ClearItem, MagicItem, FreezeItem, ShuffleItem, RocketItem, ClockItem};

// Uses of these four are told by their tasks. Rockets and clocks aren't among them: OnChanged
// notices when they get fewer. Another type of task gives None, and nothing is told.
PropEnumType UsedIn(CommonTaskType task)
{
    using enum CommonTaskType;
    static const std::map<CommonTaskType, PropEnumType> uses = {{Task_Use_ClearItem, ClearItem},
                                                                {Task_Use_MagicItem, MagicItem},
                                                                {Task_Use_FreezeItem, FreezeItem},
                                                                {Task_Use_ShuffleItem, ShuffleItem}};
    const auto use = uses.find(task);
    return use == uses.end() ? None : use->second;
}

}

void Ledger::Tell(PropEnumType kind, double amount, const std::string& where)
{
    mTold[kind] += amount;
    mPage += Engine::Format("\n{0} {1} in {2}", amount, Engine::NameOf(kind), where);
}

void Ledger::TellAll(const QelRewardDataList& rewards, const std::string& where)
{
    for (const QelRewardData& reward : rewards) {
        if (reward.PropInfo())
            Tell(PropEnumType(reward.PropInfo()->PropEnum), reward.count, where);
    }
}

void Ledger::Open()
{
    mUnseen.clear();
    ItemSold.Add({&mEars, [this](const QelShopData* item) { OnSold(item); }});
    PropChanged.Add({&mEars, [this](PropEnumType kind) { OnChanged(kind); }});
    FormOpened.Add({&mEars, [this](const UGuiForm* form) { OnOpened(form); }});
    LevelEnded.Add({&mEars, [this](const QelGameSuccessData* level) { OnWon(level); }});
    WeeklyTasksChanged.Add({&mEars, [this](bool) { OnTasks(true); }});
    ChainMoved.Add({&mEars, [this](bool isTaken) { OnChain(isTaken); }});
    TaskAdvanced.Add({&mEars, [this](const TaskProgData& task) {
                          if (const PropEnumType used = UsedIn(task.TaskType); used != None)
                              Tell(used, -task.AddCount, "use");
                      }});
}

// Rockets and clocks are also used without being anybody's: that they get fewer is word enough.
void Ledger::OnChanged(PropEnumType kind)
{
    if (kind == PiggyGold)
        mJar = QelPlayerService::Instance().GetProp(PiggyGold);
    const Purse owned = Owned();
    if (!owned.contains(kind))
        return;
    // mLatest moves on with each change. Rockets falling from 3 to 2 give 2 - 3, so -1 is told; a
    // rise isn't told here.
    const double now = owned.at(kind), before = std::exchange(mLatest[kind], now);
    mPage += Engine::Format("\n{0} {1}", Engine::NameOf(kind), now);
    if ((kind == RocketItem || kind == ClockItem) && now < before)
        Tell(kind, now - before, "use");
}

void Ledger::Main()
{
    OnTasks(false);
    OnWon(&QelGameService::Instance().GameSuccessData);
}

void Ledger::OnOpened(const UGuiForm* form)
{
    if (!form)
        return;
    mPage += "\n" + form->GetNode()->Name();
    for (const auto* cell : form->GetNode()->GetAllInChildren<QelCommonRewardCell>()) {
        const std::string shown = Host::Sight::TextOf(cell->GetNode()); // "x100"
        // Skips the first character. For an empty text std::min gives 0, since substr(1) would
        // throw there.
        const auto amount = Engine::ParseInt(shown.substr(std::min<std::size_t>(1, shown.size())));
        if (cell->PropInfo() && amount)
            Tell(PropEnumType(cell->PropInfo()->PropEnum), *amount, form->GetNode()->Name());
    }
}

void Ledger::OnWon(const QelGameSuccessData* level)
{
    if (!level)
        return;
    Tell(Gold, level->Gold, "level");
    TellAll(level->OtherRewards, "level");
    // Each sum so far may stay or grow by this level's extra. With {0}, 100 gold and AdTimes 3 the
    // set becomes {0, 200}. The loop runs over a copy: in the set itself it would also meet the
    // sums that it has just added.
    for (const double before : std::set(mVideoGold))
        mVideoGold.insert(before + level->Gold * (level->AdTimes - 1));
}

// Only the jar knows how much flew out of it for a video; without its form a dialog tells.
void Ledger::OnSold(const QelShopData* item)
{
    // The jar is read at every sale, whatever was sold, so that the next difference starts from
    // the right amount. A jar that falls from 500 to 0 tells 500 gold.
    const int before = std::exchange(mJar, QelPlayerService::Instance().GetProp(PiggyGold));
    if (item)
        mPage += Engine::Format("\nitem {0}", item->InfoId());
    const bool hasFlown = UIExtension::HasUIForm(UIFormId::PiggyGForm);
    if (item && item->InfoId() == QelPiggyService::Instance().Piggy_ads_id && hasFlown)
        Tell(Gold, before - mJar, "piggy");
}

void Ledger::OnChain(bool isTaken)
{
    // By now the chain has moved on, so the gift that was taken is the one remembered in mGift. It
    // has to be told before the new front replaces it.
    if (isTaken && UIExtension::HasUIForm(UIFormId::InfiniteGiftForm))
        TellAll(mGift, "chain");
    const auto& chain = QelInfiniteGiftService::Instance().InfiniteGiftDataList();
    mGift = chain.empty() ? QelRewardDataList() : chain.front().ShowRewardData();
}

void Ledger::OnTasks(bool isNews)
{
    std::set<int> claimed;
    for (const SevenDaysData& task : TaskWeek::Of(QelSevenDaysTaskService::Instance().SevenDaysStorageData())) {
        const int id = task.Info().Id();
        if (!task.IsClaim() || task.IsMilestone())
            continue;
        claimed.insert(id);
        // Only a task that wasn't claimed at the last look is told, so it counts once. Without
        // isNews the claimed ones are just noted.
        if (isNews && !mTasks.contains(id))
            TellAll(task.GetRewardsData(), "task");
    }
    mTasks = claimed;
}

Ledger::Purse Ledger::Owned()
{
    const QelPlayerService& player = QelPlayerService::Instance();
    Purse owned{{Gold, player.GetGold()}, {Diamond, player.GetProp(Diamond)}, {NoAds, player.GetProp(NoAds)}};
    for (const PropEnumType kind : Boosts)
        owned[kind] = player.GetProp(kind) + player.GetPropFreeNum(kind);
    return owned;
}

// The daily challenge pays for a week when that ends, and says so at the next visit.
Ledger::Purse Ledger::Unseen()
{
    Purse unseen;
    for (const QelRewardData& reward : QelDailyDareService::Instance().Unseen()) {
        if (reward.PropInfo())
            unseen[PropEnumType(reward.PropInfo()->PropEnum)] += reward.count;
    }
    return unseen;
}

Ledger::Purse Ledger::Spent()
{
    const QelPropCostData& spent = QelPlayerService::Instance().PropCostData();
    return {{Gold, spent.Cumulative_Gold_Cost}, {Diamond, spent.Cumulative_Diamond_Cost}};
}

int Ledger::Photos()
{
    return int(QelPhotoService::Instance().PhotoAlbumStorageDataList().Count());
}

std::string Ledger::Difference() const
{
    std::string text;
    // These are copies because operator[] adds a zero for a kind that is missing, and the ledger
    // itself is const here.
    Purse before = mOwned, told = mTold, spentBefore = mSpent, spent = Spent();
    // A prize that hasn't been shown yet counts as told. If it already counted so at the last
    // page, its showing mustn't count again: 50 shown minus 50 from mUnseen is 0.
    for (const auto& [kind, amount] : Unseen())
        told[kind] += amount;
    for (const auto& [kind, amount] : mUnseen)
        told[kind] -= amount;
    for (const auto& [kind, now] : Owned()) {
        // From 100 gold with 30 told and 20 spent, 110 are expected; with 110 in the purse, more
        // is 0.
        const double more = now - (before[kind] + told[kind] - (spent[kind] - spentBefore[kind]));
        // At 2,000,000 gold the margin is 3. The other kinds get 0.5, so a single one too many is
        // noticed.
        const double inexact = kind == Gold ? 1 + now / 1e6 : 0.5; // gold has fractions
        const auto isPaid = [&](double gold) { return std::abs(more - gold) < inexact; };
        if (kind == Gold ? std::ranges::none_of(mVideoGold, isPaid) : !isPaid(0))
            text += Engine::Format(" {0} {1}, which is {2} more than told;", now, Engine::NameOf(kind), more);
    }
    if (const int lost = mPhotos - Photos(); lost > 0)
        text += Engine::Format(" {0} photographs are lost;", lost);
    return text.empty() ? text : text + mPage;
}

void Ledger::TurnPage()
{
    mOwned = mLatest = Owned();
    mSpent = Spent();
    mUnseen = Unseen();
    mPhotos = Photos();
    mTold.clear();
    mPage.clear();
    mJar = QelPlayerService::Instance().GetProp(PiggyGold);
    // Notes the next gift without telling one as taken.
    OnChain(false);
    // 0 is the case without a video and has to stay in the set: without it a plain balance of gold
    // wouldn't pass.
    mVideoGold = {0};
}
