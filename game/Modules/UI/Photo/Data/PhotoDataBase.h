#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// What the tables say about a photograph. Each of the four has other columns; one that is missing reads as written
// here.
class PhotoDataBase : public Engine::Object
{
public:
    int PhotoInfoId() const { return mId; }
    const std::string& ImageName() const { return mImageName; }
    const std::string& LoopVideoName() const { return mLoopVideoName; }         // plays while it is on the screen
    const std::string& CompleteVideoName() const { return mCompleteVideoName; } // plays when it is won
    const std::string& FilePath() const { return mFilePath; }
    const std::string& EventName() const { return mEventName; } // for statistics
    bool IsLocal() const { return mIsLocal; }                   // came with the game
    const std::string& TransitionType() const { return mTransitionType; }
    int CompleteVideoTime() const { return mCompleteVideoTime; }
    int ExtraCollect() const { return mExtraCollect; }
    int AllCollect() const { return mAllCollect; }
    bool IsSkip() const { return mSkipVideo > 0; }
    bool IsSound() const { return mSound > 0; }
    bool IsTransitionToShow() const { return mTransitionToShow > 0; }

protected:
    void ReadColumns(const Engine::RecordType& columns, const void* row);

    int mId = 0;
    int mSeriesId = 0;

private:
    std::string mImageName, mLoopVideoName, mCompleteVideoName, mFilePath, mEventName;
    std::string mTransitionType = "0";
    bool mIsLocal = false;
    int mCompleteVideoTime = 0;
    int mExtraCollect = 0, mAllCollect = 0;
    int mSkipVideo = 0, mSound = 0, mTransitionToShow = 0;
};

}
