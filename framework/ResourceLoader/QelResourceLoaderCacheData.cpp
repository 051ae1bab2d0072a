/*
 * Holds one opened picture, sound or video address, with a count of its showings and the time of
 * its last use. Each setter and Spawn renews the time, but Unspawn leaves it alone. The interval
 * in CanRelease therefore runs from the last setting or showing, not from the moment the last
 * showing ended.
 */
#include "framework/ResourceLoader/QelResourceLoaderCacheData.h"

#include "engine/base/Files.h"
#include "framework/Util/QelTimeUtils.h"

namespace Qel {

QelResourceLoaderCacheData* QelResourceLoaderCacheData::Create(std::string filePath)
{
    auto* data = Kit::References::Take<QelResourceLoaderCacheData>();
    data->mFilePath = std::move(filePath);
    return data;
}

void QelResourceLoaderCacheData::Clear()
{
    mSprite = nullptr;
    mTexture = nullptr;
    mAudioClip = nullptr;
    mVideoUrl.clear();
    mFilePath.clear();
    mLastUseTime = 0;
    mResourceCount = 0;
}

void QelResourceLoaderCacheData::SetSprite(SpritePtr sprite)
{
    mSprite = std::move(sprite);
    UpdateLastUseTime();
}

void QelResourceLoaderCacheData::SetTexture(TexturePtr texture)
{
    mTexture = std::move(texture);
    UpdateLastUseTime();
}

void QelResourceLoaderCacheData::SetAudioClip(ClipPtr clip)
{
    mAudioClip = std::move(clip);
    UpdateLastUseTime();
}

void QelResourceLoaderCacheData::SetVideoUrl(std::string url)
{
    mVideoUrl = std::move(url);
    UpdateLastUseTime();
}

bool QelResourceLoaderCacheData::IsThere() const
{
    // Pictures and sounds have no address here and count as there; only a video depends on its
    // file.
    return mVideoUrl.empty() || Engine::Files::Exists(mVideoUrl);
}

void QelResourceLoaderCacheData::Spawn()
{
    ++mResourceCount;
    UpdateLastUseTime();
}

void QelResourceLoaderCacheData::Unspawn()
{
    mResourceCount = std::max(mResourceCount - 1, 0);
}

bool QelResourceLoaderCacheData::CanRelease(float interval) const
{
    // The time is in milliseconds and the interval in seconds: with 60, an unshown record must
    // have gone unused for 60000 ms.
    return mResourceCount <= 0 && double(QelTimeUtils::CurrentTimeMillis() - mLastUseTime) >= double(interval) * 1000;
}

std::size_t QelResourceLoaderCacheData::Memory() const
{
    const Engine::Texture* texture = mSprite ? mSprite->texture.get() : nullptr;
    // Four bytes a pixel: 1000 by 500 gives 2000000. A sound or video gives 0.
    return texture ? std::size_t(texture->Width()) * std::size_t(texture->Height()) * 4 : 0;
}

void QelResourceLoaderCacheData::UpdateLastUseTime()
{
    mLastUseTime = QelTimeUtils::CurrentTimeMillis();
}

}
