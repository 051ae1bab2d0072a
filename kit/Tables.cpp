/*
 * Keeps one table for each pair of row class and variant, and fills them from assets on workers.
 * Row classes enter a registry by name, from which Create makes empty tables. Read only queues a
 * request by priority; the next Update hands all of them to Start. There a worker parses into a
 * separate table, and the finishing step moves the rows over and fires the event for success or
 * failure.
 */
#include "kit/Tables.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Workers.h"

#include <algorithm>
#include <stdexcept>

namespace Kit {

using namespace Engine;

namespace {

struct RowClass
{
    std::type_index type;
    std::unique_ptr<TableBase> (*make)();
};

// The map is made on first use, because RegisteredRow objects may register from other source files
// before the statics of this one exist.
std::map<std::string, RowClass>& RowClasses()
{
    static std::map<std::string, RowClass> classes;
    return classes;
}

}

void Tables::Register(std::string className, std::type_index row, Maker make)
{
    // A name that is registered again gets the later class.
    RowClasses().insert_or_assign(std::move(className), RowClass{row, make});
}

TableBase* Tables::Create(const std::string& className, const std::string& variant)
{
    const auto row = RowClasses().find(className);
    if (row == RowClasses().end())
        return nullptr;
    // The key is the class, not its name, so two names for one class share a table. A second call
    // gives the table that is there, with its rows.
    std::unique_ptr<TableBase>& table = mTables[{row->second.type, variant}];
    if (!table)
        table = row->second.make();
    return table.get();
}

const TableBase* Tables::Get(std::type_index row, const std::string& variant) const
{
    const auto place = mTables.find({row, variant});
    return place == mTables.end() ? nullptr : place->second.get();
}

void Tables::Read(TableBase* table, std::string assetPath, int priority, Value userData)
{
    // Keeps the queue sorted from high to low, equals in the order of their calls: with 5, 3, 3
    // waiting, a 4 goes in after the 5 and another 3 at the end.
    const auto place = std::upper_bound(mRequests.begin(), mRequests.end(), priority,
                                        [](int p, const Request& request) { return p > request.priority; });
    mRequests.insert(place, {table, std::move(assetPath), priority, std::move(userData)});
}

void Tables::Update(float, float)
{
    for (Request& request : mRequests)
        Start(std::move(request));
    mRequests.clear();
}

// A worker fills a table of its own, whose rows then move over in one piece.
void Tables::Start(Request request)
{
    struct Result
    {
        std::unique_ptr<TableBase> table;
        std::string message;
    };
    // Both steps own the result together, so it lasts until the later one is gone.
    const auto result = std::make_shared<Result>();
    result->table = request.table->MakeEmpty();

    // Copies the path before the request is moved into the other step. It touches neither this
    // object nor the table that others may be reading.
    const auto read = [result, path = request.assetPath] {
        try {
            const auto file = AssetRoots::Find(path);
            if (!file)
                throw std::runtime_error(path + " is missing");
            ReadTable(path, Files::Read(*file), *result->table);
            result->table->Finish();
        } catch (const std::exception& error) {
            result->message = error.what();
        }
    };
    const auto finish = [this, result, request = std::move(request)] {
        // Take is tried only after a clean read. Of two reads into one table, the second fails
        // once the first has brought rows.
        if (result->message.empty() && !request.table->Take(std::move(*result->table)))
            result->message = request.assetPath + " was not read: its table has rows already";
        if (result->message.empty()) {
            ReadEvent::Fire<ReadTableSuccess>(this, request.assetPath, request.userData);
            return;
        }
        LogWarning(result->message);
        ReadEvent::Fire<ReadTableFailure>(this, request.assetPath, request.userData, result->message);
    };
    Workers::Run(read, {this, finish});
}

}
