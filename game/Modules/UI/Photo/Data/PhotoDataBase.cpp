/*
 * Fills a photograph's fields from a table row by looking its columns up by name, so that one
 * method serves rows of different types.
 */
#include "game/Modules/UI/Photo/Data/PhotoDataBase.h"

namespace Lumara {

void PhotoDataBase::ReadColumns(const Engine::RecordType& columns, const void* row)
{
    const auto read = [&]<class T>(const char* name, T& value) {
        const Engine::Member* column = columns.Find(name);
        // The types must match exactly. A column that is absent or of another type leaves the
        // member as it was, which for TransitionType is "0" on a new photograph.
        if (column && column->IsField() && &column->type() == &Engine::TypeOf<T>())
            value = *static_cast<const T*>(column->Field(row));
    };
    read("ImageName", mImageName);
    read("LoopVideoName", mLoopVideoName);
    read("CompleteVideoName", mCompleteVideoName);
    read("FilePath", mFilePath);
    read("EventName", mEventName);
    read("TransitionType", mTransitionType);
    read("IsLocal", mIsLocal);
    read("SeriesId", mSeriesId);
    read("CompleteVideoTime", mCompleteVideoTime);
    read("ExtraCollect", mExtraCollect);
    read("AllCollect", mAllCollect);
    read("SkipVideo", mSkipVideo);
    read("Sound", mSound);
    read("TransitionToShow", mTransitionToShow);
}

}
