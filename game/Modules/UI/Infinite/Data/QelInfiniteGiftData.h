#pragma once

#include "game/Model/DataTable/QelInfiniteGiftInfo.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

class QelPhotoData;

// How a step of the chain is taken.
enum class ChainStep : int
{
    Pay = 1,
    Free = 2,
    Video = 3,
};

// A step of the chain, with what it brings to this player.
class QelInfiniteGiftData
{
public:
    using Photos = std::vector<QelPhotoData*>;

    QelInfiniteGiftData() = default;
    // Takes as many of the photographs as it needs.
    QelInfiniteGiftData(const QelInfiniteGiftInfo& row, Photos& pool);
    // One that was sold, whatever the table says of it by now.
    QelInfiniteGiftData(int id, Photos photos, QelRewardDataList rewards)
        : mId(id), mPhotoList(std::move(photos)), mRewardData(std::move(rewards))
    {
    }

    int Id() const { return mId; }
    const QelInfiniteGiftInfo& Info() const { return *mInfo; }
    ChainStep Kind() const { return mInfo ? ChainStep(mInfo->BuyType) : ChainStep(); }
    int Cost() const { return mInfo ? mInfo->Cost : 0; }

    // It brings photographs, or else these things.
    bool IsPhoto() const { return !mPhotoList.empty(); }
    const Photos& PhotoList() const { return mPhotoList; }
    const QelRewardDataList& ShowRewardData() const { return mRewardData; }

private:
    int mId = 0;
    const QelInfiniteGiftInfo* mInfo = nullptr;
    Photos mPhotoList;
    QelRewardDataList mRewardData;
};

}
