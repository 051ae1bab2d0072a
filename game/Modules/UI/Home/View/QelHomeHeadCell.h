#pragma once

#include "engine/time/Tween.h"
#include "framework/UI/WithChildren.h"

namespace Qel {
class QelScrollList;
class QelUILocalization;
}

namespace Lumara {

class QelHeadCell;
class QelPhotoSeriesInfo;
class UGuiForm;

// The box of photograph series that can be pulled down over the home page: first those that can be played, then those
// that are still closed.
class QelHomeHeadCell : public Qel::WithChildren<Engine::Component>
{
public:
    // The action is told whether the rest of the page may show.
    void SetView(UGuiForm* form, Engine::Delegate<void(bool)> action);
    void ShowList();
    void InitContentPosY(); // away, at once
    void OnClick_ShowHeadBox();
    void OnClick_HideHeadBox();

    const std::vector<const QelPhotoSeriesInfo*>& SeriesList() const { return mQelPhotoSeriesInfoList; }

    void OnCreated() override;

private:
    enum class State
    {
        Ready,
        Closed,
        Done
    };
    static State StateOf(int seriesId);

    void InitScrollList();
    void OnHandleListShow(int index, QelHeadCell& cell);
    void Move(float y);
    void ShowPlayButtons(bool isShow);
    float HiddenY() const;

    Engine::Node* mContent = nullptr;
    Qel::QelScrollList* mScrollListView = nullptr;
    std::vector<const QelPhotoSeriesInfo*> mQelPhotoSeriesInfoList;
    Engine::Ref<UGuiForm> mUGuiForm;
    Qel::QelUILocalization* mReadyText = nullptr;
    Engine::Delegate<void(bool)> mHomeBack;
    Engine::Node* mReadyBox = nullptr;
    Engine::Tween mMove;
};

}
