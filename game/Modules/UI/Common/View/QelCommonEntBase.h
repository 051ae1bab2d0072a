#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/View/Countdown.h"

namespace Engine {
class Image;
class Skeleton;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class QelRedPoint;

// A button beside the photographs of the home page that leads to an offer or event. By itself it shows once the feature
// of its form is open to the player, carries its mark, and opens the form.
//
// To add one, write a line into HomeForm.xml, events on the left and offers on the right, above all that matters less
// (see EntryColumn). The places are narrow, so its name must be short:
//
//     <Use part="HomeEntry" name="Permit" form="PermitForm" icon="ic_pass" key="Home_Permit" mark="Permit_RedPoint"/>
//
// A feature with rules of its own has its entry in a source file of its own folder, and the layout names it:
// entry="QelHomeEnt_GoldGift", which is a short one. What counts down has its name in `title` in place of `key`.
class QelCommonEntBase : public Qel::WithChildren<Engine::Component>
{
public:
    UIFormId uIFormId{};

    // While the page is open it hears of changes, also while it is hidden: the news may be what shows it.
    virtual void OnAddNotification();
    virtual void OnRemoveNotification() { mIsOnPage = false; }
    // Asks everything anew.
    virtual void ShowBtn();
    virtual void ShowData() { ShowBtn(); }

    // The player may see it. One whose time is over is hidden, whatever this says.
    virtual bool IsUnlock();
    // In milliseconds of the game's clock; 0 for no end.
    virtual std::int64_t EndTime() { return 0; }
    bool IsDue() const { return mIsDue; } // it would show if there was room

    void OnCreated() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("form", &QelCommonEntBase::uIFormId);
    }

protected:
    virtual void OnProp(PropEnumType kind); // there is more or less of it
    virtual void OnTimeOver() {}            // the service may end or begin something, before it is asked anew
    virtual void OnClick_OpenForm();
    bool IsListening() const override { return mIsOnPage; }

    // What a layout may leave out is none.
    Qel::QelUILocalization* mTxt_Name = nullptr;
    Engine::Image *mImg_Prog = nullptr, *mImg_Icon = nullptr, *mImg_Icon0 = nullptr;
    Engine::Skeleton* mSpine = nullptr;
    QelRedPoint* mRedPoint = nullptr;
    TimeStyle mTimeStyle = TimeStyle::Short;

private:
    Countdown* mTime = nullptr;
    bool mIsOnPage = false, mIsDue = false;
};

}
