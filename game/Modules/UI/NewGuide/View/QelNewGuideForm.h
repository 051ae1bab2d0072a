#pragma once

#include "engine/draw/Material.h"
#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/NewGuide/Data/NGStepsData.h"

namespace Engine {
class Image;
class Skeleton;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

// Explains something step by step: the screen is dark but for a few holes, a bubble says what to do there, and a finger
// or arrow shows it.
class QelNewGuideForm : public UGuiForm
{
public:
    Engine::Color maskColor{0, 0, 0, 0.7f};
    int maxHoleCount = 10;
    float safeMargin = 10; // between the bubble and the edge of the screen

    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;
    void OnLateFrame() override;
    void ShowAniCloseForm(std::function<void()> ac) override;

    void OnClickMask();
    // Where the bubble stands beside a hole, in the space of the sheet.
    Engine::Vec2 PositionTip(Engine::Vec2 targetPos, Engine::Vec2 targetSize) const;

    static void Describe(auto& d)
    {
        d.template Base<UGuiForm>();
        d.Field("maskColor", &QelNewGuideForm::maskColor);
        d.Field("maxHoleCount", &QelNewGuideForm::maxHoleCount);
        d.Field("safeMargin", &QelNewGuideForm::safeMargin);
    }

private:
    const std::vector<NewGuideData>& Steps() const;
    bool ShowNext(); // false when there is none
    void RefreshView(const NewGuideData& step);
    void SetIntensity(GuideIntensity intensity);
    void ShowFingerOrArrow(const GdTipImgData& tip);
    bool HoldsInVain(const NewGuideData& step) const;
    void OnFormOpened(UGuiForm* form);

    // --- Where everything lies, with each picture
    void Place(const NewGuideData& step);
    void CutHoles(const std::vector<HoleData>& holes);
    void PlaceText(const NewGuideData& step);
    void PlaceArrow(const GdTipImgData& tip);
    void PlaceFinger(const GdTipImgData& tip, Engine::Vec2 size);

    Engine::Image* mMaskImage = nullptr;
    Engine::MaterialPtr instanceMat;
    Engine::Node* mTextBox = nullptr;
    Qel::QelUILocalization* mDesText = nullptr;
    Engine::Skeleton *mFinger = nullptr, *mArrow = nullptr;

    GuideIntensity isClick = GuideIntensity::weak;
    int dataindex = 0;
    float mShownFor = 0; // seconds, this step
    bool mIsLeaving = false;
};

}
