#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"
#include "engine/motion/Curve.h"
#include "engine/time/Tween.h"

#include <vector>

namespace Qel {

// A fan of cards: one on top, the others beside and behind it, smaller and fainter. A finger leafs through them, a tap
// brings one up.
//
//     <Node name="Cards" w="1000" h="500" with="QelCardView" template="Card" offset="180 0" scales="true">
//       <Image name="Card" sprite="Common/panel_card" size="300 400" ray="true"/>
//     </Node>
//
//     for (const Offer& offer : offers)
//         Fill(mCards->Spawn(offer.name), offer);
//     mCards->BringUp(offers.front().name);
//     mCards->onTopChanged.Add(this, &OfferForm::ShowPrice);
class QelCardView : public Engine::Component, public Engine::DragHandler, public Engine::PressHandler
{
public:
    struct Card
    {
        Engine::Ref<Engine::Node> root, page;
    };

    // Another card has come on top: its node, and its place among the cards.
    Engine::Signal<Engine::Node*, int> onTopChanged;

    Engine::Vec2 offset{100, 0}; // from a card to the next
    float mMoveSpeed = 0.01f;    // cards for each unit that the finger goes: 1 / offset lets them stay under it
    bool IfLoop = false;         // after the last comes the first
    bool m_IsScale = false;
    float m_ReduceScale = 0.2f; // for each card further from the top
    bool m_ChangeAlpha = true;
    bool m_AutoChangeTop = false; // shows the next one when nobody has touched them for a while
    // Scale and offset by the distance from the top, where a straight line won't do.
    bool m_UseCurve = false;
    Engine::Curve ScaleCurve, PosCurve;

    // A new card behind the last. They are laid out by the next Refresh() or BringUp().
    Engine::Node* Spawn(const std::string& name);
    void Remove(const std::string& name);
    void Clear();
    void ClearToCache(); // keeps them for later use

    const std::vector<Card>& Cards() const { return cards; }
    Engine::Node* GetCardByName(const std::string& name) const;
    Engine::Node* SetCardName(int index, const std::string& name);
    Engine::Node* GetTop() const { return top; }
    float Current() const { return current; } // which card is on top; fractions lie between two

    void BringUp(const std::string& name);
    void Refresh(bool isInvoke = true);
    void ResetAutoChangeTime();

    // Takes the top card out to a point of the world, alone on the screen, and back again.
    void Move(Engine::Vec2 point, float scale, float duration);
    void MoveBack(float duration);

    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override { ResetAutoChangeTime(); }
    void OnFrame() override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;
    void OnPointerClick(const Engine::PointerEvent& event) override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("template", &QelCardView::mTemplate);
        d.Field("pageTemplate", &QelCardView::pageTemplate);
        d.Field("offset", &QelCardView::offset);
        d.Field("moveSpeed", &QelCardView::mMoveSpeed);
        d.Field("loops", &QelCardView::IfLoop);
        d.Field("scales", &QelCardView::m_IsScale);
        d.Field("reduceScale", &QelCardView::m_ReduceScale);
        d.Field("fades", &QelCardView::m_ChangeAlpha);
        d.Field("changesByItself", &QelCardView::m_AutoChangeTop);
        d.Field("useCurve", &QelCardView::m_UseCurve);
        d.Field("scaleCurve", &QelCardView::ScaleCurve);
        d.Field("posCurve", &QelCardView::PosCurve);
    }

private:
    int Count() const { return int(cards.size()); }
    bool IsRing() const { return IfLoop && cards.size() > 1; }
    int IndexOf(const std::string& name) const;
    int TopIndex() const;

    void Bound();
    float DistanceOf(int index) const;
    float ScaleAt(float distance) const;
    Engine::Vec2 PlaceAt(float distance) const;
    void LayOut();
    void Order();
    void Fade();

    void GoTo(float target, bool tellsOnTheWay);
    void ChangeTop();
    void ShowOthers(bool isShown);
    void PutAway(const Card& card);

    Engine::Ref<Engine::Node> mTemplate, pageTemplate;
    std::vector<Card> cards, cache;
    Engine::Ref<Engine::Node> top, mTold; // mTold: the one that onTopChanged has heard of
    float current = 0;

    bool draging = false;
    bool mDisableDrag = false; // the top card is out
    bool autoChangeDirRight = true;
    double lastAutoChangeTime = 0;
    Engine::Tween mGlide;
};

}
