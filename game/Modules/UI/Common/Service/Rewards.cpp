/*
 * Gives the player rewards and shows them in a form, at once or after the level, and lets some be
 * earned by a video. Give adds first and shows second, so a form that fails costs the player
 * nothing. Show opens the form, or leaves the rewards with ShownAtHome while a feature is busy. A
 * watched video that brought nothing is noted as a credit in the settings, and ForVideo turns to
 * such a credit before it asks for another video.
 */
#include "game/Modules/UI/Common/Service/Rewards.h"

#include "engine/base/Log.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Factory/QelInstance.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Data/CommonRewardFormData.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

// Videos that were watched and have brought nothing yet.
int VideoCredit()
{
    return QelGameEntryBase::Setting->GetInt("VideoCredit");
}
void AddVideoCredit(int count)
{
    QelGameEntryBase::Setting->SetInt("VideoCredit", VideoCredit() + count);
    QelGameEntryBase::Setting->Save();
}

void Open(const CommonRewardFormData& rewards)
{
    // Stays false for an empty list, for a form that gives no value back and for an error on the
    // way. The callback then runs here, as there is no form to run it.
    bool isOpen = false;
    if (!rewards.RewardList.empty()) {
        Engine::Guarded("rewards",
                        [&] { isOpen = UIExtension::OpenUIForm(UIFormId::CommonRewardForm, rewards).has_value(); });
    }
    if (!isOpen)
        rewards.CallBack();
}

// The store may answer in the middle of a level, which nothing interrupts. What it brought is shown on the way home.
class ShownAtHome : public Qel::QelInstance<ShownAtHome>
{
public:
    void Keep(CommonRewardFormData rewards) { mKept.push_back(std::move(rewards)); }
    void OpenAll()
    {
        // The list is emptied before the first form opens, so rewards that are kept during the
        // loop land in a fresh list and wait for the next onLevelOver.
        for (const CommonRewardFormData& rewards : std::exchange(mKept, {}))
            Open(rewards);
    }

private:
    std::vector<CommonRewardFormData> mKept;
};

const RegisteredFeature sFeature({.form = UIFormId::CommonRewardForm,
                                  .onLevelOver = [] { ShownAtHome::Instance().OpenAll(); }});

}

const QelRewardDataList& Rewards::Of(int rowId)
{
    // Static, because a reference to it is returned.
    static const QelRewardDataList none;
    const QelRewardSerializeData* row = QelCommonService::Instance().RewardSerializeData(rowId);
    return row ? row->mRewardList : none;
}

void Rewards::Give(const QelRewardDataList& rewards, UIFormId source, Engine::Action seen)
{
    Add(rewards, source);
    Show(rewards, source, std::move(seen));
}

void Rewards::Add(const QelRewardDataList& rewards, UIFormId source)
{
    // The step stores the rewards together, and the guard around each one lets the next through
    // when one fails.
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    for (const QelRewardData& reward : rewards)
        Engine::Guarded("reward", [&] { reward.Add(source); });
}

void Rewards::Show(const QelRewardDataList& rewards, UIFormId source, Engine::Action seen)
{
    if (Features::IsAnyBusy())
        ShownAtHome::Instance().Keep({rewards, std::move(seen), source});
    else
        Open({rewards, std::move(seen), source});
}

// --- For a video

void Rewards::ForVideo(int adId, Engine::Delegate<bool()> give, Engine::Delegate<void(bool)> ready)
{
    ForVideo(QelAdService::PlaceOf(adId), std::move(give), std::move(ready));
}

void Rewards::ForVideo(const std::string& place, Engine::Delegate<bool()> give, Engine::Delegate<void(bool)> ready)
{
    if (VideoCredit() > 0) {
        // Reward and credit are stored in one step. With 2 credits, a give that succeeds leaves 1
        // and one that answers false leaves 2; no video is shown either way.
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        if (give())
            AddVideoCredit(-1);
        return;
    }
    // Holds its own copy of give, because this function may have returned long before the video
    // ends. A video without success brings neither reward nor credit.
    const auto onVideo = [give](const Qel::QelAdData& result) {
        if (result.mStatus != Qel::CallBackStatus::CALL_SUCCESS)
            return;
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        if (give())
            return;
        CreditVideo();
        UIExtension::ShowTip("Ad.Credit");
    };
    QelAdService& ads = QelAdService::Instance();
    // Tied to the ad service and not to the form that asked, which may be closed by then.
    ads.CheckAndShowAd(Qel::AdsType::AT_RewardVideo, place, std::move(ready), {&ads, onVideo});
}

void Rewards::CreditVideo()
{
    AddVideoCredit(1);
}

}
