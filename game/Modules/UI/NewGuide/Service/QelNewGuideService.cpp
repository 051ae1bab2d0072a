/*
 * Keeps the steps of the current guide, helps callers to build them, and remembers which
 * explanations are still due. The steps are held as a delegate, not as a list: ShowNewGuide stores
 * it through SetSteps, AskAgain calls it and puts the answer into userData, and GetUserData hands
 * that out. So a guide can follow things that move, as long as its giver measures them afresh at
 * each call.
 */
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"

#include "engine/input/Pointer.h"
#include "engine/scene/Screen.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"

#include <algorithm>

using Engine::Screen;
using Engine::Vec2;
using Qel::QelDebug;

namespace Lumara {

namespace {

const RegisteredFeature sHomeGuide({.form = UIFormId::MainNGuideForm,
                                    .mayPop = [] { return QelCommonUnlockService::Instance().TryPopNewMainGuide(); }});

}

void QelNewGuideService::ShowNewGuide(Steps steps)
{
    if (UIExtension::HasUIForm(UIFormId::NewGuideForm)) // the last one may be fading
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
    // The steps come before the form, so that GetUserData already has them when the form opens.
    SetSteps(std::move(steps));
    UIExtension::OpenUIForm(UIFormId::NewGuideForm);
}

void QelNewGuideService::End()
{
    // Nothing happens when no guide is open. Otherwise the form is closed for good only once its
    // closing animation has called back.
    if (UGuiForm* guide = UIExtension::GetUIForm(UIFormId::NewGuideForm))
        guide->ShowAniCloseForm([guide] { guide->Close(true); });
}

void QelNewGuideService::SetSteps(Steps steps)
{
    mSteps = std::move(steps);
    AskAgain();
}

bool QelNewGuideService::AskAgain()
{
    // The whole former answer is replaced, so nobody may keep a pointer to a single step beyond
    // this call.
    userData = mSteps();
    return !userData.newGuideDatas.empty();
}

NewGuideData QelNewGuideService::PointAt(const Engine::Node* target, std::string key, GuideIntensity intensity,
                                         TipDir from, const Engine::Node* finger)
{
    constexpr float BelowWords = 24;
    // Both places are measured now and stay as they are in the step. The target must not be null;
    // without a finger node the finger points at the target itself.
    const Engine::Rect hole = target->WorldRect(), tip = finger ? finger->WorldRect() : hole;
    // A finger from the top is set lower by a quarter of the height, but by 24 at most: 15 for a
    // height of 60, 24 for a height of 200. From other sides it stays in the middle.
    const float down = from == TipDir::Top ? std::min(BelowWords, tip.height / 4) : 0;
    NewGuideData step;
    step.holeDatas = {{hole.Center(), hole.Size()}};
    step.txtKey = std::move(key);
    step.tipData = GdTipImgData{TipShape::Finger, from, tip.Center().x, tip.Center().y - down};
    step.tipData->size = tip.Size();
    step.guideIntensity = intensity;
    step.target = target;
    const auto* form = target->GetInParents<UGuiForm>();
    // A target outside any form, or a form without such a node, leaves the words beside the hole.
    if (const Engine::Node* words = form ? form->GetNode()->Find("GuideWords") : nullptr) {
        step.IsCustomizeTipPos = true;
        step.CustomizeTipPos = words->Position();
    }
    return step;
}

bool QelNewGuideService::CanBeTapped(const Engine::Node* node)
{
    // Only the centre is tried, so something that covers just an edge doesn't count. The topmost
    // hit may also be a part of the node, such as the label of a button.
    const auto hits = Engine::Pointer::HitsAt(Screen::FromWorld(node->WorldRect().Center()));
    return !hits.empty() && hits.front().node->IsBelow(node);
}

const NGStepsData& QelNewGuideService::GetUserData() const
{
    // An empty answer is logged but still returned, so the caller has to cope with a list without
    // steps.
    if (userData.newGuideDatas.empty())
        QelDebug::LogW0("NGStepsData userData is null");
    return userData;
}

// --- What is still to be explained

bool QelNewGuideService::GetIsShowMainGuide() const
{
    QelDebug::LogD("NewGuidePlayerData.IsShowMainGuide: {0}", nGPlayerData->IsShowMainGuide);
    return nGPlayerData->IsShowMainGuide;
}

void QelNewGuideService::SetIsShowMainGuide(bool state)
{
    nGPlayerData.Change([state](NewGuidePlayerData& player) { player.IsShowMainGuide = state; });
    QelDebug::LogD("NewGuidePlayerData.IsShowMainGuide: {0}", state);
}

bool QelNewGuideService::GetIsShowGameFailGuided() const
{
    QelDebug::LogD("NewGuidePlayerData.IsShowGameFailGuided: {0}", nGPlayerData->IsShowGameFailGuided);
    return nGPlayerData->IsShowGameFailGuided;
}

void QelNewGuideService::SetIsShowGameFailGuided(bool state)
{
    nGPlayerData.Change([state](NewGuidePlayerData& player) { player.IsShowGameFailGuided = state; });
    QelDebug::LogD("NewGuidePlayerData.IsShowGameFailGuided: {0}", state);
}

// --- Places

Vec2 QelNewGuideService::GetScreenPosByPosition(Vec2 targetPos)
{
    return Screen::FromWorld(targetPos);
}

Vec2 QelNewGuideService::GetUIPositionByScreenPos(Vec2 targetPos, const Engine::Node* parent)
{
    return Screen::ToLocal(*parent, targetPos);
}

// The answer is a distance with a sign, not a yes or no. If a world unit were a pixel on a screen
// 1080 high, a target at 800 with height 100 and a tip of 200 would reach 1150 and give -50; at
// 600 it would reach 950 and give 50.
float QelNewGuideService::IsScreenTopOrBottom(Vec2 targetPos, Vec2 tipSize, Vec2 targetSize)
{
    constexpr float Gap = 50;
    const Vec2 top = GetScreenPosByPosition({targetPos.x, targetPos.y + Gap + targetSize.y + tipSize.y});
    return top.y > Screen::Size().y ? -Gap : Gap;
}

}
