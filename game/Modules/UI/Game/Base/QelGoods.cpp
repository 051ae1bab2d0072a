/*
 * Carries a good from shelf to shelf and plays its way off the board. A press makes it
 * QelGameService::current and hangs it under mPickGoods; while it is held, Follow moves it and
 * marks the shelf below. Its release either hands it to that shelf or sends it home, and Land
 * glides it into the slot. Remove and Merge mark it used at once, but the slot is freed and the
 * node pooled only in Leave, after the animation. Node, body, shadow and material have tweens of
 * their own, so stopping one leaves the others running.
 */
#include "game/Modules/UI/Game/Base/QelGoods.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelReviewService.h"
#include "game/Modules/UI/Game/Base/QelBaseShelve.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

namespace Lumara {

using Engine::Ease;
using Engine::Node;
using Engine::PointerEvent;
using Engine::ScaleTo;
using Engine::Tween;
using Engine::Vec2;

namespace {

const Engine::RegisteredComponent<QelGoods> sRegistered("QelGoods");

constexpr const char* GlowName = "_EdgeDampRate";
constexpr float BodyScale = 0.82f, HeldScale = 0.94f; // a good is a little larger than its slot in the atlas
constexpr float BackScale = 0.72f;
constexpr float HeldHeight = 14;                      // above its shadow
constexpr float HopHeight = 34;                       // at its end
constexpr float MergeSeconds = 0.1f;                  // until they meet (merge.score waits), then until they go
constexpr float Squeezed = 26;                        // between three that have met

QelGameService& Game()
{
    return QelGameService::Instance();
}

}

void QelGoods::OnCreated()
{
    QelItem::OnCreated();
    Node* body = GetNode()->Find("Body");
    mBody = body->Get<Engine::Image>();
    mShadow = GetNode()->Find("Shadow")->Get<Engine::Image>();
    mShadowPlace = mShadow->GetNode()->AnchoredPosition();
    mMagicEffect = GetNode()->Find("E_Prop_Hat_2");
    mBodyMaterial = std::make_shared<Engine::Material>("Goods", "Piece");
    mBody->SetMaterial(mBodyMaterial);
}

void QelGoods::OnPooled()
{
    QelItem::OnPooled();
    Tween::KillAll(mMagicEffect);
    mMagicEffect->SetActive(false);
    StopGlow();
    Mark({});
    Rest();
    mIsDragging = false;
    // IsInReach wants current to be empty, so a pooled good left there would block every further
    // press.
    if (Game().current == this)
        Game().current = nullptr;
}

int QelGoods::BaseIndex() const
{
    return SlotCode::OfGood(mIndex, mIsDisguise);
}

void QelGoods::SetBaseIndex(int code)
{
    mIndex = SlotCode::Kind(code);
    mIsDisguise = SlotCode::IsDisguised(code);
}

void QelGoods::Init(int code, QelBaseShelve* shelf, int positionId, Vec2 home, bool isBack)
{
    QelItem::Init(code, shelf, positionId, home, isBack);
    SetBody();
}

void QelGoods::SetBody()
{
    const QelLevels* board = Game().mLevels;
    int id = board ? board->GoodsId(mIndex) : 0;
    // Integer division drops the last digit: 123 becomes 120 and then 130, so all ids from 120 to
    // 129 share the parcel 130.
    if (mIsDisguise)
        id = id / 10 * 10 + 10; // the parcel of its family and star
    const std::string atlas = QelReviewService::Instance().isReview() ? "Common_Icon_A/" : "Common_Icon/";
    const std::string sprite = id > 0 ? atlas + std::to_string(id) : "Common/ic_question";
    mBody->SetSpriteName(sprite);
    mShadow->SetSpriteName(sprite);
    // Overrides the full alpha that QelItem::Init has just set. The same fade brings in the new
    // picture when MagicEffect calls this.
    mCanvasGroup->SetAlpha(0);
    Engine::FadeTo(mCanvasGroup, 1, 0.2f);
}

void QelGoods::ShowRow()
{
    mBodyMaterial->SetColor("_Color", IsBack() ? Behind : Engine::Color{});
    mBody->GetNode()->SetScale(IsBack() ? BackScale : BodyScale);
    mShadow->GetNode()->SetActive(!IsBack());
}

void QelGoods::StopGlow()
{
    // The glow runs on the material, so killing the node's tweens doesn't end it. A stopped tween
    // leaves its last value behind, hence the 0.
    Tween::KillAll(mBodyMaterial.get());
    mBodyMaterial->SetFloat(GlowName, 0);
}

void QelGoods::OperationPrompts()
{
    StopGlow();
    Engine::MaterialTo(mBodyMaterial, GlowName, 10, 1.5f)
        .SetEase(Ease::OutQuad)
        .SetLoops(2, Engine::LoopMode::BackAndForth);
}

// --- Under the finger

bool QelGoods::IsHeld() const
{
    return Game().current == this;
}

// Asked again at each step of a drag, since play may stop, a shuffle may start or a prop may take
// the good while the finger still holds it.
bool QelGoods::CanMove() const
{
    return IsHeld() && !IsBack() && !IsUsed() && Game().IsPlaying() && !Game().IsShuffling();
}

void QelGoods::OnPointerDown(const PointerEvent& event)
{
    QelGameService& game = Game();
    // BeginPlay comes last, so that a press refused for another reason doesn't start play.
    if (!IsInReach() || game.IsShuffling() || !game.BeginPlay())
        return;
    SoundExtension::PlaySound(SoundId::PickUp);
    PickUp(event.worldPoint);
}

void QelGoods::PickUp(Vec2 finger)
{
    // From here until current is cleared, IsInReach refuses every other piece.
    Game().current = this;
    StopGlow();
    // The good may still be landing or bouncing, and those tweens would pull it from the finger.
    // Land clears mIsMoving only when its move completes, so it is cleared by hand here.
    Tween::KillAll(GetNode());
    mIsMoving = mIsDragging = false;
    GetNode()->SetScale(1);
    mCanvasGroup->SetAlpha(1); // it may have been blinking
    GetNode()->SetParent(Game().mPickGoods, Node::Keep::World);
    mCanvasGroup->SetBlocksRays(false);

    // It is under the finger at once, but its picture glides there.
    const Vec2 before = GetNode()->Position();
    Follow(finger);
    // Anchored positions are in the node's own units, so the world distance is divided by its
    // scale. If the node jumped 60 to the right at scale 0.5, the pictures start 120 to the left,
    // which is where they were on the screen. Lift then glides them back, so it has to come after
    // this.
    const Vec2 way = (before - GetNode()->Position()) / GetNode()->WorldScale().x;
    for (Node* picture : {mBody->GetNode(), mShadow->GetNode()})
        picture->SetAnchoredPosition(picture->AnchoredPosition() + way);
    Lift(true);
}

void QelGoods::Follow(Vec2 finger)
{
    // The node's origin is at its foot, so it goes half a height below the finger. A good 100 high
    // at scale 0.5 is set 25 lower, with its middle under the finger.
    GetNode()->SetPosition(finger - Vec2{0, GetNode()->Size().y / 2} * GetNode()->WorldScale());
    Mark(FindTarget(finger));
}

void QelGoods::Hover(Vec2 finger)
{
    if (CanMove())
        Follow(finger);
}

void QelGoods::OnBeginDrag(const PointerEvent&)
{
    // If the good can't move now, this stays false and OnEndDrag puts it back instead of looking
    // for a shelf.
    mIsDragging = CanMove();
}

void QelGoods::OnPointerUp(const PointerEvent&)
{
    // After a real drag the good stays held here, so that OnEndDrag can place it.
    if (IsHeld() && !mIsDragging)
        GoHome(); // only a tap
}

void QelGoods::OnEndDrag(const PointerEvent& event)
{
    if (!IsHeld())
        return;
    if (!CanMove() || !mIsDragging) {
        PutBack(); // the game went on without the finger
        return;
    }
    const Target target = FindTarget(event.worldPoint);
    if (target.slot < 0) {
        SoundExtension::PlaySound(SoundId::PutBack);
        GoHome();
        return;
    }
    SoundExtension::PlaySound(SoundId::PutDown);
    PutDown();
    // The old slot is freed first, while Container() and Position() still name it.
    Container()->RemoveFrontGoods(Position());
    target.shelf->moveGoods(this, target.slot);
    Land();
}

void QelGoods::GoHome()
{
    PutDown();
    // Shelf, slot and home stay the same; this only brings the node back from mPickGoods into the
    // front row. PickUp never took the good out of the shelf's map, so nothing has to be added
    // there.
    MoveInto(Container(), Position(), BaseAnchoredPosition());
    Land();
}

// Undoes what PickUp set, except for the parent: the caller must still move the node out of
// mPickGoods.
void QelGoods::PutDown()
{
    Game().current = nullptr;
    mIsDragging = false;
    mCanvasGroup->SetBlocksRays(true);
    Mark({});
    Lift(false);
}

void QelGoods::PutBack()
{
    // With its shelf gone there is no home, so the good goes to the pool, where OnPooled clears
    // current and the mark.
    if (!Container()) {
        QelPoolPropManager::Instance().DisableObjPooling(GetNode());
        return;
    }
    PutDown();
    MoveInto(Container(), Position(), BaseAnchoredPosition());
    // No glide as in Land: it stands in its slot at once, and mIsMoving stays false.
    GetNode()->SetAnchoredPosition(BaseAnchoredPosition());
    Bounce(0);
}

void QelGoods::Land()
{
    mIsMoving = true;
    Engine::AnchoredMoveTo(GetNode(), BaseAnchoredPosition(), 0.1f).OnComplete({this, [this] {
                                                                                    mIsMoving = false;
                                                                                    Bounce(0);
                                                                                }});
}

// The first shelf under the finger decides, even when it has no room.
QelGoods::Target QelGoods::FindTarget(Vec2 finger) const
{
    if (!Game().mLevels->Shows(finger))
        return {};
    for (const auto& [index, shelf] : Game().mLevels->Containers()) {
        if (!shelf || !shelf->TakesGoods() || !shelf->Has(finger))
            continue;
        const int slot = shelf->GetPosition(shelf->GetNode()->ToLocal(finger));
        // A slot where a piece still stands counts as none. With slot -1 Mark shows no ghost, and
        // OnEndDrag sends the good home.
        return {shelf, slot >= 0 && shelf->GetItem(slot) ? -1 : slot};
    }
    return {};
}

void QelGoods::Mark(const Target& target)
{
    // Only a change of shelf needs this; on the same shelf the call below replaces the ghost.
    if (mMarked && mMarked != target.shelf)
        mMarked->ShowSlot(-1);
    mMarked = target.shelf;
    if (mMarked)
        mMarked->ShowSlot(target.slot, mBody->GetSprite());
}

// Larger and nearer to the eye, with the shadow left below.
void QelGoods::Lift(bool isLifted)
{
    Node* body = mBody->GetNode();
    Node* shadow = mShadow->GetNode();
    Tween::KillAll(body);
    Tween::KillAll(shadow);
    ScaleTo(body, isLifted ? HeldScale : BodyScale, 0.12f).SetEase(Ease::OutBack);
    Engine::AnchoredMoveTo(body, {0, isLifted ? HeldHeight : 0}, 0.12f);
    // A shadow that rests at (2, -4) goes to (6, -12) while the good is lifted.
    Engine::AnchoredMoveTo(shadow, mShadowPlace * (isLifted ? 3.f : 1.f), 0.12f);
}

// The resting state of Lift(false), but at once. Remove leaves the body at HopHeight and Init
// doesn't set its position, so without this a reused good would stand too high.
void QelGoods::Rest()
{
    Node* body = mBody->GetNode();
    Node* shadow = mShadow->GetNode();
    Tween::KillAll(body);
    Tween::KillAll(shadow);
    body->SetScale(BodyScale);
    body->SetAnchoredPosition({});
    shadow->SetAnchoredPosition(mShadowPlace);
}

// --- The end

void QelGoods::Remove(bool isShowEffect)
{
    if (isShowEffect && !IsBack())
        ShowEliminate(mBody->GetSprite());
    StopGlow();
    // Used from the first moment, so nothing takes it a second time while it fades. Its slot stays
    // occupied until Leave.
    SetIsUsed(true);
    Node* node = GetNode();
    Tween::KillAll(node);
    Engine::AnchoredMoveTo(mBody->GetNode(), {0, HopHeight}, 0.2f);
    Engine::Sequence(node)
        .Append(ScaleTo(node, {1.1f, 0.9f}, 0.1f))
        .Append(ScaleTo(node, {1.2f, 1.35f}, 0.1f))
        .Join(Engine::FadeTo(mCanvasGroup, 0, 0.1f).SetEase(Ease::InQuad))
        .OnComplete({this, &QelGoods::Leave});
}

void QelGoods::Merge()
{
    StopGlow();
    SetIsUsed(true);
    Node* node = GetNode();
    Tween::KillAll(node);
    // Slots 0, 1 and 2 give -1, 0 and 1, so the three meet at x -26, 0 and 26, each at its own
    // height. This relies on a row of three slots centred on x 0.
    const int side = Position() - 1;
    const Vec2 middle = BaseAnchoredPosition() * Vec2{0, 1} + Vec2{Squeezed * float(side), 0};
    Engine::Sequence(node)
        .Append(Engine::AnchoredMoveTo(node, middle, MergeSeconds).SetEase(Ease::InQuad))
        .Join(ScaleTo(node, {0.9f, 1.1f}, MergeSeconds).SetEase(Ease::InQuad))
        .AppendCallback({this,
                         [this, side] {
                             // Only the middle one pops, or three effects would lie on one
                             // another.
                             if (side == 0)
                                 ShowEliminate(mBody->GetSprite(), 1.35f);
                         }})
        .Append(ScaleTo(node, {1.3f, 1.3f}, MergeSeconds))
        .Join(Engine::FadeTo(mCanvasGroup, 0, MergeSeconds).SetEase(Ease::InQuad))
        .OnComplete({this, &QelGoods::Leave});
}

void QelGoods::Leave()
{
    // A good in the back row has no entry in the front map, and the shelf itself may be gone by
    // the end of the animation.
    if (!IsBack() && Container())
        Container()->RemoveFrontGoods(Position());
    QelPoolPropManager::Instance().DisableObjPooling(GetNode());
}

void QelGoods::MagicEffect()
{
    Qel::UIUtils::SetParticleOrder(mMagicEffect, Game().mLevels->BaseSortingOrder(), 2);
    mMagicEffect->SetActive(false);
    mMagicEffect->SetActive(true);
    SetIsUsed(false);
    mIsMoving = true; // three that still look different mustn't merge
    // Hung on the effect's node, so that a touch, which kills the good's own tweens, can't cut the
    // change short. The new picture comes after 0.2 seconds, and merging is possible again after
    // 0.5.
    Engine::Sequence effect(mMagicEffect);
    effect.AppendInterval(0.2f)
        .AppendCallback({this, &QelGoods::SetBody})
        .AppendInterval(0.3f)
        .AppendCallback({this, [this] {
                             mMagicEffect->SetActive(false);
                             mIsMoving = false;
                         }});
    effect.SetReal();
}

}
