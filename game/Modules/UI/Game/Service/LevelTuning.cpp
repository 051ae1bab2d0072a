/*
 * Fills the tuning fields from the common table and draws the gold that a level pays.
 * ReadCommonValues overwrites only those fields for which the table has something usable, so the
 * defaults in the header stand for the rest. The gold ranges aren't kept in fields but read anew
 * at each call, which is why their getters can be static.
 */
#include "game/Modules/UI/Game/Service/LevelTuning.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"

namespace Lumara {

namespace {

// Null tells the caller to keep what it has. The missing key is logged here, so callers needn't do
// it again.
const Engine::Value* Find(const char* key)
{
    const QelCommonService& common = QelCommonService::Instance();
    if (common.HasCommonKey(key))
        return &common.GetCommonValue(key);
    Qel::QelDebug::LogW0("CommonInfo has no {0}", key);
    return nullptr;
}

// "a,b" as two whole numbers. What can't be read counts as 0, so that a level always comes to its end.
std::pair<int, int> ReadRange(const char* key)
{
    const Engine::Value* value = Find(key);
    const std::string text = value ? value->ToText() : "";
    // "5,10" has its comma at 1 and splits into "5" and "10". Without the min a missing comma
    // would be npos, and comma + 1 would wrap round to 0, so that the whole text would be read as
    // the second number too.
    const std::size_t comma = std::min(text.find(','), text.size());
    const auto first = Engine::ParseInt(text.substr(0, comma));
    // The min matters when there is no comma: comma + 1 would then lie beyond the end, and substr
    // would throw.
    const auto last = Engine::ParseInt(text.substr(std::min(comma + 1, text.size())));
    if (!first || !last)
        Qel::QelDebug::LogW0("{0} should hold two whole numbers, not \"{1}\"", key, text);
    return {first.value_or(0), last.value_or(0)};
}

std::pair<int, int> GoldRange(bool isSuccess)
{
    return ReadRange(isSuccess ? "GameSuccess_GoldAdd" : "GameFail_GoldAdd");
}

}

void LevelTuning::Read(const char* key, int& field)
{
    if (const Engine::Value* value = Find(key))
        field = value->ToInt();
}

void LevelTuning::Read(const char* key, float& field)
{
    if (const Engine::Value* value = Find(key))
        field = value->ToFloat();
}

void LevelTuning::ReadCommonValues()
{
    Read("Combo_MaxNum", mCombo_MaxNum);
    Read("VIPCombo_MaxNum", mVIPCombo_MaxNum);
    Read("Combo_AddTime", mCombo_AddTime);
    Read("Freeze_Duration", TimeFreeze);
    Read("WSClock_Time_add", mWSClock_Time_add);
    Read("OGClock_Time_add", mOGClock_Time_add);
    Read("VipPrivilegeType_Free_Revive", mVipPrivilegeType_FreeRevive);
    Read("Stage_TopRate", mStage_TopRate);
    Read("Delay_SkipTime", mDelaySkipTime);
    Read("ShowVideo_Timeout", mShowVideoTimeout);
    Read("Video_Prop_PMultiplier", mRv_Mul);

    const Engine::Value* text = Find("Game_Stage");
    const std::vector<std::string> stages = text ? Engine::Split(text->ToText(), ',') : std::vector<std::string>();
    // The three limits are taken together or not at all: "0.2,0.6" leaves all of them as they
    // were, so old and new limits never mix.
    if (stages.size() != 3) {
        Qel::QelDebug::LogWarning0("CommonInfo: Game_Stage should hold three numbers");
        return;
    }
    mGame_Stage1 = QelCommonService::FloatParse(stages[0]);
    mGame_Stage2 = QelCommonService::FloatParse(stages[1]);
    mGame_Stage3 = QelCommonService::FloatParse(stages[2]);
}

int LevelTuning::GetAddGold(bool isSuccess)
{
    const auto [from, to] = GoldRange(isSuccess);
    return Qel::QelMath::RandomRange(from, to);
}

int LevelTuning::GetAddPiggyGold(bool isSuccess)
{
    const auto [from, to] = ReadRange(isSuccess ? "GameSuccess_PiggyGoldAdd" : "GameFail_PiggyGoldAdd");
    return Qel::QelMath::RandomRange(from, to);
}

int LevelTuning::GetMaxAddGold(bool isSuccess)
{
    // The second number of the range from which GetAddGold draws, without a draw of its own.
    return GoldRange(isSuccess).second;
}

}
