#pragma once

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "kit/References.h"

namespace Qel {

// A record that is known by a key, for the collection below.
template <class TKey>
class QelDataBase : public Kit::Reference
{
public:
    const TKey& Id() const { return mId; }
    void SetId(TKey id) { mId = std::move(id); }
    bool IsAcquire() const { return mIsAcquire; } // for whoever owns the record
    void SetIsAcquire(bool isAcquire) { mIsAcquire = isAcquire; }

    void Clear() override
    {
        mId = {};
        mIsAcquire = false;
    }

    static void Describe(auto& d)
    {
        d.Property("Id", &QelDataBase::Id, &QelDataBase::SetId);
        d.Property("IsAcquire", &QelDataBase::IsAcquire, &QelDataBase::SetIsAcquire);
        d.Field("mId", &QelDataBase::mId);
    }

protected:
    TKey mId{};

private:
    bool mIsAcquire = false;
};

// Records by key that are kept in the settings as one list, in the order in which they came.
//
//     QelDataDictionary<int, HatData> hats("Hats");
//     hats.Add(std::move(hat));
//     hats[7].Color = "red";
//     hats.SaveData();
template <class TKey, class TValue>
class QelDataDictionary
{
public:
    // With what is stored under the name; without one, a collection that isn't kept.
    explicit QelDataDictionary(std::string settingName) : mSettingName(std::move(settingName))
    {
        if (mSettingName.empty())
            return;
        for (TValue& record : QelGameEntryBase::Setting->GetObject<std::vector<TValue>>(mSettingName)) {
            if (!ContainsKey(record.Id())) // a damaged list may have doubles
                Add(std::make_unique<TValue>(std::move(record)));
        }
    }

    int Count() const { return int(mValue.Count()); }
    bool ContainsKey(const TKey& key) const { return mValue.Has(key); }
    TValue& operator[](const TKey& key) { return *mValue.At(key); } // throws when there is none

    // A key that is there already throws, and changes nothing.
    void Add(std::unique_ptr<TValue> data)
    {
        if (ContainsKey(data->Id()))
            throw std::invalid_argument("there is a record with this key in " + mSettingName);
        const TKey key = data->Id();
        mValue[key] = std::move(data);
    }
    // Nothing happens for a record that isn't in here.
    void Remove(const TValue& data)
    {
        for (const auto& [key, record] : mValue) {
            if (record.get() == &data) {
                mValue.Remove(TKey(key));
                return;
            }
        }
    }

    void SaveData() const
    {
        std::vector<TValue> records;
        for (const auto& [key, record] : mValue)
            records.push_back(*record);
        QelGameEntryBase::Setting->SetObject(mSettingName, records);
    }

    // What is stored stays. Recycled records go to their pool.
    void CleanAlData(bool isRecycle)
    {
        for (auto& [key, record] : mValue) {
            if (isRecycle)
                Kit::References::Return(record.release());
        }
        mValue.Clear();
    }

private:
    std::string mSettingName;
    Engine::OrderedMap<TKey, std::unique_ptr<TValue>> mValue;
};

}
