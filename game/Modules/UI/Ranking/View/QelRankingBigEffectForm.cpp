/*
 * Plays one large figure once and closes the form when its animation ends; OnInit finds the figure
 * that OnOpen then uses.
 */
#include "game/Modules/UI/Ranking/View/QelRankingBigEffectForm.h"

#include "engine/motion/Skeleton.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingBigEffectForm> sRegistered("QelRankingBigEffectForm");

void QelRankingBigEffectForm::OnInit(const Engine::Value& userData)
{
    HQelUGuiForm::OnInit(userData);
    mFigure = Child<Engine::Skeleton>("Figure");
}

// Without such a figure it is over at once.
void QelRankingBigEffectForm::OnOpen(const Engine::Value& userData)
{
    HQelUGuiForm::OnOpen(userData);
    const int* figure = userData.Find<int>();
    // The number picks the figure: 3 gives "Ranking/Grand3", and none given counts as 1.
    mFigure->SetFigureName("Ranking/Grand" + std::to_string(figure ? *figure : 1));
    mFigure->SetAnimation(0, "Show", false, {Opening(), [this] { Close(true); }});
}

}
