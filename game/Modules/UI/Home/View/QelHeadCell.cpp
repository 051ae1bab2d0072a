/*
 * Paints one series of the home page's box and lets a tap choose it. SetData keeps the series and
 * draws everything, while the handlers of the news redraw from the kept series and do nothing
 * before there is one. Which series is chosen isn't stored in the cell: HomeSelectPhotoIndex, an
 * index into TempHomeData of the photo service, decides for all cells.
 */
#include "game/Modules/UI/Home/View/QelHeadCell.h"

#include "engine/draw/Image.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelHeadCell> sRegistered("QelHeadCell");

// Indices into the images of mNameBg, so their order must match that list. The first three also
// follow the steps of ChallengeMode from Simple on, because ShowNameBgColor gets them by
// subtraction.
enum NamePlate
{
    Simple,
    Medium,
    Hard,
    Closed
};

const QelPhotoService::Chapters& ChaptersOf(const QelPhotoSeriesInfo& series)
{
    return QelPhotoService::Instance().GetPhotoMainDataBySeriesId(series.Id());
}

}

void QelHeadCell::OnCreated()
{
    mUnlockMask = Child("UnlockMask");
    mUnlockImg = Child("UnlockImg");
    mIcon = Child<Engine::Image>("Icon");
    mSelectImage = Child("mSelectImage");
    mNameBg = Child<Qel::QelImageList>("mNameBg");
    mNameTxt = Child<Qel::QelUILocalization>("NameTxt");
    OnClick("", &QelHeadCell::OnClick_SelectSeries);
    // What is open can change with the level, so the whole cell is set again with what it already
    // has.
    Listen(PropChanged, [this](PropEnumType kind) {
        if (mInfo && kind == PropEnumType::Level)
            SetData(mInfo, mUGuiForm);
    });
    Listen(FamilyChanged, &QelHeadCell::ShowNameBgColor);
    Listen(HomePhotoChosen, &QelHeadCell::ShowSelectStatus);
    Listen(PhotoShown, &QelHeadCell::ShowSelectStatus);
}

void QelHeadCell::OnEnabled()
{
    ShowSelectStatus();
}

void QelHeadCell::SetData(const QelPhotoSeriesInfo* info, UGuiForm* form)
{
    mInfo = info;
    mUGuiForm = form;
    Qel::UIUtils::ReplaceImageSpriteAsset(form, mIcon, "Home_Head", std::to_string(info->Id()), true);
    const bool isOpen = IsOpen();
    if (isOpen) {
        ShowNameBgColor();
        mNameTxt->SetKey(info->Name);
    } else if (info->PhotoModules == int(QelPhotoModules::Main) && !ChaptersOf(*info).empty()) {
        ShowLock();
    }
    mUnlockMask->SetActive(!isOpen);
    mUnlockImg->SetActive(!isOpen);
    ShowSelectStatus();
}

bool QelHeadCell::IsOpen() const
{
    // The test for null comes first, so this may be asked before SetData.
    return mInfo && mInfo->PhotoModules == int(QelPhotoModules::Main) &&
           QelPhotoService::Instance().CheckSeriesUnlock(*mInfo);
}

void QelHeadCell::ShowLock()
{
    mNameBg->SetIndex(Closed);
    const LockText lock = PhotoAlbum::LockOf(*mInfo);
    // An empty key means that there is no condition to tell, and the locked series shows its own
    // name.
    if (lock.key.empty())
        mNameTxt->SetKey(mInfo->Name);
    else
        mNameTxt->SetKey(lock.key, lock.value);
}

// How hard the chapter is that is being played.
void QelHeadCell::ShowNameBgColor()
{
    if (!mInfo || mInfo->PhotoModules != int(QelPhotoModules::Main))
        return;
    for (const QelPhotoMainData* chapter : ChaptersOf(*mInfo)) {
        const ChallengeMode mode = chapter->GetChallengeMode();
        // The first chapter that is open and unfinished decides and ends the search. A mode one
        // step above Simple gives index 1, the Medium plate; a mode below Simple leaves the plate
        // as it is.
        if (chapter->IsUnlock() && !chapter->IsAllCollect()) {
            if (mode >= ChallengeMode::Simple)
                mNameBg->SetIndex(int(mode) - int(ChallengeMode::Simple));
            return;
        }
        // Only provisional, as the loop goes on: a later chapter that is being played still
        // replaces the Hard plate with its own.
        if (mode == ChallengeMode::NewChapter)
            mNameBg->SetIndex(Hard);
    }
}

void QelHeadCell::ShowSelectStatus()
{
    const QelPhotoService& photos = QelPhotoService::Instance();
    // A negative index counts as 0, the first photograph. If the index lies past the end, as it
    // does with an empty list, the mark stays as it was.
    const auto index = std::size_t(std::max(photos.HomeSelectPhotoIndex, 0));
    if (mInfo && index < photos.TempHomeData.size())
        mSelectImage->SetActive(photos.TempHomeData[index]->SeriesId() == mInfo->Id());
}

void QelHeadCell::OnClick_SelectSeries()
{
    if (!IsOpen())
        return;
    SoundExtension::PlayClick();
    QelPhotoService& photos = QelPhotoService::Instance();
    const auto found = std::ranges::find(photos.TempHomeData, mInfo->Id(), &QelPhotoData::SeriesId);
    const int index = int(found - photos.TempHomeData.begin());
    // Nothing changes when the home page has no photograph of this series or when it is in view
    // already. If several belong to the series, the first one is meant.
    if (found == photos.TempHomeData.end() || index == photos.HomeSelectPhotoIndex)
        return;
    // Must be set before the news goes out, as ShowSelectStatus reads the index when the news
    // arrives, in this cell too.
    photos.HomeSelectPhotoIndex = index;
    HomePhotoChosen.Push(this);
}

}
