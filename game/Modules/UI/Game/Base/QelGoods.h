#pragma once

#include "engine/draw/Material.h"
#include "game/Modules/UI/Game/Base/QelItem.h"

namespace Engine {
class Image;
}

namespace Lumara {

// A good: carried from shelf to shelf by the finger until three alike stand together.
//
// It is picked up by the touch, follows the finger, and goes into the nearest free slot of the shelf under the finger,
// or back home. One at a time: QelGameService::current.
class QelGoods : public QelItem, public Engine::DragHandler
{
public:
    int BaseIndex() const override;
    void SetBaseIndex(int code) override;
    // Shows the parcel of its family instead of itself. It merges with its like all the same.
    bool IsDisguise() const { return mIsDisguise; }

    void Init(int code, QelBaseShelve* shelf, int positionId, Engine::Vec2 home, bool isBack) override;
    void Remove(bool isShowEffect) override;
    // It leaves together with its two neighbours: the three meet in the middle of their row, and pop as one.
    void Merge();

    // Every frame while it is held.
    void Hover(Engine::Vec2 finger);
    // Home at once, whatever the finger does.
    void PutBack();
    // The magic has arrived: it turns into the kind that it was given, and can be touched again.
    void MagicEffect();
    // Glows twice, as a hint.
    void OperationPrompts();

    void OnCreated() override;
    void OnPooled() override;
    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;

private:
    struct Target
    {
        QelBaseShelve* shelf = nullptr;
        int slot = -1;
    };

    bool IsHeld() const;
    bool CanMove() const;
    void PickUp(Engine::Vec2 finger);
    void Follow(Engine::Vec2 finger);
    void PutDown();
    void GoHome();
    void Land();
    Target FindTarget(Engine::Vec2 finger) const;
    void Mark(const Target& target);
    void Lift(bool isLifted);
    void Rest();
    void Leave();
    void SetBody();
    void StopGlow();
    void ShowRow() override;

    Engine::Image* mBody = nullptr;
    Engine::Image* mShadow = nullptr;
    Engine::Node* mMagicEffect = nullptr;
    Engine::MaterialPtr mBodyMaterial; // its own, for its glow and its row
    Engine::Vec2 mShadowPlace;
    Engine::Ref<QelBaseShelve> mMarked; // shows where it would land
    bool mIsDisguise = false, mIsDragging = false;
};

}
