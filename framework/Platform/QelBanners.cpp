/*
 * Keeps a stack of open forms and sends the platform the check, show and close calls that keep the
 * screen in step with the uppermost one. Show and ShowNone push an entry, Close pops it and
 * Restore settles what the entry below gets. ShowAdsType in an entry records what was asked for,
 * while isShown in a kind follows the phone's reports through OnStatus, so the two can differ
 * until a report arrives. The place ids must be set before the first request, since they go out
 * with it.
 */
#include "framework/Platform/QelBanners.h"

#include "framework/Platform/PlatformComponentBase.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

void QelBanners::SetPlaceIds(std::string bannerId, std::string nativeId)
{
    mBottom.placeId = std::move(bannerId);
    mNative.placeId = std::move(nativeId);
}

const QelBanners::Kind* QelBanners::Find(AdsType type) const
{
    for (const Kind* kind : {&mBottom, &mNative}) {
        if (kind->type == type)
            return kind;
    }
    return nullptr;
}

std::string QelBanners::PlaceId(AdsType type) const
{
    const Kind* kind = Find(type);
    return kind ? kind->placeId : "";
}

bool QelBanners::IsShown(AdsType type) const
{
    const Kind* kind = Find(type);
    return kind && kind->isShown;
}

AdParamStruct QelBanners::Request(const QelShowBannerData& form, const Kind& kind)
{
    return {.mCpPlaceId = kind.placeId,
            .mType = int(kind.type),
            .mGameCount = form.GameCount,
            .mRoundCount = form.RoundCount,
            .mStage = form.Stage};
}

bool QelBanners::IsReady(const QelShowBannerData& form, const Kind& kind) const
{
    return mPlatform.CheckConfigAd(Request(form, kind));
}

// Records the kind in the form at once, without waiting for the phone; isShown changes when
// OnStatus hears of it.
void QelBanners::Ask(QelShowBannerData& form, const Kind& kind)
{
    mPlatform.ShowConfigAd(Request(form, kind), {});
    form.ShowAdsType = kind.type;
}

void QelBanners::Close(const Kind& kind)
{
    mPlatform.CloseConfigAd(kind.type, kind.placeId);
}

void QelBanners::CloseUnwanted(const Kind& kind)
{
    QelDebug::LogD("Close banner by is not show banner");
    Close(kind);
}

// The other kind is chosen when it is ready and the wanted one isn't; if neither is ready, the
// wanted one is still asked for. With the bottom banner up and a native one wanted but not ready,
// the bottom one is chosen if ready, equals what is shown, and nothing is closed or asked for.
void QelBanners::Show(QelShowBannerData wish)
{
    const Kind& wanted = Of(wish.TargetAdsType);
    const Kind& other = &wanted == &mNative ? mBottom : mNative;
    const Kind& chosen = !IsReady(wish, wanted) && IsReady(wish, other) ? other : wanted;
    const AdsType shown = mForms.empty() ? AdsType::None : mForms.back().ShowAdsType;
    // Of turns any type but the native one into the bottom one, so the real type is stored for
    // Restore to compare.
    wish.TargetAdsType = wanted.type;
    wish.ShowAdsType = shown;
    if (shown != chosen.type) {
        if (shown != AdsType::None)
            Close(Of(shown));
        Ask(wish, chosen);
    }
    mForms.push_back(std::move(wish));
}

void QelBanners::ShowNone(int uiFormId)
{
    for (const Kind* kind : {&mNative, &mBottom}) {
        // The second test catches a banner that was asked for but not yet reported as shown.
        if (kind->isShown || (!mForms.empty() && mForms.back().ShowAdsType == kind->type))
            CloseUnwanted(*kind);
    }
    mForms.push_back({.UIFormId = uiFormId, .NotShowBanner = true});
}

void QelBanners::Close(int uiFormId)
{
    if (mForms.empty())
        return QelDebug::LogD("Not had show banner list");
    // An entry can be taken off the top and nowhere else; another form's id changes nothing.
    if (mForms.back().UIFormId != uiFormId)
        return QelDebug::LogD("last Formid is not same lastData.UIFormId: {0}  uiFormId: {1}", mForms.back().UIFormId,
                              uiFormId);
    const QelShowBannerData closed = std::move(mForms.back());
    mForms.pop_back();
    if (!mForms.empty())
        Restore(mForms.back(), closed);
    else if (!closed.NotShowBanner)
        Close(Of(closed.ShowAdsType));
}

// The form below keeps the other one's banner as long as its own isn't ready.
void QelBanners::Restore(QelShowBannerData& form, const QelShowBannerData& closed)
{
    // Comes before the early returns, because on those the closed form's banner stays up and now
    // belongs to this form.
    if (!form.NotShowBanner)
        form.ShowAdsType = closed.ShowAdsType;
    // Also true when both forms want no banner, as both types are then None.
    if (closed.ShowAdsType == form.TargetAdsType)
        return;
    const Kind& wanted = Of(form.TargetAdsType);
    // After a form without banners nothing is left on the screen to keep, so the wanted kind is
    // asked for even when it isn't ready.
    if (!form.NotShowBanner && !closed.NotShowBanner && !IsReady(form, wanted))
        return;
    if (!closed.NotShowBanner)
        Close(Of(closed.ShowAdsType));
    if (!form.NotShowBanner)
        Ask(form, wanted);
}

void QelBanners::OnStatus(const QelAdData& data)
{
    // Of would take a type that is no banner for the bottom one, so those are turned away first.
    if (!Find(data.mType))
        return;
    Kind& kind = Of(data.mType);
    if (data.mStatus == CallBackStatus::CALL_CLOSE)
        kind.isShown = false;
    if (data.mStatus != CallBackStatus::CALL_AD_SHOW)
        return;
    kind.isShown = true;
    if (!mForms.empty() && mForms.back().NotShowBanner) // it came too late
        CloseUnwanted(kind);
}

}
