#pragma once

#include "game/Modules/UI/Photo/Data/ChallengeMode.h"
#include "game/Modules/UI/Photo/Service/PhotoCatalogue.h"

namespace Lumara {

// What the home page shows of the catalogue: for each series the newest photograph of the chapter that is played.
class HomePhotos
{
public:
    const PhotoCatalogue::Photos& CheckHomeShowData(); // chooses anew
    PhotoCatalogue::Photos TempHomeData;
    int HomeSelectPhotoIndex = -1;                                 // in TempHomeData; -1 while that is empty
    bool IsAllMainComp = false;                                    // every chapter is done
    Engine::OrderedMap<int, ChallengeMode> mChallengeModeBySeries; // NewFollow or NewChapter, for those that wait

protected:
    explicit HomePhotos(const PhotoCatalogue& catalogue) : mCatalogue(catalogue) {}

private:
    bool IsShown(int seriesId) const;
    const QelPhotoMainData* SelectedChapter() const;
    QelPhotoData* ChooseHomePhoto(int seriesId, const PhotoCatalogue::Chapters& chapters);
    QelPhotoData* ChooseWaiting(const QelPhotoMainData& chapter) const;
    QelPhotoData* ChooseLastPhoto() const;

    const PhotoCatalogue& mCatalogue;
};

}
