#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Extension/UIFormId.h"

namespace Engine {
class Image;
class Skeleton;
}
namespace Qel {
class QelEventArgs;
class QelUILocalization;
}

namespace Lumara {

class QelFunctionUnlockInfo;
class QelRedPoint;

// A button beside the home page that leads to an offer or event. It shows once its feature is open, has a red point,
// and may count down. Layouts say which form it opens: <QelCommonEntBase form="CheckInForm"/>.
class QelCommonEntBase : public Qel::WithChildren<Engine::Component>
{
public:
    UIFormId uIFormId{};
    bool IsRegisterTimer = false;

    // While the page is open it hears of changes, and counts down if it is timed.
    virtual void OnAddNotification();
    virtual void OnRemoveNotification();
    virtual void ShowBtn();
    virtual bool IsUnlock();
    virtual void ShowData() { ShowBtn(); }

    void OnCreated() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("form", &QelCommonEntBase::uIFormId);
        d.Field("timed", &QelCommonEntBase::IsRegisterTimer);
    }

protected:
    virtual void OnEvent(Engine::Object* sender, Qel::QelEventArgs& e);
    virtual void UpdataTimes() {}
    virtual void OnClick_OpenForm();

    // What a layout may leave out is none.
    Qel::QelUILocalization* mTxt_Name = nullptr;
    Engine::Image *mImg_Prog = nullptr, *mImg_Icon = nullptr, *mImg_Icon0 = nullptr;
    Engine::Skeleton* mSpine = nullptr;
    QelRedPoint* mRedPoint = nullptr;
    int mTimes = -1; // seconds left; -1 for no countdown
    const QelFunctionUnlockInfo* mFunctionUnlockInfo = nullptr;
};

}
