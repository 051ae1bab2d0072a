#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/AdActivity/Data/QelAdActivityData.h"
#include "game/Modules/UI/Common/View/RewardRow.h"

#include <optional>

namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

// A step of the ladder: what it brings, its points, and the videos that it takes.
class QelAdActivityCell : public Qel::WithChildren<Engine::Component>
{
public:
    // The owner is the name by which the pictures are given back.
    void SetData(const QelAdActivityData& step, const std::string& owner);
    void ShowVideos();

    void OnCreated() override;

private:
    void OnClick_Step();

    std::optional<QelAdActivityData> mData;
    Qel::QelImageList* mBg = nullptr;
    Engine::Node *mImg_Unlock = nullptr, *mVideos = nullptr;
    Qel::QelUILocalization *mTxt_Count = nullptr, *mTxt_Videos = nullptr, *mTxt_deug = nullptr;
    RewardRow mPropList;
};

}
