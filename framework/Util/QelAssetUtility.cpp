#include "framework/Util/QelAssetUtility.h"

#include "engine/base/Strings.h"
#include "engine/layout/Template.h"
#include "framework/Base/QelGameEntryBase.h"
#include "kit/Localization.h"

#include <filesystem>

namespace Qel {

namespace {

const std::string LayoutEnding = Engine::Templates::Extension;
const std::string AtlasEnding = ".json", MaterialEnding = ".json", AnimationEnding = ".json", SettingsEnding = ".json";

// The pieces as a path below the root folder.
template <class... A>
std::string Below(const A&... pieces)
{
    std::string path = "Assets/GameMain/" + QelAssetUtility::Root();
    ((path += '/', path += pieces), ...);
    return path;
}

}

std::string QelAssetUtility::GetConfigAsset(Text assetName, QelLoadType loadType)
{
    return "Assets/GameMain/Configs/" + assetName + (loadType == QelLoadType::Text ? ".txt" : ".bytes");
}

std::string QelAssetUtility::GetDataTableAsset(Text assetName, QelLoadType loadType)
{
    return loadType == QelLoadType::Text ? Below("DataTables/Txt", assetName + ".txt")
                                         : Below("DataTables/Bytes", assetName + ".bytes");
}

std::string QelAssetUtility::GetDictionaryAsset(Text assetName, QelLoadType loadType)
{
    const Kit::Localization* texts = QelGameEntryBase::Localization;
    return GetDictionaryAsset(assetName, loadType, texts ? texts->Language() : Kit::Language::Unspecified);
}

std::string QelAssetUtility::GetDictionaryAsset(Text assetName, QelLoadType loadType, Kit::Language language)
{
    const char* ending = ".bytes";
    if (loadType == QelLoadType::Json)
        ending = ".json";
    else if (loadType == QelLoadType::Text)
        ending = ".xml";
    return Below("Localization", Engine::NameOf(language), "Dictionaries", assetName + ending);
}

std::string QelAssetUtility::GetFontAsset(Text assetName)
{
    return Below("Fonts", assetName + ".ttf");
}

std::string QelAssetUtility::GetSceneAsset(Text assetName)
{
    return Below("Scenes", assetName + LayoutEnding);
}

std::string QelAssetUtility::GetSoundAsset(Text assetName, Text format)
{
    return Below("Sounds", assetName + "." + format);
}

std::string QelAssetUtility::GetEntityAsset(Text assetName, bool isCust)
{
    return isCust ? Below(assetName + LayoutEnding) : Below("Entity", assetName + LayoutEnding);
}

std::string QelAssetUtility::GetUIFormAsset(Text assetName, Text moduleName, Text rootName)
{
    return moduleName.empty() ? Below("UI", assetName + LayoutEnding)
                              : Below(rootName, moduleName, "Prefabs", assetName + LayoutEnding);
}

std::string QelAssetUtility::GetUISpriteAsset(Text assetName, Text moduleName, Text rootName)
{
    return moduleName.empty() ? Below(rootName, assetName + ".png")
                              : Below(rootName, moduleName, "Sprites", assetName + ".png");
}

std::string QelAssetUtility::GetUIAsset(Text assetName, Text rootName)
{
    return Below(rootName, assetName + ".png");
}

std::string QelAssetUtility::GetUIFullPathAsset(Text assetName, Text rootName)
{
    return Below(rootName, assetName);
}

std::string QelAssetUtility::GetModuleFullPathAsset(Text assetName, Text rootName)
{
    return Below(rootName, assetName);
}

std::string QelAssetUtility::GetMaterialAsset(Text assetName, bool isOther)
{
    return isOther ? Below(assetName + MaterialEnding) : Below("Material", assetName + MaterialEnding);
}

std::string QelAssetUtility::GetUIMaterialAsset(Text assetName, Text rootName)
{
    return Below(rootName, "Material", assetName + MaterialEnding);
}

std::string QelAssetUtility::GetTextureAsset(Text assetName, Text rootName)
{
    return Below(rootName, assetName + ".png");
}

std::string QelAssetUtility::GetPrefabAsset(Text assetName, Text rootName)
{
    return Below(rootName, "Prefabs", assetName + LayoutEnding);
}

std::string QelAssetUtility::GetEffectPrefabAsset(Text assetName)
{
    return Below("Effects/Prefabs", assetName + LayoutEnding);
}

std::string QelAssetUtility::GetAtlasAsset(Text assetName, Text rootName)
{
    const std::string folder = assetName.substr(0, assetName.find('_'));
    return Below(rootName, folder.empty() ? assetName : folder, "Atlas", assetName + AtlasEnding);
}

std::string QelAssetUtility::GetModelAsset(Text assetName, Text rootName)
{
    return Below(rootName, assetName + ".FBX");
}

std::string QelAssetUtility::GetAnimationAsset(Text assetName, Text rootName)
{
    return Below(rootName, assetName + AnimationEnding);
}

std::string QelAssetUtility::GetAssetFile(Text assetName)
{
    return Below(assetName + SettingsEnding);
}

std::string QelAssetUtility::GetHotfixDLLAsset(Text assetName)
{
    return Below("HotfixDLL", assetName + ".bytes");
}

std::string QelAssetUtility::GetCombinePath(std::initializer_list<std::string_view> pieces)
{
    std::filesystem::path path;
    for (const std::string_view piece : pieces)
        path /= piece;
    return Engine::Replace(path.string(), "\\", "/");
}

}
