#pragma once

#include "engine/time/Tween.h"
#include "framework/UI/WithChildren.h"

#include <array>

namespace Engine {
struct PointerEvent;
}

namespace Lumara {

class QelPhotoData;
class QelSlideVideoMask;
class UGuiForm;

enum class TriggerStatus : int
{
    ClickUp = 0, // a tap
    Drag = 1
};

// Photographs to be swiped through without end, from bottom to top. Three pages take turns: the one in view plays its
// video, its two neighbours are ready. PhotoShown tells, with its index, which one is in view.
class QelSlideVideo : public Qel::WithChildren<Engine::Component>
{
public:
    using Photos = std::vector<QelPhotoData*>;

    bool IsVerticalSlide = true, IsEventTrigger = true;
    Engine::Delegate<void(TriggerStatus)> mCallback; // when the finger leaves

    // The list stays the caller's, and must live as long as the carousel shows it; when it changes, the pages follow.
    // Index -1 is the home page's choice. Swiping begins once the pages have their places, after `delay` seconds.
    void InitData(const Photos& list, UGuiForm* form, int index, float delay);
    void InitData(Photos&& list, UGuiForm* form, int index, float delay) = delete;
    void InitPos(float delay);
    void ChangeDataView(int index);    // at once, without a slide
    void SetIsResting(bool isResting); // something covers it

    int CurrDataIndex() const { return mCurrDataIndex; }

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("vertical", &QelSlideVideo::IsVerticalSlide);
        d.Field("swipes", &QelSlideVideo::IsEventTrigger);
    }

private:
    // --- The finger
    void OnDown(const Engine::PointerEvent& event);
    void OnUp(const Engine::PointerEvent& event);
    void OnDrag(const Engine::PointerEvent& event);
    void OnEndDrag(const Engine::PointerEvent& event);
    void Grab(Engine::Vec2 position);

    // --- The strip
    float PageSize() const { return IsVerticalSlide ? mHeight + mNotch : mWidth; }
    float Along(Engine::Vec2 way) const { return IsVerticalSlide ? way.y : way.x; }
    Engine::Vec2 At(float along) const;
    Engine::Vec2 PlaceOf(int page) const { return At(PageSize() * float(1 - page - MoveCount)); }
    void PlacePages();
    void OnResized();
    void Reset();
    void Slide();
    void LayoutMove(bool up);

    // --- What the pages show
    QelPhotoData* PhotoAt(int index) const;
    int Circ(int index) const;
    QelSlideVideoMask* PageAt(int sibling) const;
    void FillPages();
    bool ArePagesRight() const;
    void Choose(int index);
    bool IsAtHome() const;
    void SetPage(int sibling, int index, bool isPlaying);
    void Announce();
    void OnHomePhotoChosen();

    Engine::Node *mReference = nullptr, *mLayout = nullptr;
    std::array<Engine::Node*, 3> mMoveList{};
    std::array<QelSlideVideoMask*, 3> mMaskList{};

    const Photos* mPhotoList = nullptr;
    Engine::Ref<UGuiForm> mUGuiForm;
    int mCurrDataIndex = 0;
    int MoveCount = 0; // pages since the last reset; the strip rests at so many
    float mHeight = 0, mWidth = 0;
    float mNotch = 0; // so much further up reaches each page
    bool mIsInited = false, mIsDown = false, mIsDragged = false;
    Engine::Vec2 mStartPos;
    Engine::Tween mSlide;
};

}
