#include "game/Modules/UI/Common/View/QelCurrencyCell.h"

#include "engine/base/Random.h"
#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"

#include <cmath>

using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelCurrencyCell> sRegistered("QelCurrencyCell");

void QelCurrencyCell::OnCreated()
{
    mImage_Icon = Child<Engine::Image>("Icon");
    mIconScale = mImage_Icon->GetNode()->Scale().x;
    mImage_Add = Child("mImg_Puls");
    mText_Count = Child<Engine::Text>("Text");
    GetNode()->GetOrAdd<Engine::Button>()->onClick.Add(this, &QelCurrencyCell::OnCellClick);
    Listen(PropChanged, &QelCurrencyCell::ShowView);
}

void QelCurrencyCell::OnEnabled()
{
    if (mPropInfo)
        Write(Amount());
}

void QelCurrencyCell::SetCommonCurrencyType(PropEnumType type, Qel::QelUGuiFormBase* form)
{
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(type);
    GetNode()->SetActive(prop != nullptr);
    mHeldBack = 0;
    if (prop) {
        mPropInfo = prop;
        Qel::UIUtils::ReplaceImageSpriteAsset(form, mImage_Icon, prop->Module, prop->Icon, true);
    }
    if (!mPropInfo)
        return;
    if (Shows(PropEnumType::Power)) // it can't be bought
        mImage_Add->SetActive(false);
    const bool hasPlus = mImage_Add->IsActive();
    Engine::Node* count = mText_Count->GetNode();
    count->SetSizeDelta({hasPlus ? 145.f : 195.f, 76});
    count->SetAnchoredPosition({hasPlus ? -8.5f : 18.5f, count->AnchoredPosition().y});
    Write(Amount());
}

bool QelCurrencyCell::Shows(PropEnumType type) const
{
    return mPropInfo && PropEnumType(mPropInfo->PropEnum) == type;
}

// --- The amount

std::int64_t QelCurrencyCell::Amount() const
{
    const auto type = PropEnumType(mPropInfo->PropEnum);
    const QelPlayerService& player = QelPlayerService::Instance();
    if (type == PropEnumType::Gold || type == PropEnumType::Power)
        return std::max(std::llrint(player.GetPropByFloat(type)) - mHeldBack, 0LL);
    return std::max(player.GetProp(type) - mHeldBack, 0);
}

void QelCurrencyCell::HoldBack(int amount)
{
    mHeldBack = amount;
    ShowView();
}

void QelCurrencyCell::ShowView()
{
    if (!mPropInfo)
        return;
    const std::int64_t amount = Amount();
    if (amount > mShown && GetNode()->IsActiveInTree())
        CountTo(amount);
    else
        Write(amount);
}

void QelCurrencyCell::CountTo(std::int64_t amount)
{
    constexpr float Seconds = 0.5f;
    Engine::Tween::KillAll(this);
    const std::int64_t before = mShown;
    const auto write = [this, before, amount](float part) {
        mShown = before + std::llround(double(amount - before) * double(part));
        mText_Count->SetText(std::to_string(mShown));
    };
    Engine::Tween::FloatTo(
        this, [] { return 0.f; }, write, 1, Seconds);
}

void QelCurrencyCell::Write(std::int64_t amount)
{
    Engine::Tween::KillAll(this);
    mShown = amount;
    mText_Count->SetText(std::to_string(amount));
}

// --- What flies in

float QelCurrencyCell::Collect(Vec2 from)
{
    constexpr int Pieces = 6;
    constexpr float Scatter = 0.16f, Flight = 0.34f, Between = 0.03f;
    Engine::Node* icon = mImage_Icon->GetNode();
    for (int i = 0; i < Pieces; ++i) {
        Engine::Node* piece = icon->Clone(GetNode());
        piece->SetPosition(from);
        const Vec2 aside{Engine::RandomFloat(-90, 90), Engine::RandomFloat(-70, 70)};
        Engine::Sequence way(piece);
        way.Append(MoveTo(piece, from + aside, Scatter).SetEase(Engine::Ease::OutQuad));
        way.AppendInterval(float(i) * Between);
        way.Append(MoveTo(piece, icon->Position(), Flight).SetEase(Engine::Ease::InQuad));
        way.OnComplete({this, [this, piece = Engine::Ref(piece)] { Catch(piece); }});
    }
    return Scatter + Flight + Between * Pieces;
}

void QelCurrencyCell::Catch(Engine::Ref<Engine::Node> piece)
{
    if (piece)
        piece->Destroy();
    Engine::Node* icon = mImage_Icon->GetNode();
    Engine::Tween::KillAll(icon);
    icon->SetScale(mIconScale * 1.3f);
    ScaleTo(icon, mIconScale, 0.15f);
}

void QelCurrencyCell::OnCellClick()
{
    if (!QelCommonService::Instance().IsTouchEndSimple(0.1f) || !mImage_Add->IsActive())
        return;
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::ShopDialogForm);
}

}
