#include "tests/game/GameTables.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "kit/Tables.h"

Kit::Tables& GameTables::OfDesigners()
{
    static Kit::Tables& tables = *new Kit::Tables;
    if (tables.Count() == 0)
        Read(tables);
    return tables;
}

Kit::Tables& GameTables::OfTests()
{
    static Kit::Tables& tables = *new Kit::Tables;
    if (tables.Count() == 0)
        Read(tables, true);
    return tables;
}

void GameTables::Read(Kit::Tables& tables, bool prefersCopies)
{
    for (const std::string& name : Lumara::QelDataTableNameList::DataTableNames) {
        const std::string copy = "tests/game/Tables/" + name + ".txt";
        const bool isCopied = prefersCopies && Engine::AssetRoots::Find(copy);
        tables.Read(tables.Create("Lumara.Qel" + name),
                    isCopied ? copy : "Assets/GameMain/CResources/DataTables/Txt/" + name + ".txt");
    }
    tables.Update(0, 0);
    Engine::Workers::Finish();
    Engine::Workers::Update();
}
