#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/PlayerRecord.h"
#include "game/Modules/UI/Common/Service/PlayerSpending.h"

namespace Lumara {

// There is more or less of something that the player has, the level among them.
inline constexpr Qel::News<PropEnumType> PropChanged{Common_EventId, "Common_RefreshData"};

// What the player owns: gold, diamonds, props, levels. Every change goes through here and is stored before the call
// returns. Amounts never fall below 0. Whoever shows a number hears of a change by PropChanged, in the next frame.
//
//     if (player.CheckIsCost(price, PropEnumType::Diamond))
//         player.AddProp(PropEnumType::Diamond, -price);
class QelPlayerService : public Qel::QelInstance<QelPlayerService>, public PlayerRecord, public PlayerSpending
{
public:
    // Negative amounts are spent, whatever there is. A prop that is used costs a free one as long as there are any.
    // `source` says where the amount comes from; `isPush` false keeps the news back.
    void AddProp(PropEnumType kind, int count, std::string_view source = {}, bool isPush = true);
    void AddProp(PropEnumType kind, float count, std::string_view source = {}, bool isPush = true); // gold only
    // For kinds that somebody else reckons out.
    void SetProp(PropEnumType kind, int value, bool isPush = true);
    void SetProp(PropEnumType kind, float value, bool isPush = true); // gold and power

    int GetProp(PropEnumType kind) const;          // without free ones; 0 for gold and power, which have fractions
    float GetPropByFloat(PropEnumType kind) const; // gold and power
    int GetPropFreeNum(PropEnumType kind) const;
    float GetGold() const { return mUserData.mGold; }
    int GetLevel() const { return mUserData.mLevel; }
    bool CheckIsCost(int demand, PropEnumType kind) const;

    void LevelUp();
    void AddLevelUp(int count); // for developers

    // The player sees the game's second set of contents.
    bool IsB() const;

    void InitData() override;

private:
    void AddGold(float amount);
    void AddDiamond(int count);
    void SetPiggyGold(std::int64_t value);
    void AddNoAds();
    void Finish(PropEnumType kind, bool isPush);

    int mABChangelevel = 0; // from this level on players see the second set of contents
};

}
