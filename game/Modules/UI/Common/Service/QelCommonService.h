#pragma once

#include "engine/base/Value.h"
#include "framework/Factory/QelInstance.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Data/QelRewardSerializeData.h"
#include "game/Modules/UI/Photo/Data/QelSystemLanguagePic.h"
#include "kit/conditions/Conditions.h"

#include <unordered_map>

namespace Engine {
class Image;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelInsufficientPropInfo;
class QelMainEventInfo;

// What every feature needs now and then: the values that tune the game, props and rewards by their ids, and the gate
// that keeps hasty fingers from tapping two things at once. It starts once the tables are read.
//
//     const float speed = common.GetCommonValue("Combo_AddTime").ToFloat();
//     if (!common.IsTouchEndSimple(0.5f))
//         return;
class QelCommonService : public Qel::QelInstance<QelCommonService>
{
public:
    // --- The table CommonInfo. Rows are int, float, double or text; ask with ToInt, ToFloat and so on, which read them
    // all. A key that nobody wrote into the table throws with its name.
    bool HasCommonKey(const std::string& key) const { return mCommonData.count(key) != 0; }
    const Engine::Value& GetCommonValue(const std::string& key) const;
    int GetIntCommonValue(const std::string& key, int otherwise = 0) const;
    std::string GetStringCommonValue(const std::string& key, const std::string& otherwise = {}) const;

    // --- Rows and rewards; none where there is no such one
    const QelPropInfo* GetPropInfoById(int id) const;
    const QelPropInfo* GetPropInfoByType(PropEnumType kind) const;
    const QelInsufficientPropInfo* GetInsufficientPropInfoByPropInfoId(int propInfoId) const;
    const QelMainEventInfo* GetMainEventInfo(int id) const;
    const QelRewardSerializeData* RewardSerializeData(int commonRewardId);

    // The items of a reward as tables write it: [{"pid":20005,"count":100,"Id":0}]. None for a text that is none.
    static QelRewardDataList ToRewardDara(std::string_view json);
    // Both together, each thing once.
    static QelRewardDataList MergeRewardRun(const QelRewardDataList& first, const QelRewardDataList& second);

    // Conditions in tables and remote texts: mAssemblyTypeResolver.Evaluate("QelCond.Gold > 99"). They know the figures
    // of QelCond and nothing else.
    const Kit::Conditions mAssemblyTypeResolver;

    // --- Taps
    // True when a tap may count. Then no other one does for so many seconds of game time, on any button.
    bool IsTouchEndSimple(float cdTime);
    bool mSetCanTouchClick = true; // false while a screen is busy
    // Tells statistics that an entry of the home page was tapped.
    void Click_Event(int mainEventId) const;
    void Click_Event(UIFormId formId) const;

    // --- Pictures
    // A small or a large pile of gold or diamonds.
    static std::string GetCurrencyIcon(PropEnumType kind, int count);
    // Puts a picture of the atlas Common_Icon on an image; it belongs to the form.
    static void ChangeIcon(Engine::Image* image, const Qel::QelUGuiFormBase* form, const std::string& iconName,
                           bool setNativeSize = false);
    static void ChangeIcon(Engine::Image* image, const std::string& owner, const std::string& iconName,
                           bool setNativeSize = false);
    // Which set of photographs the player sees.
    static QelSystemLanguagePic InitLanguagePicTag();

    // --- Numbers
    // So many different ones, both ends possible; all there are, in any order, when they don't suffice.
    static std::vector<int> GenerateUniqueRandomNumbers(int min, int max, int count);
    static std::vector<int>& SortList(std::vector<int>& list);
    static float FloatParse(std::string_view text); // 0 for anything else than a number
    // So many milliseconds into the current day of UTC.
    static std::int64_t GetEntTime(std::int64_t millis);

    QelCommonService();
    void InitData() override;

private:
    std::unordered_map<std::string, Engine::Value> mCommonData;
    std::unordered_map<int, QelRewardSerializeData> mCommonRewardData; // those that were asked for
    bool mCanTouch = true;
};

}
