#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/DailyMark.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/Gift/Data/BeginnerData.h"

namespace Lumara {

// Packs for new players: one at a time, each for two days, then the first that can still be bought. A pack that was
// offered often enough isn't any more. It tells with ShelvesChanged.
class QelBeginnerService : public Qel::QelInstance<QelBeginnerService>, public Seller
{
public:
    static constexpr const char* mBeginnerStorageKey = "BeginnerStorageKey";

    const BeginnerData*
    GetBeginnerData() const;   // none before the player has come that far, and when he has seen enough
    QelShopData* Pack() const; // the one that can be bought now
    bool isActionTime() const; // it isn't still being wrapped
    bool IsShowPop() const { return Pack() != nullptr; }
    static int GetShowCountIndex(int shopId); // of its row; -1 for none

    void CheckIsUnlockAndInit(); // begins, once the player has come that far
    void UpdataTimes();          // goes on to the next when the time is over
    void ShowRedPoint() const { mMark.Seen(); }

    bool Sells(int shopId) const override { return GetShowCountIndex(shopId) >= 0; }
    void OnSold(const ShopOrder&) override {} // nothing comes on top of its rewards
    OfferWindow OnShelf(const QelShopData& item) const override;

    void InitData() override;

private:
    void Begin();
    void GoOn(); // where the last run ended
    void Rotate();
    int CreatGiftShopId(BeginnerData& data) const;
    void AppBuyCheckBeginnerData(const QelShopData* item);

    Qel::Stored<BeginnerData> mBeginnerData{mBeginnerStorageKey};
    DailyMark mMark{"BeginnerGift_Time", RedPointType::Package_RedPoint};
    bool mHasBegun = false;
    std::int64_t mPreviewTime = 0, mOpenTime = 0; // milliseconds
    int mShowCount = 0;                           // how often each may be offered
};

}
