/*
 * Shows the running combo: each merge refills the bar, and OnFrame drains it until the count in
 * QelGameService is set back to zero and the bar fades out. The count is only read here when a
 * merge arrives, so it must have risen before OnRunAni is called.
 */
#include "game/Modules/UI/Game/Base/QelCombo.h"

#include "engine/base/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "engine/time/Clock.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

namespace Lumara {

using Engine::Ease;
using Engine::ScaleTo;

namespace {

const Engine::RegisteredComponent<QelCombo> sRegistered("QelCombo");

}

void QelCombo::OnCreated()
{
    mProgressBar = GetNode()->Find("Cslider")->Get<Engine::Image>();
    mComboTxt = GetNode()->Find("ComboNum")->Get<Engine::Text>();
    mComboAnim = GetNode()->GetInChildren<Engine::Skeleton>(true);
    mCanvasGroup = GetNode()->GetOrAdd<Engine::CanvasGroup>();
    mCanvasGroup->SetAlpha(0);
}

void QelCombo::OnRunAni(int index)
{
    QelGameService& game = QelGameService::Instance();
    const int count = game.CurrentCombo();
    if (count <= 0)
        return;
    mProgressBar->SetFillAmount(1);
    mComboTxt->SetText(Engine::Format("x{0}", count));
    if (mComboAnim) {
        mComboAnim->SetAnimation(0, "Show", false);
        mComboAnim->AddAnimation(0, "Idle", true);
    }
    // The bar was filled all the same: it runs down unseen, and a second merge before it is empty
    // makes the combo.
    if (count == 1)
        return; // one merge is no combo yet
    Engine::FadeTo(mCanvasGroup, 1, 0.2f);
    Engine::Node* text = mComboTxt->GetNode();
    // A quick next merge would otherwise leave two sequences pulling at one scale.
    Engine::Tween::KillAll(text);
    text->SetScale(1);
    Engine::Sequence(text)
        .Append(ScaleTo(text, 1.2f, 0.2f).SetEase(Ease::OutBack))
        .Append(ScaleTo(text, 1, 0.1f).SetEase(Ease::InOutSine));
    // A count of 2 plays FirstCombo, 3 the sound after it, and long combos stay at LastCombo.
    SoundExtension::PlaySound(std::min(int(SoundId::FirstCombo) + count - 2, int(SoundId::LastCombo)));
    game.FlyComboScore(GetNode()->Position(), index);
}

void QelCombo::OnFrame()
{
    QelGameService& game = QelGameService::Instance();
    if (game.CurrentCombo() <= 0 || game.IsPaused() || game.IsTransition())
        return;
    // At a speed of 0.1 a full bar lasts 10 seconds.
    mProgressBar->SetFillAmount(mProgressBar->FillAmount() - speed * Engine::Clock::DeltaTime());
    if (mProgressBar->FillAmount() > 0)
        return;
    // Zero first, because OnClose fades only then.
    game.SetCurrentCombo(0);
    OnClose();
}

void QelCombo::OnClose()
{
    if (QelGameService::Instance().CurrentCombo() == 0)
        Engine::FadeTo(mCanvasGroup, 0, 0.2f);
}

}
