/*
 * Each opening clears mIsRead, and a timer sets it half a second later; until then MayClose
 * answers false, also when the form is opened again.
 */
#include "game/Modules/UI/Ranking/View/QelRankingGuideForm.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingGuideForm> sRegistered("QelRankingGuideForm");

void QelRankingGuideForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    ClosesWith("mBtn_Close");
}

void QelRankingGuideForm::OnOpen(const Engine::Value& userData)
{
    constexpr float Glance = 0.5f;
    UGuiForm::OnOpen(userData);
    mIsRead = false;
    Delay(Glance, [this] { mIsRead = true; });
}

}
