/*
 * Leads through the steps that QelNewGuideService holds. OnOpen shows the first; ShowNext moves
 * dataindex on, called by GuideStepDue or by a tap on a weak step. RefreshView sets what stays the
 * same during a step and ends with Place, which OnLateFrame repeats so that holes, bubble and
 * pointer follow what they belong to. The intensity in isClick decides whether the sheet carries a
 * QelNewGuideClick and what a tap does. Once mIsLeaving is set, taps and late frames change
 * nothing until the next OnOpen.
 */
#include "game/Modules/UI/NewGuide/View/QelNewGuideForm.h"

#include "engine/base/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Pointer.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "engine/scene/Screen.h"
#include "engine/time/Clock.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Base/Notch.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/NewGuide/View/QelNewGuideClick.h"

#include <algorithm>
#include <cmath>
#include <utility>

using Engine::Vec2;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelNewGuideForm> sRegistered("QelNewGuideForm");

constexpr int MaxHoles = 4;
constexpr Vec2 TextSize{800, 250};

}

// --- Life

void QelNewGuideForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    Notch::ReachUnder(GetNode());
    mMaskImage = Child<Engine::Image>("MaskImage");
    mTextBox = Child("Image");
    mDesText = Child<Qel::QelUILocalization>("Image/DesText");
    mFinger = Child<Engine::Skeleton>("Finger_Img");
    mArrow = Child<Engine::Skeleton>("Arrow_Img");
    OnClick("MaskImage", &QelNewGuideForm::OnClickMask);
    Listen(GuideStepDue, [this] { ShowNext(); }); // others send it without knowing whether a step follows
    Listen(FormOpened, &QelNewGuideForm::OnFormOpened);

    instanceMat = std::make_shared<Engine::Material>("NewGuide", "Holes");
    instanceMat->SetColor("_MaskColor", maskColor);
    instanceMat->SetInt("_MaxHoleCount", maxHoleCount);
    mMaskImage->SetMaterial(instanceMat);
    mMaskImage->SetColor(maskColor);
    // The sheet has to catch the pointer itself: OnClickMask and QelNewGuideClick both sit on its
    // node.
    mMaskImage->SetIsRayTarget(true);
    mFinger->GetNode()->SetActive(false);
    mArrow->GetNode()->SetActive(false);
}

void QelNewGuideForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    mIsLeaving = false;
    QelAdService::Instance().CloseBanner(true);
    // Without a step there is no front() to show, so the form closes before RefreshView.
    if (Steps().empty())
        return Close(true);
    RefreshView(Steps().front());
}

void QelNewGuideForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    UGuiForm::OnClose(isShutdown, userData);
    isClick = GuideIntensity::weak;
    // OnOpen shows the first step without touching dataindex. Were it not back at 0, OnLateFrame
    // would place another step than the one whose text is shown.
    dataindex = 0;
}

// --- Steps

const std::vector<NewGuideData>& QelNewGuideForm::Steps() const
{
    return QelNewGuideService::Instance().GetUserData().newGuideDatas;
}

bool QelNewGuideForm::ShowNext()
{
    // At the last step dataindex stays where it is, so it still names a step: with three steps,
    // index 2 gives 3 >= 3 and nothing moves.
    if (dataindex + 1 >= int(Steps().size()))
        return false;
    RefreshView(Steps()[std::size_t(++dataindex)]);
    return true;
}

void QelNewGuideForm::RefreshView(const NewGuideData& step)
{
    // Reset before Place, as PlaceFinger reckons from it how far the finger has come.
    mShownFor = 0;
    mTextBox->SetActive(!step.txtKey.empty());
    if (!step.txtKey.empty())
        mDesText->SetKey(step.txtKey);
    SetIntensity(step.guideIntensity);
    ShowFingerOrArrow(step.tipData.value_or(GdTipImgData{}));
    Place(step);
}

void QelNewGuideForm::SetIntensity(GuideIntensity intensity)
{
    // A weak step needs no holes that can be reached through, as a tap anywhere leads on. Other
    // steps in a row share one QelNewGuideClick, since GetOrAdd keeps what is there.
    isClick = intensity;
    if (intensity != GuideIntensity::weak)
        mMaskImage->GetNode()->GetOrAdd<QelNewGuideClick>();
    else if (auto* holes = mMaskImage->GetNode()->Get<QelNewGuideClick>())
        holes->Destroy();
}

void QelNewGuideForm::ShowFingerOrArrow(const GdTipImgData& tip)
{
    // Both are switched each time, so that the pointer of the step before goes away. A finger that
    // stays loops its clip; one with a target plays "Hold" once, and PlaceFinger moves it.
    mFinger->GetNode()->SetActive(tip.shape == TipShape::Finger);
    mArrow->GetNode()->SetActive(tip.shape == TipShape::Arrow);
    if (tip.shape == TipShape::Arrow)
        mArrow->SetAnimation(0, "Idle", true);
    else if (tip.shape == TipShape::Finger && tip.targetPosx == GdTipImgData::Stays)
        mFinger->SetAnimation(0, "Show", true);
    else if (tip.shape == TipShape::Finger)
        mFinger->SetAnimation(0, "Hold", false);
}

// What is lit may slide, scroll, grow or settle, and whoever explains it may think better of it. Nobody but this form
// needs to know.
void QelNewGuideForm::OnLateFrame()
{
    if (mIsLeaving)
        return;
    mShownFor += Engine::Clock::DeltaTime();
    // The list belongs to the service and is read anew with each picture, so the index is checked
    // before it is used below.
    if (!QelNewGuideService::Instance().AskAgain() || dataindex >= int(Steps().size()))
        return CloseWithClip();
    const NewGuideData& step = Steps()[std::size_t(dataindex)];
    if (HoldsInVain(step))
        return CloseWithClip();
    Place(step);
}

// The one thing that could be tapped has scrolled away, or lies under something.
bool QelNewGuideForm::HoldsInVain(const NewGuideData& step) const
{
    // Only a strong step can get stuck like this, as OnClickMask ignores taps for it. A step
    // without a target is never held in vain.
    const auto* holes = mMaskImage->GetNode()->Get<QelNewGuideClick>();
    return isClick == GuideIntensity::strong && step.target && holes && !holes->Reaches(step.target);
}

// --- Places

void QelNewGuideForm::Place(const NewGuideData& step)
{
    CutHoles(step.holeDatas);
    PlaceText(step);
    // A finger without a size of its own takes that of the last hole, while the bubble goes by the
    // first. If there is no hole either, the size stays zero and a finger at rest stands right on
    // its source.
    const GdTipImgData tip = step.tipData.value_or(GdTipImgData{});
    if (tip.shape == TipShape::Arrow)
        PlaceArrow(tip);
    else if (tip.shape == TipShape::Finger)
        PlaceFinger(tip, tip.size == Vec2{} && !step.holeDatas.empty() ? step.holeDatas.back().size : tip.size);
}

void QelNewGuideForm::CutHoles(const std::vector<HoleData>& holes)
{
    // Holes beyond the fourth are left out. The loop still visits all four places, because the
    // material keeps the values of the step before: an unused place has its size set to zero.
    instanceMat->SetInt("_HoleCount", std::min(int(holes.size()), MaxHoles));
    for (int i = 0; i < MaxHoles; ++i) {
        // The names count from one: i = 0 gives "_Hole1_Position".
        const std::string name = Engine::Format("_Hole{0}_", i + 1);
        if (i >= int(holes.size())) {
            instanceMat->SetVector(name + "Size", {});
            continue;
        }
        const HoleData& hole = holes[std::size_t(i)];
        // Goes by way of the screen into the space of the sheet, in which the holes are set.
        const Vec2 place = QelNewGuideService::GetUIPositionByScreenPos(
            QelNewGuideService::GetScreenPosByPosition(hole.position), mMaskImage->GetNode());
        instanceMat->SetVector(name + "Position", {place.x, place.y, 0, 0});
        instanceMat->SetVector(name + "Size", {hole.size.x, hole.size.y, 0, 0});
        instanceMat->SetFloat(name + "Shape", float(hole.shape));
    }
}

void QelNewGuideForm::PlaceText(const NewGuideData& step)
{
    constexpr Vec2 Usual{0, 707};
    // Has to come first, as both the tip and the first hole are read below. A custom place
    // therefore counts only for a step that has both.
    if (!step.tipData || step.holeDatas.empty())
        return mTextBox->SetLocalPosition(Usual);
    if (step.IsCustomizeTipPos)
        return mTextBox->SetPosition(step.CustomizeTipPos);
    const HoleData& hole = step.holeDatas.front();
    // The bubble takes its x from the tip and its y from the hole.
    const Vec2 screen = QelNewGuideService::GetScreenPosByPosition({step.tipData->sourcePosx, hole.position.y});
    const Vec2 place = QelNewGuideService::GetUIPositionByScreenPos(screen, mMaskImage->GetNode());
    mTextBox->SetLocalPosition(PositionTip(place, hole.size));
}

Vec2 QelNewGuideForm::PositionTip(Vec2 targetPos, Vec2 targetSize) const
{
    // The sign of gap picks the side, and 0 counts as negative. Half of both heights keeps the
    // edges that far apart: for a hole 200 high, way is (200 + 250) / 2 = 225, so a gap of 40 puts
    // the middle of the bubble 265 further up the y axis, and -40 as far down.
    const float gap = QelNewGuideService::IsScreenTopOrBottom(targetPos, TextSize, targetSize);
    const float way = (targetSize.y + TextSize.y) / 2;
    const Vec2 place{targetPos.x, targetPos.y + gap + (gap > 0 ? way : -way)};
    // How far the middle of the bubble may be from that of the sheet. A sheet of 1080 by 1920
    // leaves (280, 1670) / 2 - 10, so x stays within 130 and y within 825. On a sheet that is too
    // small room turns negative; the max makes it 0, as clamp needs its lower bound not to exceed
    // the upper.
    const Vec2 room = (mMaskImage->GetNode()->Size() - TextSize) / 2 - Vec2{safeMargin, safeMargin};
    return {std::clamp(place.x, -std::max(room.x, 0.0f), std::max(room.x, 0.0f)),
            std::clamp(place.y, -std::max(room.y, 0.0f), std::max(room.y, 0.0f))};
}

void QelNewGuideForm::PlaceArrow(const GdTipImgData& tip)
{
    struct Stand
    {
        Vec2 way;
        float turn;
    };
    // TipDir is the index, so the rows must keep its order. With the first row, a source at (100,
    // 300) puts the arrow at (100, 125), unturned.
    static constexpr Stand Stands[] = {{{0, -175}, 0}, {{0, 175}, 180}, {{175, 0}, 90}, {{-175, 0}, -90}};
    // A direction after Right has no row here; the arrow then goes to the origin without a turn.
    const bool isKnown = tip.tipDir <= TipDir::Right;
    const Stand stand = isKnown ? Stands[int(tip.tipDir)] : Stand{};
    mArrow->GetNode()->SetPosition(isKnown ? Vec2{tip.sourcePosx, tip.sourcePosy} + stand.way : Vec2{});
    mArrow->GetNode()->SetTurn(stand.turn);
}

void QelNewGuideForm::PlaceFinger(const GdTipImgData& tip, Vec2 size)
{
    constexpr float Way = 1.25f; // seconds to its target
    struct Stand
    {
        Vec2 side; // in eighths of what it points at
        float turn;
        bool isMirrored;
    };
    static constexpr Stand Stands[] = {
        {{1, -1}, 0, false}, {{1, 1}, 90, false}, {{1, 1}, 45, false}, {{-1, 1}, -45, true}, {{1, 1}, 160, false}};
    const Stand& stand = Stands[int(tip.tipDir)];
    const Vec2 source{tip.sourcePosx, tip.sourcePosy}, target{tip.targetPosx, tip.targetPosy};
    // Both coordinates must be above Stays, or the finger rests beside its source.
    const bool moves = target.x > GdTipImgData::Stays && target.y > GdTipImgData::Stays;
    Engine::Node* node = mFinger->GetNode();
    // The way starts over every 1.25 seconds: after 3 seconds fmod leaves 0.5, which is 0.4 of the
    // way. At rest, side {1, -1} and a size of (200, 80) shift the finger by (25, -10).
    node->SetPosition(moves ? source + (target - source) * (std::fmod(mShownFor, Way) / Way)
                            : source + stand.side * size / 8);
    node->SetTurn(stand.turn);
    // Set for each stand, or a mirrored finger would stay mirrored in the next step.
    node->SetScale({stand.isMirrored ? -1.0f : 1.0f, 1});
}

// --- Taps

void QelNewGuideForm::OnClickMask()
{
    if (mIsLeaving || isClick == GuideIntensity::strong)
        return;
    const auto* holes = mMaskImage->GetNode()->Get<QelNewGuideClick>();
    // After the last weak step the guide ends with the callback. For other steps a tap in a hole
    // ends it without the callback, and a tap beside the holes ends it with it.
    if (isClick == GuideIntensity::weak) {
        if (ShowNext())
            return;
    } else if (holes && holes->IsClickInHole(Engine::Pointer::Position())) {
        return CloseWithClip(); // what lies below is tapped as well
    }
    // A copy, so that it outlasts whatever closing does to the user data.
    const Engine::Action callback = QelNewGuideService::Instance().GetUserData().callback;
    CloseWithClip();
    callback();
}

void QelNewGuideForm::ShowAniCloseForm(std::function<void()> ac)
{
    constexpr float Seconds = 0.2f;
    // Only the first call goes through; the ac of a later one is dropped.
    if (std::exchange(mIsLeaving, true))
        return;
    auto* light = GetNode()->Get<Engine::CanvasGroup>();
    if (!light || light->Alpha() == 1)
        return UGuiForm::ShowAniCloseForm(std::move(ac));
    // Dusk hasn't fallen yet, and the clip would begin in the dark.
    GetNode()->Get<Engine::ClipPlayer>()->Stop();
    // Fades from the brightness reached so far, and ac waits just as long, so that it runs when
    // the form is dark.
    Engine::FadeTo(light, 0, Seconds);
    Delay(Seconds, std::move(ac));
}

// A dialog that opens now lies between the holes and what they show: nobody could tap that any more, nor the dialog.
void QelNewGuideForm::OnFormOpened(UGuiForm* form)
{
    // Serial numbers tell the order of opening: this form itself and those with a lower number
    // don't cover the guide.
    if (!form || form->SerialId() <= SerialId())
        return;
    const bool isInPassing = form->IsForm(UIFormId::MsgTip) || form->IsForm(UIFormId::SevenDaysTaskBubbleForm);
    if (!isInPassing)
        CloseWithClip();
}

}
