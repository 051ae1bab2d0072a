/*
 * Serves what many views share: the common values, lookups in the data tables, reward lists, a
 * brake on taps, icon names and random numbers. InitData reads the common values once into
 * mCommonData, and the getters answer from there; it needs the table to be loaded already. Rewards
 * are instead built from their rows when first asked for and then kept. The remaining helpers
 * mostly work on their arguments alone and hold no state, apart from the tap brake with its two
 * flags.
 */
#include "game/Modules/UI/Common/Service/QelCommonService.h"

#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelCommonInfo.h"
#include "game/Model/DataTable/QelCommonRewardInfo.h"
#include "game/Model/DataTable/QelInsufficientPropInfo.h"
#include "game/Model/DataTable/QelMainEventInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "kit/Localization.h"
#include "kit/Tables.h"

#include <algorithm>
#include <numeric>
#include <unordered_set>

using Engine::Value;
using Qel::QelDebug;
using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

template <class T>
const std::vector<T>& Rows()
{
    return QelGameEntryBase::DataTable->All<T>();
}

template <class T, class F>
const T* FindRow(F fits)
{
    const std::vector<T>& rows = Rows<T>();
    // The first fitting row wins. The pointer leads into the table's rows, so it is good only as
    // long as they stay where they are, and it is null when nothing fits.
    const auto row = std::find_if(rows.begin(), rows.end(), fits);
    return row == rows.end() ? nullptr : &*row;
}

template <class T>
Value Parsed(const QelCommonInfo& row, const std::optional<T>& number)
{
    if (!number)
        QelDebug::Error(QelDebug::GetMessage("CommonInfo ParseData Error key:{0}", row.Key));
    // A number that can't be read is reported and becomes 0. Its key still exists, unlike that of
    // a row of an unknown kind.
    return number.value_or(T());
}

// None for a row of an unknown kind.
Value ReadCommonValue(const QelCommonInfo& row)
{
    if (row.KeyType == "int")
        return Parsed(row, Engine::ParseInt(row.Value));
    if (row.KeyType == "float")
        return Parsed(row, Engine::ParseFloat(row.Value));
    if (row.KeyType == "double")
        return Parsed(row, Engine::ParseDouble(row.Value));
    return row.KeyType == "string" ? Value(row.Value) : Value();
}

// Few numbers of a wide range: most draws are new.
std::vector<int> DrawNumbers(int min, int max, std::size_t count)
{
    std::vector<int> numbers;
    std::unordered_set<int> known;
    // Ends only if the range holds at least `count` numbers. The caller sees to more than that: at
    // most half the range is asked for, so each draw has at least an even chance of being new.
    while (numbers.size() < count) {
        const int number = Engine::RandomInt(min, max + 1);
        if (known.insert(number).second)
            numbers.push_back(number);
    }
    return numbers;
}

}

QelCommonService::QelCommonService() : mAssemblyTypeResolver(QelCond::Vocabulary()) {}

void QelCommonService::InitData()
{
    // Somebody who asks too early must not leave everybody else with an empty service for the rest of the run.
    if (Rows<QelCommonInfo>().empty())
        throw std::logic_error("the common values were asked for before their table was read");

    for (const QelCommonInfo& row : Rows<QelCommonInfo>()) {
        // Rows without a value are left out, so asking for their key throws just as for one that
        // isn't in the table. If a key occurs twice, the later row counts.
        if (Value value = ReadCommonValue(row); !value.IsNone())
            mCommonData[row.Key] = std::move(value);
    }
}

// --- Common values

const Value& QelCommonService::GetCommonValue(const std::string& key) const
{
    const auto place = mCommonData.find(key);
    // A missing key is an error in the tables and isn't hidden behind a default. The reference
    // that is returned leads into mCommonData.
    if (place == mCommonData.end())
        throw std::out_of_range("CommonInfo has no key " + key);
    return place->second;
}

int QelCommonService::GetIntCommonValue(const std::string& key, int otherwise) const
{
    const Value& value = GetCommonValue(key);
    return value.IsNone() ? otherwise : value.ToInt();
}

std::string QelCommonService::GetStringCommonValue(const std::string& key, const std::string& otherwise) const
{
    const Value& value = GetCommonValue(key);
    return value.IsNone() ? otherwise : value.ToText();
}

// --- Rows and rewards

const QelPropInfo* QelCommonService::GetPropInfoById(int id) const
{
    return QelGameEntryBase::DataTable->Find<QelPropInfo>(id);
}

const QelPropInfo* QelCommonService::GetPropInfoByType(PropEnumType kind) const
{
    return FindRow<QelPropInfo>([&](const QelPropInfo& row) { return row.PropEnum == int(kind); });
}

const QelInsufficientPropInfo* QelCommonService::GetInsufficientPropInfoByPropInfoId(int propInfoId) const
{
    return FindRow<QelInsufficientPropInfo>([&](const auto& row) { return row.PropInfoId == propInfoId; });
}

const QelMainEventInfo* QelCommonService::GetMainEventInfo(int id) const
{
    return QelGameEntryBase::DataTable->Find<QelMainEventInfo>(id);
}

const QelRewardSerializeData* QelCommonService::RewardSerializeData(int commonRewardId)
{
    const auto place = mCommonRewardData.find(commonRewardId);
    if (place != mCommonRewardData.end())
        return &place->second;
    const auto* row = QelGameEntryBase::DataTable->Find<QelCommonRewardInfo>(commonRewardId);
    // Built from the row once; later calls get the same object. An unknown id gives null and
    // leaves nothing behind, so it is looked up again the next time.
    return row ? &mCommonRewardData.try_emplace(commonRewardId, *row).first->second : nullptr;
}

QelRewardDataList QelCommonService::ToRewardDara(std::string_view json)
{
    if (json.empty()) {
        QelDebug::LogD("Reward Data NULL", "FFCC00");
        return {};
    }
    // A broken text costs the player this reward but not the game: the error is reported and the
    // list stays empty, as for an empty text.
    try {
        return Engine::FromJson<QelRewardDataList>(json);
    } catch (const Engine::JsonError& error) {
        QelDebug::Error(QelDebug::GetMessage("This reward can't be read: {0} ({1})", json, error.what()));
        return {};
    }
}

QelRewardDataList QelCommonService::MergeRewardRun(const QelRewardDataList& first, const QelRewardDataList& second)
{
    QelRewardDataList merged;
    for (const auto* list : {&first, &second}) {
        for (const QelRewardData& item : *list) {
            // The same reward means the same pid and id. Counts of 3 and 4 become one entry of 7
            // at the place where it first appeared; doubles within one list are joined too.
            const auto same = std::find_if(merged.begin(), merged.end(), [&](const QelRewardData& other) {
                return other.pid == item.pid && other.id == item.id;
            });
            if (same == merged.end())
                merged.push_back(item);
            else
                same->count = Engine::TruncateToInt(double(same->count) + item.count);
        }
    }
    return merged;
}

// --- Taps

bool QelCommonService::IsTouchEndSimple(float cdTime)
{
    // mCanTouch is the pause after a tap, mSetCanTouchClick a switch of its own that this method
    // only reads. With a cdTime of 0.5, a tap at 0 passes, one at 0.3 doesn't and one at 0.6 does;
    // refused taps don't prolong the pause.
    if (!mSetCanTouchClick || !mCanTouch)
        return false;
    mCanTouch = false;
    Engine::Timer::After(cdTime, {this, [this] { mCanTouch = true; }});
    return true;
}

void QelCommonService::Click_Event(int mainEventId) const
{
    if (const QelMainEventInfo* info = GetMainEventInfo(mainEventId))
        QelAnalyticsService::Instance().SendMainClick_icon(info->Name, info->Source);
}

void QelCommonService::Click_Event(UIFormId formId) const
{
    // Rows with no form have no positive UIformId. Without the first test, a formId of 0 could
    // match one of them.
    const auto fits = [&](const QelMainEventInfo& row) { return row.UIformId > 0 && row.UIformId == int(formId); };
    if (const QelMainEventInfo* info = FindRow<QelMainEventInfo>(fits))
        QelAnalyticsService::Instance().SendMainClick_icon(info->Name, info->Source);
}

// --- Pictures

std::string QelCommonService::GetCurrencyIcon(PropEnumType kind, int count)
{
    // Below each of these amounts the pile is one size smaller.
    static constexpr int diamonds[] = {5, 10, 15, 25, 50}, gold[] = {200, 1'000, 3'000, 6'000, 10'000};
    if (kind != PropEnumType::Diamond && kind != PropEnumType::Gold)
        return {};
    // Both arrays need the same length, or this choice between them doesn't compile.
    const auto& limits = kind == PropEnumType::Diamond ? diamonds : gold;
    // Counts the limits that are reached: 999 gold reaches one, 1'000 reaches two. A negative
    // count stands for the largest pile.
    const auto size = count < 0 ? std::size(limits) : std::upper_bound(limits, std::end(limits), count) - limits;
    // Gold has the icons 1 to 6 and diamonds 7 to 12, so 999 gold gives ui_Common_icon_2 and 4
    // diamonds ui_Common_icon_7. One more limit for gold would run into the first diamond icon.
    return "ui_Common_icon_" + std::to_string(size + (kind == PropEnumType::Diamond ? 7 : 1));
}

void QelCommonService::ChangeIcon(Engine::Image* image, const Qel::QelUGuiFormBase* form, const std::string& iconName,
                                  bool setNativeSize)
{
    Qel::UIUtils::ReplaceImageSpriteAsset(form, image, "Common_Icon", iconName, setNativeSize);
}

void QelCommonService::ChangeIcon(Engine::Image* image, const std::string& owner, const std::string& iconName,
                                  bool setNativeSize)
{
    Qel::UIUtils::ReplaceImageSpriteAsset(owner, image, "Common_Icon", iconName, setNativeSize);
}

QelSystemLanguagePic QelCommonService::InitLanguagePicTag()
{
    using Kit::Language;
    static constexpr Language asian[] = {Language::ChineseSimplified,
                                         Language::ChineseTraditional,
                                         Language::Indonesian,
                                         Language::Japanese,
                                         Language::Korean,
                                         Language::Thai,
                                         Language::Vietnamese};
    // GM builds follow their own switch, whatever the phone's language. Elsewhere the system's
    // language decides, not one chosen in the game.
    const bool isAsian = QelGameEntryBase::QelConfig->IsGM()
                             ? !QelGMService::Instance().IsWest()
                             : std::count(asian, std::end(asian), Kit::Localization::SystemLanguage()) > 0;
    return isAsian ? QelSystemLanguagePic::Asia : QelSystemLanguagePic::EuropeAmerica;
}

// --- Numbers

std::vector<int> QelCommonService::GenerateUniqueRandomNumbers(int min, int max, int count)
{
    if (count <= 0)
        return {};
    // Both ends belong to the range, so 1 to 10 holds 10 numbers. In 64 bits the difference can't
    // overflow, even from -2'000'000'000 to 2'000'000'000.
    const std::int64_t range = std::int64_t(max) - min + 1;
    if (range < count) {
        QelDebug::Error(QelDebug::GetMessage(
            "GenerateUniqueRandomNumbers: Range ({0}-{1}) is smaller than requested count ({2})", min, max, count));
        // Asking for 12 numbers from 1 to 10 gives 10. If max lies below min, the count falls to 0
        // and the result is empty.
        count = int(std::max<std::int64_t>(range, 0));
    }
    // From 1 to 10, five numbers are drawn one by one; for six, the whole range is shuffled and
    // cut, since draws would hit known numbers too often. A small count from a huge range thus
    // never fills memory with the range.
    if (count <= range / 2)
        return DrawNumbers(min, max, std::size_t(count));

    // The range can still be negative here when max is far below min, and as a size it would be
    // enormous.
    std::vector<int> numbers(std::size_t(std::max<std::int64_t>(range, 0)));
    std::iota(numbers.begin(), numbers.end(), min);
    Engine::Shuffle(numbers);
    numbers.resize(std::size_t(count));
    return numbers;
}

std::vector<int>& QelCommonService::SortList(std::vector<int>& list)
{
    std::sort(list.begin(), list.end());
    // The caller's own list, sorted in place; no copy is made.
    return list;
}

float QelCommonService::FloatParse(std::string_view text)
{
    const std::optional<float> number = Engine::ParseFloat(text);
    if (!number)
        QelDebug::LogD(QelDebug::GetMessage("CommonInfo ParseData Error value:{0}", text));
    // Text that isn't a number gives 0, so the result alone doesn't tell it from a real 0.
    return number.value_or(0.f);
}

std::int64_t QelCommonService::GetEntTime(std::int64_t millis)
{
    // `millis` counts from midnight in UTC, not in the player's time zone: 3'600'000 gives one
    // hour after it.
    return Days::UtcMidnight() + millis;
}

}
