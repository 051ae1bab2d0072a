/*
 * Lists the wheels and shows a passing message when one of them is sure to win. RefreshScrollData
 * sets the number of wheels, has the list fill its cells through ShowWheel and then decides about
 * the message. It runs again when the reward form closes, as a turn may have changed the outlook.
 */
#include "game/Modules/UI/Shop/View/QelWheelScrollViewCell.h"

#include "engine/draw/Canvas.h"
#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Base/UGuiForm.h"
#include "game/Model/DataTable/QelWheelTurnInfo.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/Service/QelWheelService.h"
#include "game/Modules/UI/Shop/View/QelWheelCell.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelWheelScrollViewCell> sRegistered("QelWheelScrollViewCell");

void QelWheelScrollViewCell::OnCreated()
{
    mWheelBox = Child<Engine::CanvasGroup>("WheelBox");
    mScrollList = Child<Qel::QelScrollList>("");
    mScrollList->FillWith(this, &QelWheelScrollViewCell::ShowWheel);
    mScrollList->onInitQelScrollList = {mScrollList, &Qel::QelScrollList::BackTop};
    Listen(ItemChanged, &QelWheelScrollViewCell::HidePromise);
    Listen(FormClosed, [this](UGuiForm* form) {
        // Before the tab is first shown there is no form to refresh with.
        if (form && form->IsForm(UIFormId::CommonRewardForm) && mForm)
            RefreshScrollData(mForm);
    });
}

void QelWheelScrollViewCell::RefreshScrollData(UGuiForm* form)
{
    // The form has to be stored before the list is refreshed, because ShowWheel passes it on to
    // the cells.
    mForm = form;
    mScrollList->SetChildCount(int(QelWheelService::Infos().size()));
    mScrollList->RefreshViewItem();
    HidePromise();
    if (const QelWheelTurnInfo* wheel = QelWheelService::Instance().SureWheel())
        ShowPromise(*wheel);
}

void QelWheelScrollViewCell::ShowWheel(int index, QelWheelCell& cell)
{
    cell.SetData(QelWheelService::Infos()[std::size_t(index)], mForm);
}

void QelWheelScrollViewCell::ShowPromise(const QelWheelTurnInfo& wheel)
{
    constexpr float Seconds = 5, FadeTime = 0.5f;
    Child<Qel::QelUILocalization>("WheelBox/Text")->SetKey("Wheel_Sure", wheel.MaxCount);
    mWheelBox->SetAlpha(1);
    // The message stays for 5 seconds and fades in another 0.5, so it is gone after 5.5.
    FadeTo(mWheelBox, 0, FadeTime).SetDelay(Seconds);
}

void QelWheelScrollViewCell::HidePromise()
{
    // A fade still waiting or running would go on changing the alpha, also that of a message shown
    // right afterwards.
    Engine::Tween::KillAll(mWheelBox);
    mWheelBox->SetAlpha(0);
}

}
