#pragma once

#include "framework/Definition/Enums.h"

#include <initializer_list>
#include <string>

namespace Kit {
enum class Language;
}

namespace Qel {

// Where everything that the game loads lies: "Assets/GameMain/", the root folder of its resources, then a folder for
// each kind. `rootName` is mostly QelConstant::Standard::PATH_UI or PATH_Modules.
class QelAssetUtility
{
public:
    using Text = const std::string&;

    // "CResources" unless the scene's configuration says otherwise.
    static Text Root() { return sRoot; }
    static void SetRoot(std::string root) { sRoot = std::move(root); }

    static std::string GetConfigAsset(Text assetName, QelLoadType loadType); // not below the root
    static std::string GetDataTableAsset(Text assetName, QelLoadType loadType);
    static std::string GetDictionaryAsset(Text assetName, QelLoadType loadType); // in the current language
    static std::string GetDictionaryAsset(Text assetName, QelLoadType loadType, Kit::Language language);
    static std::string GetFontAsset(Text assetName);
    static std::string GetSceneAsset(Text assetName);
    static std::string GetSoundAsset(Text assetName, Text format = "ogg");
    static std::string GetEntityAsset(Text assetName, bool isCust = false);
    static std::string GetUIFormAsset(Text assetName, Text moduleName = "", Text rootName = "Modules");
    static std::string GetUISpriteAsset(Text assetName, Text moduleName = "", Text rootName = "UI");
    static std::string GetUIAsset(Text assetName, Text rootName = "UI");
    static std::string GetUIFullPathAsset(Text assetName, Text rootName = "UI"); // the name has its own ending
    static std::string GetModuleFullPathAsset(Text assetName, Text rootName = "Modules");
    static std::string GetMaterialAsset(Text assetName, bool isOther = false);
    static std::string GetUIMaterialAsset(Text assetName, Text rootName = "UI");
    static std::string GetTextureAsset(Text assetName, Text rootName = "Texture");
    static std::string GetPrefabAsset(Text assetName, Text rootName);
    static std::string GetEffectPrefabAsset(Text assetName);
    // "Common_Icon" lies in the folder of "Common".
    static std::string GetAtlasAsset(Text assetName, Text rootName = "UI");
    static std::string GetModelAsset(Text assetName, Text rootName = "Model");
    static std::string GetAnimationAsset(Text assetName, Text rootName);
    static std::string GetAssetFile(Text assetName);
    static std::string GetHotfixDLLAsset(Text assetName);
    // Joined as the system does it, so that an absolute piece begins anew.
    static std::string GetCombinePath(std::initializer_list<std::string_view> pieces);

private:
    inline static std::string sRoot = "CResources";
};

}
