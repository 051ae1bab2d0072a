#pragma once

#include "game/Base/UGuiForm.h"

namespace Engine {
class Image;
class Skeleton;
class Text;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

struct QelBubbleData;
class RewardRow;

// Comes in where it covers nothing that is needed, tells of a task that was just finished, and leaves by itself.
// Whatever lies below it can be played on. It is opened with a QelBubbleData. Layouts name their free place FreeStrip.
class QelSevenDaysTaskBubbleForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void Show(const QelBubbleData& data);
    void ShowProgress(int progress);
    Engine::Vec2 FreePlace() const;
    Engine::Vec2 Outside(Engine::Vec2 place) const; // where it waits, and leaves to
    void MakeRoom();                                // for a dialog
    void Come();
    void Fill();
    void Cheer();
    void Leave();

    Engine::Node* mContent = nullptr;
    Engine::CanvasGroup *mBubble = nullptr, *mRewards = nullptr; // what was to do, then what it brings
    Engine::Image *mIcon = nullptr, *mFill = nullptr;
    Engine::Text* mProgTxt = nullptr;
    Engine::Skeleton* mSpine = nullptr;
    int mTarget = 0;
    bool mHasCome = false; // and doesn't leave yet
    Engine::Vec2 mOutside;
};

}
