/*
 * Turns a table's name into the name of its row class, has the kit create a table for that class
 * and starts reading the asset into it. A true answer means only that the reading was asked for.
 */
#include "game/Extension/DataTableExtension.h"

#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Util/QelDebug.h"
#include "kit/Tables.h"

using Qel::QelConstant;
using Qel::QelDebug;
using Qel::QelGameEntryBase;

namespace Lumara {

bool DataTableExtension::LoadDataTable(Kit::Tables* dataTable, const std::string& dataTableName,
                                       const std::string& dataTableAssetName, Engine::Value userData)
{
    const std::vector<std::string> parts = Engine::Split(dataTableName, '_');
    // "ShopInfo" gives one part and "ShopInfo_B" two, the second being the table's own name.
    // "A_B_C" gives three and is refused.
    if (dataTableName.empty() || parts.size() > 2) {
        QelDebug::LogWarning("Data table name is invalid.");
        return false;
    }
    const std::string rowClass = DataRowClassPrefixName() + parts[0];
    Kit::TableBase* table = dataTable->Create(rowClass, parts.size() > 1 ? parts[1] : "");
    if (!table) {
        QelDebug::LogW("Can not get data row type with class name '{0}'.", rowClass);
        return false;
    }
    dataTable->Read(table, dataTableAssetName, QelConstant::AssetPriority::DataTableAsset, std::move(userData));
    return true;
}

const std::string& DataTableExtension::DataRowClassPrefixName()
{
    // Built at the first call and kept for the rest of the run, so the configuration must hold
    // both strings by then.
    static const std::string prefix =
        Engine::Format("{0}.{1}", QelGameEntryBase::QelConfig->CustomStr(QelConstant::Config::CustomNameSpace),
                       QelGameEntryBase::QelConfig->CustomStr(QelConstant::Config::CustomFilePrefix));
    return prefix;
}

}
