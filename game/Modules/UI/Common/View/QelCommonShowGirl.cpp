/*
 * Shows a photograph's picture, or a placeholder, in a cell that can be used again. SetData,
 * SetDataNo and ShowDataByUrl first drop what was shown, then load the file if it is there or else
 * ask for it to be fetched. When a matching file arrives, OnFile repeats the call with the stored
 * photograph or address. Empty raises mRequest, and each load remembers its value, so that late
 * answers for earlier content are ignored.
 */
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"

#include "engine/draw/Image.h"
#include "engine/media/VideoPlayer.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/QelDebug.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/View/PhotoInfo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"

using Qel::ResType;

namespace Lumara {

static const Engine::RegisteredComponent<QelCommonShowGirl> sRegistered("QelCommonShowGirl");

void QelCommonShowGirl::OnCreated()
{
    mImg_Grid = Child<Engine::Image>("mImg_Grid");
    mImg_Hint = Child<Engine::Image>("mImg_ABProjection/mImg_Hint");
    mImg_ABProjection = Child("mImg_ABProjection");
    mImg_ABProjection2 = Child("mImg_ABProjection2");
    mDebugInfoText = Child<Engine::Text>("DebugInfo");
    mVideoPlayer = Child<Engine::VideoPlayer>("VideoPlayer");
    mDebugInfoText->GetNode()->SetActive(false);
    Listen(FileArrived, &QelCommonShowGirl::OnFile);
    mFade.SetTarget(mImg_Grid);
    mFade.Hide();
    mHintFade.SetTarget(mImg_Hint);
    mHintFade.Hide();
    // Read only here: a change of mIsAddClick after creation neither adds nor removes the tap.
    if (mIsAddClick)
        GetNode()->GetOrAdd<Engine::Button>()->onClick.Add(this, &QelCommonShowGirl::OnPhotoClick);
}

void QelCommonShowGirl::OnDisabled()
{
    mPhotoData = nullptr;
    ImgUrl.clear();
    // Besides hiding the pictures, this makes loads still under way come to nothing.
    Empty();
}

void QelCommonShowGirl::Empty()
{
    // A load begun at 4 finds 5 here when it ends, and leaves the cell alone.
    ++mRequest;
    mIsShown = false;
    mFade.Hide();
    mHintFade.Hide();
}

void QelCommonShowGirl::SetData(QelPhotoData* photo, Qel::QelUGuiFormBase* form, bool isBig, bool isRed)
{
    const bool isOwned = photo && photo->IsCollect();
    // A photograph that isn't owned is passed on as null, so mPhotoData stays empty and a tap
    // opens no details. The placeholder is then red whatever isRed says.
    SetDataNo(isOwned ? photo : nullptr, form, isBig, !isOwned || isRed);
    // Only after SetDataNo, whose Empty hides the hint and would make its load out of date.
    if (photo && !isOwned)
        ShowHint(*photo);
}

// So few pixels of a locked photograph that only its colours can be told; nothing is fetched for them.
void QelCommonShowGirl::ShowHint(const QelPhotoData& photo)
{
    constexpr float Strength = 0.6f;
    // Without the file on hand there is just the padlock, and no hint.
    if (!photo.IsResExistImage(false))
        return;
    const auto onLoaded = [this, request = mRequest](bool isLoaded, const std::string&) {
        if (isLoaded && request == mRequest)
            mHintFade.Show(Strength);
    };
    QelDownloadResourceService::Instance().LoadingImage(Owner(), mImg_Hint, photo.GetImageUrl(false) + "#6", false,
                                                        {this, onLoaded});
}

void QelCommonShowGirl::SetDataNo(QelPhotoData* photo, Qel::QelUGuiFormBase* form, bool isBig, bool isRed)
{
    mPhotoData = photo;
    ImgUrl.clear();
    // Form and size are stored before Load, which takes the owner's name from the one and chooses
    // the loading call by the other.
    mUGuiForm = form;
    mIsImageBig = isBig;
    Empty();
    if (photo && photo->IsResExistImage(isBig)) {
        Load(photo->GetImageUrl(isBig), photo->IsLocal());
    } else {
        ShowPlaceholder(isRed);
        PhotoInfo::Fetch(photo, ResType::Image, isBig);
    }
    ShowInfo();
}

void QelCommonShowGirl::ShowDataByUrl(const std::string& url, Qel::QelUGuiFormBase* form)
{
    mPhotoData = nullptr;
    mUGuiForm = form;
    // OnFile passes ImgUrl itself as the url, so it mustn't be cleared in here, as SetDataNo does,
    // before it is read. Assigning it to itself leaves it as it is.
    ImgUrl = url;
    Empty();
    const std::string address = PhotoInfo::Address(url);
    if (QelDownloadResourceService::Instance().IsResExist(address, ResType::Image, false))
        Load(address, false);
    else
        PhotoInfo::Fetch(url, ResType::Image);
}

const std::string& QelCommonShowGirl::Owner() const
{
    // Cells of one form share the name of its node as owner. A cell without a form goes by its
    // own.
    return (mUGuiForm ? mUGuiForm->GetNode() : GetNode())->Name();
}

void QelCommonShowGirl::Load(const std::string& url, bool isLocal)
{
    const auto onLoaded = [this, request = mRequest](bool isLoaded, const std::string&) {
        // Checked before anything is touched: the cell may show another photograph by now, and
        // neither success nor failure of the old load concerns it.
        if (request != mRequest)
            return;
        mIsShown = isLoaded;
        if (isLoaded)
            mFade.Show();
        else
            ShowPlaceholder(true); // the image may still hold another photograph
    };
    if (!mIsImageBig)
        QelDownloadResourceService::Instance().LoadingSmallImage(Owner(), mImg_Grid, url, {this, onLoaded});
    else
        QelDownloadResourceService::Instance().LoadingImage(Owner(), mImg_Grid, url, isLocal, {this, onLoaded});
}

void QelCommonShowGirl::ShowPlaceholder(bool isRed)
{
    // Exactly one of the two is active afterwards.
    mImg_ABProjection->SetActive(isRed);
    mImg_ABProjection2->SetActive(!isRed);
}

void QelCommonShowGirl::ShowInfo()
{
    PhotoInfo::Show(mDebugInfoText, mPhotoData);
}

void QelCommonShowGirl::OnFile(const QelDownloadResData& file)
{
    if (mPhotoData)
        Qel::QelDebug::LogD("QelCommonShowGirl::{0}--{1}---{2}---{3}", file.ResName, mPhotoData->ImageName(),
                            mPhotoData->LoopVideoName(), mPhotoData->CompleteVideoName());
    // Goes to SetDataNo, not SetData: mPhotoData already is what SetData let through, and a
    // photograph set without the ownership check must not meet it now.
    if (mPhotoData && PhotoInfo::BelongsTo(file, *mPhotoData))
        SetDataNo(mPhotoData, mUGuiForm, mIsImageBig, true);
    else if (!mPhotoData && PhotoInfo::IsFor(file, ImgUrl, ResType::Image))
        ShowDataByUrl(ImgUrl, mUGuiForm);
    ShowInfo();
}

void QelCommonShowGirl::OnPhotoClick()
{
    SoundExtension::PlayClick();
    // SetDataNo also takes photographs that aren't owned, so ownership is asked at the tap.
    if (mPhotoData && mPhotoData->IsCollect())
        UIExtension::OpenUIForm(UIFormId::PhotoDetailsForm, mPhotoData);
}

}
