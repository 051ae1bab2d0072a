#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

enum class TriggerStatus : int;
class QelSlideVideo;

// The photographs behind the ranking's lists. The one in view says of which series the list is.
class RankingPhotos : public Qel::WithChildren<Engine::Component>
{
public:
    Engine::Delegate<void()> onSeries; // the player has turned to another one
    Engine::Delegate<void()> onTap;

    void ShowPhotos();                                                       // begins with the series that he saw last
    const QelPhotoSeriesInfo* Series() const { return mCurrShowSeriesInfo; } // none where there is no photograph

    void OnCreated() override;

private:
    void OnPage(int index);
    void OnPhotoTap(TriggerStatus status);

    QelSlideVideo* mQelSlideVideo = nullptr;
    QelPhotoService::Photos mTempShowlist;
    const QelPhotoSeriesInfo* mCurrShowSeriesInfo = nullptr;
};

}
