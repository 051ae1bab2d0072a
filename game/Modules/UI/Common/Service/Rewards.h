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

    // For a rewarded video, by its row in AdInfo or what the phone's side calls the place. `give` runs once it was
    // watched to the end. The phone may say so when the player has long gone on: so a service gives, and the form that
    // asked only draws, if it is still there. Where nothing can be given any more, as a level that was to go on is over
    // (`give` answers false, or its owner is gone), he has a video to his credit: the next reward comes without one.
    static void ForVideo(int adId, Engine::Delegate<bool()> give, Engine::Delegate<void(bool isReady)> ready = {});
    static void ForVideo(const std::string& place, Engine::Delegate<bool()> give,
                         Engine::Delegate<void(bool isReady)> ready = {});
    static void CreditVideo(); // nothing came of one after all
};

}
