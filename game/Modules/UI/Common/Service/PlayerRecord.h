#pragma once

#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Data/QelUserData.h"

namespace Lumara {

// The player's name or head.
inline constexpr Qel::News<> ProfileChanged{Common_EventId, "Common_RefreshUserInfoData"};

// The player's record as it is stored: who the player is, and since when.
class PlayerRecord
{
public:
    static constexpr const char* mPlayerStorageKey = "QelUserDataKey";

    const QelUserData& UserData() const { return mUserData; }
    void SaveData();

    void SetName(std::string name);
    void SetHead(int index);

    // For whoever knows that the player has come so far, whatever the record says.
    void ReachLevel(int level);

    int GetLoginDays() const;     // whole days since the first start
    int GetLastLoginDays() const; // whole hours since the run before this one began; 0 in the first

protected:
    void InitUserData();

    QelUserData mUserData;

private:
    static QelUserData NewPlayer();
};

}
