/*
 * Moves the parts of the ranking screen between its states: photograph, ground, lists and the
 * player's own cell each slide to a height worked out from their current sizes. Move remembers the
 * state, so that a resized screen can take the same places again without a slide. Each part goes
 * through Slide, which replaces whatever movement it was still making.
 */
#include "game/Modules/UI/Ranking/View/RankingPanel.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/Screen.h"
#include "framework/UI/QelUGuiFormBase.h"

namespace Lumara {

static const Engine::RegisteredComponent<RankingPanel> sRegistered("RankingPanel");

void RankingPanel::OnCreated()
{
    mPhoto = Child("SlideVideo");
    for (std::size_t page = 0; page < mPhotoNames.size(); ++page)
        mPhotoNames[page] = Child("SlideVideo/Layout/Move" + std::to_string(page) + "/Mask/NameDescribe");
    mGround = Child("Content/Ground");
    mScrollViewBg = Child("Content/mScrollViewBg");
    mBtn_Next = Child("Content/mScrollViewBg/mBtn_Next");
    mMine = Child("Content/PermanentRankingCell");
    Engine::Screen::Resized().Add(this, &RankingPanel::OnResized);
}

void RankingPanel::OnResized()
{
    Move(mState, 0);
}

void RankingPanel::Move(State state, float seconds)
{
    constexpr float Below = 30, CellRest = 20;
    constexpr float MiddleOfSight = 0.42f; // above the panel there is room for the middle of a photograph
    mState = state;
    // Twice the button's height is added so that it leaves the screen too: lists 800 high with a
    // button of 60 go down to -920.
    const float height = mScrollViewBg->Size().y + mBtn_Next->Size().y * 2;
    // Every state but Hidden raises the photograph, by 420 for lists 1000 high.
    Slide(mPhoto, state == State::Hidden ? 0 : mScrollViewBg->Size().y * MiddleOfSight, seconds);
    Slide(mGround, state == State::Hidden ? -mGround->Size().y : 0, seconds); // where the photograph has risen from
    for (Engine::Node* name : mPhotoNames)
        name->SetActive(state == State::Hidden); // else it would lie behind the lists
    // Stricter than the lines above: only Shown brings up the lists.
    Slide(mScrollViewBg, state == State::Shown ? 0 : -height, seconds);
    // The own cell takes the opposite turn and rests at 20 only while the panel is hidden;
    // otherwise one 100 high sinks to -130.
    Slide(mMine, state == State::Hidden ? CellRest : -mMine->Size().y - Below, seconds);
}

void RankingPanel::Slide(Engine::Node* node, float y, float seconds)
{
    Engine::Tween::KillAll(node);
    Engine::Tween way = GetNode()->Get<Qel::QelUGuiFormBase>()->Play(AnchoredMoveYTo(node, y, seconds));
    way.SetEase(Engine::Ease::OutCubic);
    // With no time to take, the node is put at its goal within this call.
    if (seconds <= 0)
        way.Complete();
}

}
