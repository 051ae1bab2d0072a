#include "game/Modules/UI/Game/View/QelPiggyGBtnCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/motion/Skeleton.h"
#include "framework/Notification/QelEventArgs.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPiggyGBtnCell> sRegistered("QelPiggyGBtnCell");

void QelPiggyGBtnCell::ShowBtn()
{
    const int jar = QelPlayerService::Instance().GetProp(PropEnumType::PiggyGold);
    const int full = QelPiggyService::Instance().mPiggy_Maxmum_gold_coins;
    if (mImg_Prog)
        mImg_Prog->SetFillAmount(full > 0 ? float(jar) / float(full) : 0);
    if (mTxt_Name)
        mTxt_Name->SetKey("", Engine::Format("{0}/{1}", jar, full));
    ChangePiggySpine(jar);
}

void QelPiggyGBtnCell::ChangePiggySpine(int jar)
{
    const QelPiggyService& piggy = QelPiggyService::Instance();
    const int least = piggy.mPiggy_Minimum_gold_coins, rich = piggy.mPiggy_Incentive_video_coins;
    int mood = 1;
    if (jar >= rich && jar <= piggy.mPiggy_Maxmum_gold_coins)
        mood = 3;
    else if (jar >= least && least < rich)
        mood = 2;
    if (mood != mPiggyb_IconType && mSpine)
        mSpine->SetAnimation(0, "Idle_" + std::to_string(mood), true);
    mPiggyb_IconType = mood;
    QelRedPointService::Instance().SetRedPointCount(RedPointType::PiggyRedPoint, jar >= least ? 1 : 0);
}

void QelPiggyGBtnCell::OnEvent(Engine::Object*, Qel::QelEventArgs& e)
{
    if (QelPlayerService::HasChanged(PropEnumType::PiggyGold, e))
        ShowBtn();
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
