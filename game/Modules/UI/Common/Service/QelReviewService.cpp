#include "game/Modules/UI/Common/Service/QelReviewService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"

using Qel::QelGameEntryBase;

namespace Lumara {

void QelReviewService::InitData()
{
    if (QelGameEntryBase::Setting->HasSetting(mReviewStorageKey))
        mReviewData = QelGameEntryBase::Setting->GetObject<QelReviewData>(mReviewStorageKey);
    else
        SaveData();
}

void QelReviewService::SetReview(bool isReview)
{
    if (isReview == mReviewData.mIsReview)
        return;
    mReviewData.mIsReview = isReview;
    SaveData();
}

void QelReviewService::SaveData()
{
    QelGameEntryBase::Setting->SetObject(mReviewStorageKey, mReviewData);
    QelGameEntryBase::Setting->Save();
}

}
