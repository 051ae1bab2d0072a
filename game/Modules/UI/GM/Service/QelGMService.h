#pragma once

#include "engine/draw/Sprite.h"
#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/GM/Data/QelGMData.h"

namespace Lumara {

// The switches with which developers try things out. Everybody asks QelConfigComponent::IsGM() first, but for the
// information on photographs.
class QelGMService : public Qel::QelInstance<QelGMService>
{
public:
    // The second set of contents.
    bool IsB() const { return mGMData.Get(QelGMData::BIndex); }
    // The western photographs.
    bool IsWest() const { return mGMData.Get(QelGMData::WestIndex); }
    // Levels count as won in full.
    bool IsFastGame() const { return mGMData.Get(QelGMData::FastGameIndex); }
    // Purchases and advertisements succeed at once.
    bool IsFastPay() const { return mGMData.Get(QelGMData::FastPayIndex); }
    bool IsFastAds() const { return mGMData.Get(QelGMData::FastAdsIndex); }
    bool IsShowPhotoInfo() const { return mGMData.Get(QelGMData::ShowPhotoInfo); }
    // Nobody asks for these but the panel.
    bool IsSanctArea() const { return mGMData.Get(QelGMData::SanctAreaIndex); }
    bool IsSkipLevel() const { return mGMData.Get(QelGMData::SkipLevelIndex); }
    bool IsReview() const { return mGMData.Get(QelGMData::ReviewIndex); }
    bool IsReissue() const { return mGMData.Get(QelGMData::ReissueIndex); }

    void SetCP(bool isB) { Set(QelGMData::BIndex, isB); }
    void SetCountry(bool isWest) { Set(QelGMData::WestIndex, isWest); }
    void SetFastGame(bool isOn) { Set(QelGMData::FastGameIndex, isOn); }
    void SetFastPay(bool isOn) { Set(QelGMData::FastPayIndex, isOn); }
    void SetFastAds(bool isOn) { Set(QelGMData::FastAdsIndex, isOn); }
    void SetSanctArea(bool isOn) { Set(QelGMData::SanctAreaIndex, isOn); }
    void SetSkipLevel(bool isOn) { Set(QelGMData::SkipLevelIndex, isOn); }
    void SetShowPhotoInfo(bool isOn) { Set(QelGMData::ShowPhotoInfo, isOn); }

    bool Get(QelGMData::Index index) const { return mGMData.Get(index); }
    void Set(QelGMData::Index index, bool isOn) { mGMData.Set(index, isOn); }

    // A picture of the developer's own behind the levels, for this run; none for the usual one.
    const Engine::SpritePtr& GreenImage() const { return mGreenImage; }
    bool IsUploadBg() const { return mGreenImage != nullptr; }
    void SetBackground(std::shared_ptr<Engine::Texture> picture)
    {
        mGreenImage = picture ? Engine::Sprite::Whole(std::move(picture)) : nullptr;
    }

private:
    Engine::SpritePtr mGreenImage;
    QelGMData mGMData;
};

}
