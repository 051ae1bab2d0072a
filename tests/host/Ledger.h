#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <map>
#include <set>
#include <string>

namespace Lumara {
class QelGameSuccessData;
class QelShopData;
class UGuiForm;
}

// Writes down what the player is told: what reward forms and won levels show him, and what he spends. Whoever believes
// it must find just as much in his purse.
class Ledger
{
public:
    void Open(); // the game is starting
    void Main(); // it has; what a level was worth in which it was killed is in the purse by now
    void Tell(Lumara::PropEnumType kind, double amount, const std::string& where = {});

    // Where the purse differs from what was told since the last page; empty when it doesn't.
    std::string Difference() const;
    void TurnPage(); // what is in the purse now is right

private:
    using Purse = std::map<Lumara::PropEnumType, double>;
    static Purse Owned();
    static Purse Spent(); // ever
    static Purse Unseen();
    static int Photos();

    void TellAll(const Lumara::QelRewardDataList& rewards, const std::string& where);
    void OnChanged(Lumara::PropEnumType kind);
    void OnOpened(const Lumara::UGuiForm* form);
    void OnWon(const Lumara::QelGameSuccessData* level);
    // What these bring flies to the purse from where it lay.
    void OnTasks(bool isNews);
    void OnSold(const Lumara::QelShopData* item);
    void OnChain(bool isTaken);

    Engine::Scope mEars;
    Purse mOwned, mLatest, mSpent, mTold, mUnseen;
    std::string mPage;    // in words, for whoever looks for a fault
    std::set<int> mTasks; // that were claimed
    int mPhotos = 0;
    int mJar = 0;                    // what lay in the piggy bank
    Lumara::QelRewardDataList mGift; // the next of the chain
    std::set<double> mVideoGold{0};  // what videos may have paid once more after levels
};
