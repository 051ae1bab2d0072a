#pragma once

#include "engine/base/Delegate.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

// How the player gets something: it is his first, and shown afterwards. So nobody loses a reward to a form that can't
// open or a game that ends. Write down that it was taken in the same step:
//
//     const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
//     mTasks.Change([&](QelTasks& tasks) { tasks.Claimed.Add(id); });
//     Rewards::Give(task.Reward, UIFormId::SevenDaysTaskForm);
class Rewards
{
public:
    // What a row of CommonRewardInfo holds; empty where there is none.
    static const QelRewardDataList& Of(int rowId);

    // `seen` runs when the player has looked at them, at once where there is nothing to look at.
    static void Give(const QelRewardDataList& rewards, UIFormId source, Engine::Action seen = {});
    // Only gives: whoever calls it shows them later, or in a way of his own.
    static void Add(const QelRewardDataList& rewards, UIFormId source);
    // Only shows what he has already; after the level, if he is playing one.
    static void Show(const QelRewardDataList& rewards, UIFormId source, Engine::Action seen = {});

    // For a rewarded video, by its row in AdInfo. `give` runs once it was watched to the end, if the player still has a
    // right to it then: he may have got it another way meanwhile.
    static void ForVideo(int adId, Engine::Delegate<bool()> isDue, Engine::Action give);
};

}
