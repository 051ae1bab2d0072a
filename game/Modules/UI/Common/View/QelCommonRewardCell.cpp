/*
 * Pops one won item into view. SetRewardObj stores the item's table row and fills the inner cell,
 * and ShowPlay grows the node after a delay and has the tween's start call ShowEffect.
 * SetRewardObj must come first, because ShowEffect chooses between the two particle nodes by the
 * stored row.
 */
#include "game/Modules/UI/Common/View/QelCommonRewardCell.h"

#include "engine/motion/NodeTweens.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelCommonRewardCell> sRegistered("QelCommonRewardCell");

void QelCommonRewardCell::OnCreated()
{
    E_UI_Prop_1 = Child("E_UI_Prop_1");
    E_UI_Prop_2 = Child("E_UI_Prop_2");
    mCell = Child<QelCommonPropAndAmount>("cell");
}

void QelCommonRewardCell::OnDisabled()
{
    // Also ends a pop that is still waiting out its delay, so that it can't call ShowEffect later.
    Engine::Tween::KillAll(GetNode());
}

void QelCommonRewardCell::SetRewardObj(const QelRewardData* reward, const std::string& symbol, float scale,
                                       bool isNativeSize)
{
    mPropinfo = reward ? reward->PropInfo() : nullptr;
    mCell->SetRewardObj(reward, "QelCommonRewardCell", symbol, scale, isNativeSize, false);
}

void QelCommonRewardCell::ShowPlay(float delay, float scale)
{
    constexpr float Seconds = 0.3f;
    // Cells are used again for the next page, so the sparkles of the last item go out first.
    E_UI_Prop_1->SetActive(false);
    E_UI_Prop_2->SetActive(false);
    Engine::Tween::KillAll(GetNode());
    ScaleTo(GetNode(), scale, Seconds)
        .SetEase(Engine::Ease::OutBack)
        .SetDelay(delay)
        .OnStart({this, &QelCommonRewardCell::ShowEffect});
}

void QelCommonRewardCell::ShowEffect()
{
    // A reward without a table row pops up without sparkles.
    if (!mPropinfo)
        return;
    const bool isFamily = PropEnumType(mPropinfo->PropEnum) == PropEnumType::DevelopingProps;
    Engine::Node* effect = isFamily ? E_UI_Prop_2 : E_UI_Prop_1;
    Qel::UIUtils::SetParticleOrder(GetNode(), effect, 1);
    effect->SetActive(true);
}

}
