#include "framework/DataBase/QelDictionaryData.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Factory/QelInstance.h"

namespace Qel {

QelDictionaryData* QelDictionaryData::Instance()
{
    static std::optional<QelDictionaryData> instance;
    if (!instance && QelGameEntryBase::Setting) {
        instance = QelGameEntryBase::Setting->GetObject<QelDictionaryData>(SaveDataKey);
        instance->IntDictionaryData();
        QelInstances::Add([] { instance.reset(); });
    }
    return instance ? &*instance : nullptr;
}

// Of entries with the same key, which a damaged record may have, the last one counts.
void QelDictionaryData::IntDictionaryData()
{
    for (QelDictionary& data : std::exchange(mList, {}))
        Enter(std::move(data));
}

QelDictionary* QelDictionaryData::Find(const std::string& key)
{
    for (QelDictionary& data : mList) {
        if (data.Key() == key)
            return &data;
    }
    return nullptr;
}

void QelDictionaryData::Enter(QelDictionary data)
{
    if (QelDictionary* old = Find(data.Key()))
        *old = std::move(data);
    else
        mList.push_back(std::move(data));
}

void QelDictionaryData::AddData(QelDictionary data, bool isSave)
{
    Enter(std::move(data));
    if (isSave)
        SaveData();
}

void QelDictionaryData::SaveData() const
{
    if (QelGameEntryBase::Setting)
        QelGameEntryBase::Setting->SetObject(SaveDataKey, *this);
}

void QelDictionaryData::CleanAllData()
{
    mList.clear();
    SaveData();
}

void QelDictionaryData::Store(const std::string& key, std::string value)
{
    AddData({key, std::move(value)}, true);
}

std::string QelDictionaryData::GetValue(const std::string& key, const std::string& value)
{
    if (const QelDictionary* data = Find(key))
        return data->Value();
    Store(key, value);
    return value;
}

int QelDictionaryData::GetInt(const std::string& key, int value)
{
    return Engine::ParseInt(GetValue(key, std::to_string(value))).value_or(value);
}

std::int64_t QelDictionaryData::GetLong(const std::string& key, std::int64_t value)
{
    return Engine::ParseLong(GetValue(key, std::to_string(value))).value_or(value);
}

float QelDictionaryData::GetFloat(const std::string& key, float value)
{
    return Engine::ParseFloat(GetValue(key, Engine::Format("{0}", value))).value_or(value);
}

void QelDictionaryData::SetList(const std::string& key, const std::vector<std::string>& list)
{
    Store(key, Engine::Join(list, ","));
}

}
