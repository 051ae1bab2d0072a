#include "game/Modules/UI/Common/Service/Rewards.h"

#include "engine/base/Log.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Data/CommonRewardFormData.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "kit/Settings.h"

using Qel::QelGameEntryBase;

namespace Lumara {

void Rewards::Give(const List& rewards, UIFormId source, Engine::Action seen)
{
    Add(rewards, source);
    Show(rewards, source, std::move(seen));
}

void Rewards::Add(const List& rewards, UIFormId source)
{
    const Kit::Settings::Step step(*QelGameEntryBase::Setting);
    for (const QelRewardData& reward : rewards)
        Engine::Guarded("reward", [&] { reward.Add(source); });
}

void Rewards::Show(const List& rewards, UIFormId source, Engine::Action seen)
{
    bool isOpen = false;
    if (!rewards.empty()) {
        Engine::Guarded("rewards", [&] {
            isOpen = UIExtension::OpenUIForm(UIFormId::CommonRewardForm, CommonRewardFormData{rewards, seen, source})
                         .has_value();
        });
    }
    if (!isOpen)
        seen();
}

void Rewards::ForVideo(int adId, Engine::Delegate<bool()> isDue, Engine::Action give)
{
    if (!isDue())
        return;
    Engine::Object* const owner = give.Owner();
    const auto onVideo = [isDue, give](const Qel::QelAdData& result) {
        if (result.mStatus != Qel::CallBackStatus::CALL_SUCCESS || !isDue())
            return;
        const Kit::Settings::Step step(*QelGameEntryBase::Setting);
        give();
    };
    QelAdService::Instance().CheckAndShowAd(Qel::AdsType::AT_RewardVideo, adId, {}, {owner, onVideo});
}

}
