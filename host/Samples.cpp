#include "host/Samples.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Common/Data/CommonRewardFormData.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Data/QelGameSuccessData.h"
#include "game/Modules/UI/Game/View/SettingPopType.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelBubbleData.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"
#include "game/Modules/UI/Shop/Data/ShopInsufficientPropData.h"
#include "game/Modules/UI/Winning/Data/OutPropData.h"
#include "host/Sight.h"
#include "kit/Localization.h"
#include "kit/Tables.h"

#include <map>

namespace Host {

using namespace Lumara;
using Engine::Value;

namespace {

QelPhotoData* Photo()
{
    return QelPhotoService::Instance().GetGuidePhoto();
}

QelRewardDataList Rewards()
{
    QelRewardDataList rewards;
    for (const auto& [prop, count] : {std::pair{20005, 500}, {20006, 20}, {20010, 1}})
        rewards.push_back({prop, count, 0});
    return rewards;
}

Value SeriesWithoutChapters()
{
    for (const QelPhotoSeriesInfo& series : Qel::QelGameEntryBase::DataTable->All<QelPhotoSeriesInfo>()) {
        if (!QelPhotoService::Instance().GetPhotoSeriesMap(series.Id()).empty())
            return &series;
    }
    return {};
}

Value Win()
{
    static QelGameSuccessData win;
    win.Gold = 120;
    win.IsSuccess = true;
    win.RewardProgressType = RewardProgressType::RewardProgressType_THREE;
    win.GameRewards = Rewards();
    win.PhotoDatas = {Photo(), Photo(), Photo(), Photo()};
    return &win;
}

Value Guide()
{
    const auto steps = [] {
        NGStepsData steps;
        for (const Engine::Node* button : Sight::Find("HomeBtn"))
            steps.newGuideDatas = {QelNewGuideService::PointAt(button, "NewGuide_Base1", GuideIntensity::weak)};
        return steps;
    };
    QelNewGuideService::Instance().SetSteps(Engine::Delegate<NGStepsData()>::Unowned(steps));
    return {};
}

const std::map<UIFormId, Value (*)()> Samples = {
    {UIFormId::NewGuideForm, &Guide},
    {UIFormId::MsgTip, [] { return Value(Qel::QelGameEntryBase::Localization->GetString("PopView.SaveFailed.Tips")); }},
    {UIFormId::CommonRewardForm,
     [] {
         return Value(CommonRewardFormData{Rewards(), {}, {}});
     }},
    {UIFormId::CommonRewardPhotoForm, [] { return Value(Photo()); }},
    {UIFormId::PhotoDetailsForm, [] { return Value(Photo()); }},
    {UIFormId::PhotoSeriesListForm, [] { return Value(QelPhotoService::Instance().GetSeriesInfos().front()); }},
    {UIFormId::PhotoThemeListForm, &SeriesWithoutChapters},
    {UIFormId::ElementDevelopUpLevelForm,
     [] { return Value(QelElementDevelopService::Instance().SeriesDataList().front().get()); }},
    {UIFormId::GameBuyPropForm, [] { return Value(PropEnumType::MagicItem); }},
    {UIFormId::GameReviveForm, [] { return Value(GameRestartType::OutSpace); }},
    {UIFormId::GameFailForm, [] { return Value(LevelType::NORMAL); }},
    {UIFormId::GameSuccessForm, &Win},
    {UIFormId::GameSettingPopForm, [] { return Value(SettingPopType::SettingPopType_Quit); }},
    {UIFormId::WinningOutPropForm,
     [] {
         return Value(OutPropData{OutPropOpenWay::Start, Photo()});
     }},
    {UIFormId::SevenDaysTaskBubbleForm,
     [] {
         return Value(QelBubbleData{QelSevenDaysTaskService::Instance().TasksOf(1).at(1), 1});
     }},
    {UIFormId::AdActivityForm,
     [] {
         QelAdActivityService::Instance().ResetData();
         return Value();
     }},
    {UIFormId::AdActivityNoAdsForm,
     [] {
         QelAdActivityService::Instance().ResetData();
         return Value(1601);
     }},
    {UIFormId::GoldGiftForm,
     [] {
         QelGoldGiftService::Instance().CreatGiftData();
         return Value();
     }},
    {UIFormId::ShopInsufficientPropForm,
     [] {
         static ShopInsufficientPropData request{5000, PropEnumType::Gold, {}};
         return Value(&request);
     }},
};

}

Value SampleFor(UIFormId form)
{
    const auto sample = Samples.find(form);
    return sample == Samples.end() ? Value() : sample->second();
}

}
