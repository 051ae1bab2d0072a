#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/NewGuide/Data/NGStepsData.h"
#include "game/Modules/UI/NewGuide/Data/NewGuidePlayerData.h"

namespace Engine {
class Node;
}

namespace Lumara {

// The next step of the guide that is open, whichever it is.
inline constexpr Qel::News<> GuideStepDue{Guide_EventId, "Guide_RefreshData"};
// The first level's first three goods have met.
inline constexpr Qel::News<> FirstMergeDone{NewGuide_EventId, "NewGuide_OneEvent"};

// Leads new players through their first levels.
class QelNewGuideService : public Qel::QelInstance<QelNewGuideService>
{
public:
    static constexpr const char* mNewGuideKey = "QelNewGuide";

    using Steps = Engine::Delegate<NGStepsData()>;

    // Shows these steps over whatever is on the screen, also while that is still on its way: they are asked for again
    // with each picture, and the light follows. Once there are none, or whoever gives them is gone, the guide ends.
    void ShowNewGuide(Steps steps);
    static void End(); // of whatever guide is open

    void SetSteps(Steps steps);
    bool AskAgain(); // false when there are none any more
    // A step that lights one thing up, with a finger on it or on a part of it. The words stand beside it; layouts where
    // they would lie on others name another place GuideWords.
    static NewGuideData PointAt(const Engine::Node* target, std::string key, GuideIntensity intensity,
                                TipDir from = TipDir::Top, const Engine::Node* finger = nullptr);
    // Nothing lies over it. Ask before a guide that only ends with a tap there, or nobody gets out of it.
    static bool CanBeTapped(const Engine::Node* node);
    const NGStepsData& GetUserData() const;

    // The home page is still to be explained.
    bool GetIsShowMainGuide() const;
    void SetIsShowMainGuide(bool state);
    // So is what to do after a level that wasn't won in full.
    bool GetIsShowGameFailGuided() const;
    void SetIsShowGameFailGuided(bool state);

    // From the world to the screen, and on to a node's own space.
    static Engine::Vec2 GetScreenPosByPosition(Engine::Vec2 targetPos);
    static Engine::Vec2 GetUIPositionByScreenPos(Engine::Vec2 targetPos, const Engine::Node* parent);
    // By how much a tip stands off: upwards, or downwards where it would leave the screen.
    static float IsScreenTopOrBottom(Engine::Vec2 targetPos, Engine::Vec2 tipSize, Engine::Vec2 targetSize);

private:
    Steps mSteps;
    NGStepsData userData;
    Qel::Stored<NewGuidePlayerData> nGPlayerData{mNewGuideKey};
};

}
