/*
 * Sends three gold coins to the purse and three to the piggy bank, and lets both show their new
 * amounts when the last coin lands. HoldBack comes first and hides the gain, then Fly clones the
 * coins, and the landing of the last one of each kind sets the held-back amount to zero. mCoins
 * lists what is still flying, so that Clear can take it away.
 */
#include "game/Modules/UI/Game/View/FlyingCoins.h"

#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/Tool/QelCurveAnimation.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Game/View/QelPiggyGBtnCell.h"

namespace Lumara {

static const Engine::RegisteredComponent<FlyingCoins> sRegistered("FlyingCoins");

void FlyingCoins::OnCreated()
{
    mPurse = Child<QelCurrencyNode>("CurrencyNode");
    mPiggy = Child<QelPiggyGBtnCell>("Contain/InfoNode/PiggyBtnCell");
    mGold = Child("Contain/FlyGold");
    mPiggyGold = Child("Contain/FlyPiggyGold");
    mPurseIcon = Child("CurrencyNode/Layout/CurrencyCell0/Icon");
    mPiggyIcon = Child("Contain/InfoNode/PiggyBtnCell/mImg_Bg");
    // Kept from the start, since a shake that is cut short would leave the icon beside its place.
    mIconPlace = mPurseIcon->LocalPosition();
}

void FlyingCoins::HoldBack(int gold, int piggyGold)
{
    mPurse->HoldBack(PropEnumType::Gold, gold);
    mPiggy->HoldBack(piggyGold);
}

void FlyingCoins::Fly()
{
    constexpr int Coins = 3;
    constexpr float BetweenCoins = 0.1f;
    mAreInTheAir = true;
    Engine::Tween::KillAll(mPurseIcon);
    for (int i = 1; i <= Coins; ++i) {
        const bool isLast = i == Coins;
        // The coins leave after 0.1, 0.2 and 0.3 seconds, so the one with i == 3 is also the last
        // to leave.
        const float delay = float(i) * BetweenCoins;
        SoundExtension::PlaySound(SoundId::CoinLeaves);
        FlyOne(mGold, mPurseIcon, delay, [this, isLast] { OnGoldArrived(isLast); });
        FlyOne(mPiggyGold, mPiggyIcon, delay, [this, isLast] { OnPiggyArrived(isLast); });
    }
}

void FlyingCoins::FlyOne(Engine::Node* pattern, Engine::Node* target, float delay, std::function<void()> onLanded)
{
    Engine::Node* coin = pattern->Clone(target);
    coin->SetActive(true);
    coin->SetScale(1);
    coin->SetTurn(0);
    // The coin is a child of its target but begins where the pattern stands, hence the position is
    // set after cloning.
    coin->SetPosition(pattern->Position());
    mCoins.emplace_back(coin);
    const auto land = [this, coin, onLanded = std::move(onLanded)] {
        std::erase_if(mCoins, [coin](const auto& flying) { return flying == coin; });
        coin->Destroy();
        onLanded();
    };
    Engine::Timer::After(delay, {coin, [this, coin, land] {
                                     coin->Get<Qel::QelCurveAnimation>()->StartAnimation({}, {this, land});
                                 }});
}

void FlyingCoins::OnGoldArrived(bool isLast)
{
    SoundExtension::PlaySound(SoundId::CoinArrives);
    Engine::Tween::KillAll(mPurseIcon);
    // The next coin can land during the shake of the one before; without this step each new shake
    // would start from a shifted icon.
    mPurseIcon->SetLocalPosition(mIconPlace);
    Shake(mPurseIcon, {20, 0}, 2);
    if (isLast)
        mPurse->HoldBack(PropEnumType::Gold, 0);
}

void FlyingCoins::OnPiggyArrived(bool isLast)
{
    SoundExtension::PlaySound(SoundId::CoinArrives);
    if (!isLast)
        return;
    mPiggy->HoldBack(0);
    // The flag falls with the last piggy coin; gold coins don't touch it.
    mAreInTheAir = false;
}

void FlyingCoins::Clear()
{
    // Takes away just the coins. Amounts that were held back stay so until HoldBack is called
    // again.
    for (const Engine::Ref<Engine::Node>& coin : mCoins) {
        if (coin)
            coin->Destroy();
    }
    mCoins.clear();
    mAreInTheAir = false;
}

}
