/*
 * Builds one node per red point type, links some of them as parent and child, and lets callers set
 * and read their counts. InitData makes the nodes first and links them afterwards. Counts are
 * reached through Find; a type without a node is passed over when set and reads as 0.
 */
#include "game/Modules/UI/Common/Service/QelRedPointService.h"

namespace Lumara {

void QelRedPointService::InitData()
{
    for (const Engine::EnumName& entry : Engine::NamesOf<RedPointType>()) {
        const auto type = RedPointType(entry.number);
        if (type != RedPointType::NoneRedPoint)
            mNodes[type] = std::make_unique<NoticeRedPointData>(type);
    }
    // Has to come after the loop: AddChildRelation skips a pair without a word if either node is
    // missing.
    SetupRedPointHierarchy();
}

void QelRedPointService::SetupRedPointHierarchy()
{
    AddChildRelation(RedPointType::CheckInRedPoint, RedPointType::CheckInRedPoint_child);
    AddChildRelation(RedPointType::ShopRedPoint, RedPointType::ShopPageRedPoint);
    AddChildRelation(RedPointType::ShopRedPoint, RedPointType::ShopWheelPageRedPoint);
    // Makes a chain of three, as ShopWheelPageRedPoint is itself a child of ShopRedPoint.
    AddChildRelation(RedPointType::ShopWheelPageRedPoint, RedPointType::ShopWheelFreeRedPoint);
    AddChildRelation(RedPointType::Permit_RedPoint, RedPointType::Permit_Free_RedPoint);
    AddChildRelation(RedPointType::Permit_RedPoint, RedPointType::Permit_High_RedPoint);
    AddChildRelation(RedPointType::Permit_RedPoint, RedPointType::Permit_Ultra_RedPoint);
}

void QelRedPointService::AddChildRelation(RedPointType parentType, RedPointType childType)
{
    // Both nodes belong to mNodes and are linked by plain pointers, so a linked node must stay in
    // the map.
    NoticeRedPointData* parent = Find(parentType);
    NoticeRedPointData* child = Find(childType);
    if (parent && child)
        parent->AddChild(child);
}

NoticeRedPointData* QelRedPointService::Find(RedPointType type) const
{
    const auto place = mNodes.find(type);
    return place == mNodes.end() ? nullptr : place->second.get();
}

void QelRedPointService::SetRedPointCount(RedPointType type, int count)
{
    if (NoticeRedPointData* node = Find(type))
        node->SetCount(count);
}

int QelRedPointService::GetRedPointCount(RedPointType type) const
{
    const NoticeRedPointData* node = Find(type);
    return node ? node->CurrentCount() : 0;
}

}
