#pragma once

#include "engine/scene/Node.h"

namespace Engine {

// The one tree of nodes that is alive, and the steps of a frame over it.
class Scene
{
public:
    // The interface root: its rectangle is the canvas, its origin the middle of the screen.
    static Node& Root();

    // Patterns for copies (layouts, pool templates) live here, outside the scene; their components run no hooks.
    static Node* CreateTemplate(std::string name);

    static Node* Find(std::string_view path) { return Root().Find(path); }
    template <class T>
    static T* Find()
    {
        return Root().GetInChildren<T>(true);
    }

    // The canvas is 1080 units wide or 1920 high, whichever is the shorter fit for the window, and grows the other way.
    static Vec2 CanvasSize();
    static void SetCanvasSize(Vec2 size);

    // --- The main loop's part, in the order of a frame
    static void Start(); // started hooks that are due
    static void Frame();
    static void LateFrame();
    static void Purge(); // what was destroyed leaves now
    static void Pause(bool isPaused);
    static void Quit();
    static void ResolveLayouts(); // before drawing

    // What changes while one of these lives may be drawn a moment later: things that breathe or sway for ever, which
    // nobody waits for.
    class Unhurried
    {
    public:
        explicit Unhurried(bool isUnhurried = true) : mBefore(sIsUnhurried) { sIsUnhurried = mBefore || isUnhurried; }
        ~Unhurried() { sIsUnhurried = mBefore; }
        Unhurried(const Unhurried&) = delete;

    private:
        bool mBefore;
    };

    // --- For drawing: what changed since it last asked
    static bool TakeOrderChanged();
    static void MarkOrderChanged()
    {
        sIsOrderChanged = true;
        MarkHurry();
    }
    static bool TakeHurry(); // whether any of it has to be seen at once
    static void MarkHurry() { sIsHurried = sIsHurried || !sIsUnhurried; }
    static const std::vector<Node*>& MovedNodes() { return sMoved; }
    static void ClearMoved();

private:
    friend class Node;
    friend class Component;

    static void Enlist(Component* component);
    static void Dismiss(Component* component);
    static void Discard(Node* node);
    static void Discard(Component* component);
    static void Forget(const Node* node);

    static bool HasLayoutsDue() { return sLayoutsDue > 0; }
    static void LayoutDue(const Node* node, bool isDue);

    static int sLayoutsDue;
    static bool sIsOrderChanged, sIsHurried, sIsUnhurried;
    static std::vector<Node*> sMoved;
};

}
