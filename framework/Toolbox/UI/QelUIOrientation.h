#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "framework/Definition/Enums.h"

namespace Qel {

// Lets one layout serve a phone that is held upright or across, in the right hand or the left. Its node has two hidden
// patterns beside what is shown, PORTRAIT and LANDSCAPE: a node in them says where the one of the same path goes. Those
// below LEFT and RIGHT in a pattern say where a hand wants it.
//
//     <Node anchor="Fill" with="QelUIOrientation">
//       <Use part="Button" name="Play"/>
//       <Node name="PORTRAIT" anchor="Fill" active="false">
//         <Node name="Play" w="380" h="132" y="-600"/>
//         <Node name="LEFT"><Node name="Play" x="-300" y="-600"/></Node>
//       </Node>
//       <Node name="LANDSCAPE" anchor="Fill" active="false"><Node name="Play" w="300" h="132" x="500"/></Node>
//     </Node>
class QelUIOrientation : public Engine::Component
{
public:
    Orientation GetOrientation() const { return mOrientation; }
    LeftRightHand GetLeftRightHand() const { return mLeftRightHand; }

    // Places, sizes, scales and turns everything as the pattern has it.
    void DoPortrait() { LayOut(Orientation::PORTRAIT); }
    void DoLandscape() { LayOut(Orientation::LANDSCAPE); }
    // The same a frame later, when a screen that is being turned has its new shape; for StartRoutine.
    Engine::Task<> OnPortrait();
    Engine::Task<> OnLandscape();
    void CheckOrientation(); // notes how the screen is held, and moves nothing

    // These only move.
    void DoLeft() { LayOutFor(LeftRightHand::Left); }
    void DoRight() { LayOutFor(LeftRightHand::Right); }
    void CheckLeftRight() { LayOutFor(mLeftRightHand); }

    // Called whenever everything was laid out anew, not for another hand.
    void SetCallBreak(Engine::Action action) { mCallbreak = std::move(action); }
    void DoCallBreak() const { mCallbreak(); }

    void OnCreated() override;
    void OnEnabled() override;

private:
    using Pattern = Engine::OrderedMap<std::string, Engine::Ref<Engine::Node>>;

    static void Collect(const Engine::Node* node, const std::string& path, Pattern& pattern);
    const Pattern& PatternFor(Orientation orientation) const;
    void LayOut(Orientation orientation);
    void LayOutFor(LeftRightHand hand);

    Pattern mPortraitDic, mLandscapeDic; // by path, from the top down
    Orientation mOrientation = Orientation::PORTRAIT;
    LeftRightHand mLeftRightHand = LeftRightHand::Right;
    Engine::Action mCallbreak;
};

}
