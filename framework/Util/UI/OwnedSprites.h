#pragma once

#include "framework/Util/UI/SpriteTarget.h"

#include <concepts>
#include <string>

namespace Qel {

class QelUGuiFormBase;

// Pictures that are chosen at run time, and given back when their owner is done: a form (by the name of its node), or
// any name that a cell or a piece of the board gives itself.
//
//     UIUtils::ReplaceImageSpriteAsset(this, mImg_Icon, "Common_Icon", prop->Icon);
//     UIUtils::ReplaceImageSpriteAsset(this, mImg_Icon, "Common_Icon/1100");
//     UIUtils::UnloadDependencyObjFromAsset(this);
//
// A target shows what it was asked for last, whatever arrives when, and keeps its picture until then. Without an atlas
// the name is that of a single picture with its ending.
class OwnedSprites
{
public:
    using Text = const std::string&;
    using Callback = Engine::Delegate<void(const Engine::SpritePtr&)>; // after it is shown; none after a failure

    static void ReplaceImageSpriteAsset(Text owner, SpriteTarget target, Text atlasName, Text imageName,
                                        bool setNativeSize = false, Text rootName = "Modules", Callback callback = {});
    static void ReplaceImageSpriteAsset(const QelUGuiFormBase* form, SpriteTarget target, Text atlasName,
                                        Text imageName, bool setNativeSize = false, Text rootName = "Modules",
                                        Callback callback = {});
    // Only a real bool will do for the flag: a text in its place is the name in the atlas.
    template <std::same_as<bool> B = bool>
    static void ReplaceImageSpriteAsset(const QelUGuiFormBase* form, SpriteTarget target, Text imagePath,
                                        B setNativeSize = false, Text rootName = "Modules", Callback callback = {})
    {
        const std::size_t slash = imagePath.rfind('/');
        const std::size_t name = slash == std::string::npos ? 0 : slash + 1;
        ReplaceImageSpriteAsset(form, target, imagePath.substr(0, name ? slash : 0), imagePath.substr(name),
                                setNativeSize, rootName, std::move(callback));
    }

    // The same for a sprite renderer.
    template <class... A>
    static void ReplaceRendererSpriteAsset(const A&... arguments)
    {
        ReplaceImageSpriteAsset(arguments...);
    }

    static void UnloadDependencyObjFromAsset(Text owner);
    static void UnloadDependencyObjFromAsset(const QelUGuiFormBase* form);

    // So large that each of its pixels covers one unit.
    static void SetNativeSize(Engine::Image* image);

protected:
    static void ForgetRequests();
};

}
