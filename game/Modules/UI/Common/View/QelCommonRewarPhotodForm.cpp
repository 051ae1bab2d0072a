/*
 * Shows reward photographs, or one picture by its url, in a dialog. OnInit finds the slots once;
 * OnOpen tells from the type of its data what to show. Place then scales, positions and switches
 * on as many slots as are needed, before they are given their content.
 */
#include "game/Modules/UI/Common/View/QelCommonRewarPhotodForm.h"

#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonRewarPhotodForm> sRegistered("QelCommonRewarPhotodForm");

}

void QelCommonRewarPhotodForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    for (std::size_t i = 0; i < PhotoCount; ++i) {
        const std::string mask = "PhotoBpx/PhotoMask" + std::to_string(i);
        mPhotoMask[i] = Child(mask);
        mQelCommonShowGirl[i] = Child<QelCommonShowGirl>(mask + "/CommonShowGiridMask");
    }
    OnClick("TitleBox/mBtn_Close", &QelCommonRewarPhotodForm::OnCloseClick);
}

void QelCommonRewarPhotodForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    SoundExtension::PlaySound(SoundId::Reward);
    // The types are tried in turn: a single photograph, a list, a url. Other data leaves the slots
    // untouched.
    if (const auto* photo = userData.Find<QelPhotoData*>()) {
        ShowPhotos({*photo});
    } else if (const auto* photos = userData.Find<Photos>()) {
        ShowPhotos(*photos);
    } else if (const auto* url = userData.Find<std::string>()) {
        Place(1);
        mQelCommonShowGirl[0]->ShowDataByUrl(*url, this);
    }
}

void QelCommonRewarPhotodForm::ShowPhotos(const Photos& photos)
{
    Place(photos.size());
    // Photographs beyond the number of slots are left out.
    for (std::size_t i = 0; i < std::min(photos.size(), PhotoCount); ++i)
        mQelCommonShowGirl[i]->SetData(photos[i], this, false, true);
}

void QelCommonRewarPhotodForm::Place(std::size_t count)
{
    // The row count - 1 holds the places for that many photographs: two stand side by side at -252
    // and 252, three have one in the middle and a pair at -230 and 230.
    static constexpr Engine::Vec2 places[PhotoCount][PhotoCount] = {
        {{0, 87}}, {{-252, 78}, {252, 78}}, {{0, 320}, {-230, -222}, {230, -222}}};
    const float scale = count == 3 ? 0.58f : count == 2 ? 0.65f : 1;
    for (std::size_t i = 0; i < PhotoCount; ++i) {
        mPhotoMask[i]->SetScale(scale);
        mPhotoMask[i]->SetActive(i < count);
        // With a count of 0 the first test fails before count - 1 could wrap around. With more
        // photographs than slots there is no row to read, so the slots keep their positions.
        if (i < count && count <= PhotoCount)
            mPhotoMask[i]->SetAnchoredPosition(places[count - 1][i]);
    }
}

void QelCommonRewarPhotodForm::OnCloseClick()
{
    if (TakeClick())
        CloseWithClip();
}

}
