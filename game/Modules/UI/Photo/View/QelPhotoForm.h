#pragma once

#include "game/Modules/UI/Home/View/MainPage.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Qel {
class QelScrollList;
}

namespace Lumara {

enum class TriggerStatus : int;
class QelCommonEntBase;
class QelPhotoCell;
class QelSlideVideo;
class RankingBox;

// The album: a photograph of each series to be swiped through, and below it all series in a panel that a tap on the
// photograph puts away. The one that is shown is marked there, and the button beside it leads into it.
class QelPhotoForm : public MainPage
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;
    void HideForm() override;

private:
    // --- Photographs
    void ShowPages();
    void OnPage(int index);
    void OnFormAbove(UGuiForm* form, bool isOpen);

    // --- Series
    void ShowSeries();
    void ScrollToCurrent();
    void OnCell(int index, QelPhotoCell& cell);
    void OnSeriesTap(const QelPhotoSeriesInfo& series);
    void Choose(const QelPhotoSeriesInfo* series);
    void OnClick_Enter();
    void Enter(const QelPhotoSeriesInfo& series);

    // --- The panel
    void OnPhotoTap(TriggerStatus status);
    void TogglePanel();
    void PlacePanel(float seconds);
    void OnResized();

    QelSlideVideo* mQelSlideVideo = nullptr;
    RankingBox* mRankBox = nullptr;
    QelCommonEntBase* RankBtn = nullptr;
    Qel::QelScrollList* mScrollView = nullptr;
    Engine::Node *mScrollViewBg = nullptr, *mImg_status = nullptr, *mBtn_Enter = nullptr;

    QelPhotoService::Photos mTempShowlist;
    QelPhotoService::Series PhotoSeriesInfo;
    const QelPhotoSeriesInfo* mCurrShowSeriesInfo = nullptr;
    bool mIsHide = false;
};

}
