#pragma once

#include "framework/Platform/QelAdData.h"

namespace Qel {

class PlatformComponentBase;

// What an open form has asked for: a banner, or none at all.
struct QelShowBannerData
{
    int UIFormId = 0;
    AdsType TargetAdsType = AdsType::None, ShowAdsType = AdsType::None; // what it wants, and what it got
    std::string SceneId = {};
    int GameCount = 0, RoundCount = 0, Stage = 0;
    bool NotShowBanner = false;
};

// Banners stay on the screen while a form is open. The form that was opened last decides which one, and when it closes,
// the form below gets back what it wants. Where the wanted kind isn't ready, the other one is shown.
class QelBanners
{
public:
    explicit QelBanners(PlatformComponentBase& platform) : mPlatform(platform) {}

    void SetPlaceIds(std::string bannerId, std::string nativeId);
    std::string PlaceId(AdsType type) const; // empty for what is no banner
    bool IsShown(AdsType type) const;        // as far as the phone has told

    void Show(QelShowBannerData wish);
    void ShowNone(int uiFormId);
    void Close(int uiFormId);

    // What became of a banner.
    void OnStatus(const QelAdData& data);

private:
    struct Kind
    {
        AdsType type;
        std::string placeId = {};
        bool isShown = false;
    };

    const Kind* Find(AdsType type) const; // none for what is no banner
    static AdParamStruct Request(const QelShowBannerData& form, const Kind& kind);
    bool IsReady(const QelShowBannerData& form, const Kind& kind) const;
    void Ask(QelShowBannerData& form, const Kind& kind);
    void Close(const Kind& kind);
    void CloseUnwanted(const Kind& kind);
    void Restore(QelShowBannerData& form, const QelShowBannerData& closed);
    Kind& Of(AdsType type) { return type == mNative.type ? mNative : mBottom; }

    PlatformComponentBase& mPlatform;
    Kind mBottom{AdsType::AT_Banner_Bottom}, mNative{AdsType::AT_NativeBanner};
    std::vector<QelShowBannerData> mForms; // the uppermost last
};

}
