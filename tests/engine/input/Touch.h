/*
 * Sets up a canvas of 1080 by 1920 and plays touches on it frame by frame. Press, Move and Release
 * turn a world point into a screen point, tell Pointer and then run a sixtieth of a second, so a
 * Tap takes two frames. A test that needs several inputs in one frame calls Pointer itself and
 * Update afterwards.
 */
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/time/Clock.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

namespace Engine {

// A canvas to touch, and a finger. Points are world points: the middle of the screen is (0, 0).
class TouchTest : public testing::Test
{
protected:
    TouchTest()
    {
        Scene::SetCanvasSize({1080, 1920});
        mCanvas = Node::Create("Canvas");
        mCanvas->Stretch();
        mCanvas->Add<Canvas>();
        mCanvas->Add<Raycaster>();
        Frames(20); // until it has been seen
    }
    // Pointer's state outlives the fixture, so a finger that is still down is let go before its
    // nodes are destroyed.
    ~TouchTest() override
    {
        Pointer::LoseFocus();
        mCanvas->Destroy();
        Frames(1);
    }

    // Something to hit; its place is given by its centre.
    Node* Area(const std::string& name, Rect place, Node* parent = nullptr)
    {
        Node* node = Node::Create(name, parent ? parent : mCanvas);
        node->SetAnchoredPosition({place.x, place.y});
        node->SetSizeDelta(place.Size());
        // Without this HitsAt would pass the node over.
        node->Add<RawImage>()->SetIsRayTarget(true);
        return node;
    }

    static void Update()
    {
        Clock::Simulate(true);
        Kit::Frame::Run(1 / 60.0f);
    }
    static void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            Update();
    }

    static void Press(Vec2 point)
    {
        Pointer::Press(Screen::FromWorld(point));
        Update();
    }
    static void Move(Vec2 point)
    {
        Pointer::Move(Screen::FromWorld(point));
        Update();
    }
    static void Release(Vec2 point)
    {
        Pointer::Release(Screen::FromWorld(point));
        Update();
    }
    static void Tap(Vec2 point)
    {
        Press(point);
        Release(point);
    }

    Node* mCanvas;
};

}
