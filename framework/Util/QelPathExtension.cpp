#include "framework/Util/QelPathExtension.h"

#include "engine/base/Files.h"

#include <algorithm>

namespace Qel {

namespace {

std::string AssetsFolder()
{
    return (Engine::Folders::ReadOnly() / QelPathExtension::mAssetsFloderName).string();
}

}

std::string QelPathExtension::Combine(std::initializer_list<std::string_view> paths)
{
    std::string joined;
    bool isFirst = true;
    for (std::string_view path : paths) {
        const bool endsWithSlash = !joined.empty() && joined.back() == '/';
        const bool beginsWithSlash = !path.empty() && (path[0] == '/' || path[0] == '\\');
        if (!isFirst && endsWithSlash && beginsWithSlash)
            path.remove_prefix(1);
        else if (!isFirst && !endsWithSlash && !beginsWithSlash)
            joined += '/';
        joined += path;
        std::replace(joined.begin(), joined.end(), ObsoleteDirectorySeparatorChar, DirectorySeparatorChar);
        isFirst = false;
    }
    return joined;
}

std::string QelPathExtension::Assets2SystemPath(std::string_view assetPath)
{
    return Combine({AssetsFolder(), assetPath.substr(std::string_view(mAssetsFloderName).size())});
}

std::string QelPathExtension::System2AssetsPath(std::string_view systemPath)
{
    return Combine({mAssetsFloderName, systemPath.substr(AssetsFolder().size())});
}

}
