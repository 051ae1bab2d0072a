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

    void SetCP(bool isB) { mGMData.Set(QelGMData::BIndex, isB); }
    void SetCountry(bool isWest) { mGMData.Set(QelGMData::WestIndex, isWest); }
    void SetFastGame(bool isOn) { mGMData.Set(QelGMData::FastGameIndex, isOn); }
    void SetFastPay(bool isOn) { mGMData.Set(QelGMData::FastPayIndex, isOn); }
    void SetFastAds(bool isOn) { mGMData.Set(QelGMData::FastAdsIndex, isOn); }
    void SetSanctArea(bool isOn) { mGMData.Set(QelGMData::SanctAreaIndex, isOn); }
    void SetSkipLevel(bool isOn) { mGMData.Set(QelGMData::SkipLevelIndex, isOn); }
    void SetShowPhotoInfo(bool isOn) { mGMData.Set(QelGMData::ShowPhotoInfo, isOn); }
    void SetReview(bool isOn) { mGMData.Set(QelGMData::ReviewIndex, isOn); }
    void SetReissue(bool isOn) { mGMData.Set(QelGMData::ReissueIndex, isOn); }

    // A picture of the developer's own behind the levels, for this run.
    bool IsUploadBg = false;
    Engine::SpritePtr GreenImage;
    std::shared_ptr<Engine::Texture> GreenTexture;

private:
    QelGMData mGMData;
};

}
