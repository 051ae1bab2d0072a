/*
 * Stores a default on the first run, and afterwards writes only when the flag changes.
 */
#include "game/Modules/UI/Common/Service/QelReviewService.h"

namespace Lumara {

void QelReviewService::InitData()
{
    if (mReviewData.IsNew())
        mReviewData.Set({});
}

void QelReviewService::SetReview(bool isReview)
{
    if (isReview != mReviewData->mIsReview)
        mReviewData.Set({isReview});
}

}
