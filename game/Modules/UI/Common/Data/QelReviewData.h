#pragma once

#include "engine/base/Type.h"

namespace Lumara {

struct QelReviewData
{
    bool mIsReview = true;

    MEMBERS(QelReviewData, mIsReview)
};

}
