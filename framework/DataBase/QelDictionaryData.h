#pragma once

#include "engine/base/Format.h"

#include <vector>

namespace Qel {

// One entry of the record below, and of dictionaries that a server sends.
class QelDictionary
{
public:
    QelDictionary() = default;
    QelDictionary(std::string key, std::string value) : mKey(std::move(key)), mValue(std::move(value)) {}

    const std::string& Key() const { return mKey; }
    void SetKey(std::string key) { mKey = std::move(key); }
    const std::string& Value() const { return mValue; }
    void SetValue(std::string value) { mValue = std::move(value); }

    static void Describe(auto& d)
    {
        d.Property("Key", &QelDictionary::Key, &QelDictionary::SetKey);
        d.Property("Value", &QelDictionary::Value, &QelDictionary::SetValue);
        d.Stored("mKey", &QelDictionary::mKey);
        d.Stored("mValue", &QelDictionary::mValue);
    }

private:
    std::string mKey, mValue;
};

// Small things to remember that deserve no record of their own: time stamps, counters, flags. Every change is in the
// settings at once; reading a missing key enters the default there.
class QelDictionaryData
{
public:
    static constexpr const char* SaveDataKey = "QelDictionaryData";

    // None as long as there are no settings.
    static QelDictionaryData* Instance();

    const QelDictionary* GetDictionary(const std::string& key) const
    {
        return const_cast<QelDictionaryData*>(this)->Find(key);
    }
    void AddData(QelDictionary data, bool isSave); // in place of one with the same key
    void SaveData() const;
    void CleanAllData();
    void IntDictionaryData(); // puts a record that was just read in order

    std::string GetValue(const std::string& key, const std::string& value);
    // Texts that are no such number read as the default.
    int GetInt(const std::string& key, int value);
    std::int64_t GetLong(const std::string& key, std::int64_t value);
    float GetFloat(const std::string& key, float value);
    bool GetBool(const std::string& key, bool value) { return GetInt(key, value) > 0; }

    // Texts, numbers, and flags as 1 and 0.
    template <class T>
    void SetValue(const std::string& key, const T& value)
    {
        if constexpr (std::is_same_v<T, bool>)
            Store(key, value ? "1" : "0");
        else
            Store(key, Engine::Format("{0}", value));
    }
    void SetValue(const std::string& key, int value, bool isAdd)
    {
        SetValue(key, isAdd ? value + GetInt(key, 0) : value);
    }
    void SetList(const std::string& key, const std::vector<std::string>& list);

    static void Describe(auto& d) { d.Stored("mList", &QelDictionaryData::mList); }

private:
    QelDictionary* Find(const std::string& key);
    void Enter(QelDictionary data);
    void Store(const std::string& key, std::string value);

    std::vector<QelDictionary> mList;
};

}
