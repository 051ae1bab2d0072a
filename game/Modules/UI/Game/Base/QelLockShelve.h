#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/Game/Base/BoardPart.h"
#include "game/Modules/UI/Game/Base/QelPoolPropManager.h"

#include <memory>

namespace Engine {
class Graphic;
class Skeleton;
class Text;
}

namespace Lumara {

class QelBaseShelve;

// A padlock over a shelf. Merges anywhere on the board loosen it step by step; an advertisement opens it at once. As
// long as it hangs there, it takes all touches.
class QelLockShelve : public BoardPart, public Pooled
{
public:
    // After Place.
    void Init(int lockNum, int adSort, QelBaseShelve* shelf);

    // One step; false when it was open already.
    bool UpdateLockNum();
    bool ClearLock();

    void OnCreated() override;
    void OnPooled() override;

private:
    void ShowStage();
    void Open();
    void OnLockClick();
    bool OpenForAd();

    Engine::Graphic* mCover = nullptr; // over the whole shelf; a touch on it asks for the advertisement
    Engine::Node* mMarks = nullptr;
    Engine::Text* lockNumberLabel = nullptr;
    Engine::Skeleton* lockSkeleton = nullptr;
    Engine::Ref<QelBaseShelve> baseShelve;
    int lockNum = 0, currentLockNum = 0, ADSort = 0;
    int StateProgress = 0;                // how far the bow has come out
    std::unique_ptr<Engine::Scope> mLife; // one hanging: an advertisement may end after the level
};

}
