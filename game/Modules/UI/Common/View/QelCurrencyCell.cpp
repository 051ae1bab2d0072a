/*
 * Shows how much the player has of one currency, and opens the shop if it has a plus.
 * SetCommonCurrencyType has to choose a kind first; until then OnEnabled and ShowView leave the
 * text alone. Afterwards a change of the player's goods goes through ShowView, which takes Amount
 * and either counts up to it or writes it. mShown is the number in the text, from which the next
 * count starts.
 */
#include "game/Modules/UI/Common/View/QelCurrencyCell.h"

#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"

#include <cmath>

namespace Lumara {

static const Engine::RegisteredComponent<QelCurrencyCell> sRegistered("QelCurrencyCell");

void QelCurrencyCell::OnCreated()
{
    mImage_Icon = Child<Engine::Image>("Icon");
    mTarget = FlightTarget(mImage_Icon->GetNode());
    mImage_Add = Child("mImg_Puls");
    mText_Count = Child<Engine::Text>("Text");
    GetNode()->GetOrAdd<Engine::Button>()->onClick.Add(this, &QelCurrencyCell::OnCellClick);
    Listen(PropChanged, &QelCurrencyCell::ShowView);
}

void QelCurrencyCell::OnEnabled()
{
    if (mPropInfo)
        Write(Amount());
}

// A kind without a table row hides the node but leaves mPropInfo as it was, so Shows still answers
// for the earlier kind. What was held back is forgotten either way.
void QelCurrencyCell::SetCommonCurrencyType(PropEnumType type, Qel::QelUGuiFormBase* form)
{
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(type);
    GetNode()->SetActive(prop != nullptr);
    mHeldBack = 0;
    if (prop) {
        mPropInfo = prop;
        Qel::UIUtils::ReplaceImageSpriteAsset(form, mImage_Icon, prop->Module, prop->Icon, true);
    }
    if (!mPropInfo)
        return;
    SetHasPlus(HasPlus() && !Shows(PropEnumType::Power)); // which can't be bought
    Write(Amount());
}

bool QelCurrencyCell::HasPlus() const
{
    return mImage_Add->IsActive();
}

void QelCurrencyCell::SetHasPlus(bool hasPlus)
{
    mImage_Add->SetActive(hasPlus);
    Engine::Node* count = mText_Count->GetNode();
    count->SetSizeDelta({hasPlus ? 145.f : 195.f, 76});
    count->SetAnchoredPosition({hasPlus ? -8.5f : 18.5f, count->AnchoredPosition().y});
}

bool QelCurrencyCell::Shows(PropEnumType type) const
{
    return mPropInfo && PropEnumType(mPropInfo->PropEnum) == type;
}

// --- The amount

std::int64_t QelCurrencyCell::Amount() const
{
    const auto type = PropEnumType(mPropInfo->PropEnum);
    const QelPlayerService& player = QelPlayerService::Instance();
    // Gold and power are read as floats and rounded. With 99.6 in the purse and 30 held back, 70
    // are shown; holding back more than there is gives 0.
    if (type == PropEnumType::Gold || type == PropEnumType::Power)
        return std::max(std::llrint(player.GetPropByFloat(type)) - mHeldBack, 0LL);
    return std::max(player.GetProp(type) - mHeldBack, 0);
}

void QelCurrencyCell::HoldBack(int amount)
{
    mHeldBack = amount;
    ShowView();
}

void QelCurrencyCell::ShowView()
{
    if (!mPropInfo)
        return;
    const std::int64_t amount = Amount();
    // Gains run up, losses appear at once: HoldBack(50) drops 500 to 450 in one step, and
    // HoldBack(0) later counts from 450 to 500.
    if (amount > mShown && GetNode()->IsActiveInTree())
        CountTo(amount);
    else
        Write(amount);
}

void QelCurrencyCell::CountTo(std::int64_t amount)
{
    constexpr float Seconds = 0.5f;
    Engine::Tween::KillAll(this);
    // A count that was cut short has left mShown on the way, say at 125 between 100 and 150, and
    // the new one goes on from there without a jump.
    const std::int64_t before = mShown;
    const auto write = [this, before, amount](float part) {
        mShown = before + std::llround(double(amount - before) * double(part));
        mText_Count->SetText(std::to_string(mShown));
    };
    Engine::Tween::FloatTo(
        this, [] { return 0.f; }, write, 1, Seconds);
}

void QelCurrencyCell::Write(std::int64_t amount)
{
    // A count still running would overwrite the number.
    Engine::Tween::KillAll(this);
    mShown = amount;
    mText_Count->SetText(std::to_string(amount));
}

void QelCurrencyCell::OnCellClick()
{
    if (!QelCommonService::Instance().IsTouchEndSimple(0.1f) || !HasPlus())
        return;
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::ShopDialogForm);
}

}
