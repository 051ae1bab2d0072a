/*
 * Builds the name of a kind of goods from series, star and copy, and reads its number from the
 * same text, so the two agree.
 */
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopItemData.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"

namespace Lumara {

int QelElementDevelopItemData::ID() const
{
    return Engine::ParseInt(IconName(ElementDevelopSeriesInfo->Id(), StarLv, Copy)).value();
}

std::string QelElementDevelopItemData::IconName(int seriesId, int starLv, int copy)
{
    // Star and copy have to be single digits to stay distinct: series 1 with star 23 would also
    // give 12300.
    return Engine::Format("{0}{1}0{2}", seriesId, starLv, copy);
}

}
