#pragma once

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"

#include <memory>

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
    explicit Stored(std::string key, T first = {}, Engine::JsonForm form = Engine::JsonForm::Object)
        : mKey(std::move(key)), mFirst(std::move(first)), mForm(form)
    {
    }
    Stored(Stored&&) = default;
    Stored& operator=(Stored&&) = default;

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
            mRecord = std::make_shared<T>(QelGameEntryBase::Setting->template GetObject<T>(mKey, mFirst));
        return *mRecord;
    }
    void Keep()
    {
        QelGameEntryBase::Setting->SetLater(mKey,
                                            [record = mRecord, form = mForm] { return Engine::ToJson(*record, form); });
        QelGameEntryBase::Setting->Save();
    }

    std::string mKey;
    T mFirst;                           // for a player without one
    Engine::JsonForm mForm;             // in which it is written; both are read
    mutable std::shared_ptr<T> mRecord; // the settings hold it, too, until they have written it down
};

}
