#pragma once

#include "kit/ReadEvent.h"
#include "kit/Table.h"

#include <map>
#include <typeindex>

namespace Kit {

class ReadTableSuccess : public NumberedEvent<ReadTableSuccess, ReadEvent>
{
};

class ReadTableFailure : public NumberedEvent<ReadTableFailure, ReadEvent>
{
};

// The tables that designers fill. A row is a class that lists its columns once, in the order of the file; the id comes
// by itself. Columns are int, float, double, bool, std::string or std::vector<int>.
//
//     class QelSoundInfo : public Kit::TableRow
//     {
//     public:
//         std::string AssetName;
//         float Volume = 0;
//         bool Loop = false;
//         MEMBERS(QelSoundInfo, AssetName, Volume, Loop)
//     };
//     const Kit::RegisteredRow<QelSoundInfo> sSoundInfo("Lumara.QelSoundInfo"); // in the .cpp
//
//     if (const QelSoundInfo* sound = tables->Find<QelSoundInfo>(7)) …
//     for (const QelSoundInfo& sound : tables->All<QelSoundInfo>()) …
//
// A class may also have
//     static constexpr int FirstCell = 3;  // where the columns begin in a text file, 2 being right after the id
//     void GeneratePropertyArray();        // called once the table is complete
class Tables : public Module
{
public:
    // The table of a row class, made empty when it isn't there yet; none when no such class is registered. A variant is
    // a second table of the same class.
    TableBase* Create(const std::string& className, const std::string& variant = {});

    // Reads an asset into an empty table, those with a higher priority first. One of the events above tells when it is
    // done; a file with a fault leaves the table empty.
    void Read(TableBase* table, std::string assetPath, int priority = 0, Engine::Value userData = {});

    int Count() const { return int(mTables.size()); }

    // None when it was never created.
    template <class T>
    const Table<T>* Get(const std::string& variant = {}) const
    {
        return static_cast<const Table<T>*>(Get(typeid(T), variant));
    }

    // None when there is no such row, or no such table yet.
    template <class T>
    const T* Find(int id) const
    {
        const Table<T>* table = Get<T>();
        return table ? table->Find(id) : nullptr;
    }
    template <class T>
    const std::vector<T>& All() const
    {
        static const std::vector<T> none;
        const Table<T>* table = Get<T>();
        return table ? table->All() : none;
    }

    void Update(float seconds, float realSeconds) override;

private:
    template <class T>
    friend class RegisteredRow;

    using Maker = std::unique_ptr<TableBase> (*)();
    static void Register(std::string className, std::type_index row, Maker make);

    struct Request
    {
        TableBase* table;
        std::string assetPath;
        int priority;
        Engine::Value userData;
    };

    const TableBase* Get(std::type_index row, const std::string& variant) const;
    void Start(Request request);

    std::map<std::pair<std::type_index, std::string>, std::unique_ptr<TableBase>> mTables;
    std::vector<Request> mRequests;
};

// Lets tables of this class be created by name.
template <class T>
class RegisteredRow
{
public:
    explicit RegisteredRow(std::string className)
    {
        Tables::Register(std::move(className), typeid(T),
                         []() -> std::unique_ptr<TableBase> { return std::make_unique<Table<T>>(); });
    }
};

}
