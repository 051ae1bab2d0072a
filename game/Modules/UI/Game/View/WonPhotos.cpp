/*
 * Lays out the photographs won in a level, up to three of them, and the stars above them. One
 * progress code picks both the number of stars and the table of places; each place then fills one
 * slot, which pops up in its turn. A daily challenge has a single photograph and no stars.
 */
#include "game/Modules/UI/Game/View/WonPhotos.h"

#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/Game/Data/QelGameSuccessData.h"
#include "game/Modules/UI/Game/View/LandingStars.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<WonPhotos> sRegistered("WonPhotos");

void WonPhotos::OnCreated()
{
    mStars = Child<LandingStars>("Contain/InfoNode/Stars");
    for (std::size_t i = 0; i < mSlots.size(); ++i) {
        // Slots are named from 1 and stored from 0, so a place's slot number is always lowered by
        // one before use.
        const std::string slot = "Contain/InfoNode/RewardImage" + std::to_string(i + 1);
        mSlots[i] = Child(slot);
        mPhotos[i] = Child<QelCommonShowGirl>(slot + "/CommonShowGiridMask0");
    }
}

void WonPhotos::Show(const QelGameSuccessData& won)
{
    // The stars equal the highest photograph number in the matching table of PlacesFor: code 3
    // shows photographs 1 and 2 and gives 2 stars, code 4 shows only the third and gives 3.
    constexpr int starsOf[] = {0, 1, 2, 2, 3, 3, 3};
    constexpr float Arrival = 0.45f;
    // Keeps the code inside both tables, which need the same length: 9 becomes 6, and -1 becomes
    // 0.
    const int code = std::clamp(int(won.RewardProgressType), 0, int(std::size(starsOf)) - 1);
    const bool isDaily = won.LevelType == LevelType::DAILY_CHALLENGE;
    for (Engine::Node* slot : mSlots)
        slot->SetActive(false);
    mStars->GetNode()->SetActive(!isDaily);
    // A daily photograph is number 0 of the list; the places for the other levels use numbers 1 to
    // 3.
    if (isDaily)
        return ShowPhoto(won, {1, 0, {0, 196}, 1, 0}, false);
    mStars->Show(starsOf[code], Arrival);
    for (const Place& place : PlacesFor(code))
        ShowPhoto(won, place, true);
}

std::span<const WonPhotos::Place> WonPhotos::PlacesFor(int code)
{
    static constexpr Place first[] = {{1, 1, {0, 196}, 1, 0}};
    static constexpr Place second[] = {{1, 2, {0, 196}, 1, 0}};
    static constexpr Place firstTwo[] = {{2, 1, {-180, 149}, 0.77f, 9.4f}, {3, 2, {180, 149}, 0.77f, -9.4f}};
    static constexpr Place third[] = {{1, 3, {0, 196}, 1, 0}};
    static constexpr Place all[] = {
        {1, 1, {0, 196}, 0.72f, 0}, {2, 2, {-266, 165}, 0.6f, 9.4f}, {3, 3, {266, 165}, 0.6f, -9.4f}};
    static constexpr Place lastTwo[] = {{2, 2, {-180, 149}, 0.77f, 9.4f}, {3, 3, {180, 149}, 0.77f, -9.4f}};
    // The position in this list is the code, so its order has to match starsOf. Code 0 has no
    // places, and code 6 shows photographs 2 and 3 in the slots of the same numbers.
    static constexpr std::span<const Place> places[] = {{}, first, second, firstTwo, third, all, lastTwo};
    return places[code];
}

// Chapters may have fewer photographs than stars.
void WonPhotos::ShowPhoto(const QelGameSuccessData& won, const Place& place, bool isBig)
{
    const std::vector<QelPhotoData*>& photos = won.PhotoDatas;
    // The slot then stays hidden, as Show left it, and the others keep their places: with three
    // entries in the list, code 5 shows two photographs and a gap.
    if (place.photo >= int(photos.size()) || !photos[std::size_t(place.photo)])
        return;
    QelPhotoData* photo = photos[std::size_t(place.photo)];
    mSlots[std::size_t(place.slot - 1)]->SetActive(true);
    mPhotos[std::size_t(place.slot - 1)]->SetDataNo(photo, GetNode()->Get<Qel::QelUGuiFormBase>(), isBig, true);
    OnSetTransFormInfo(place.slot, place.pos, place.scale, place.turn);
}

void WonPhotos::OnSetTransFormInfo(int index, Engine::Vec2 pos, float localScale, float turn)
{
    constexpr float Arrival = 0.35f, BetweenPhotos = 0.1f;
    Engine::Node* slot = mSlots[std::size_t(index - 1)];
    slot->SetLocalPosition(pos);
    slot->SetTurn(turn);
    // Nothing is seen of the slot until its delay is over.
    slot->SetScale(0);
    // A tween left from an earlier showing would pull the slot to its old size.
    Engine::Tween::KillAll(slot);
    // Slot 1 starts after 0.1 seconds and slot 3 after 0.3, so the last one is in place at 0.65.
    ScaleTo(slot, localScale, Arrival).SetEase(Engine::Ease::OutBack).SetDelay(float(index) * BetweenPhotos);
}

}
