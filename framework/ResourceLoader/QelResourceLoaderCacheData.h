#pragma once

#include "engine/draw/Sprite.h"
#include "framework/Model/QelModelBase.h"
#include "kit/References.h"

namespace Engine {

class SoundClip;

}

namespace Qel {

// One file of the resource loader that is ready to be shown, with a count of who shows it. Callbacks read it during the
// call and keep nothing of it: the record is used again.
class QelResourceLoaderCacheData : public QelModelBase, public Kit::Reference
{
public:
    using SpritePtr = Engine::SpritePtr;
    using TexturePtr = std::shared_ptr<Engine::Texture>;
    using ClipPtr = std::shared_ptr<Engine::SoundClip>;

    static QelResourceLoaderCacheData* Create(std::string filePath);
    void Release() { Kit::References::Return(this); }
    void Clear() override;

    const SpritePtr& Sprite() const { return mSprite; }
    void SetSprite(SpritePtr sprite);
    const TexturePtr& Texture() const { return mTexture; }
    void SetTexture(TexturePtr texture);
    const ClipPtr& AudioClip() const { return mAudioClip; }
    void SetAudioClip(ClipPtr clip);
    const std::string& VideoUrl() const { return mVideoUrl; } // of a file on this phone
    void SetVideoUrl(std::string url);
    const std::string& FilePath() const { return mFilePath; }
    std::int64_t LastUseTime() const { return mLastUseTime; }
    int ResourceCount() const { return mResourceCount; }

    // False for a video whose file the phone has cleared away.
    bool IsThere() const;
    void Spawn();
    void Unspawn();
    // Nobody shows it, and nobody has begun to for so many seconds.
    bool CanRelease(float interval = 0) const;
    std::size_t Memory() const; // of its picture, in bytes

private:
    void UpdateLastUseTime();

    SpritePtr mSprite;
    TexturePtr mTexture;
    ClipPtr mAudioClip;
    std::string mVideoUrl, mFilePath;
    std::int64_t mLastUseTime = 0;
    int mResourceCount = 0;
};

}
