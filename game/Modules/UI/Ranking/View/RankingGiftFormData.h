#pragma once

#include "game/Modules/UI/Ranking/View/RankingBoard.h"

namespace Lumara {

class QelPhotoSeriesInfo;

// With what the gifts open.
struct RankingGiftFormData
{
    const QelPhotoSeriesInfo* mSeriesInfo = nullptr; // gets them
    RankingTypeE mRankingTypeE = RankingTypeE::HostRanking;
    bool IsBuyForm = false; // the player asked for tickets
};

}
