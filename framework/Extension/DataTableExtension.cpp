/*
 * Turns a table's name into the name of its row class, has the kit create the table and starts
 * reading its asset. The parts of the class name that differ by game come from QelConfig, so that
 * component has to be there before the first table is loaded. The Parse methods serve the cells of
 * such tables: they split a text at its commas and build a colour, vector or rectangle from the
 * numbers.
 */
#include "framework/Extension/DataTableExtension.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Util/QelColorUtils.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelStringExt.h"
#include "kit/Tables.h"

#include <cstring>

namespace Qel {

namespace {

// Checks only the lower limit: "1,2,3" throws where four numbers are needed, while a fifth number
// stays in the result and the callers pass over it.
template <class T>
std::vector<T> Numbers(std::string_view text, std::size_t count)
{
    std::vector<T> numbers = QelStringExt::ToArray<T>(text, ',');
    if (numbers.size() < count)
        throw std::invalid_argument(Engine::Format("\"{0}\" has less than {1} numbers", text, count));
    return numbers;
}

// A value that consists of nothing else.
template <class T>
T Fractions(std::string_view text)
{
    T value;
    // The size of the type tells how many numbers it needs: a type of three floats has 12 bytes,
    // and 12 / 4 makes 3. The bytes are copied straight over, so T must consist of floats alone,
    // in the order in which the text lists them.
    std::memcpy(static_cast<void*>(&value), Numbers<float>(text, sizeof value / sizeof(float)).data(), sizeof value);
    return value;
}

}

bool DataTableExtension::LoadDataTable(Kit::Tables* dataTable, const std::string& dataTableName,
                                       const std::string& dataTableAssetName, Engine::Value userData)
{
    return LoadDataTable(dataTable, dataTableName, dataTableAssetName, std::move(userData),
                         QelGameEntryBase::QelConfig->CustomStr(QelConstant::Config::CustomAssembly));
}

bool DataTableExtension::LoadDataTable(Kit::Tables* dataTable, const std::string& dataTableName,
                                       const std::string& dataTableAssetName, Engine::Value userData,
                                       const std::string& assemblyName)
{
    const std::vector<std::string> parts = Engine::Split(dataTableName, '_');
    // "ShopInfo" has one part and "ShopInfo_B" two; "ShopInfo_B_C" has three and is refused.
    if (dataTableName.empty() || parts.size() > 2) {
        Engine::LogWarning("Data table name is invalid.");
        return false;
    }
    // With the prefix "Lumara.Qel", the name "ShopInfo_B" and the assembly "Events" this becomes
    // "Lumara.QelShopInfo, Events"; the "B" goes to Create as the table's own name.
    const std::string rowClass =
        DataRowClassPrefixName() + parts[0] + (assemblyName.empty() ? "" : ", " + assemblyName);
    QelDebug::LogD(rowClass);
    Kit::TableBase* table = dataTable->Create(rowClass, parts.size() > 1 ? parts[1] : "");
    if (!table) {
        Engine::LogWarning(Engine::Format("Can not get data row type with class name '{0}'.", rowClass));
        return false;
    }
    dataTable->Read(table, dataTableAssetName, QelConstant::AssetPriority::DataTableAsset, std::move(userData));
    // Says that reading was handed to the kit, not that the rows are there.
    return true;
}

const std::string& DataTableExtension::DataRowClassPrefixName()
{
    // Built at the first call and kept, so the settings must be loaded by then.
    static const std::string prefix =
        Engine::Format("{0}.{1}", QelGameEntryBase::QelConfig->CustomStr(QelConstant::Config::CustomNameSpace),
                       QelGameEntryBase::QelConfig->CustomStr(QelConstant::Config::CustomFilePrefix));
    return prefix;
}

Engine::Color DataTableExtension::ParseColor32(Text value)
{
    const std::vector<int> bytes = Numbers<int>(value, 4);
    // Checked before the colour is made, so 256 or -1 throws.
    if (std::ranges::any_of(bytes, [](int byte) { return byte < 0 || byte > 255; }))
        throw std::invalid_argument("\"" + std::string(value) + "\" has numbers beyond 0 to 255");
    return QelColorUtils::RGBA(bytes[0], bytes[1], bytes[2], bytes[3]);
}

Engine::Color DataTableExtension::ParseColor(Text value)
{
    return Fractions<Engine::Color>(value);
}

Engine::Vec4 DataTableExtension::ParseQuaternion(Text value)
{
    return Fractions<Engine::Vec4>(value);
}

Engine::Rect DataTableExtension::ParseRect(Text value)
{
    return Fractions<Engine::Rect>(value);
}

Engine::Vec2 DataTableExtension::ParseVector2(Text value)
{
    return Fractions<Engine::Vec2>(value);
}

Engine::Vec3 DataTableExtension::ParseVector3(Text value)
{
    return Fractions<Engine::Vec3>(value);
}

Engine::Vec4 DataTableExtension::ParseVector4(Text value)
{
    return Fractions<Engine::Vec4>(value);
}

}
