#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Model/QelSerializableList.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopStorageItemData.h"
#include "game/Modules/UI/ElementDevelop/Service/GoodsDraw.h"

#include <memory>

namespace Lumara {

class QelQualityStarInfoData;

// A family of goods got better; none when it may be any of them.
inline constexpr Qel::News<QelElementDevelopData*> FamilyChanged{GameIcon_EventId, "GameIcon_RefreshLevel"};

// The families of goods, which the player collects and raises for gold. Their power together is the player's, and they
// are the goods that lie on the board.
class QelElementDevelopService : public Qel::QelInstance<QelElementDevelopService>
{
public:
    using Families = GoodsDraw::Families;

    static constexpr const char* mGameIconStorageKey = "QelGameIconStorageKey";

    void Init() { ShowRedPoint(true); }

    // --- What there is
    Families& SeriesDataList() { return mSeriesDataList; }                  // the list of elements sorts it
    QelElementDevelopData* GetElementDevelopData(int id) const;             // none for an unknown one
    QelElementDevelopData* FirstNew(const std::vector<int>& ids) const;     // of these that he doesn't have yet
    QelElementDevelopStorageItemData* GetGameIconStorageData(int seriesId); // none while it isn't owned
    static const std::vector<QelQualityStarInfoData>& QualityStarInfoData();

    float ConsultCurrGameIconScore(int seriesId) const; // its power; 0 while the player can't use it
    float GameIconStorageDataListByScore() const;       // all together
    void SetPower();                                    // tells the player's record of it

    // --- Raising and winning
    // Owns the family from now on and, for isUpLv, raises it by so many levels. The caller has asked whether there is
    // gold enough.
    void SendUpDataLv(QelElementDevelopData* seriesData, int upCount, bool isUpLv, bool isPush, bool isSave);
    void SendGainGameIcon(int seriesId); // once; a second one is lost
    void OnceClickUpGrade();             // raises whatever there is gold for, the lowest first
    std::int64_t PriceOfAll();           // what that costs
    bool IsOnceClickUpGrade = false;     // while it does

    void ShowRedPoint(bool isShow);
    void SaveData();

    // The goods of a level, see there.
    const GoodsDraw::Items& GetElementDevelopDataList(int count, bool isMain)
    {
        return mDraw.Of(mSeriesDataList, count, isMain);
    }

    void InitData() override;

private:
    using Candidates = std::vector<QelElementDevelopData*>;
    struct Plan
    {
        Candidates steps; // each a level
        std::int64_t price = 0;
    };

    void OnProp(PropEnumType kind);
    void Store();
    QelElementDevelopStorageItemData& Own(const QelElementDevelopData& series);
    std::int64_t RaiseLevel(QelElementDevelopData& series, int count);
    void Pay(std::int64_t price);
    Candidates FindLowest(double gold) const;
    Plan PlanAll();

    Families mSeriesDataList;
    Qel::QelSerializableList<QelElementDevelopStorageItemData> mGameIconStorageDataList;
    GoodsDraw mDraw;
    bool IsCheckPoint = true; // false while this service itself spends gold
};

}
