/*
 * Asks the ad service for the banner while its node is enabled. With IsCommonBannerForm set it
 * plays the other part: it hands itself to the service as the banner's form and hides.
 */
#include "game/Modules/UI/Common/View/QelShowBannerSc.h"

#include "engine/scene/Node.h"
#include "framework/Util/QelDebug.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelShowBannerSc> sRegistered("QelShowBannerSc");

void QelShowBannerSc::OnEnabled()
{
    if (IsCommonBannerForm)
        return;
    Qel::QelDebug::LogD("ShowBanner " + GetNode()->Name());
    QelAdService::Instance().ShowBanner();
}

void QelShowBannerSc::OnStarted()
{
    if (!IsCommonBannerForm)
        return;
    QelAdService::Instance().BannerForm = this;
    GetNode()->SetActive(false);
}

void QelShowBannerSc::OnDisabled()
{
    // The banner's form hides its own node in OnStarted, which must not count as a request to
    // close.
    if (IsCommonBannerForm)
        return;
    Qel::QelDebug::LogD("CloseBanner " + GetNode()->Name());
    QelAdService::Instance().CloseBanner(false);
}

}
