/*
 * Shows a row or ring of cards around the fractional index `current`, the card nearest to it being
 * the top one. Drags, taps, the timer and BringUp change `current`, directly or by a glide, and
 * Refresh then bounds it, places, orders and fades the cards and announces a new top. Cards taken
 * away can wait in `cache` for the next Spawn. Between Move and the end of MoveBack, mDisableDrag
 * stops all of this, so that the top card can be shown alone.
 */
#include "framework/Toolbox/UI/QelCardView.h"

#include "engine/draw/Canvas.h"
#include "engine/input/Button.h"
#include "engine/motion/NodeTweens.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

namespace Qel {

using Engine::Node;
using Engine::Vec2;

static const Engine::RegisteredComponent<QelCardView> sRegistered("QelCardView");

constexpr float GlideSeconds = 0.2f;
constexpr double SecondsToNext = 5;

// Undoes an earlier use: a card from the cache is inactive and may be moved or shrunk, and LayOut
// sets the scale only with m_IsScale.
static void PlaceAnew(Node* node)
{
    if (!node)
        return;
    node->SetLocalPosition({});
    node->SetScale(1);
    node->SetRotation({});
    node->SetActive(true);
}

// --- The cards

void QelCardView::OnCreated()
{
    if (mTemplate)
        mTemplate->SetActive(false);
}

void QelCardView::OnStarted()
{
    // Without cards of its own the view still shows what it will look like.
    if (cards.empty()) {
        for (const char* name : {"Test-0", "Test-1", "Test-2"})
            Spawn(name);
    }
    Refresh();
}

// Takes the card that was put away last, or else clones the template; without either the result is
// null. The card lies at position zero until the next Refresh places it.
Node* QelCardView::Spawn(const std::string& name)
{
    Card card;
    if (!cache.empty()) {
        card = cache.back();
        cache.pop_back();
    }
    if (!card.root && mTemplate)
        card.root = mTemplate->Clone(GetNode());
    if (!card.root)
        return nullptr;
    if (!card.page && pageTemplate)
        card.page = pageTemplate->Clone(pageTemplate->Parent());
    card.root->SetName(name);
    PlaceAnew(card.root);
    PlaceAnew(card.page);
    cards.push_back(card);
    return card.root;
}

void QelCardView::Remove(const std::string& name)
{
    const int index = IndexOf(name);
    if (index < 0)
        return;
    mGlide.Kill();
    // With the top at 3, removing card 1 leaves the top card at index 2, and `current` has to
    // follow from 3 to 2.
    if (index < TopIndex())
        --current; // the same card stays on top
    PutAway(cards[std::size_t(index)]);
    cards.erase(cards.begin() + index);
    ResetAutoChangeTime();
    Refresh();
}

// Its page stays where it is, and is taken again with the card.
void QelCardView::PutAway(const Card& card)
{
    if (!card.root)
        return;
    card.root->SetActive(false);
    // Keeps it before the last places, which Order hands out to the cards in use.
    card.root->SetAsFirstSibling();
    cache.push_back(card);
    // Forgotten, so that the same node is announced again when it returns to the top.
    if (top.Get() == card.root.Get())
        top = mTold = nullptr;
}

void QelCardView::ClearToCache()
{
    mGlide.Kill();
    for (const Card& card : std::exchange(cards, {}))
        PutAway(card);
}

void QelCardView::Clear()
{
    mGlide.Kill();
    // The parent of the pages outlives the cards, so what Move has hidden must be shown again
    // here.
    if (mDisableDrag)
        ShowOthers(true);
    for (const Card& card : std::exchange(cards, {})) {
        for (Node* node : {card.root.Get(), card.page.Get()}) {
            if (node)
                node->Destroy();
        }
    }
    mDisableDrag = draging = false;
}

int QelCardView::IndexOf(const std::string& name) const
{
    for (int i = 0; i < Count(); ++i) {
        const Node* card = cards[std::size_t(i)].root;
        if (card && card->Name() == name)
            return i;
    }
    return -1;
}

int QelCardView::TopIndex() const
{
    for (int i = 0; i < Count(); ++i) {
        if (top && cards[std::size_t(i)].root.Get() == top.Get())
            return i;
    }
    return -1;
}

Node* QelCardView::GetCardByName(const std::string& name) const
{
    const int index = IndexOf(name);
    return index < 0 ? nullptr : cards[std::size_t(index)].root.Get();
}

Node* QelCardView::SetCardName(int index, const std::string& name)
{
    Node* card = index >= 0 && index < Count() ? cards[std::size_t(index)].root.Get() : nullptr;
    if (card)
        card->SetName(name);
    return card;
}

// --- Where they lie

void QelCardView::BringUp(const std::string& name)
{
    const int index = IndexOf(name);
    if (index < 0)
        return;
    mGlide.Kill();
    current = float(index);
    Refresh();
}

void QelCardView::Refresh(bool isInvoke)
{
    if (mDisableDrag || cards.empty())
        return;
    Bound();
    LayOut();
    Order();
    if (m_ChangeAlpha)
        Fade();
    if (!isInvoke || !top || top.Get() == mTold.Get())
        return;
    // Set before the call, so that a Refresh from inside the handler doesn't tell it of the same
    // card again.
    mTold = top;
    onTopChanged(top, TopIndex());
}

void QelCardView::Bound()
{
    const float count = float(Count());
    if (!IsRing())
        current = std::clamp(current, 0.0f, count - 1);
    else if (current >= count || current < -1)
        current -= std::floor(current / count) * count;
}

// From the top, to the right. In a ring some lie to the right and the rest to the left.
float QelCardView::DistanceOf(int index) const
{
    float distance = float(index) - current;
    if (!IsRing())
        return distance;
    // Of five cards with `current` at 0, one may lie to the right: card 1 is at 1, and cards 2, 3
    // and 4 are at -3, -2 and -1. Both corrections can apply in turn: with `current` at 2.5, card
    // 1 goes from -1.5 to 3.5 and back.
    const float count = float(Count()), mostToRight = std::max(float(Count() / 2 - 1), 1.0f);
    if (distance < -mostToRight)
        distance += count;
    if (distance > mostToRight)
        distance -= count;
    return distance;
}

float QelCardView::ScaleAt(float distance) const
{
    if (!m_IsScale)
        return 1;
    const float way = std::abs(distance);
    // Without the curve and with m_ReduceScale at 0.2, a card two steps away gets 0.6. The clamp
    // keeps cards beyond five steps at 0 instead of a negative scale.
    return m_UseCurve ? ScaleCurve.At(way) : std::clamp(1 - way * m_ReduceScale, 0.0f, 1.0f);
}

Vec2 QelCardView::PlaceAt(float distance) const
{
    // The curve is read for the bare distance and the sign put back, so both sides mirror each
    // other. At 0 it isn't read, which leaves the top card in the middle whatever the curve holds
    // there.
    if (!m_UseCurve || distance == 0)
        return offset * distance;
    return offset * std::copysign(PosCurve.At(std::abs(distance)), distance);
}

void QelCardView::LayOut()
{
    for (int i = 0; i < Count(); ++i) {
        Node* card = cards[std::size_t(i)].root;
        if (!card)
            continue;
        const float distance = DistanceOf(i);
        // Exactly half way between two cards neither qualifies, and the earlier top stays.
        const bool isTop = std::abs(distance) < 0.5f;
        if (isTop)
            top = card;
        if (m_IsScale)
            card->SetScale(ScaleAt(distance));
        card->SetAnchoredPosition(PlaceAt(distance));
        for (Engine::Button* button : card->GetAllInChildren<Engine::Button>(true)) {
            if (button->IsInteractable())
                button->SetIsEnabled(isTop); // a tap on the others is meant for the card
        }
    }
}

// The farther from the top, the further back.
void QelCardView::Order()
{
    std::vector<std::pair<float, Node*>> order;
    for (int i = 0; i < Count(); ++i) {
        if (Node* card = cards[std::size_t(i)].root)
            order.emplace_back(-std::abs(DistanceOf(i)), card);
    }
    std::stable_sort(order.begin(), order.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    // Other children keep the places before the cards. With five children and three cards these
    // are 2, 3 and 4, and the top card, sorted last, gets 4.
    int place = GetNode()->ChildCount() - int(order.size());
    for (const auto& [distance, card] : order)
        card->SetSiblingIndex(place++);
}

void QelCardView::Fade()
{
    const int onTop = TopIndex();
    for (int i = 0; i < Count() && onTop >= 0; ++i) {
        // Counted by index: with the third of five on top, the alphas are 0.5, 0.7, 1, 0.7 and
        // 0.5.
        const int steps = std::abs(i - onTop);
        if (Node* card = cards[std::size_t(i)].root)
            card->GetOrAdd<Engine::CanvasGroup>()->SetAlpha(steps == 0 ? 1 : steps == 1 ? 0.7f : 0.5f);
    }
}

// --- Under the finger

void QelCardView::OnDrag(const Engine::PointerEvent& event)
{
    if (mDisableDrag)
        return;
    mGlide.Kill();
    draging = true;
    ResetAutoChangeTime();
    current -= mMoveSpeed * event.delta.x;
    Refresh();
}

void QelCardView::OnEndDrag(const Engine::PointerEvent&)
{
    // Comes before the check, or a Move during the drag would leave the flag set.
    draging = false;
    if (mDisableDrag)
        return;
    GoTo(std::nearbyint(current), true);
    ResetAutoChangeTime();
}

void QelCardView::OnPointerClick(const Engine::PointerEvent& event)
{
    const Node* hit = event.hit;
    if (draging || mDisableDrag || !hit)
        return;
    for (int i = 0; i < Count(); ++i) {
        const Node* card = cards[std::size_t(i)].root;
        if (!card || !hit->IsBelow(card))
            continue;
        if (card != top.Get()) {
            // Goes the way the card lies: in a ring of five with `current` at 0, the last card is
            // at -1, so the target is -1 and not 4.
            GoTo(current + DistanceOf(i), false);
            ResetAutoChangeTime();
        }
        return;
    }
}

// --- By itself

void QelCardView::GoTo(float target, bool tellsOnTheWay)
{
    mGlide.Kill();
    if (target == current)
        return;
    // With tellsOnTheWay false, the cards that pass the top during the glide aren't announced.
    const auto place = [this, tellsOnTheWay](float value) {
        current = value;
        Refresh(tellsOnTheWay);
    };
    mGlide = Engine::Tween::FloatTo(
        this, [this] { return current; }, place, target, GlideSeconds);
    mGlide.OnComplete({this, [this] { Refresh(); }});
}

void QelCardView::ResetAutoChangeTime()
{
    lastAutoChangeTime = Engine::Clock::RealTime();
}

void QelCardView::OnFrame()
{
    if (m_AutoChangeTop && !draging && !mDisableDrag && top &&
        Engine::Clock::RealTime() - lastAutoChangeTime > SecondsToNext)
        ChangeTop();
}

// To and fro between the first and the last.
void QelCardView::ChangeTop()
{
    // Done even when there is nothing to change, so that the next try waits the full time again.
    ResetAutoChangeTime();
    const int index = TopIndex(), last = Count() - 1;
    if (last < 1 || index < 0)
        return;
    // The direction turns only at the ends, so three cards come up as 0, 1, 2, 1, 0.
    if (index == 0 || index == last)
        autoChangeDirRight = index == 0;
    GoTo(current + DistanceOf(index + (autoChangeDirRight ? 1 : -1)), true);
}

void QelCardView::ShowOthers(bool isShown)
{
    for (const Card& card : cards) {
        if (card.root && card.root.Get() != top.Get())
            card.root->SetActive(isShown);
    }
    if (pageTemplate && pageTemplate->Parent())
        pageTemplate->Parent()->SetActive(isShown);
}

void QelCardView::Move(Vec2 point, float scale, float duration)
{
    if (!top)
        return;
    // mDisableDrag stops Refresh but not a running glide, which would go on shifting `current` and
    // with it the place that MoveBack aims at.
    mGlide.Kill();
    ShowOthers(false);
    mDisableDrag = true;
    Engine::Tween::KillAll(top);
    Engine::MoveTo(top, point, duration).SetEase(Engine::Ease::Linear);
    Engine::ScaleTo(top, scale, duration).SetEase(Engine::Ease::Linear);
}

void QelCardView::MoveBack(float duration)
{
    if (!top || !mDisableDrag)
        return;
    // Aims where LayOut would put the card, so that the closing Refresh makes no jump. The others
    // appear and the view unlocks only when the scaling has ended.
    const float distance = DistanceOf(TopIndex());
    Engine::Tween::KillAll(top);
    Engine::AnchoredMoveTo(top, PlaceAt(distance), duration).SetEase(Engine::Ease::Linear);
    Engine::ScaleTo(top, ScaleAt(distance), duration).SetEase(Engine::Ease::Linear).OnComplete({this, [this] {
                                                                                                    ShowOthers(true);
                                                                                                    mDisableDrag =
                                                                                                        false;
                                                                                                    Refresh();
                                                                                                }});
}

}
