/*
 * Shows what is in the jar and the two ways to empty it, and acts out a sale that the service
 * books. OnOpen lays out the scale and gives the buttons their items; after that RefreshData
 * redraws the amounts when a prop changes. A sale arrives in OnSold and leads to Break, to Shake
 * or straight to the rewards. During an animation the currency display holds back the gold still
 * on its way, and mIsBreaking keeps RefreshData from emptying the jar on the screen too early.
 */
#include "game/Modules/UI/PiggyG/View/QelPiggyForm.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"
#include "game/Modules/UI/PiggyG/View/QelPiggyBuyBtn.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelPiggyForm> sRegistered("QelPiggyForm");

constexpr float ScaleHeight = 406; // of the whole jar

}

void QelPiggyForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    ClosesWith("CommonDialog/mBtn_Close");
    mCommonCurrencyNode = Child<QelCurrencyNode>("CurrencyNode");
    const std::string content = "CommonDialog/Content/";
    mPiggy = Child<Engine::Skeleton>(content + "Piggy");
    mBurst = Child(content + "Burst");
    mText_CurrentCount = Child<Engine::Text>(content + "Image_Bubble/Text_CurrentCount");
    mImg_ProgBar = Child<Engine::Image>(content + "ProgressBarGroup/Image_ProgBar");
    mText_Least = Child<Qel::QelUILocalization>(content + "Buttons/Video/Text_Least");
    mBtn_Buy = Child<QelPiggyBuyBtn>(content + "Buttons/Break/Button_Buy");
    mText_Total = Child<Engine::Text>(content + "Buttons/Break/Text_Total");
    mBtn_VideoBuy = Child<QelPiggyBuyBtn>(content + "Buttons/Video/Button_VideoBuy");
    mItem_instruction = Child(content + "Buttons/Video/Item_instruction");
    mText_VideoExtraCount = Child<Engine::Text>(content + "Buttons/Video/Item_instruction/Text_ExtraCount");
    Listen(ItemSold, &QelPiggyForm::OnSold);
    Listen(PropChanged, &QelPiggyForm::RefreshData);
}

void QelPiggyForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    mIsBreaking = false;
    // No mood has the number 0, so the next call of Feel is sure to start an idle animation.
    mPiggyb_IconType = 0;
    mBurst->SetActive(false); // or the coins of the last piggy would fly again
    ShowView();
    QelAnalyticsService::Instance().SendEnterStageEvent("piggy_jar");
}

// Who leaves while it breaks still sees what was in it.
void QelPiggyForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    UGuiForm::OnClose(isShutdown, userData);
    // At a shutdown no rewards are opened any more.
    if (!isShutdown)
        QelPiggyService::Instance().ShowWhatFellOut();
}

// --- What it shows

void QelPiggyForm::ShowView()
{
    const QelPiggyService& piggy = QelPiggyService::Instance();
    const std::pair<std::string, int> marks[] = {{"MiniGroup/Text_Minimum", piggy.mPiggy_Minimum_gold_coins},
                                                 {"MiddleGroup/Text_Middlemum", piggy.mPiggy_Incentive_video_coins},
                                                 {"MaxGroup/Text_Maximum", piggy.mPiggy_Maxmum_gold_coins}};
    for (const auto& [path, gold] : marks) {
        auto* text = Child<Engine::Text>("CommonDialog/Content/ProgressBarGroup/" + path);
        text->SetText(Engine::Format("{0}", gold));
        Engine::Node* mark = text->GetNode()->Parent();
        // Puts the mark at its share of the jar's height: 250 of a maximum of 1000 stands at 0.25
        // * 406 = 101.5, the maximum itself at 406. Only the height changes; the x from the layout
        // stays.
        mark->SetAnchoredPosition({mark->AnchoredPosition().x, piggy.PartOfJar(gold) * ScaleHeight});
    }
    Child<Engine::Text>("CommonDialog/Content/Buttons/Break/Item_instruction/Text_ExtraCount")
        ->SetText(Engine::Format("x{0}", piggy.Piggy_Buy_Coins));
    mCommonCurrencyNode->SetTypeList({PropEnumType::Gold}, this);
    mCommonCurrencyNode->HoldBack(PropEnumType::Gold, 0); // the last opening may have ended in the middle of a flight

    // The buttons need their items before RefreshData runs, because SetDisableClick looks at the
    // item when it sets the gray.
    const QelShopService& shop = QelShopService::Instance();
    mBtn_Buy->SetShopData(shop.GetShopData(piggy.Piggy_buy_id), UIFormId::PiggyGForm, ButtonType::ButtonType_Normal);
    mBtn_VideoBuy->SetShopData(shop.GetShopData(piggy.Piggy_ads_id), UIFormId::PiggyGForm,
                               ButtonType::ButtonType_Normal);
    RefreshData();
}

void QelPiggyForm::RefreshData()
{
    if (mIsBreaking)
        return; // it is full until the hammer has hit
    const QelPiggyService& piggy = QelPiggyService::Instance();
    const int jar = QelPiggyService::Jar();
    mText_CurrentCount->SetText(Engine::Format("{0}", jar));
    mImg_ProgBar->SetFillAmount(piggy.PartOfJar(jar));
    // mWorth and mPaid outlive the texts: Break and Shake hold back these amounts in the currency
    // display.
    mWorth = piggy.BreakingPays();
    mText_Total->SetText(Engine::Format("x{0}", mWorth));
    mPaid = piggy.VideoPays();
    mText_VideoExtraCount->SetText(Engine::Format("x{0}", mPaid));
    // The amount and the hint take turns: either the video pays something, or the text names the
    // minimum from which it would.
    mItem_instruction->SetActive(mPaid > 0);
    mText_Least->GetNode()->SetActive(mPaid <= 0);
    mText_Least->SetText(piggy.mPiggy_Minimum_gold_coins);
    mBtn_VideoBuy->SetDisableClick(mPaid <= 0);
    // The hammer needs no minimum, so its button is open at each refresh. This also lifts the lock
    // that Break has put on it.
    mBtn_Buy->SetDisableClick(false);
    Feel();
}

void QelPiggyForm::Feel()
{
    const int mood = QelPiggyService::Instance().MoodAt(QelPiggyService::Jar());
    // Stores the new mood and compares the old one in one step. The loop is set only on a change;
    // otherwise each refresh would start it from the beginning.
    if (std::exchange(mPiggyb_IconType, mood) != mood)
        mPiggy->SetAnimation(0, Engine::Format("Idle_{0}", mood), true);
}

// --- What happens to it

void QelPiggyForm::OnSold(const QelShopData* item)
{
    // Null is ruled out first, as it would match a button that has no item.
    if (item && item == mBtn_Buy->ShopData())
        Break();
    else if (item && item == mBtn_VideoBuy->ShopData() && !mIsBreaking &&
             !QelPiggyService::Instance().ShowWhatFellOut())
        Shake();
}

// The hammer hits after half a second. The shop has paid already; the player sees it when the pieces lie there.
void QelPiggyForm::Break()
{
    constexpr float Hit = 0.5f, Settled = 1.25f;
    mIsBreaking = true;
    // Makes Feel start an idle loop again after the breaking, even if the mood is the same as
    // before.
    mPiggyb_IconType = 0;
    mPiggy->SetAnimation(0, "Break", false);
    mCommonCurrencyNode->HoldBack(PropEnumType::Gold, mWorth);
    for (QelPiggyBuyBtn* button : {mBtn_Buy, mBtn_VideoBuy})
        button->SetDisableClick(true); // what they still promise is gone
    Delay(Hit, [this] {
        SoundExtension::PlaySound(SoundId::RocketHits);
        mText_CurrentCount->SetText("0");
        mImg_ProgBar->SetFillAmount(0);
        // Off and on again, so that a burst which is still active from an earlier hit starts anew.
        mBurst->SetActive(false);
        mBurst->SetActive(true);
    });
    Delay(Settled, [this] {
        // Has to be cleared before RefreshData, which would otherwise return at once and leave the
        // figure broken and both buttons locked.
        mIsBreaking = false;
        PlayOnce("Show");
        RefreshData();
        mCommonCurrencyNode->HoldBack(PropEnumType::Gold, 0);
        QelPiggyService::Instance().ShowWhatFellOut();
    });
}

void QelPiggyForm::PlayOnce(const char* animation)
{
    constexpr int AboveMood = 1;
    // The idle loop stays on track 0 underneath; clearing the upper track when the animation is
    // over gives the figure back to it.
    mPiggy->SetAnimation(AboveMood, animation, false, {this, [this] { mPiggy->ClearTrack(AboveMood); }});
}

// What the video paid falls out and flies into the purse, which counts it when it arrives.
void QelPiggyForm::Shake()
{
    PlayOnce("Shake");
    SoundExtension::PlaySound(SoundId::CoinLeaves);
    // Held back before the flight starts, so the purse doesn't count coins that are still in the
    // air.
    mCommonCurrencyNode->HoldBack(PropEnumType::Gold, mPaid);
    // What Collect returns serves as the delay, so the sound and the new count come with the end
    // of the flight.
    Delay(mCommonCurrencyNode->Collect(PropEnumType::Gold, mPiggy->GetNode()->Position()), [this] {
        SoundExtension::PlaySound(SoundId::CoinArrives);
        mCommonCurrencyNode->HoldBack(PropEnumType::Gold, 0);
    });
}

}
