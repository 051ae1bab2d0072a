#pragma once

#include "game/Modules/UI/Shop/Data/QelPayDataList.h"

namespace Lumara {

// What was paid in money: purchases and what they cost together, in all and of the last day.
class PurchaseRecord
{
public:
    static constexpr const char* mPayStorageKey = "QelPayDataListKey";

    void AddPayDB(const Qel::QelPayData& data);
    void SavePayDB() const;
    int GetPaySuccessCount() const { return int(mPayDataList.PayDataList.size()); }
    float GetPaySuccessAmount() const { return AmountOf(mPayDataList.PayDataList); }
    float GetDayPaySuccessAmount() const { return AmountOf(mPayDataList.DayPayDataList); }
    int GetLastBuy() const; // whole hours since the last purchase; 0 when there was none

    // --- Lost purchases that are to be handed out again, by item. Nobody marks any: the store's answers are kept until
    // they are delivered.
    std::vector<int> ReissuePayDataId;
    bool IsReissue(int shopId) const;
    bool IsContainReissue() const { return !ReissuePayDataId.empty(); }
    const std::vector<int>& ContainReissueList() const { return ReissuePayDataId; }
    void AddReissuePayData(const Qel::QelPayData&) {}
    void SendReissueReward() {}

protected:
    void InitRecord();

private:
    static float AmountOf(const std::vector<QelPayDBData>& purchases);
    void BeginPayDay();

    QelPayDataList mPayDataList;
};

}
