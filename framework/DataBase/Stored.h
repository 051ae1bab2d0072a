#pragma once

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"

#include <optional>

namespace Qel {

// What a service remembers about the player: read when somebody first asks, begun anew where there is nothing to read,
// and kept after each change. Never changed any other way, so nothing can be forgotten.
//
//     Stored<QelPiggyData> mPiggy{"PiggyStorageKey"};
//
//     if (mPiggy->Level > 3) …
//     mPiggy.Change([&](QelPiggyData& piggy) { ++piggy.Level; });
//
// Several changes that belong together, a payment and what it pays for, stand in one QelSettingHelper::Step.
template <class T>
class Stored
{
public:
    explicit Stored(std::string key, T first = {}) : mKey(std::move(key)), mFirst(std::move(first)) {}

    const T& operator*() const { return Record(); }
    const T* operator->() const { return &Record(); }

    template <class F>
    void Change(F change)
    {
        change(Record());
        Keep();
    }
    void Set(T record)
    {
        Change([&](T& old) { old = std::move(record); });
    }

    // Nothing was ever kept.
    bool IsNew() const { return !QelGameEntryBase::Setting->HasSetting(mKey); }

private:
    T& Record() const
    {
        if (!mRecord)
            mRecord = QelGameEntryBase::Setting->template GetObject<T>(mKey, mFirst);
        return *mRecord;
    }
    void Keep()
    {
        QelGameEntryBase::Setting->SetObject(mKey, *mRecord);
        QelGameEntryBase::Setting->Save();
    }

    std::string mKey;
    T mFirst; // for a player without one
    mutable std::optional<T> mRecord;
};

}
