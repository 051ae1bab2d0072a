/*
 * Loads sprites, atlases and textures through SharedAssets, and web pictures through
 * QelNetService, and puts them into their targets when the answers come. A request for a sprite
 * target first makes a Wish, which hides the target and records itself as the latest for it;
 * Wish::Show later drops the answer if a newer request has taken over. A failed web request can
 * fall back to a shared picture, which makes a new Wish. The latest wishes are kept in one static
 * map without a lock, so wishes must be made, answered and dropped on one thread.
 */
#include "framework/Util/UI/SharedSprites.h"

#include "engine/scene/Node.h"
#include "framework/Network/QelNetService.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/UI/SharedAssets.h"

#include <unordered_map>

namespace Qel {

using Engine::Atlas;
using Engine::AtlasPtr;
using Engine::Sprite;
using Engine::SpritePtr;

namespace {

// One request for a picture. Whatever arrives when, a target shows what it was asked for last.
class Wish
{
public:
    // The turn is taken here, before anything is loaded, so older answers that arrive from now on
    // are dropped. Copies of a Wish share one Turn, so callbacks that carry copies stand for the
    // same request.
    explicit Wish(SpriteTarget target) : mTarget(target), mTurn(std::make_shared<Turn>(target)) { mTarget.Hide(); }

    bool IsLatest() const { return mTarget.Get() && mTurn->IsLatest(); }
    void Show(const SpritePtr& sprite, bool setNativeSize) const
    {
        if (!IsLatest())
            return;
        // Once the turn has ended, this wish is no longer the latest: a second Show does nothing,
        // and a fallback that runs afterwards leaves the picture alone.
        mTurn->End();
        mTarget.Show(sprite, setNativeSize);
    }

private:
    // Which target waits for it. It ends by itself once nobody can grant the wish any more.
    class Turn
    {
    public:
        explicit Turn(const SpriteTarget& target) : mTargetId(target.Get() ? target.Get()->Id() : 0)
        {
            // Replaces the entry of an earlier wish. If A and then B are made for target id 7, the
            // entry points to B, and A's answer is ignored even if it comes last.
            sLatest[mTargetId] = this;
        }
        ~Turn() { End(); }
        Turn(const Turn&) = delete;

        bool IsLatest() const
        {
            const auto latest = sLatest.find(mTargetId);
            return latest != sLatest.end() && latest->second == this;
        }
        void End() const
        {
            // By now the entry may belong to a newer wish for the same target, which must outlast
            // this one. Erasing our own keeps the map from pointing to a dead Turn.
            if (IsLatest())
                sLatest.erase(mTargetId);
        }

    private:
        // Never destroyed: some wishes last until the program ends.
        static inline auto& sLatest = *new std::unordered_map<std::uint64_t, const Turn*>;

        std::uint64_t mTargetId;
    };

    SpriteTarget mTarget;
    std::shared_ptr<const Turn> mTurn;
};

std::string PathOf(const std::string& imagePath, int pathStyle)
{
    switch (pathStyle) {
    case 1:
        return QelAssetUtility::GetUISpriteAsset(imagePath, "", "UI");
    case 2:
        return QelAssetUtility::GetTextureAsset(imagePath, "Texture");
    case 3:
        return QelAssetUtility::GetUIFullPathAsset(imagePath, "UI");
    case 4:
        return QelAssetUtility::GetModuleFullPathAsset(imagePath, "Modules");
    default:
        return imagePath;
    }
}

void ReplaceInAtlas(const SpriteTarget& target, const std::string& imagePath, bool setNativeSize, const char* rootName)
{
    // "Common/coin" has its last slash at 6, which gives the atlas "Common" and the image "coin".
    const std::size_t slash = std::min(imagePath.rfind('/'), imagePath.size() - 1);
    SharedSprites::ReplaceImageInAtlas(target, imagePath.substr(0, slash), imagePath.substr(slash + 1), setNativeSize,
                                       rootName);
}

}

// --- From atlases

void SharedSprites::ReplaceImageInAtlas(SpriteTarget target, Text atlasPath, Text imageName, bool setNativeSize,
                                        Text rootName)
{
    if (!target.Get())
        return QelDebug::Error(QelDebug::GetMessage("ReplaceImageInAtlas obj is null,{0}-{1}", atlasPath, imageName));
    // The capture copies the string behind imageName, so it outlives this call. Without an atlas
    // the target stays hidden.
    const auto onAtlas = [wish = Wish(target), imageName, setNativeSize](const AtlasPtr& atlas) {
        if (atlas)
            wish.Show(atlas->Find(imageName), setNativeSize);
    };
    SharedAssets::Request<const Atlas>(QelAssetUtility::GetAtlasAsset(atlasPath, rootName), {target.Get(), onAtlas});
}

void SharedSprites::ReplaceImageInAtlas(SpriteTarget target, Text imagePath, bool setNativeSize)
{
    ReplaceInAtlas(target, imagePath, setNativeSize, "UI");
}

void SharedSprites::ReplaceImageInMAtlas(SpriteTarget target, Text imagePath, bool setNativeSize)
{
    ReplaceInAtlas(target, imagePath, setNativeSize, "Modules");
}

void SharedSprites::ReplaceAtlasByRootName(Text atlasPath, AtlasCallback callback, Text rootName)
{
    SharedAssets::Request<const Atlas>(QelAssetUtility::GetAtlasAsset(atlasPath, rootName),
                                       SharedAssets::Answer<const Atlas>::Unowned(std::move(callback)));
}

void SharedSprites::ReplaceAtlas(Text atlasPath, AtlasCallback callback)
{
    ReplaceAtlasByRootName(atlasPath, std::move(callback), "UI");
}

void SharedSprites::ReplaceAtlas2(Text atlasPath, AtlasCallback callback)
{
    ReplaceAtlasByRootName(atlasPath, std::move(callback), "Modules");
}

// --- Single pictures

void SharedSprites::ReplaceUIImage(SpriteTarget target, Text imagePath, bool setNativeSize, int pathStyle,
                                   Callback callBack)
{
    if (!target.Get())
        return QelDebug::Error("ReplaceUIImage obj is null," + imagePath);
    const auto onSprite = [wish = Wish(target), setNativeSize, callBack](const SpritePtr& sprite) {
        if (!sprite)
            return;
        // A sprite that comes too late isn't shown, but callBack still gets it. Without a sprite,
        // callBack isn't called and the target stays hidden.
        wish.Show(sprite, setNativeSize);
        callBack(sprite);
    };
    SharedAssets::Request<const Sprite>(PathOf(imagePath, pathStyle), {target.Get(), onSprite});
}

void SharedSprites::ReplaceRawImageInTextures(Engine::RawImage* rawImage, Text imagePath)
{
    // Makes no Wish: the raw image isn't hidden while it waits, and it keeps its texture if none
    // arrives.
    const auto onTexture = [rawImage](const std::shared_ptr<Engine::Texture>& texture) {
        if (texture)
            rawImage->SetTexture(texture);
    };
    SharedAssets::Request<Engine::Texture>(QelAssetUtility::GetTextureAsset(imagePath, "Texture"),
                                           {rawImage, onTexture});
}

// --- Ahead of time

void SharedSprites::LoadAtlas(Text atlasPath, Text rootName)
{
    SharedAssets::Request<const Atlas>(QelAssetUtility::GetAtlasAsset(atlasPath, rootName), {});
}

void SharedSprites::LoadSprite(Text imagePath, int pathStyle)
{
    SharedAssets::Request<const Sprite>(PathOf(imagePath, pathStyle), {});
}

// --- From the web

namespace {

void RequestNetImage(const std::string& url, const Wish& wish, SharedSprites::Callback onSucceed, Engine::Action onFail,
                     bool isCenterPivot)
{
    // The caller has already made its Wish, so the image is hidden even for an empty url, and
    // onFail runs before this returns.
    if (url.empty())
        return onFail();
    const auto onBody = [=](const std::string& body) {
        auto sprite = std::make_shared<Sprite>(
            *Sprite::Whole(Engine::Texture::FromPicture(Engine::Picture::Decode(body, url)), url));
        sprite->pivot = isCenterPivot ? Engine::Vec2{0.5f, 0.5f} : Engine::Vec2();
        wish.Show(sprite, false);
        // Called even when the image has been asked for something else meanwhile, since only Show
        // checks that.
        onSucceed(sprite);
    };
    const auto succeeded = [=](const std::string& body) {
        // An exception from decoding counts as a failed request, and so does one from onSucceed.
        // In that last case Show has already had its chance and the turn is over, so a fallback
        // doesn't replace the picture.
        try {
            onBody(body);
        } catch (const std::exception& error) {
            QelDebug::Error(error.what());
            onFail();
        }
    };
    using Answer = Engine::Delegate<void(const std::string&)>;
    constexpr std::size_t LargestPicture = 16 << 20;
    QelNetService::Instance().CustomRequest(
        {url, Answer::Unowned(succeeded), Answer::Unowned([onFail](const std::string&) { onFail(); }), LargestPicture});
}

}

void SharedSprites::GetNetImage(Text url, Engine::Image* image, Callback onSucceed, Engine::Action onFail,
                                bool isCenterPivot)
{
    RequestNetImage(url, Wish(image), std::move(onSucceed), std::move(onFail), isCenterPivot);
}

void SharedSprites::GetNetImage(Text url, Engine::Image* image, Text defaultImage, Callback onSucceed,
                                Engine::Action onFail, bool isCenterPivot)
{
    const Wish wish(image);
    // Its copy of the wish keeps the turn open while the fallback can still run. onFail comes
    // first: if it asks for another picture for this image, the wish is no longer the latest and
    // the default is left out.
    const auto fallBack = [=, target = SpriteTarget(image)] {
        onFail();
        if (wish.IsLatest())
            ReplaceUIImage(target, defaultImage);
    };
    RequestNetImage(url, wish, std::move(onSucceed), Engine::Action::Unowned(fallBack), isCenterPivot);
}

void SharedSprites::GetNetImage(Text url, Engine::Image* image, Text defaultAltas, Text defaultImage,
                                Callback onSucceed, Engine::Action onFail, Text rootName, bool isCenterPivot)
{
    const Wish wish(image);
    const auto fallBack = [=, target = SpriteTarget(image)] {
        onFail();
        if (wish.IsLatest())
            ReplaceImageInAtlas(target, defaultAltas, defaultImage, false, rootName);
    };
    RequestNetImage(url, wish, std::move(onSucceed), Engine::Action::Unowned(fallBack), isCenterPivot);
}

}
