#pragma once

#include "game/Modules/UI/Game/Base/QelBaseShelve.h"

namespace Engine {
class Image;
class Text;
}

namespace Lumara {

// A shelf with one slot to take from and never to put into. It closes for good after its last piece.
class QelSingleMoveShelve : public QelBaseShelve
{
public:
    void Init(bool isLock) override;
    void OnCreated() override;
    void OnPooled() override;

protected:
    Engine::Vec2 HomeOf(int) const override { return {0, 15}; }
    virtual void ShowProgress(int rows) { (void)rows; }

private:
    Engine::Task<> UpdateProgress();

    Engine::Image* mLockImg = nullptr; // the shutter
    Engine::Routine mProgress;
};

// The one that stands still. It tells how many rows it has left, as a number and in pips.
class QelSingleShelve : public QelSingleMoveShelve
{
public:
    void OnCreated() override;

protected:
    Engine::Vec2 HomeOf(int) const override { return {0, 48}; }
    void ShowProgress(int rows) override;

private:
    Engine::Node* mTopLayer = nullptr;
    Engine::Text* ProgressNumberText = nullptr;
    Engine::Node* mPips = nullptr;
};

}
