#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Data/QelReviewData.h"

namespace Lumara {

// The mode in which a store's reviewers would see the game. Developers can note it, but every player gets all contents.
class QelReviewService : public Qel::QelInstance<QelReviewService>
{
public:
    static constexpr const char* mReviewStorageKey = "QelReviewKey";

    bool isReview() const { return false; }
    void SetReview(bool isReview);

    void InitData() override;

private:
    Qel::Stored<QelReviewData> mReviewData{mReviewStorageKey};
};

}
