#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/Shop/Data/QelWheelData.h"
#include "game/Modules/UI/Shop/Data/WheelDraw.h"

namespace Lumara {

// Somebody has won at a wheel. A screen with a wheel on it takes the draw and lets the wheel turn first; when none
// does, the prizes are shown at once.
inline constexpr Qel::News<> WheelDrawn{Shop_EventId, "Wheel_Drawn"};

// The lucky wheels. Each sells draws as two items of the shop, a single one and some at once. What is drawn belongs to
// the player before anything turns.
class QelWheelService : public Qel::QelInstance<QelWheelService>, public Seller
{
public:
    static constexpr const char* mStorageKey = "QelLotteryDataKey";

    static const std::vector<QelWheelTurnInfo>& Infos(); // as in the table

    // The red point: a free draw waits.
    void InitRedPoint() const { CheckWheelFree(); }
    bool CheckWheelFree() const;
    // The wheel at which the next draws that are bought together surely win a family of goods; none while that is open.
    const QelWheelTurnInfo* SureWheel() const;
    bool CheckWheelGrandPrize() const { return SureWheel(); }

    const QelWheelData* GetWheelDataByCount(int wheelId) const; // none for an unknown wheel
    int GetTotalCount() const;                                  // draws at the wheel that tasks and conditions count
    // The families that this wheel still has to give.
    std::vector<int> FamiliesLeft(const QelWheelTurnInfo& wheel) const;

    // Draws so many times, and gives the player what he wins.
    WheelDraw CreatReward(int count, const QelWheelTurnInfo& wheel);
    // The last draw, for whoever shows it.
    WheelDraw TakeDraw() { return std::exchange(mDraw, {}); }
    int TimesShown = 0; // that a wheel has turned for the player since the start

    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void InitData() override;

private:
    using Records = Qel::QelSerializableList<QelWheelData>;

    static const QelWheelTurnInfo* WheelOf(int shopId);
    static const QelWheelData* Find(const Records& records, int wheelId);
    void Count(const QelWheelTurnInfo& wheel, int count) const;

    Qel::Stored<Records> mWheelDataList{mStorageKey, {}, Engine::JsonForm::Plain};
    WheelDraw mDraw;
};

}
