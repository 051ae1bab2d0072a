/*
 * Opens the introductions that are due, one at a time. ShowTempOpenList begins the chain, and
 * after that each form that closes leads through OnFormClosed to PopNext, which opens the next or
 * finds one still open and waits.
 */
#include "game/Modules/UI/Home/View/Introductions.h"

#include "game/Base/UGuiForm.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

namespace Lumara {

static const Engine::RegisteredComponent<Introductions> sRegistered("Introductions");

void Introductions::OnCreated()
{
    Listen(FormClosed, &Introductions::OnFormClosed);
}

void Introductions::ShowTempOpenList()
{
    if (QelShopService::Instance().IsContainReissue())
        return QelShopService::Instance().DeliverLatePurchases();
    if (QelMainService::Instance().CurrSelectUIFormId() != UIFormId::HomeForm)
        return;
    QelCommonUnlockService::Instance().CheckPopUIForm();
    PopNext();
}

void Introductions::OnHome()
{
    // Reading the flag clears it as well, so one postponement starts the introductions once and
    // later visits to the home page don't repeat them.
    if (std::exchange(mIsPostponed, false))
        ShowTempOpenList();
}

void Introductions::OnFormClosed(UGuiForm* form)
{
    if (!form)
        return;
    QelCommonUnlockService::Instance().OnIntroduced(UIFormId(form->GetUiformid()));
    PopNext();
}

// Words in passing close as well, above one that is still being looked at. One that can't open makes way, or it would
// be tried again with each of them.
void Introductions::PopNext()
{
    QelCommonUnlockService& features = QelCommonUnlockService::Instance();
    while (const auto* next = features.NextToIntroduce()) {
        const UIFormId form{next->UIFormId};
        if (!UIExtension::HasUIForm(form))
            features.TryPopUIForm(*next);
        // An open form ends the loop until the next close. The loop relies on OnIntroduced to take
        // a form that didn't open off the list, as NextToIntroduce would otherwise name it for
        // ever.
        if (UIExtension::HasUIForm(form))
            return;
        features.OnIntroduced(form);
    }
}

}
