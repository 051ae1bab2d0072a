#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Sprite.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Component.h"
#include "game/Modules/UI/Game/Base/QelPoolPropManager.h"

namespace Engine {
class CanvasGroup;
}

namespace Lumara {

class QelBaseShelve;

// Whatever stands in a slot of a shelf: a good, a rocket or a clock.
class QelItem : public Engine::Component, public Engine::PressHandler, public Pooled
{
public:
    // The kind of a good, counted from 1; the slot code of a rocket or clock.
    int Index() const { return mIndex; }
    // The slot code; see SlotCode.h.
    virtual int BaseIndex() const { return mIndex; }
    virtual void SetBaseIndex(int code) { mIndex = code; }

    int Position() const { return mPosition; } // its slot
    bool IsBack() const { return mIsBack; }    // in the row behind: pale, and out of reach
    QelBaseShelve* Container() const { return mContainer; }
    Engine::Vec2 BaseAnchoredPosition() const { return mHome; } // its place in the row

    // Already taken by a merge, a prop or a rocket: nothing else may touch or count it.
    bool IsUsed() const { return mIsUsed; }
    void SetIsUsed(bool isUsed) { mIsUsed = isUsed; }
    // On its way into its slot, or turning into another kind. It can be touched, but merges only after that.
    bool IsMoving() const { return mIsMoving; }

    // Stands it into a row of a shelf.
    virtual void Init(int code, QelBaseShelve* shelf, int positionId, Engine::Vec2 home, bool isBack);
    // Changes shelf or slot in the front row; where it is on the screen stays for the moment.
    void MoveInto(QelBaseShelve* shelf, int positionId, Engine::Vec2 home);

    void SetFront();        // from the back row into the front row
    void BackFrontEffect(); // blinks on its arrival there
    void Bounce(float delay);
    // It leaves the board, and its slot.
    virtual void Remove(bool isShowEffect) = 0;

    void OnCreated() override;
    void OnPooled() override;

protected:
    // Behind, a piece is so pale that the wood shines through: it can be read, but nobody takes it for one in front.
    static constexpr Engine::Color Behind{1, 0.88f, 0.78f, 0.5f};
    virtual void ShowRow() = 0; // bright in front, pale behind
    // Pops, and scatters small copies of a picture, if there is one.
    void ShowEliminate(const Engine::SpritePtr& crumbs = {}, float scale = 1) const;
    bool IsInReach() const; // of a finger that holds nothing yet

    int mIndex = 0;
    bool mIsMoving = false;
    Engine::CanvasGroup* mCanvasGroup = nullptr;

private:
    Engine::Ref<QelBaseShelve> mContainer;
    Engine::Vec2 mHome;
    int mPosition = 0;
    bool mIsUsed = false, mIsBack = false;
};

}
