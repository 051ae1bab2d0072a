#pragma once

#include <string>
#include <vector>

namespace Lumara {

// The tables that the game reads at its start, in this order. The rows of "AdInfo" are of the class QelAdInfo, and so
// on.
class QelDataTableNameList
{
public:
    static const std::vector<std::string> DataTableNames;
};

}
