#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// The switches with which developers try things out. Everybody asks QelConfigComponent::IsGM() first.
class QelGMService : public Qel::QelInstance<QelGMService>
{
public:
    // The second set of contents.
    bool IsB() const;
    // The western photographs.
    bool IsWest() const;
    // Levels count as won in full.
    bool IsFastGame() const;
    // Purchases and advertisements succeed at once.
    bool IsFastPay() const;
    bool IsFastAds() const;
    bool IsShowPhotoInfo() const;
    void SetCP(bool isB);
};

}
