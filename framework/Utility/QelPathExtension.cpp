/*
 * Joins pieces of a path one by one and turns backslashes into slashes on the way.
 */
#include "framework/Utility/QelPathExtension.h"

#include <algorithm>

namespace Qel {

std::string QelPathExtension::Combine(std::initializer_list<std::string_view> paths)
{
    std::string joined;
    bool isFirst = true;
    for (std::string_view path : paths) {
        const bool endsWithSlash = !joined.empty() && joined.back() == '/';
        const bool beginsWithSlash = !path.empty() && (path[0] == '/' || path[0] == '\\');
        // "UI/" and "/a" give "UI/a", and so do "UI" and "a".
        if (!isFirst && endsWithSlash && beginsWithSlash)
            path.remove_prefix(1);
        else if (!isFirst && !endsWithSlash && !beginsWithSlash)
            joined += '/';
        joined += path;
        // Done after each piece, because the next round looks only for '/' at the end of what is
        // joined.
        std::replace(joined.begin(), joined.end(), ObsoleteDirectorySeparatorChar, DirectorySeparatorChar);
        isFirst = false;
    }
    return joined;
}

}
