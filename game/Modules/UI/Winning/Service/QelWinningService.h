#pragma once

#include "engine/base/Delegate.h"
#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Winning/Data/OutPropData.h"
#include "game/Modules/UI/Winning/Data/QelWinningData.h"

#include <array>
#include <string>

namespace Lumara {

// The win streak, and the rocket and the clock that players take along into a level. Both are for photographs of the
// album only, and open with the player's level. Every level that players ask for begins here, as they may choose their
// boosts first.
class QelWinningService : public Qel::QelInstance<QelWinningService>
{
public:
    static constexpr const char* mWinningSaveDataKey = "QelWinningDataKey";
    static constexpr int MaxWinningNum = 5;
    // Icons of the streaks from 1 on, in the atlas "Common".
    static constexpr std::array<const char*, MaxWinningNum> imgListByNum = {
        "ui_Common_icon_19", "ui_Common_icon_20", "ui_Common_icon_21", "ui_Common_icon_22", "ui_Common_icon_23"};

    // Lets the player choose boosts where that is open; otherwise begins the level at once, then runs the callback.
    void IsOpenOutPropFormByBtn(const OutPropData& data, const Engine::Action& callback = {});
    bool Play() const; // begins the level that was asked for; false when there is none
    void SetOutPropData(const OutPropData& data) { OPData = data; }
    const OutPropData& GetOutPropData() const { return OPData; }

    // --- The streak that counts for this level: so many rockets and clocks stand on the board
    int GetWinningDataNum() const;
    void CalculateWinningNum(bool isVictoried); // after each level of the album; only a full win keeps it

    // --- What is taken along
    bool GetWinningIsSelectedR() const { return IsBoostable() && winningData.isRocketSelected; }
    bool GetWinningIsSelectedC() const { return IsBoostable() && winningData.isClockSelected; }
    void SetWinningIsSelectedR(bool isSelected);
    void SetWinningIsSelectedC(bool isSelected);
    void UseBoost(PropEnumType boost); // it sets off on a board; one of the player's own is spent
    // Both boosts came from an advertisement: they cost nothing, and the rocket scores more.
    bool GetIsVideoReward() const { return isVideoReward; }
    void SetIsVideoReward(bool isReward);
    static void GiveBoosts(); // one of each, for whoever has begun before his advertisement counted

    // --- What is open, and what is still to be explained
    bool IsUnLockOutProp() const;
    bool IsStartWinning() const;
    int GetOutGameUnlockLv() const; // 0 when there is none
    int GetWinningUnlockLv() const;
    bool IsShowGuide() const { return winningData.isOutGuide && IsUnLockOutProp(); }
    void SetShowGuide(bool isDue);
    bool IsShowWinningTip() const { return winningData.isWinningTipG && IsStartWinning(); }
    void SetIsShowWinningTip(bool isDue);

    void SaveData();
    void ResetData(); // back to what is stored
    void InitData() override;

private:
    bool IsMain() const; // a photograph of the album
    bool IsBoostable() const { return IsMain() && IsUnLockOutProp(); }

    QelWinningData winningData;
    OutPropData OPData;
    bool isVideoReward = false;
};

}
