#pragma once

#include "framework/Definition/Enums.h"
#include "framework/Model/QelModelBase.h"
#include "kit/References.h"

namespace Qel {

// What became of an advertisement.
class QelAdData : public QelModelBase
{
public:
    AdsType mType = AdsType::None;
    CallBackStatus mStatus{};
    std::string adUnitId, adSourceName, adSourceId, ecpm; // of the network that served it
    std::string mPlaceId;
    std::string mErrorCode, mErrorMessage;

    MEMBERS_AND_BASE(QelAdData, QelModelBase, mType, mStatus, adUnitId, adSourceName, adSourceId, ecpm, mPlaceId,
                     mErrorCode, mErrorMessage)
};

// An advertisement that somebody wants, as a value.
struct AdParamStruct
{
    std::string mCpPlaceId = {};
    int mType = 0, mPosX = 0, mPosY = 0, mValue = 0;
    int mGameCount = 0, mRoundCount = 0, mStage = 0;
    int mHeight = 0, mWidth = 0;
};

// The same on its way to the phone's side, out of a pool: whoever gets one to show or check gives it back.
class AdParam : public QelModelBase, public Kit::Reference
{
public:
    std::string mCpPlaceId; // the placement
    int mType = 0, mPosX = 0, mPosY = 0, mValue = 0, mHeight = 0, mWidth = 0;
    int mGameCount = 0, mRoundCount = 0, mStage = 0, mParamIdx = 0;

    static AdParam* CreateParam() { return Kit::References::Take<AdParam>(); }
    void Release() { Kit::References::Return(this); }
    void Clear() override
    {
        mCpPlaceId.clear();
        mType = mPosX = mPosY = mValue = mHeight = mWidth = 0;
        mGameCount = mRoundCount = mStage = mParamIdx = 0;
    }

    MEMBERS_AND_BASE(AdParam, QelModelBase, mCpPlaceId, mType, mPosX, mPosY, mValue, mHeight, mWidth, mGameCount,
                     mRoundCount, mStage, mParamIdx)
};

}
