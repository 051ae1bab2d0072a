#pragma once

#include "engine/base/Value.h"

#include <string>

namespace Kit {
class Tables;
}

namespace Lumara {

// Reads the game's tables by name: the rows of "ShopInfo" are of the class QelShopInfo. "ShopInfo_B" is a second table
// of that class.
class DataTableExtension
{
public:
    // The kit's events tell when it is done, with the path and the user data. False when there is no such kind of
    // table.
    static bool LoadDataTable(Kit::Tables* dataTable, const std::string& dataTableName,
                              const std::string& dataTableAssetName, Engine::Value userData);

private:
    static const std::string& DataRowClassPrefixName();
};

}
