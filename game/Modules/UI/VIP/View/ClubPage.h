#pragma once

#include "framework/UI/WithChildren.h"

#include <array>
#include <functional>
#include <vector>

namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class Countdown;
class QelRankScoreCell;
class QelVipData;
class QelVipPrivilegesItem;
class UGuiForm;

// What both forms of the club show: three memberships to choose from, what the chosen one opens, and the button to
// join. Members see how long theirs still lasts, and get the day's package when they come in.
class ClubPage : public Qel::WithChildren<Engine::Component>
{
public:
    // The form has opened. Without a wish the membership that was chosen last is shown again, at first that for life.
    void Open(UGuiForm* form, int tier = 0);

    void OnCreated() override;

private:
    // --- What is looked at
    void Choose(int tier);
    void UpdateData();
    void ShowCards();
    void ShowPrice(const QelVipData& chosen);
    void ShowTickets();
    void ShowWaiting();
    void ShowLifetimeOffer();

    // --- What happens
    void OnClick_Subscribe();
    void OnMembership();
    void Celebrate();
    void LightUp(std::size_t privilege);
    void Later(float seconds, std::function<void()> action); // unless the form has closed by then

    UGuiForm* mForm = nullptr;
    int mSelect_Type = 0; // a tier; 0 before the first look
    int mTier = 0;        // that the player has, as far as he was told here
    bool mIsWelcomeDue = false;

    std::array<Engine::Node*, 3> mCards{};
    std::vector<QelVipPrivilegesItem*> mPrivileges; // the places that the layout has for them
    Qel::QelUILocalization *mText_Description = nullptr, *mText_BtnSubscribe = nullptr;
    Qel::QelUILocalization* mText_SubscribeDetails = nullptr;
    Engine::Node *mBtn_Subscribe = nullptr, *mImg_Dic = nullptr, *mDisSpine = nullptr; // the last two: an offer
    Engine::Node *mTF_Subscription = nullptr, *mVipPuls = nullptr;
    Engine::Node *mJoy = nullptr, *mCrown = nullptr;
    Countdown *mText_SubscribeTime = nullptr, *mVipPlusTime = nullptr;
    QelRankScoreCell* mRankScoreCell = nullptr;
};

}
