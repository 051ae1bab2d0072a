#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Data/NoticeRedPointData.h"

#include <map>
#include <memory>

namespace Lumara {

// Knows which marks show. Nothing is stored: features set their marks anew when they start.
//
//     QelRedPointService::Instance().SetRedPointCount(RedPointType::PiggyRedPoint, isFull);
class QelRedPointService : public Qel::QelInstance<QelRedPointService>
{
public:
    void SetRedPointCount(RedPointType type, int count);
    int GetRedPointCount(RedPointType type) const;
    bool GetRedPointState(RedPointType type) const { return GetRedPointCount(type) > 0; }

    void Init() {} // being asked for is enough
    void InitData() override;
    void AddChildRelation(RedPointType parentType, RedPointType childType);

private:
    void SetupRedPointHierarchy();
    NoticeRedPointData* Find(RedPointType type) const;

    std::map<RedPointType, std::unique_ptr<NoticeRedPointData>> mNodes;
};

}
