#pragma once

#include "engine/base/Value.h"

namespace Kit {
class Tables;
}

namespace Qel {

// Reads the game's tables by name: the rows of "ShopInfo" are of the class QelShopInfo. "ShopInfo_B" is a second table
// of that class.
class DataTableExtension
{
public:
    // The kit's events tell when it is done, with the path and the user data. False when there is no such kind of
    // table.
    static bool LoadDataTable(Kit::Tables* dataTable, const std::string& dataTableName,
                              const std::string& dataTableAssetName, Engine::Value userData = {});
    // With rows that another piece of code has registered: "Lumara.QelShopInfo, Events".
    static bool LoadDataTable(Kit::Tables* dataTable, const std::string& dataTableName,
                              const std::string& dataTableAssetName, Engine::Value userData,
                              const std::string& assemblyName);

    // --- Texts in a table's cells: "255,0,0,255". Too few numbers, or something else, throw.
    using Text = std::string_view;
    static Engine::Color ParseColor32(Text value); // from 0 to 255
    static Engine::Color ParseColor(Text value);   // from 0 to 1
    static Engine::Vec4 ParseQuaternion(Text value);
    static Engine::Rect ParseRect(Text value);
    static Engine::Vec2 ParseVector2(Text value);
    static Engine::Vec3 ParseVector3(Text value);
    static Engine::Vec4 ParseVector4(Text value);

private:
    static const std::string& DataRowClassPrefixName();
};

}
