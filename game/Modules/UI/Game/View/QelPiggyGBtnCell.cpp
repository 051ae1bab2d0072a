/*
 * Shows how full the piggy bank is as a bar, a text and the figure's animation, all worked out
 * from one amount: the jar less what is held back. ShowBtn redraws everything, and runs again when
 * that amount or the piggy's gold changes. Away from a level the base class has its share too.
 */
#include "game/Modules/UI/Game/View/QelPiggyGBtnCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/motion/Skeleton.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPiggyGBtnCell> sRegistered("QelPiggyGBtnCell");

void QelPiggyGBtnCell::ShowBtn()
{
    if (!IsGame)
        QelCommonEntBase::ShowBtn(); // on the home page it waits until its form is open to the player
    const QelPiggyService& piggy = QelPiggyService::Instance();
    // Holding back more than there is shows 0: 30 in the jar less 50 gives 0, not -20.
    const int jar = std::max(QelPiggyService::Jar() - mHeldBack, 0);
    if (mImg_Prog)
        mImg_Prog->SetFillAmount(piggy.PartOfJar(jar));
    if (mTxt_Name)
        mTxt_Name->SetKey("", Engine::Format("{0}/{1}", jar, piggy.mPiggy_Maxmum_gold_coins));
    ChangePiggySpine(jar);
}

void QelPiggyGBtnCell::HoldBack(int amount)
{
    mHeldBack = amount;
    ShowBtn();
}

void QelPiggyGBtnCell::ChangePiggySpine(int jar)
{
    const int mood = QelPiggyService::Instance().MoodAt(jar);
    // The mood is stored before it is compared, so a redraw in the same mood doesn't restart the
    // animation.
    if (std::exchange(mPiggyb_IconType, mood) != mood && mSpine)
        mSpine->SetAnimation(0, "Idle_" + std::to_string(mood), true);
}

void QelPiggyGBtnCell::OnProp(PropEnumType kind)
{
    if (kind == PropEnumType::PiggyGold)
        ShowBtn();
    else if (!IsGame)
        QelCommonEntBase::OnProp(kind);
}

void QelPiggyGBtnCell::OnClick_OpenForm()
{
    SoundExtension::PlayClick();
    if (int(uIFormId) > 0)
        UIExtension::OpenUIForm(uIFormId);
    if (!IsGame)
        QelCommonService::Instance().Click_Event(uIFormId);
}

}
