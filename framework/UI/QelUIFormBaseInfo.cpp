#include "framework/UI/QelUIFormBaseInfo.h"

#include "framework/Util/QelAssetUtility.h"

namespace Qel {

std::string QelUIFormBaseInfo::AssetPath() const
{
    return QelAssetUtility::GetUIFormAsset(AssetName, ModuleName, RootName);
}

}
