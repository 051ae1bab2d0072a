/*
 * Drives the bubble through a chain of delayed steps: OnOpen fills it out of sight, Come slides it
 * in, Fill completes the bar, Cheer swaps the task for its rewards, and Leave takes it out and
 * closes it. That takes 3.3 seconds from opening. Meanwhile MakeRoom can shift it when another
 * form opens or the play buttons change, but just between arriving and leaving, which mHasCome
 * marks. FreePlace and Outside work out where it rests and from which edge it comes.
 */
#include "game/Modules/UI/SevenDaysTask/View/QelSevenDaysTaskBubbleForm.h"

#include "engine/base/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelTaskInfo.h"
#include "game/Modules/UI/Common/View/RewardRow.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelBubbleData.h"
#include "kit/Forms.h"

#include <algorithm>

using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelSevenDaysTaskBubbleForm> sRegistered("QelSevenDaysTaskBubbleForm");

static constexpr float Away = 220; // beyond the screen's edge
static constexpr float Way = 0.5f;

void QelSevenDaysTaskBubbleForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mContent = Child("Content");
    mBubble = Child<Engine::CanvasGroup>("Content/Bubble");
    mRewards = Child<Engine::CanvasGroup>("Content/Rewards");
    mIcon = Child<Engine::Image>("Content/mIcon");
    mFill = Child<Engine::Image>("Content/Bubble/mProg/Fill");
    mProgTxt = Child<Engine::Text>("Content/Bubble/mProg/mProgTxt");
    mSpine = Child<Engine::Skeleton>("Content/mSpine");
    Listen(FormOpened, [this](UGuiForm*) { MakeRoom(); });
    Listen(PlayButtonsShown, [this](bool) { MakeRoom(); }); // the home page's box of places has come or gone
}

void QelSevenDaysTaskBubbleForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    mHasCome = false;
    mContent->SetAnchoredPosition({0, Away});
    const auto* data = userData.Find<QelBubbleData>();
    if (!data)
        return Close();
    Show(*data);
    Delay(Way, &QelSevenDaysTaskBubbleForm::Come);
}

void QelSevenDaysTaskBubbleForm::Show(const QelBubbleData& data)
{
    const std::string& owner = GetNode()->Name();
    const QelTaskInfo* words = data.mData.TaskInfo();
    mTarget = data.mData.Info().TaskCompleteValue;
    Child<Qel::QelUILocalization>("Content/Bubble/mDescription")->SetKey(words ? words->TaskDes : "", mTarget);
    Qel::UIUtils::ReplaceImageSpriteAsset(owner, mIcon, "SevenDaysTask_Icon",
                                          std::to_string(data.mData.Info().TaskInfoId));
    RewardRow(Child("Content/Rewards")).Show(data.mData.GetRewardsData(), owner);
    mBubble->SetAlpha(1);
    mRewards->SetAlpha(0);
    mSpine->GetNode()->SetActive(false);
    // Starts before the last step, so that Fill has something to add: a target of 10 and a step of
    // 3 show 7/10. A step larger than the target starts at 0.
    ShowProgress(std::max(mTarget - data.CurrAddProg, 0));
}

void QelSevenDaysTaskBubbleForm::ShowProgress(int progress)
{
    mProgTxt->SetText(Engine::Format("{0}/{1}", progress, mTarget));
    // Without a target the bar is full, and nothing is divided by 0.
    mFill->SetFillAmount(mTarget > 0 ? float(progress) / float(mTarget) : 1);
}

// The layout in front says which strip it can spare. A dialog that says nothing has its title there, and dims the
// purses.
Vec2 QelSevenDaysTaskBubbleForm::FreePlace() const
{
    constexpr Vec2 OverPurses{0, -84};
    const Engine::Rect screen = GetNode()->WorldRect();
    // From front to back. A visible strip wins; without one, a form in Third or Second ends the
    // search, while those in Top and First are passed over.
    for (const char* name : {"Top", "Third", "Second", "First"}) {
        const Kit::FormGroup* group = Qel::QelGameEntryBase::UI->Group(name);
        for (const Kit::Form* form : group ? group->All() : std::vector<Kit::Form*>{}) {
            const Engine::Node* strip = form->GetNode()->Find("FreeStrip");
            if (strip && strip->IsActiveInTree())
                return strip->Position() - Vec2{screen.Center().x, screen.Top()};
            if (group->Name() == "Third" || group->Name() == "Second")
                return OverPurses;
        }
    }
    return OverPurses;
}

// From above, but for places far below.
Vec2 QelSevenDaysTaskBubbleForm::Outside(Vec2 place) const
{
    const float height = GetNode()->Size().y;
    // At a height of 1800 the border is -1200: a place at -300 is reached from 220, one at -1500
    // from -2020.
    return {place.x, place.y > -height * 2 / 3 ? Away : -height - Away};
}

void QelSevenDaysTaskBubbleForm::MakeRoom()
{
    const Vec2 place = FreePlace();
    if (mHasCome && Outside(place).y == mOutside.y) // else it would cross the screen
        Play(AnchoredMoveTo(mContent, place, Way)).SetEase(Engine::Ease::InOutSine);
}

void QelSevenDaysTaskBubbleForm::Come()
{
    constexpr float Rest = 0.5f;
    const Vec2 place = FreePlace();
    // Replaces the start that OnOpen set, as the place may call for the lower edge.
    mOutside = Outside(place);
    mContent->SetAnchoredPosition(mOutside);
    Play(AnchoredMoveTo(mContent, place, Way)).SetEase(Engine::Ease::OutBack);
    Delay(Way, [this] {
        mHasCome = true;
        MakeRoom(); // for a dialog that has opened meanwhile
    });
    // Both delays run from here, so Fill starts half a second after the arrival.
    Delay(Way + Rest, &QelSevenDaysTaskBubbleForm::Fill);
}

void QelSevenDaysTaskBubbleForm::Fill()
{
    constexpr float Seconds = 0.3f;
    mProgTxt->SetText(Engine::Format("{0}/{0}", mTarget));
    Play(FillTo(mFill, 1, Seconds));
    Delay(Seconds, &QelSevenDaysTaskBubbleForm::Cheer);
}

void QelSevenDaysTaskBubbleForm::Cheer()
{
    constexpr float Fade = 0.3f, Rest = 1;
    SoundExtension::PlaySound(SoundId::TaskDone);
    mSpine->GetNode()->SetActive(true);
    mSpine->SetAnimation(0, "Show", false);
    Play(FadeTo(mBubble, 0, Fade));
    Play(FadeTo(mRewards, 1, Fade));
    Delay(Rest, &QelSevenDaysTaskBubbleForm::Leave);
}

void QelSevenDaysTaskBubbleForm::Leave()
{
    // The flag falls first, so MakeRoom can't call the bubble back, and a move still running is
    // stopped before the way out begins. Keeping the present x makes it leave straight up or down.
    mHasCome = false;
    Engine::Tween::KillAll(mContent);
    mOutside.x = mContent->AnchoredPosition().x;
    Play(AnchoredMoveTo(mContent, mOutside, Way)).SetEase(Engine::Ease::InBack);
    Delay(Way, [this] { Close(); });
}

}
