/*
 * Reads and changes the numbers of board props in a player's record. A table ties each kind to its
 * two counters, its task and its statistics name, and the methods look the kind up there, so a new
 * prop needs a row and no new branch. The record belongs to the caller, who also has to save it.
 * Kinds without a row read as 0 and are left unchanged.
 */
#include "game/Modules/UI/Common/Service/PropStock.h"

#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/Common/Data/NotNegative.h"
#include "game/Modules/UI/Common/Data/QelUserData.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

namespace Lumara {

namespace {

struct BoardProp
{
    PropEnumType kind;
    int QelUserData::*owned;
    int QelUserData::*free;
    CommonTaskType useTask; // using one is a task of its own
    const char* property;   // what statistics call the number of owned ones, if they want it
};

using U = QelUserData;
using P = PropEnumType;
using T = CommonTaskType;
// A row also obliges the common values: Begin reads two keys for each, and a missing one throws.
const BoardProp sBoardProps[] = {
    {P::ClearItem, &U::ClearItem, &U::ClearItemFreeNumber, T::Task_Use_ClearItem, "user_prop2"},
    {P::MagicItem, &U::MagicItem, &U::MagicItemFreeNumber, T::Task_Use_MagicItem, "user_prop3"},
    {P::FreezeItem, &U::FreezeItem, &U::FreezeItemFreeNumber, T::Task_Use_FreezeItem, "user_prop1"},
    {P::ShuffleItem, &U::ShuffleItem, &U::ShuffleItemFreeNumber, T::Task_Use_ShuffleItem, "user_prop4"},
    {P::RocketItem, &U::RocketItem, &U::RocketItemFreeNumber, T::Task_Use_RocketItem, nullptr},
    {P::ClockItem, &U::ClockItem, &U::ClockItemFreeNumber, T::Task_Use_ClockItem, nullptr},
};

const BoardProp* Find(PropEnumType kind)
{
    const auto* prop = std::ranges::find(sBoardProps, kind, &BoardProp::kind);
    return prop == std::end(sBoardProps) ? nullptr : prop;
}

void Tell(const QelUserData& player, const BoardProp& prop)
{
    if (prop.property)
        GameEntry::Analytics->UserSetData(prop.property, player.*prop.owned, true);
}

}

void PropStock::Begin(QelUserData& player)
{
    const auto number = [](const std::string& key) {
        return QelCommonService::Instance().GetCommonValue("New_Player_" + key).ToInt();
    };
    for (const BoardProp& prop : sBoardProps) {
        // The keys are built from the kind's name: for ClearItem they are New_Player_ClearItemNum
        // and New_Player_ClearItemFree.
        const std::string name(Engine::NameOf(prop.kind));
        player.*prop.owned = number(name + "Num");
        player.*prop.free = number(name + "Free");
    }
}

int PropStock::Owned(const QelUserData& player, PropEnumType kind)
{
    const BoardProp* prop = Find(kind);
    return prop ? player.*prop->owned : 0;
}

int PropStock::Free(const QelUserData& player, PropEnumType kind)
{
    const BoardProp* prop = Find(kind);
    return prop ? player.*prop->free : 0;
}

void PropStock::Add(QelUserData& player, PropEnumType kind, int count)
{
    const BoardProp* prop = Find(kind);
    if (!prop)
        return;
    // One call changes one counter. With 1 free and 3 owned, a first -1 takes the free one and a
    // second leaves 2 owned. What is won goes to the owned ones even while free ones are left.
    const bool isFree = count < 0 && player.*prop->free > 0;
    int& stock = player.*(isFree ? prop->free : prop->owned);
    stock = NotNegative(std::int64_t(stock) + count);
    // Tasks count uses, so each call with a negative count moves them by 1, however large it is.
    if (count < 0) {
        QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Use_Prop, 1);
        QelTaskService::Instance().AddTaskProgress(prop->useTask, 1);
    }
    Tell(player, *prop);
}

void PropStock::Set(QelUserData& player, PropEnumType kind, int value)
{
    const BoardProp* prop = Find(kind);
    // A missing statistics name is what marks these kinds here; giving one to a row would open Set
    // to it as well.
    if (!prop || !prop->property) // rockets and clocks are only ever won and used
        return;
    player.*prop->owned = NotNegative(std::int64_t(value));
    Tell(player, *prop);
}

}
