/*
 * Shows the memberships as three cards, with the price, the remaining time and the privileges of
 * the chosen one. Open has to come before anything else, because Choose and Later need the form it
 * sets. Choose stores the selection and UpdateData redraws from the services, which the news
 * events also trigger. OnMembership compares the tier with mTier to tell a new member from a mere
 * refresh, and leads to Celebrate either at once or when the photo form closes.
 */
#include "game/Modules/UI/VIP/View/ClubPage.h"

#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "engine/time/Timer.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Base/UGuiForm.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPrivilegeInfo.h"
#include "game/Model/DataTable/QelVipInfo.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QelRankScoreCell.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/VIP/View/QelVipPrivilegesItem.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

static const Engine::RegisteredComponent<ClubPage> sRegistered("ClubPage");

void ClubPage::OnCreated()
{
    const char* cards[] = {"7Days", "30Days", "Lifetime"};
    // Card 0 is tier 1, and so on: wherever cards are counted here, the tier is the index plus
    // one.
    for (std::size_t i = 0; i < mCards.size(); ++i) {
        const std::string card = std::string("SubscribeGroups/") + cards[i];
        OnClick(card, [this, i] {
            SoundExtension::PlayClick();
            Choose(int(i) + 1);
        });
        // The card takes the tap, while only the body inside it is scaled, so a card in the
        // background keeps its full area for the finger.
        mCards[i] = Child(card + "/Body");
    }

    const std::string button = "ButtonOprNode/Button_Subscribe";
    mBtn_Subscribe = OnClick(button, &ClubPage::OnClick_Subscribe)->GetNode();
    mText_BtnSubscribe = Child<Qel::QelUILocalization>(button + "/Text");
    mText_SubscribeDetails = Child<Qel::QelUILocalization>(button + "/Text_SubscribeDetails");
    mImg_Dic = Child(button + "/Text_SubscribeDetails/mImg_Dic");
    mDisSpine = Child(button + "/mSpine");
    mText_Description = Child<Qel::QelUILocalization>("Image_Description/Text_Description");
    mTF_Subscription = Child("ButtonOprNode/Subscription");
    mText_SubscribeTime = Child<Countdown>("ButtonOprNode/Subscription/Text_Time");
    mRankScoreCell = Child<QelRankScoreCell>("ButtonOprNode/RankScoreCell");
    mVipPuls = OnClick("VipPuls", [] { UIExtension::OpenUIForm(UIFormId::VIPPulsForm); })->GetNode();
    mVipPlusTime = Child<Countdown>("VipPuls/VipPlusTime");
    mJoy = Child("Joy");
    mCrown = Child("Head/Crown");
    const auto privacy = OnClick("Btn_Privacy", [] {
        SoundExtension::PlayClick();
        GameEntry::Platform->PrivacyPolicy();
    });
    const auto terms = OnClick("Btn_Terms", [] {
        SoundExtension::PlayClick();
        GameEntry::Platform->OpenSubscribeUrl();
    });
    // A button without an address to open is hidden.
    privacy->GetNode()->SetActive(!GameEntry::Platform->GetPrivacyPolicyUrl().empty());
    terms->GetNode()->SetActive(!GameEntry::Platform->GetSubscribeUrl().empty());

    mPrivileges = GetNode()->GetAllInChildren<QelVipPrivilegesItem>(true);
    std::size_t count = 0;
    for (const QelPrivilegeInfo& row : QelGameEntryBase::DataTable->All<QelPrivilegeInfo>()) {
        if (!row.IsVipPrivilege)
            continue;
        if (count < mPrivileges.size())
            mPrivileges[count++]->InitData(row);
        else
            Qel::QelDebug::Error("Create VipPrivilegeitem fail"); // the layout has too few lines
    }
    // Lines that got no privilege would otherwise show whatever the layout holds.
    for (std::size_t i = count; i < mPrivileges.size(); ++i)
        mPrivileges[i]->GetNode()->SetActive(false);

    Listen(ItemChanged, &ClubPage::UpdateData);
    Listen(StoreAsked, &ClubPage::ShowWaiting);
    Listen(NothingBought, &ClubPage::ShowWaiting);
    Listen(MembershipChanged, &ClubPage::OnMembership);
    Listen(LifetimeOfferChanged, &ClubPage::ShowLifetimeOffer);
    // This is the delayed way into the welcome. The flag keeps it from starting when the photo
    // form closes for another reason.
    Listen(FormClosed, [this](UGuiForm* form) {
        if (mIsWelcomeDue && form && form->IsForm(UIFormId::CommonRewardPhotoForm))
            Celebrate();
    });
}

void ClubPage::Open(UGuiForm* form, int tier)
{
    constexpr float Arrival = 0.4f;
    mForm = form;
    mJoy->SetActive(false);
    mIsWelcomeDue = false;
    // What the player has already is noted at the start, so that only a higher tier is welcomed
    // later.
    mTier = QelVipService::Instance().VipType();
    const int last = QelVipService::Instance().ChosenTiers[form->GetUiformid()];
    // The tier asked for goes first, then the one this form showed last. A form that was never
    // shown finds 0 in the map and starts with the lifetime card.
    Choose(tier > 0 ? tier : last > 0 ? last : VipType_Lefttime);
    Later(Arrival, [] { QelVipService::Instance().GetVipRewards(); });
}

// --- What is looked at

void ClubPage::Choose(int tier)
{
    constexpr float Behind = 0.85f;
    // An unknown tier leaves the selection as it was.
    if (!QelVipService::Instance().GetVipData(tier))
        return;
    mSelect_Type = QelVipService::Instance().ChosenTiers[mForm->GetUiformid()] = tier;
    for (std::size_t i = 0; i < mCards.size(); ++i)
        mCards[i]->SetScale(int(i) + 1 == tier ? 1 : Behind);
    for (QelVipPrivilegesItem* privilege : mPrivileges)
        privilege->RefreshData(tier);
    UpdateData();
}

void ClubPage::UpdateData()
{
    constexpr float TicketFlight = 0.5f;
    const QelVipData* chosen = QelVipService::Instance().GetVipData(mSelect_Type);
    if (!chosen)
        return;
    // The noted tier is only lowered here: if a month runs out, 2 becomes 0, and buying it again
    // counts as a rise. A higher tier is left for OnMembership to notice.
    mTier = std::min(mTier, QelVipService::Instance().VipType()); // whoever joins again is as welcome as the first time
    ShowCards();
    ShowPrice(*chosen);
    mText_Description->SetKey(chosen->VipInfo().VipDescription);

    const bool isRunning = chosen->IsValidity();
    mBtn_Subscribe->SetActive(!isRunning);
    mTF_Subscription->SetActive(isRunning);
    if (isRunning && !chosen->IsForLife()) {
        // When the time is up the page is drawn again, and the validity is asked anew.
        mText_SubscribeTime->Run(chosen->EndTime(), {this, &ClubPage::UpdateData}, TimeStyle::Days);
    } else if (isRunning) {
        // The countdown of a card chosen before would write over the text.
        mText_SubscribeTime->Stop();
        mText_SubscribeTime->GetNode()->Get<Engine::Text>()->SetText(
            QelGameEntryBase::Localization->GetString("Vip.Lifetime.Title"));
    }
    // ShowTickets looks up the selection when it runs, so choosing another card within the half
    // second does no harm.
    if (isRunning)
        Later(TicketFlight, [this] { ShowTickets(); }); // those that came with it are just flying off
    else
        ShowTickets();
    ShowWaiting();
    ShowLifetimeOffer();
}

void ClubPage::ShowTickets()
{
    const QelVipData* chosen = QelVipService::Instance().GetVipData(mSelect_Type);
    // A running membership can't be bought now, so it has no tickets to promise.
    mRankScoreCell->SetShop(chosen->IsValidity() ? nullptr : chosen->AppShopData());
}

void ClubPage::ShowCards()
{
    const QelVipService& club = QelVipService::Instance();
    for (std::size_t i = 0; i < mCards.size(); ++i) {
        const QelVipData* tier = club.GetVipData(int(i) + 1);
        if (!tier)
            continue;
        // The index is one below the tier, so this asks for a tier above the player's own. With
        // the monthly one, 2, only the lifetime card at index 2 can show an offer.
        const bool isOffer = club.VipType() <= int(i) && !tier->GetRealDiscount().empty();
        mCards[i]->Find("price")->Get<Engine::Text>()->SetText(isOffer ? tier->GetRealDiscountPrice()
                                                                       : tier->GetGoodsPriceStr());
        mCards[i]->Find("Own")->SetActive(tier->IsValidity());
    }
}

void ClubPage::ShowPrice(const QelVipData& chosen)
{
    const QelVipInfo& info = chosen.VipInfo();
    const bool isOffer = !chosen.GetRealDiscount().empty() && QelVipService::Instance().VipType() < mSelect_Type;
    mDisSpine->SetActive(isOffer);
    mImg_Dic->SetActive(isOffer);
    if (isOffer) {
        // An offer implies a shop item, because GetRealDiscount is empty without one, so the
        // pointer can be used here.
        const int percent = 100 - chosen.AppShopData()->GetRealDiscount();
        mDisSpine->Find("mText_Dis")->Get<Qel::QelUILocalization>()->SetKey("Common_Off", percent);
        mText_BtnSubscribe->SetKey(info.VipSubscribe, chosen.GetRealDiscountPrice());
    } else {
        mText_BtnSubscribe->SetKey(info.VipBtnSubscribe);
    }
    // The usual price is set in both cases; during an offer it stands beside the reduced one on
    // the button.
    mText_SubscribeDetails->SetKey(info.VipSubscribe, chosen.GetGoodsPriceStr());
}

// Grey while the store is at work, and for who has as much already.
void ClubPage::ShowWaiting()
{
    // An equal tier is enough: with the monthly one running, both the weekly and the monthly
    // button are grey.
    const bool hasMore = QelVipService::Instance().VipType() >= mSelect_Type;
    Qel::UIUtils::SetGray(mBtn_Subscribe, hasMore || GameEntry::Platform->IsPaying());
}

void ClubPage::ShowLifetimeOffer()
{
    QelVIPPulsService& offer = QelVIPPulsService::Instance();
    mVipPuls->SetActive(offer.IsOffered());
    if (!offer.IsOffered())
        return;
    const bool isForLife = QelVipService::Instance().VipType() == VipType_Lefttime;
    Child<Qel::QelUILocalization>("VipPuls/mText_Title0")->SetKey(isForLife ? "VIPPlus_TitleProp" : "VIPPlus_Title");
    mVipPlusTime->Run(offer.EndTimes(), {this, [this] {
                                             // The service has to check the offer first, so that
                                             // the redraw that follows asks about its new state.
                                             QelVIPPulsService::Instance().CheckUnlock();
                                             ShowLifetimeOffer();
                                         }});
}

// --- What happens

void ClubPage::OnClick_Subscribe()
{
    constexpr float Pause = 1;
    const QelVipService& club = QelVipService::Instance();
    const QelVipData* chosen = club.GetVipData(mSelect_Type);
    if (!chosen || mForm->IsLock())
        return;
    // The lock swallows further taps for a second, so a double tap starts one purchase.
    mForm->Lock(Pause);
    SoundExtension::PlayClick();
    // The tier is compared as in ShowWaiting, so a button that is grey for who has as much already
    // starts no purchase.
    if (club.VipType() < mSelect_Type)
        club.ToPay(*chosen);
}

// Whoever has joined is welcomed, once he has seen the photographs that may come with it.
void ClubPage::OnMembership()
{
    const int tier = QelVipService::Instance().VipType();
    // The same news also comes for a renewal and for the daily package. Going from 1 to 1 only
    // redraws the page, going from 1 to 2 goes on to the welcome.
    if (std::exchange(mTier, tier) >= tier)
        return UpdateData();
    // The new tier is chosen first, because Celebrate lights up the privileges of the selected
    // one.
    Choose(tier);
    // The flag is set before the form is looked for: if the photographs are open, their closing
    // finds it and starts the welcome.
    mIsWelcomeDue = true;
    if (!UIExtension::HasUIForm(UIFormId::CommonRewardPhotoForm))
        Celebrate();
}

// The crown jumps, and one after another the privileges light up, each a note higher. The day's package comes last.
void ClubPage::Celebrate()
{
    constexpr float Beat = 0.14f, Rest = 1.2f;
    // Cleared at once, so that the next photo form to close doesn't start a second welcome.
    mIsWelcomeDue = false;
    mJoy->SetActive(false);
    mJoy->SetActive(true);
    Engine::Sequence(mCrown)
        .Append(ScaleTo(mCrown, 1.5f, 0.25f).SetEase(Engine::Ease::OutBack))
        .Append(ScaleTo(mCrown, 1, 0.4f).SetEase(Engine::Ease::OutBack));
    float time = 0;
    for (std::size_t i = 0; i < mPrivileges.size(); ++i) {
        // Only privileges for which RefreshData returns true take a beat. Three of them light up
        // after 0.14, 0.28 and 0.42 seconds, and the package follows at 1.62.
        if (mPrivileges[i]->RefreshData(mSelect_Type))
            Later(time += Beat, [this, i] { LightUp(i); });
    }
    Later(time + Rest, [] { QelVipService::Instance().GetVipRewards(); });
}

void ClubPage::LightUp(std::size_t privilege)
{
    Engine::Node* node = mPrivileges[privilege]->GetNode();
    // The note follows the place in the list, so a privilege that is passed over leaves a gap in
    // the scale.
    SoundExtension::PlaySound(int(SoundId::FirstCombo) + int(privilege));
    Engine::Sequence(node)
        .Append(ScaleTo(node, 1.12f, 0.1f))
        .Append(ScaleTo(node, 1, 0.3f).SetEase(Engine::Ease::OutBack));
}

void ClubPage::Later(float seconds, std::function<void()> action)
{
    // The action goes to the timer together with the form's current opening as its owner, unlike
    // the unowned one in WheelSpin.
    Engine::Timer::After(seconds, {mForm->Opening(), std::move(action)});
}

}
