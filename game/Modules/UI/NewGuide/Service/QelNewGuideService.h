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

    // Shows these steps over whatever is on the screen. They are asked for again when that has changed its shape and
    // moved what they point at; with whoever gives them the guide ends.
    void ShowNewGuide(Steps steps);
    static void End(); // of whatever guide is open

    void SetSteps(Steps steps);
    void PlaceAnew() { userData = mSteps(); }
    // A step that lights one thing up, with a finger on it or on a part of it.
    static NewGuideData PointAt(const Engine::Node* target, std::string key, GuideIntensity intensity,
                                TipDir from = TipDir::Top, const Engine::Node* finger = nullptr);
    bool IsWanted() const { return bool(mSteps); } // somebody still gives steps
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
