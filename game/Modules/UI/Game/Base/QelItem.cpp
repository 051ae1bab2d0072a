/*
 * Keeps a piece's place on its shelf and plays the small movements that goods, rockets and clocks
 * share. Init stands a piece from the pool in a row, SetFront and BackFrontEffect bring it
 * forward, MoveInto changes its slot, and OnPooled cuts it off from its shelf. The shelf's own map
 * of the front row isn't touched here, so callers must keep it in step.
 */
#include "game/Modules/UI/Game/Base/QelItem.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/QelBaseShelve.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

namespace Lumara {

using Engine::Ease;
using Engine::FadeTo;
using Engine::ScaleTo;
using Engine::Sequence;
using Engine::Vec2;

namespace {

constexpr Vec2 Tall{0.9f, 1.1f}, Flat{1.1f, 0.9f};

}

void QelItem::OnCreated()
{
    mCanvasGroup = GetNode()->GetOrAdd<Engine::CanvasGroup>();
}

void QelItem::OnPooled()
{
    Engine::Tween::KillAll(mCanvasGroup);
    mContainer = nullptr;
    mIsUsed = mIsMoving = false; // or a flight that comes too late takes it from its next place
}

// Meant for a piece that is in front already: the parent becomes the front row, but mIsBack and
// the looks stay as they were.
void QelItem::MoveInto(QelBaseShelve* shelf, int positionId, Vec2 home)
{
    mContainer = shelf;
    mPosition = positionId;
    mHome = home;
    GetNode()->SetParent(shelf->FrontLayer(), Engine::Node::Keep::World);
}

void QelItem::Init(int code, QelBaseShelve* shelf, int positionId, Vec2 home, bool isBack)
{
    SetBaseIndex(code);
    mContainer = shelf;
    mPosition = positionId;
    mHome = home;
    mIsUsed = mIsMoving = false;
    mIsBack = isBack;
    GetNode()->SetParent(isBack ? shelf->BackLayer() : shelf->FrontLayer());
    GetNode()->SetAnchoredPosition(home);
    GetNode()->SetScale(1);
    mCanvasGroup->SetAlpha(1);
    mCanvasGroup->SetBlocksRays(true);
    // Comes after mIsBack is set, because ShowRow chooses the looks by it.
    ShowRow();
}

void QelItem::SetFront()
{
    mIsBack = false;
    GetNode()->SetParent(mContainer->FrontLayer());
    ShowRow();
}

void QelItem::BackFrontEffect()
{
    if (mIsUsed)
        return; // it may be vanishing already
    Engine::Node* node = GetNode();
    Engine::Tween::KillAll(node);
    Engine::Tween::KillAll(mCanvasGroup);
    // Forward from where it stood.
    node->SetAnchoredPosition(mHome + mContainer->BackLayer()->AnchoredPosition() -
                              mContainer->FrontLayer()->AnchoredPosition());
    // With the back row at y 40 and the front row at y 10, the piece starts 30 from its home and
    // slides in.
    Engine::AnchoredMoveTo(node, mHome, 0.15f).SetEase(Ease::OutQuad);
    // Runs beside the slide: both the slide and the fade back in end at 0.15 seconds, and the last
    // squash plays in place.
    Sequence(node)
        .Append(FadeTo(mCanvasGroup, 0, 0.1f))
        .Append(FadeTo(mCanvasGroup, 1, 0.05f))
        .Join(ScaleTo(node, Tall, 0.05f).SetEase(Ease::OutBack))
        .Append(ScaleTo(node, Flat, 0.05f))
        .Append(ScaleTo(node, 1, 0.05f));
}

void QelItem::Bounce(float delay)
{
    Engine::Node* node = GetNode();
    Sequence(node)
        .AppendInterval(delay)
        .Append(ScaleTo(node, Tall, 0.1f))
        .Append(ScaleTo(node, Flat, 0.1f))
        .Append(ScaleTo(node, 1, 0.1f));
}

bool QelItem::IsInReach() const
{
    // While one good is held, current is set, so a second finger can't take anything.
    return !mIsBack && !mIsUsed && mContainer && !mContainer->IsLock() && !QelGameService::Instance().current;
}

void QelItem::ShowEliminate(const Engine::SpritePtr& crumbs, float scale) const
{
    // Half the height above the foot is the middle, taken to the world so that the scale counts.
    const Vec2 middle = GetNode()->ToWorld()({0, GetNode()->Size().y / 2});
    const QelLevels* board = QelGameService::Instance().mLevels;
    // Without a board or an effect the piece simply leaves with no pop.
    Engine::Node* effect = board ? board->Props().ShowEffect("E_Eliminate", middle, 1) : nullptr;
    if (!effect)
        return;
    effect->SetScale(scale);
    effect->Find("Crumbs")->Get<Engine::SpriteRenderer>()->SetSprite(crumbs);
}

}
