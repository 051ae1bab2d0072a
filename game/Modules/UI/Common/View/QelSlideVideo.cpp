/*
 * Lets a list of photographs be paged through in a circle with three pages on a strip. The middle
 * sibling under Layout shows mCurrDataIndex, its neighbours the ones before and after. A finger
 * goes through OnDown, OnDrag and OnEndDrag, which turns the page by LayoutMove or slides back.
 * Turning leaves the strip MoveCount pages from its origin and carries the farthest page to the
 * other end, so pages are found by sibling order through PageAt, not by their index in mMoveList.
 * OnFrame mends the pages when the list itself changes.
 */
#include "game/Modules/UI/Common/View/QelSlideVideo.h"

#include "engine/input/PointerTrigger.h"
#include "engine/scene/Screen.h"
#include "engine/time/Timer.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/Notch.h"
#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelSlideVideoMask.h"
#include "game/Modules/UI/Common/View/QelVideoPlayerControl.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

using Engine::PointerEvent;
using Engine::PointerKind;
using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelSlideVideo> sRegistered("QelSlideVideo");

void QelSlideVideo::OnCreated()
{
    mReference = Child("Reference");
    mLayout = Child("Layout");
    for (std::size_t i = 0; i < mMoveList.size(); ++i) {
        const std::string page = "Layout/Move" + std::to_string(i);
        mMoveList[i] = Child(page);
        mMaskList[i] = Child<QelSlideVideoMask>(page + "/Mask");
    }
    Engine::Screen::Resized().Add(this, &QelSlideVideo::OnResized);
    Listen(HomePhotoChosen, &QelSlideVideo::OnHomePhotoChosen);
    if (!IsEventTrigger)
        return;
    auto* trigger = GetNode()->GetOrAdd<Engine::PointerTrigger>();
    trigger->Add(PointerKind::Down, {this, &QelSlideVideo::OnDown});
    trigger->Add(PointerKind::Up, {this, &QelSlideVideo::OnUp});
    trigger->Add(PointerKind::Drag, {this, &QelSlideVideo::OnDrag});
    trigger->Add(PointerKind::EndDrag, {this, &QelSlideVideo::OnEndDrag});
}

void QelSlideVideo::OnDisabled()
{
    // A touch under way is forgotten, or OnDown would refuse the next one.
    mIsDown = mIsDragged = false;
}

// --- What the pages show

void QelSlideVideo::InitData(const Photos& list, UGuiForm* form, int index, float delay)
{
    if (list.empty())
        return;
    // The list is kept by address, not copied: it must live as long as it is shown here, and
    // OnFrame picks up its changes. Circ needs its size, so it is set before the index.
    mPhotoList = &list;
    mUGuiForm = form;
    mCurrDataIndex = Circ(index == -1 ? QelPhotoService::Instance().HomeSelectPhotoIndex : index);
    Reset();
    InitPos(delay);
    FillPages();
}

void QelSlideVideo::ChangeDataView(int index)
{
    if (!mPhotoList || mPhotoList->empty())
        return;
    mCurrDataIndex = Circ(index);
    Reset();
    PlacePages();
    FillPages();
}

void QelSlideVideo::SetIsResting(bool isResting)
{
    PageAt(1)->VideoPlayer()->SetIsResting(isResting);
}

void QelSlideVideo::FillPages()
{
    for (int page = 0; page < int(mMoveList.size()); ++page)
        SetPage(page, mCurrDataIndex + page - 1, page == 1);
}

// Whoever buys a series has one more in the list. What is in view stays there, if it is still a part of it.
void QelSlideVideo::OnFrame()
{
    if (ArePagesRight())
        return;
    const auto shown = std::ranges::find(*mPhotoList, PageAt(1)->PhotoData());
    if (shown == mPhotoList->end()) {
        ChangeDataView(IsAtHome() ? QelPhotoService::Instance().HomeSelectPhotoIndex : mCurrDataIndex);
    } else {
        // With A, B, C and B in view, a new D in front moves B from 1 to 2. The index and the two
        // neighbours are set anew; the middle page isn't touched, nor is its video.
        Choose(int(shown - mPhotoList->begin()));
        SetPage(0, mCurrDataIndex - 1, false);
        SetPage(2, mCurrDataIndex + 1, false);
    }
    Announce();
}

bool QelSlideVideo::ArePagesRight() const
{
    // An empty list counts as right, for PhotoAt needs at least one element.
    if (!mPhotoList || mPhotoList->empty())
        return true;
    for (int page = 0; page < int(mMoveList.size()); ++page) {
        if (PageAt(page)->PhotoData() != PhotoAt(mCurrDataIndex + page - 1))
            return false;
    }
    return true;
}

void QelSlideVideo::Choose(int index)
{
    mCurrDataIndex = Circ(index);
    if (IsAtHome())
        QelPhotoService::Instance().HomeSelectPhotoIndex = mCurrDataIndex;
}

bool QelSlideVideo::IsAtHome() const
{
    return mUGuiForm && mUGuiForm->IsForm(UIFormId::HomeForm);
}

void QelSlideVideo::SetPage(int sibling, int index, bool isPlaying)
{
    PageAt(sibling)->SetData(PhotoAt(index), mUGuiForm, true, true, isPlaying);
}

QelSlideVideoMask* QelSlideVideo::PageAt(int sibling) const
{
    // Layout's children have to be the Move pages and nothing else, since the place found is used
    // as an index into the masks.
    const auto place = std::ranges::find(mMoveList, mLayout->ChildAt(sibling));
    return mMaskList[std::size_t(place - mMoveList.begin())];
}

int QelSlideVideo::Circ(int index) const
{
    const int count = int(mPhotoList->size());
    // The remainder of a negative number is negative, hence the second step: of 5 photographs, -1
    // gives -1 and then 4, while 5 gives 0.
    return count > 0 ? (index % count + count) % count : 0;
}

QelPhotoData* QelSlideVideo::PhotoAt(int index) const
{
    return (*mPhotoList)[std::size_t(Circ(index))];
}

void QelSlideVideo::OnHomePhotoChosen()
{
    ChangeDataView(QelPhotoService::Instance().HomeSelectPhotoIndex);
    Announce();
}

void QelSlideVideo::Announce()
{
    if (mPhotoList)
        PhotoShown.Push(this, mCurrDataIndex);
}

// --- The strip

Vec2 QelSlideVideo::At(float along) const
{
    return IsVerticalSlide ? Vec2{0, along} : Vec2{along, 0};
}

void QelSlideVideo::InitPos(float delay)
{
    PlacePages(); // the loading screen may leave before the delay is over
    // OnDown and OnDrag do nothing until mIsInited is set; the pages are measured again just
    // before.
    Engine::Timer::After(delay, {this, [this] {
                                     PlacePages();
                                     mIsInited = true;
                                 }});
}

void QelSlideVideo::PlacePages()
{
    mHeight = mReference->Size().y;
    mNotch = Notch::Height();
    mWidth = mReference->Size().x;
    mLayout->SetSizeDelta(IsVerticalSlide ? Vec2{1080, 3 * mHeight} : Vec2{3 * GetNode()->Size().x, mHeight});
    for (int page = 0; page < int(mMoveList.size()); ++page) {
        mLayout->ChildAt(page)->SetSizeDelta({mWidth, mHeight});
        mLayout->ChildAt(page)->SetAnchoredPosition(PlaceOf(page));
    }
}

void QelSlideVideo::OnResized()
{
    // The strip rests at a multiple of the page size, which may be new: after two moves, 2000
    // becomes 2400 when a page grows from 1000 to 1200. A drag is dropped because mStartPos was
    // reckoned with the old size.
    mSlide.Kill();
    mIsDown = mIsDragged = false;
    PlacePages();
    mLayout->SetAnchoredPosition(At(float(MoveCount) * PageSize()));
}

void QelSlideVideo::Reset()
{
    mSlide.Kill();
    mIsDown = mIsDragged = false;
    MoveCount = 0;
    mLayout->SetAnchoredPosition({});
    // Turning has shuffled the siblings. They must be in order again before FillPages, which goes
    // by them.
    for (std::size_t page = 0; page < mMoveList.size(); ++page)
        mMoveList[page]->SetSiblingIndex(int(page));
}

// To where it rests. Whoever swipes faster than it slides would see where no page lies any more.
void QelSlideVideo::Slide()
{
    constexpr float Seconds = 0.5f;
    mSlide.Kill();
    // With MoveCount 3 and a page of 1000 the rest is 3000; a strip still at 1500 jumps to 2000
    // and slides from there.
    const float rest = float(MoveCount) * PageSize(), now = Along(mLayout->AnchoredPosition());
    mLayout->SetAnchoredPosition(At(std::clamp(now, rest - PageSize(), rest + PageSize())));
    mSlide = Engine::Tween::FloatTo(
        mLayout, [this] { return Along(mLayout->AnchoredPosition()); },
        [this](float along) { mLayout->SetAnchoredPosition(At(along)); }, rest, Seconds);
    mSlide.SetEase(Engine::Ease::OutCubic);
}

// The page that is farthest away changes sides and takes the photograph after the next.
void QelSlideVideo::LayoutMove(bool up)
{
    if (!mPhotoList || mPhotoList->empty()) {
        Qel::QelDebug::LogW0("Photo Data null");
        return Slide();
    }
    const int step = up ? 1 : -1, last = int(mMoveList.size()) - 1;
    MoveCount += step;
    Slide();
    Choose(mCurrDataIndex + step);
    for (QelSlideVideoMask* page : mMaskList)
        page->StopVideo();

    // With 5 photographs and 4 in view, the siblings show 3, 4, 0. Moving up makes 0 the current
    // one; the first sibling goes behind the last and takes 1, which leaves 4, 0, 1.
    Engine::Node* recycled = mLayout->ChildAt(up ? 0 : last);
    const Engine::Node* end = mLayout->ChildAt(up ? last : 0);
    recycled->SetAnchoredPosition(end->AnchoredPosition() - At(PageSize() * float(step)));
    // Has to come before SetPage, which finds its page by the new order.
    recycled->SetSiblingIndex(up ? last : 0);
    SetPage(up ? last : 0, mCurrDataIndex + step, false);
    SetPage(1, mCurrDataIndex, true);
    Announce();
}

// --- The finger

// Takes hold of the strip wherever it is.
void QelSlideVideo::Grab(Vec2 position)
{
    mSlide.Kill();
    mIsDown = true;
    // Takes off how far the strip is from its rest, so that it doesn't jump when caught. If it is
    // 200 away and the finger is at 500, the start is 300, and OnDrag gets the same 200 back.
    mStartPos = position - (mLayout->AnchoredPosition() - At(float(MoveCount) * PageSize()));
}

void QelSlideVideo::OnDown(const PointerEvent& event)
{
    if (mIsInited && !mIsDown)
        Grab(event.position);
}

void QelSlideVideo::OnUp(const PointerEvent& event)
{
    constexpr float Tap = 5;
    if (!IsLive())
        return; // its page has left under the finger, which taps nothing by that
    mCallback(Distance(event.position, event.pressPosition) < Tap ? TriggerStatus::ClickUp : TriggerStatus::Drag);
    if (std::exchange(mIsDown, false) && !mIsDragged) // else the end of the drag follows, which may turn the page
        Slide();
}

void QelSlideVideo::OnDrag(const PointerEvent& event)
{
    if (!mIsInited)
        return;
    if (!mIsDown) // it began on a button
        Grab(event.position);
    mIsDragged = true;
    // There is one page on either side of the middle one, so the strip goes no farther than that.
    const float way = std::clamp(Along(event.position - mStartPos), -PageSize(), PageSize());
    mLayout->SetAnchoredPosition(At(way + float(MoveCount) * PageSize()));
}

// The finger's own way counts: it may have caught a page that was still sliding.
void QelSlideVideo::OnEndDrag(const PointerEvent& event)
{
    // A resize, Reset or OnDisabled may have ended the drag already.
    if (!std::exchange(mIsDragged, false))
        return;
    mIsDown = false;
    const float way = Along(event.position - event.pressPosition);
    const float enough = PageSize() * QelCommonService::Instance().GetCommonValue("Video_Drag_Max").ToFloat();
    // The threshold is a share of the page: with 0.2 and a page of 1000, a way of 200 turns it and
    // less slides back.
    if (std::abs(way) >= enough)
        LayoutMove(way > 0);
    else
        Slide();
}

}
