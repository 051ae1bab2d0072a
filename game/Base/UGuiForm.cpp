/*
 * Adds clips, news and a guard against double taps to the framework's form. OnInit looks up the
 * clip component that OnOpen and ShowAniCloseForm use, so a derived form has to call it from its
 * own. A press on a button bound by ClosesWith goes through MayClose, TakeClick, the closing clip
 * and then Close.
 */
#include "game/Base/UGuiForm.h"

#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/Common/View/QelClipAnimation.h"
#include "kit/Tables.h"

namespace Lumara {

using Engine::Value;

void UGuiForm::OnInit(const Value& userData)
{
    QelUGuiFormBase::OnInit(userData);
    OpeniPhoneX(GetNode());
    mAnim = GetNode()->Get<QelClipAnimation>();
    Engine::Node* background = GetNode()->Find("bgImage");
    // Layouts may spell the node either way; "bgImage" wins where both exist.
    if (!background)
        background = GetNode()->Find("BgImage");
    if (background)
        SetiPhoneXBg(background);
}

void UGuiForm::OnOpen(const Value& userData)
{
    QelUGuiFormBase::OnOpen(userData);
    if (mAnim)
        mAnim->PlayOpenAni();
    FormOpened.Push(this, this);
}

void UGuiForm::Close(bool ignoreFade)
{
    QelUGuiFormBase::Close(ignoreFade);
    FormClosed.Push(this, this);
}

void UGuiForm::ShowAniCloseForm(std::function<void()> ac)
{
    if (mAnim)
        mAnim->PlayCloseAni({this, std::move(ac)});
    else if (ac)
        ac();
}

bool UGuiForm::TakeClick(float pause)
{
    if (IsLock())
        return false;
    Lock(pause);
    SoundExtension::PlayClick();
    return true;
}

void UGuiForm::CloseWithClip()
{
    ShowAniCloseForm([this] { Close(true); });
}

void UGuiForm::ClosesWith(std::string_view path)
{
    OnClick(path, [this] {
        // MayClose is asked first, so a refusal neither locks the form nor makes the click sound.
        if (MayClose() && TakeClick())
            CloseWithClip();
    });
}

int UGuiForm::GetUiformid()
{
    // An id once found is kept, so the table isn't searched again. A search without a match is
    // repeated at the next call.
    if (Uiformid > 0 || !Qel::QelGameEntryBase::DataTable)
        return Uiformid;
    // A node named "QelRateForm(Clone)" is looked up as "QelRateForm".
    const std::string name = Engine::Replace(GetNode()->Name(), "(Clone)", "");
    for (const QelUIFormInfo& row : Qel::QelGameEntryBase::DataTable->All<QelUIFormInfo>()) {
        if (row.AssetName == name)
            return Uiformid = row.Id();
    }
    return Uiformid;
}

}
