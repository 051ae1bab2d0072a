/*
 * Turns queued reports of fingers, wheel and focus into events for nodes. The window's calls fill
 * sQueue; Update() first settles what was hidden or covered since the last frame, then gives each
 * input to Handle(), which follows one finger from press to release in sGesture. To find who is
 * hit, the draw list is walked from the top down; the nearest node upwards that listens is the
 * receiver, and Run() calls its handlers. sClicked outlives the gesture, so that a hasty second
 * tap doesn't click what appears where the last clicked node was.
 */
#include "engine/input/Pointer.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/time/Clock.h"

namespace Engine {

namespace {

struct Input
{
    enum Kind
    {
        Press,
        Move,
        Release,
        Wheel,
        LoseFocus
    } kind;
    // For Wheel these are the steps and not a place; LoseFocus has no use for it.
    Vec2 point;
    std::int64_t finger;
};

std::vector<Input> sQueue;

// What is going on between a press and its release.
struct Gesture
{
    std::int64_t finger = 0;
    Vec2 pressPosition;
    // dragged is chosen at the press already, as the node that would take a drag; isDragging tells
    // whether the drag has begun.
    Ref<Node> pressed, dragged, hovered;
    bool isDown = false, isDragging = false, canClick = false;
};

Gesture sGesture;
// Also follows a mouse that isn't pressed, so that the wheel turns what is under it.
Vec2 sPosition;

// The last click, and when what it was for was gone from that place.
struct Clicked
{
    Ref<Node> node;
    Vec2 place;
    bool isThere = false;
    // With -1 the sum in IsForClicked() is -0.7, so on a clock that counts up from 0 no click
    // seems recent.
    double leftAt = -1;
};

Clicked sClicked;

// Whoever sees something new can't hold back a tap sooner.
constexpr double TimeToSee = 0.3;

// --- Who is hit

bool IsNew(const DrawItem& item)
{
    // Needs a raycaster, which CanBeHit() makes sure of before it asks. An item seen since 10.0 is
    // new until 10.3, less the clock's grace.
    return Clock::RealTime() + Clock::Grace < item.raycaster->Get<Raycaster>()->SeenSince() + TimeToSee;
}

// What has faded holds no touches, though its form may still wait for something. What is only coming does.
bool CanBeHit(const DrawItem& item, Vec2 worldPoint)
{
    const Graphic& graphic = *item.graphic;
    return item.raycaster && graphic.IsRayTarget() && graphic.IsAlive() && (item.alpha > 0 || IsNew(item)) &&
           DrawList::ClipRect(item.clip).Has(worldPoint);
}

bool Covers(const Graphic& graphic, Vec2 worldPoint)
{
    const Node& node = *graphic.GetNode();
    const Affine& world = node.ToWorld();
    // Flat in one direction is enough: then no way leads back from a world point to a local one.
    if (world.xx * world.yy == world.xy * world.yx) // shrunk to nothing
        return false;
    return node.GetRect().Has(node.ToLocal(worldPoint)) && graphic.TakesPoint(worldPoint);
}

// A button that gives under the finger, or springs back, must not slip away from a finger on its edge.
struct Giving
{
    Giving(const Node* button, Vec2 worldPoint) : button(button), point(worldPoint)
    {
        if (!button)
            return;
        Vec2 size{1, 1};
        for (const Component* component : button->Components()) {
            if (const auto* handler = dynamic_cast<const PressHandler*>(component))
                size = size * handler->GivenSize();
        }
        // Example: a button reaches 100 from its pivot and has shrunk to 0.9, with the finger 95
        // away. Its local point is 105.6, outside; times 0.9 it is 95, as at full size.
        if (size != Vec2{1, 1} && size.x * size.y != 0)
            point = button->ToWorld()(button->ToLocal(worldPoint) * size);
    }

    const Node* button;
    Vec2 point; // where the finger would be on it
};

template <class F>
void WalkHits(Vec2 position, F visit)
{
    const Vec2 point = Screen::ToWorld(position);
    // The gesture is emptied when the finger goes up, but the button may still spring back; so the
    // last clicked node is looked at too.
    const Giving all[] = {{sGesture.pressed, point}, {sClicked.node, point}};
    const auto pointOn = [&all, point](const Node* node) {
        for (const Giving& giving : all) {
            // For a null button the point is unchanged, so IsBelow() isn't asked about it.
            if (giving.point != point && node->IsBelow(giving.button))
                return giving.point;
        }
        return point;
    };
    const std::vector<DrawItem>& items = DrawList::Items();
    // What is drawn last lies on top, hence the walk from the end.
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        // The clip is tested with the finger's true point and the form with the corrected one. A
        // visit that answers false ends the walk.
        if (CanBeHit(*item, point) && Covers(*item->graphic, pointOn(item->graphic->GetNode())) && !visit(*item))
            return;
    }
}

// The answer points into the draw list, so it must not be kept beyond a change of that list.
const DrawItem* TopmostAt(Vec2 position)
{
    const DrawItem* topmost = nullptr;
    WalkHits(position, [&topmost](const DrawItem& item) {
        topmost = &item;
        return false;
    });
    return topmost;
}

Node* NodeAt(Vec2 position)
{
    const DrawItem* topmost = TopmostAt(position);
    return topmost ? topmost->graphic->GetNode() : nullptr;
}

// --- Who listens

bool Listens(const PressHandler& handler)
{
    return handler.TakesPresses();
}
bool Listens(const DragHandler& handler)
{
    return handler.TakesDrags();
}
bool Listens(const HoverHandler& handler)
{
    return handler.TakesHovers();
}
bool Listens(const WheelHandler&)
{
    return true;
}

template <class Handler>
Handler* Listener(Component* component)
{
    if (!component->IsAlive() || !component->IsEnabled())
        return nullptr;
    // Handlers aren't components themselves, so this casts sideways, to another base of the same
    // object.
    auto* handler = dynamic_cast<Handler*>(component);
    return handler && Listens(*handler) ? handler : nullptr;
}

// Begins at the hit node itself. A null hit gives null, so the answer of NodeAt() can be passed on
// unchecked.
template <class Handler>
Node* Receiver(Node* hit)
{
    for (Node* node = hit; node; node = node->Parent()) {
        for (Component* component : node->Components()) {
            if (Listener<Handler>(component))
                return node;
        }
    }
    return nullptr;
}

// All that listen when the event arrives get it, also when the first of them hides the node or removes the others:
// what is destroyed stays in memory to the end of the frame.
template <class Handler>
bool Call(Node* node, void (Handler::*method)(const PointerEvent&), const PointerEvent& event)
{
    // One list for all calls, as a handler may send events itself; a finger on its way allocates nothing.
    static std::vector<std::pair<Component*, Handler*>> listeners;
    // Entries before this index belong to outer calls that are still running. A nested call adds
    // its own behind them and cuts the list back to where it began.
    const std::size_t first = listeners.size();
    for (Component* component : node->Components()) {
        if (Handler* handler = Listener<Handler>(component))
            listeners.emplace_back(component, handler);
    }
    const std::size_t end = listeners.size();
    for (std::size_t i = first; i < end; ++i) {
        // A copy, since a nested call may grow the list and move its entries while the handler
        // runs.
        const auto [component, handler] = listeners[i];
        Guarded(component->GetType().name, [&, listener = handler] { (listener->*method)(event); });
    }
    listeners.resize(first);
    return end > first;
}

// Reads the gesture as it stands, so the order of changing sGesture and sending decides what
// handlers find in the event.
PointerEvent MakeEvent(PointerKind kind, Node* hit, Vec2 delta = {})
{
    PointerEvent event;
    event.kind = kind;
    event.position = sPosition;
    event.worldPoint = Screen::ToWorld(sPosition);
    event.delta = delta;
    event.pressPosition = sGesture.pressPosition;
    event.pressed = sGesture.pressed;
    event.hit = hit;
    return event;
}

void Send(PointerKind kind, Node* receiver, Node* hit, Vec2 delta = {})
{
    if (receiver)
        Pointer::Run(MakeEvent(kind, hit, delta), receiver);
}

// --- What could be seen

bool IsPale(const DrawItem& item)
{
    return item.alpha < 0.5f;
}

// Notes the moment when a press at the place of the last click would no longer reach the clicked
// node, because it is gone, covered or pale. It does so once for each click; IsForClicked() counts
// from there.
void WatchClicked()
{
    if (!sClicked.isThere)
        return;
    const Node* clicked = sClicked.node;
    const DrawItem* topmost = TopmostAt(sClicked.place);
    if (clicked && topmost && !IsPale(*topmost) && Receiver<PressHandler>(topmost->graphic->GetNode()) == clicked)
        return;
    sClicked.isThere = false;
    sClicked.leftAt = Clock::RealTime();
}

// Hasty fingers tap twice where once is enough.
bool IsForClicked(const Node* pressed, Vec2 place)
{
    constexpr float Near = 60;
    // Example: the clicked node left at 5.0. A tap on another node at 5.2 and 40 units away is
    // taken as meant for the old one; at 5.4, or 70 units away, it counts. Tapping the same node
    // again is always fine.
    return pressed != sClicked.node.Get() && Clock::RealTime() < sClicked.leftAt + TimeToSee &&
           Distance(place, sClicked.place) < Near;
}

bool IsSeen(const DrawItem& item, Vec2 place)
{
    return !IsPale(item) && !IsNew(item) && !IsForClicked(Receiver<PressHandler>(item.graphic->GetNode()), place);
}

// --- The gesture

void Hover(Node* hit)
{
    const Ref<Node> before = sGesture.hovered, now = Receiver<HoverHandler>(hit);
    if (before.Get() == now.Get())
        return;
    // Set before the events go out, so that both handlers run with the new state in place.
    sGesture.hovered = now;
    Send(PointerKind::Exit, before, hit);
    Send(PointerKind::Enter, now, hit);
}

// The pressed node hears that the finger is gone from it; it won't be clicked.
void LetGo(Node* hit)
{
    const Ref<Node> pressed = sGesture.pressed;
    sGesture.canClick = false;
    Send(PointerKind::Up, pressed, hit);
    // Cleared after Up has gone out, so that this event still names the node; later ones, such as
    // BeginDrag, carry none.
    sGesture.pressed = nullptr;
}

void MoveTo(Vec2 position)
{
    const Vec2 delta = position - sPosition;
    sPosition = position;
    // Without a press only the position is kept: nothing hovers under a mouse that is merely
    // moved.
    if (!sGesture.isDown || delta == Vec2())
        return;
    const Ref<Node> hit = NodeAt(position);
    Hover(hit);
    if (!sGesture.dragged)
        return;
    if (!sGesture.isDragging) {
        // Example: moves to 15 and then 25 units from the press. The first sends no drag; the
        // second sends BeginDrag and Drag, both with the last step of 10 as delta.
        if (Distance(position, sGesture.pressPosition) < Pointer::DragStart)
            return;
        sGesture.isDragging = true;
        // A node that takes both the press and the drag keeps its press, and may still be clicked
        // at the end.
        if (sGesture.pressed.Get() != sGesture.dragged.Get())
            LetGo(hit);
        Send(PointerKind::BeginDrag, sGesture.dragged, hit, delta);
    }
    Send(PointerKind::Drag, sGesture.dragged, hit, delta);
}

void End(bool canClick)
{
    const Ref<Node> hit = NodeAt(sPosition);
    const Ref<Node> pressed = sGesture.pressed, dragged = sGesture.isDragging ? sGesture.dragged : Ref<Node>();
    // The finger must come up over something whose receiver is the pressed node; a different child
    // of it will do.
    const bool isClick = canClick && sGesture.canClick && pressed && Receiver<PressHandler>(hit) == pressed.Get();
    // Before any event goes out, so that handlers that ask IsPressed() hear that the finger is up.
    sGesture.isDown = false;
    Send(PointerKind::Up, pressed, hit);
    // Asked anew, as the handlers of Up may have hidden or destroyed the node.
    if (isClick && pressed && pressed->IsActiveInTree()) {
        // Noted before the click is sent, because its handler may well hide the node.
        sClicked = {pressed, sPosition, true};
        Send(PointerKind::Click, pressed, hit);
    }
    Send(PointerKind::EndDrag, dragged, hit);
    Hover(nullptr);
    sGesture = {};
    // Comes last, when the gesture is already empty. It reaches those who got a press but not its
    // Up, such as a Button waiting with SpringBack().
    Pointer::Released()();
}

void Down(const Input& input)
{
    if (sGesture.isDown) {
        if (input.finger != sGesture.finger)
            return;
        End(false); // its release was lost
    }
    sPosition = input.point;
    // Earlier inputs of the same frame may have changed what is there, so this is settled before
    // IsSeen() judges the tap.
    WatchClicked();
    const DrawItem* topmost = TopmostAt(sPosition);
    const Ref<Node> hit = topmost ? topmost->graphic->GetNode() : nullptr;
    sGesture = {};
    sGesture.finger = input.finger;
    sGesture.pressPosition = sPosition;
    sGesture.isDown = true;
    sGesture.pressed = Receiver<PressHandler>(hit);
    // topmost is used here for the last time, before the first event of this press can change what
    // is drawn.
    sGesture.canClick = topmost && IsSeen(*topmost, sPosition);
    sGesture.dragged = Receiver<DragHandler>(hit);
    Hover(hit);
    // Has to follow the setting of canClick: ScrollView::OnDragPossible() may take the click back
    // through DropClick(). There is no kind for this call, so the event says Down.
    if (Node* dragged = sGesture.dragged)
        Call(dragged, &DragHandler::OnDragPossible, MakeEvent(PointerKind::Down, hit));
    Send(PointerKind::Down, sGesture.pressed, hit);
}

// Who was hidden or put back into a pool since the last frame hears the end now.
void LetHiddenGo()
{
    const auto isHidden = [](const Node* node) { return node && !node->IsActiveInTree(); };
    if (isHidden(sGesture.pressed))
        LetGo(nullptr);
    if (!isHidden(sGesture.dragged))
        return;
    const Ref<Node> dragged = sGesture.dragged;
    sGesture.dragged = nullptr;
    // Only a drag that had begun hears of an end; otherwise the node just loses its claim to one.
    if (std::exchange(sGesture.isDragging, false))
        Send(PointerKind::EndDrag, dragged, nullptr);
}

void Turn(Vec2 steps)
{
    const Ref<Node> hit = NodeAt(sPosition);
    PointerEvent event = MakeEvent(PointerKind::Wheel, hit);
    event.wheel = steps;
    if (Node* receiver = Receiver<WheelHandler>(hit))
        Pointer::Run(event, receiver);
}

void Handle(const Input& input)
{
    // While no finger is down, moves of any finger are followed.
    const bool isOurs = !sGesture.isDown || input.finger == sGesture.finger;
    switch (input.kind) {
    case Input::Press:
        return Down(input);
    case Input::Move:
        if (isOurs)
            MoveTo(input.point);
        return;
    case Input::Release:
        if (!isOurs || !sGesture.isDown)
            return;
        // Brings position, hover and drag up to the point of release, so that End() looks for its
        // hit there.
        MoveTo(input.point);
        return End(true);
    case Input::Wheel:
        return Turn(input.point);
    case Input::LoseFocus:
        sClicked = {};
        if (sGesture.isDown)
            End(false);
        return;
    }
}

}

void Pointer::Press(Vec2 position, std::int64_t finger)
{
    sQueue.push_back({Input::Press, position, finger});
}

void Pointer::Move(Vec2 position, std::int64_t finger)
{
    // Screens report a finger more often than a frame is drawn; where it is now is all that counts.
    if (!sQueue.empty() && sQueue.back().kind == Input::Move && sQueue.back().finger == finger)
        sQueue.back().point = position;
    else
        sQueue.push_back({Input::Move, position, finger});
}

void Pointer::Release(Vec2 position, std::int64_t finger)
{
    sQueue.push_back({Input::Release, position, finger});
}

void Pointer::Wheel(Vec2 steps)
{
    sQueue.push_back({Input::Wheel, steps, 0});
}

void Pointer::LoseFocus()
{
    sQueue.push_back({Input::LoseFocus, {}, 0});
}

void Pointer::Update()
{
    LetHiddenGo();
    WatchClicked();
    // Counted by index and copied, since a handler may queue further input and so move the
    // entries. What it adds is handled in this same update.
    for (std::size_t i = 0; i < sQueue.size(); ++i) {
        const Input input = sQueue[i];
        Handle(input);
    }
    sQueue.clear();
    if (sGesture.isDown)
        Scene::MarkHurry(); // who touches the screen looks at it closely
}

Vec2 Pointer::Position()
{
    return sPosition;
}

Vec2 Pointer::WorldPoint()
{
    return Screen::ToWorld(sPosition);
}

bool Pointer::IsPressed()
{
    return sGesture.isDown;
}

std::vector<Pointer::Hit> Pointer::HitsAt(Vec2 position)
{
    std::vector<Hit> hits;
    WalkHits(position, [&hits, position](const DrawItem& item) {
        hits.push_back({item.graphic->GetNode(), item.raycaster, IsSeen(item, position)});
        return true;
    });
    return hits;
}

// The node must not be null; Send() and Turn() see to that for their own calls.
bool Pointer::Run(const PointerEvent& event, Node* node)
{
    switch (event.kind) {
    case PointerKind::Down:
        return Call(node, &PressHandler::OnPointerDown, event);
    case PointerKind::Up:
        return Call(node, &PressHandler::OnPointerUp, event);
    case PointerKind::Click:
        return Call(node, &PressHandler::OnPointerClick, event);
    case PointerKind::BeginDrag:
        return Call(node, &DragHandler::OnBeginDrag, event);
    case PointerKind::Drag:
        return Call(node, &DragHandler::OnDrag, event);
    case PointerKind::EndDrag:
        return Call(node, &DragHandler::OnEndDrag, event);
    case PointerKind::Enter:
        return Call(node, &HoverHandler::OnPointerEnter, event);
    case PointerKind::Exit:
        return Call(node, &HoverHandler::OnPointerExit, event);
    case PointerKind::Wheel:
        return Call(node, &WheelHandler::OnWheel, event);
    }
    return false;
}

void Pointer::DropClick()
{
    // Holds for the present press only, as the next Down() decides afresh.
    sGesture.canClick = false;
}

Signal<>& Pointer::Released()
{
    // Never deleted, so that it is still there for listeners that take themselves off while the
    // program ends.
    static Signal<>& released = *new Signal<>;
    return released;
}

}
