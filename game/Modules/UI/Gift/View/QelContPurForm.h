#pragma once

#include "engine/time/Task.h"
#include "game/Modules/UI/Shop/View/OfferForm.h"

#include <array>

namespace Engine {
class Image;
class Skeleton;
}
namespace Qel {
class QelImageList;
}

namespace Lumara {

class QelContPurDayBtn;
class QelEraseDraw;
class QelPhotoData;
class QelSlideVideoMask;

// The photograph of three days, under a mist that clears with each pack. A snail keeps three hearts for whoever comes
// back every day.
class QelContPurForm : public OfferForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnUpdate(float seconds, float realSeconds) override;

protected:
    void OnBought() override {} // a heart follows when the rewards were seen
    bool MayClose() override { return isClick; }

private:
    void OnClick_Day(int day);
    void ShowRewardView();
    void ShowDays();
    void ShowImage();
    void ShowLove(bool isE);

    void OnSeen();
    Engine::Task<> ShowEffect(QelPhotoData* won);
    Engine::Task<> FlyLove();
    Engine::Task<> ShowWon(QelPhotoData* photo);

    QelSlideVideoMask* mQelSlideVideoMask = nullptr;
    Engine::Image* mImg_Girl = nullptr; // the mist
    QelEraseDraw* mEraseDraw = nullptr;
    std::array<Qel::QelImageList*, 3> mLoveList{};
    std::array<QelContPurDayBtn*, 3> mDayBtnList{};
    Engine::Node *mBtn_Purchased = nullptr, *mLove = nullptr; // the heart that flies
    Engine::Skeleton* mLoveSpine = nullptr;
    int Day = 1, mOpenDays = 1; // the one that is looked at, and how many have come
    bool isClick = true;        // the player may leave
};

}
