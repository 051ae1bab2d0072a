/*
 * Keeps two sums for gold and diamonds, one for the current day and one for good, and reports them
 * to the statistics. InitPropCostData loads them at start; CountGold and CountDiamonds then add to
 * them, and RollDay empties the day's sums once the day in CurrTime is over. Counting puts the
 * data in the settings without saving, so the caller has to save afterwards.
 */
#include "game/Modules/UI/Common/Service/PlayerSpending.h"

#include "engine/base/Format.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Data/NotNegative.h"

using Engine::Format;
using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

template <class T>
void Tell(const char* property, const T& value)
{
    GameEntry::Analytics->UserSetData(property, value, true);
}

}

void PlayerSpending::InitPropCostData()
{
    if (QelGameEntryBase::Setting->HasSetting(mPropCostStorageKey)) {
        mPropCostData = QelGameEntryBase::Setting->GetObject<QelPropCostData>(mPropCostStorageKey);
        // A second start on the same day ends here: it is neither counted nor reported.
        if (!Days::IsOver(mPropCostData.CurrTime))
            return;
        RollDay();
        // Added in 64 bits, so that the sum can't overflow before NotNegative sees it. RollDay
        // leaves this count alone, as it also runs in the middle of a game.
        mPropCostData.User_AddLoginDay = NotNegative(std::int64_t(mPropCostData.User_AddLoginDay) + 1);
    }
    Tell("total_login_count", mPropCostData.User_AddLoginDay);
    KeepPropCost();
}

void PlayerSpending::RollDay()
{
    mPropCostData.Day_Gold_Cost = 0;
    mPropCostData.Day_Diamond_Cost = 0;
    mPropCostData.CurrTime = QelTimeUtils::CurrentTimeMillis();
}

void PlayerSpending::CountGold(float spent)
{
    // The day may end while the game runs, so it is rolled before adding. With 300 spent yesterday
    // and 50 now, the day's sum is 50, while the cumulative one grows from 300 to 350.
    if (Days::IsOver(mPropCostData.CurrTime))
        RollDay();
    mPropCostData.Day_Gold_Cost += spent;
    mPropCostData.Cumulative_Gold_Cost += spent;
    KeepPropCost();
    Tell("total_gold_use", Format("{0}", mPropCostData.Cumulative_Gold_Cost));
    Tell("24h_gold_use", Format("{0}", mPropCostData.Day_Gold_Cost));
}

void PlayerSpending::CountDiamonds(std::int64_t spent)
{
    if (Days::IsOver(mPropCostData.CurrTime))
        RollDay();
    mPropCostData.Day_Diamond_Cost = NotNegative(mPropCostData.Day_Diamond_Cost + spent);
    mPropCostData.Cumulative_Diamond_Cost = NotNegative(mPropCostData.Cumulative_Diamond_Cost + spent);
    KeepPropCost();
    Tell("total_gem_use", mPropCostData.Cumulative_Diamond_Cost);
    Tell("24h_gem_use", mPropCostData.Day_Diamond_Cost);
}

void PlayerSpending::SavePropData()
{
    KeepPropCost();
    QelGameEntryBase::Setting->Save();
}

void PlayerSpending::KeepPropCost()
{
    QelGameEntryBase::Setting->SetObject(mPropCostStorageKey, mPropCostData);
}

}
