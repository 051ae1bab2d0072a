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
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelBubbleData.h"
#include "kit/Forms.h"

#include <algorithm>
#include <array>

namespace Lumara {

static const Engine::RegisteredComponent<QelSevenDaysTaskBubbleForm> sRegistered("QelSevenDaysTaskBubbleForm");

static constexpr float Away = 220; // beyond the screen's edge
static constexpr float Way = 0.5f;
static constexpr float BesideClock = -84, OverPurses = -84;

static bool IsDialogOpen()
{
    return std::ranges::any_of(std::array{"Second", "Third"}, [](const char* name) {
        const Kit::FormGroup* group = Qel::QelGameEntryBase::UI->Group(name);
        return group && !group->All().empty();
    });
}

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
    ShowProgress(std::max(mTarget - data.CurrAddProg, 0));
}

void QelSevenDaysTaskBubbleForm::ShowProgress(int progress)
{
    mProgTxt->SetText(Engine::Format("{0}/{1}", progress, mTarget));
    mFill->SetFillAmount(mTarget > 0 ? float(progress) / float(mTarget) : 1);
}

float QelSevenDaysTaskBubbleForm::ChoosePlace()
{
    constexpr float AboveEdge = 86, Margin = 10;
    const Engine::Vec2 screen = GetNode()->Size();
    const GameEnumStatus level = QelGameService::Instance().GameStatus();
    mOutside = Away;
    if (level == GameEnumStatus::GameWin) { // above are the title and the stars
        mOutside = -screen.y - Away;
        mContent->SetAnchoredPosition({0, mOutside});
        return AboveEdge - screen.y;
    }
    if (level == GameEnumStatus::None) {
        mContent->SetAnchoredPosition({0, mOutside});
        return PlaceAtHome();
    }
    // Over the number of the level, which nobody needs while playing it.
    mContent->SetAnchoredPosition({(mContent->Size().x - screen.x) / 2 + Margin, mOutside});
    return BesideClock;
}

// Between the offers at both sides. A dialog has its title there, and dims the purses, but for those whose own coins
// leave or reach them.
float QelSevenDaysTaskBubbleForm::PlaceAtHome()
{
    constexpr float BelowVisits = -350, OverTitle = -192;
    for (const UIFormId id : {UIFormId::ElementDevelopForm, UIFormId::PiggyGForm, UIFormId::CommonRewardForm}) {
        const UGuiForm* form = UIExtension::GetUIForm(id);
        if (form && form->GetNode()->IsActiveInTree())
            return OverTitle;
    }
    return IsDialogOpen() ? OverPurses : BelowVisits;
}

void QelSevenDaysTaskBubbleForm::MakeRoom()
{
    if (mHasCome && QelGameService::Instance().GameStatus() == GameEnumStatus::None)
        Play(AnchoredMoveYTo(mContent, PlaceAtHome(), Way)).SetEase(Engine::Ease::InOutSine);
}

void QelSevenDaysTaskBubbleForm::Come()
{
    constexpr float Rest = 0.5f;
    Play(AnchoredMoveYTo(mContent, ChoosePlace(), Way)).SetEase(Engine::Ease::OutBack);
    Delay(Way, [this] {
        mHasCome = true;
        MakeRoom(); // for a dialog that has opened meanwhile
    });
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
    mHasCome = false;
    Engine::Tween::KillAll(mContent);
    Play(AnchoredMoveYTo(mContent, mOutside, Way)).SetEase(Engine::Ease::InBack);
    Delay(Way, [this] { Close(); });
}

}
