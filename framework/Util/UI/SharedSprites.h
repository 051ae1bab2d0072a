#pragma once

#include "framework/Util/UI/SpriteTarget.h"

#include <string>

namespace Qel {

// Pictures that all screens share. Single ones stay loaded for the whole run, atlases until nobody has shown anything
// of them for a while. A target is hidden until the picture that it was asked for last is there. Owners that come and
// go use OwnedSprites.
//
//     UIUtils::ReplaceImageAtlasInModules(mImg_Gift, "Common_Icon/gift_2");
class SharedSprites
{
public:
    using Text = const std::string&;
    using Callback = Engine::Delegate<void(const Engine::SpritePtr&)>;
    using AtlasCallback = std::function<void(Engine::AtlasPtr)>; // with none after a failure

    // --- From atlases. One text names atlas and sprite: "Common/coin".
    static void ReplaceImageInAtlas(SpriteTarget target, Text atlasPath, Text imageName, bool setNativeSize,
                                    Text rootName);
    static void ReplaceImageInAtlas(SpriteTarget target, Text imagePath, bool setNativeSize = false);
    static void ReplaceImageInMAtlas(SpriteTarget target, Text imagePath, bool setNativeSize = false);
    static void ReplaceImageAtlasInModules(SpriteTarget target, Text imagePath, bool setNativeSize = false)
    {
        ReplaceImageInMAtlas(target, imagePath, setNativeSize);
    }
    static void ReplaceImageAtlasInModules(SpriteTarget target, Text atlasPath, Text imageName, bool setNativeSize)
    {
        ReplaceImageInAtlas(target, atlasPath, imageName, setNativeSize, "Modules");
    }
    static std::string FormatImagePath(Text atlasPath, Text imageName) { return atlasPath + "/" + imageName; }

    // --- Whole atlases, by name
    static void ReplaceAtlasByRootName(Text atlasPath, AtlasCallback callback, Text rootName);
    static void ReplaceAtlas(Text atlasPath, AtlasCallback callback);
    // What layouts need: the loader for Engine::Atlases.
    static void ReplaceAtlas2(Text atlasPath, AtlasCallback callback);

    // --- Single pictures. `pathStyle` says where they lie: 1 UI/<name>.png, 2 Texture/<name>.png, 3 UI/<name>,
    // 4 Modules/<name>, all below the root of the resources; any other takes the name for the whole path.
    static void ReplaceUIImage(SpriteTarget target, Text imagePath, bool setNativeSize = false, int pathStyle = 1,
                               Callback callBack = {});
    static void ReplaceModuleImage(SpriteTarget target, Text imagePath, bool setNativeSize = false, int pathStyle = 4,
                                   Callback callBack = {})
    {
        ReplaceUIImage(target, imagePath, setNativeSize, pathStyle, std::move(callBack));
    }
    static void ReplaceRawImageInTextures(Engine::RawImage* rawImage, Text imagePath);

    // --- The same under the names that sprite renderers have for it
    template <class... A>
    static void ReplaceSpriteRendererInAtlas(const A&... arguments)
    {
        ReplaceImageInAtlas(arguments...);
    }
    template <class... A>
    static void ReplaceSpriteRendererInMAtlas(const A&... arguments)
    {
        ReplaceImageInMAtlas(arguments...);
    }
    template <class... A>
    static void ReplaceSpriteAtlasInModules(const A&... arguments)
    {
        ReplaceImageAtlasInModules(arguments...);
    }
    template <class... A>
    static void ReplaceSpriteRenderer(const A&... arguments)
    {
        ReplaceUIImage(arguments...);
    }

    // --- Ahead of time, so that the first who asks need not wait
    static void LoadAtlas(Text atlasPath, Text rootName);
    static void LoadSprite(Text imagePath, int pathStyle);

    // --- From the web, not kept. The picture is hidden until it arrives, or until the fallback does.
    static void GetNetImage(Text url, Engine::Image* image, Callback onSucceed = {}, Engine::Action onFail = {},
                            bool isCenterPivot = true);
    static void GetNetImage(Text url, Engine::Image* image, Text defaultImage, Callback onSucceed = {},
                            Engine::Action onFail = {}, bool isCenterPivot = true);
    static void GetNetImage(Text url, Engine::Image* image, Text defaultAltas, Text defaultImage, Callback onSucceed,
                            Engine::Action onFail, Text rootName, bool isCenterPivot = true);
};

}
