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
#include "game/Model/DataTable/QelTaskInfo.h"
#include "game/Modules/UI/Common/View/RewardRow.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelBubbleData.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelSevenDaysTaskBubbleForm> sRegistered("QelSevenDaysTaskBubbleForm");

static constexpr float Away = 220; // beyond the screen's edge
static constexpr float Way = 0.5f;

void QelSevenDaysTaskBubbleForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mContent = Child("Content");
    mBubble = Child<Engine::CanvasGroup>("Content/Bubble");
    mIcon = Child<Engine::Image>("Content/mIcon");
    mFill = Child<Engine::Image>("Content/Bubble/mProg/Fill");
    mProgTxt = Child<Engine::Text>("Content/Bubble/mProg/mProgTxt");
    mSpine = Child<Engine::Skeleton>("Content/mSpine");
}

void QelSevenDaysTaskBubbleForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    mOutside = Away;
    mContent->SetAnchoredPosition({0, mOutside});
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
    Child<Qel::QelUILocalization>("Content/mDescription")->SetKey(words ? words->TaskDes : "", mTarget);
    Qel::UIUtils::ReplaceImageSpriteAsset(owner, mIcon, "SevenDaysTask_Icon",
                                          std::to_string(data.mData.Info().TaskInfoId));
    RewardRow(Child("Content/Rewards")).Show(data.mData.GetRewardsData(), owner);
    mBubble->SetAlpha(1);
    mSpine->GetNode()->SetActive(false);
    ShowProgress(std::max(mTarget - data.CurrAddProg, 0));
}

void QelSevenDaysTaskBubbleForm::ShowProgress(int progress)
{
    mProgTxt->SetText(Engine::Format("{0}/{1}", progress, mTarget));
    mFill->SetFillAmount(mTarget > 0 ? float(progress) / float(mTarget) : 1);
}

void QelSevenDaysTaskBubbleForm::Come()
{
    constexpr float Rest = 0.5f, BelowClock = -290, AboveEdge = 86;
    float place = BelowClock;
    if (QelGameService::Instance().GameStatus() == GameEnumStatus::GameWin) { // above are the title and the stars
        const float edge = -GetNode()->Size().y;
        mOutside = edge - Away;
        mContent->SetAnchoredPosition({0, mOutside});
        place = edge + AboveEdge;
    }
    Play(AnchoredMoveYTo(mContent, place, Way)).SetEase(Engine::Ease::OutBack);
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
    Delay(Rest, &QelSevenDaysTaskBubbleForm::Leave);
}

void QelSevenDaysTaskBubbleForm::Leave()
{
    Play(AnchoredMoveYTo(mContent, mOutside, Way)).SetEase(Engine::Ease::InBack);
    Delay(Way, [this] { Close(); });
}

}
