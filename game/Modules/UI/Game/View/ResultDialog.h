#pragma once

#include "game/Modules/UI/Game/View/LevelDialog.h"

namespace Lumara {

// What the two forms at the end of a level have in common. After a level that wasn't won in full players are shown,
// once ever, that better goods help; at all other times there may be an offer.
class ResultDialog : public LevelDialog
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

protected:
    // Closes with a clip and goes on, once an opening.
    void Leave(const std::function<void()>& goOn);
    // To the goods, and to the offer that may come with them.
    void Upgrade(bool isOfferDue, bool isGuide);

    // The tune of a defeat, unless it came when time or room ran out.
    static void PlayLost();

    void ShowGuideOrOffer(const Engine::Node* button);
    void ShowOffer();

    bool isShowGuide = false;    // the guide was shown
    bool isUpgrade = false;      // the player went to the goods
    bool isShowGoldForm = false; // the offer had its chance

private:
    void OnFormClosed(UGuiForm* form);
    void ShowNewGuide(const Engine::Node* button);

    bool mIsLeaving = false;
};

}
