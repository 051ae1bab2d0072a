/*
 * Shows what the next level of one family brings and costs, and sends the upgrades. OnOpen takes
 * the family from userData, and the drawing and tap methods work on that pointer, so it must be
 * set before they run. A tap only sends a request; the display follows when FamilyChanged arrives,
 * which redraws the labels, moves the bar and starts the celebration. A change of gold repeats
 * ShowView alone, since the count and price of the continuous upgrade depend on it. mStarLv holds
 * the star level seen last, which tells a new star from a plain level.
 */
#include "game/Modules/UI/ElementDevelop/View/QelElementDevelopUpLevelForm.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/ElementDevelop/View/FamilyFace.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Localization.h"

using Engine::Ease;
using Engine::Text;
using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelElementDevelopUpLevelForm> sRegistered("QelElementDevelopUpLevelForm");

// Puts the translated word above the price in one text, so the caption has to be built again when
// the language changes.
std::string Offer(const char* key, int price)
{
    return Engine::Format("{0}\n{1}", QelGameEntryBase::Localization->GetString(key), price);
}

// Particles begin when they appear.
void PlayEffect(Engine::Node* effect)
{
    // Switching it off first lets an effect that is still active from the last time start over.
    effect->SetActive(false);
    effect->SetActive(true);
}

}

// --- Life

void QelElementDevelopUpLevelForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    const std::string content = "CommonDialog/Content/", buttons = content + "BtnLayout/";
    mCurrencyNode = Child<QelCurrencyNode>("CurrencyNode");
    mCurrencyNode->SetTypeList({PropEnumType::Gold, PropEnumType::Power}, this);
    mTxt_Title = Child<Qel::QelUILocalization>("CommonDialog/Ribbon/Text");
    mCurr = Child<FamilyFace>(content + "Layout/Curr");
    mUpBox = Child<FamilyFace>(content + "Layout/Up");
    mCurrUpParticle = Child(content + "Layout/Curr/E_UI_Upgrade");
    mCurrStartUpParticle = Child(content + "Layout/Curr/E_UI_StarUpgrade");
    mImg_UpStar = Child(content + "mImg_UpStar");
    mTxt_CurrPower = Child<Text>(content + "mTxt_CurrPower");
    mTxt_NextPower = Child<Text>(content + "mTxt_NextPower");
    mTxt_AddPower = Child<Text>(content + "mTxt_AddPower");
    mImage_Prop = Child<Engine::Image>(content + "mImage_Prop");
    mProgressBar = Child(content + "mImage_Prop/E_UI_ProgressBar");
    mTxt_Prop = Child<Text>(content + "mTxt_Prop");
    mNextStar = Child(content + "NextStar");
    mTxt_UpLv = Child<Text>(buttons + "mBtnUpLv/mTxt_Des");
    mTxt_UpLvContinuous = Child<Text>(buttons + "mBtnUpLvContinuous/mTxt_Des");
    mTxt_UpLvContinuousCount = Child<Text>(buttons + "mBtnUpLvContinuous/mTxt_Count");
    ClosesWith("CommonDialog/mBtn_Close");
    OnClick(buttons + "mBtnUpLv", &QelElementDevelopUpLevelForm::OnClick_UpLv);
    mBtnUpLvContinuous =
        OnClick(buttons + "mBtnUpLvContinuous", &QelElementDevelopUpLevelForm::OnClick_UpLvContinuous)->GetNode();
    Listen(FamilyChanged, &QelElementDevelopUpLevelForm::OnFamilyChanged);
    Listen(PropChanged, [this](PropEnumType kind) {
        if (kind == PropEnumType::Gold)
            ShowView();
    });
}

void QelElementDevelopUpLevelForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    SoundExtension::PlayClick();
    // Celebrate leaves its effect active, so a dialog opened again would otherwise begin with the
    // last one showing.
    for (Engine::Node* effect : {mCurrUpParticle, mCurrStartUpParticle})
        effect->SetActive(false);
    // The caller has to pass exactly a QelElementDevelopData pointer, because the result of Find
    // is dereferenced at once.
    mData = *userData.Find<QelElementDevelopData*>();
    // The star level at opening is the measure for the first upgrade; a value left from another
    // family would celebrate a star that wasn't won.
    mStarLv = mData->GetCurrLvByGameIconData()->StarLv;
    ShowView();
    ShowProgressBar(false);
}

// --- What it shows

void QelElementDevelopUpLevelForm::Localization()
{
    UGuiForm::Localization();
    // The texts may be asked for before OnOpen has set a family.
    if (mData)
        ShowView();
}

void QelElementDevelopUpLevelForm::ShowView()
{
    const QelElementDevelopItemData &current = *mData->GetCurrLvByGameIconData(),
                                    &next = *mData->GetNextLvByGameIconData();
    // Whether the next level crosses to another star decides the title, the second face and the
    // buttons.
    const bool isNewStar = next.StarLv != current.StarLv;
    mCurr->Show(*mData, current.StarLv, this);
    mUpBox->Show(*mData, next.StarLv, this);
    mUpBox->GetNode()->SetActive(isNewStar);
    mImg_UpStar->SetActive(isNewStar);
    mTxt_Title->SetKey(isNewStar ? "Element_Title_LEVELUP" : "Element_Title_Upgrade");
    ShowPower(current.Power, next.Power);
    ShowButtons(isNewStar);
}

void QelElementDevelopUpLevelForm::ShowPower(float current, float next)
{
    // Both values are rounded before they are subtracted, so the three numbers on screen agree:
    // 10.4 and 11.6 show 10, 12 and +2, while the bare difference of 1.2 would show +1.
    const int from = Engine::RoundToInt(double(current)), to = Engine::RoundToInt(double(next));
    mTxt_CurrPower->SetText(std::to_string(from));
    mTxt_NextPower->SetText(std::to_string(to));
    mTxt_AddPower->SetText(Engine::Format("+{0}", to - from));
}

// What stands on them is what they take. The next star is bought by itself.
void QelElementDevelopUpLevelForm::ShowButtons(bool isNewStar)
{
    mTxt_UpLv->SetText(Offer(isNewStar ? "Element_Title_LEVELUP" : "Element_Title_Upgrade", mData->GetNextPrice()));
    const QelElementDevelopItemData& current = *mData->GetCurrLvByGameIconData();
    const int size = int(mData->GetQualityStepList(current.StarLv).size());
    const int count = mData->CheckCostIsUpLvCount();
    // The second button needs gold for at least one level and room within the current star. With
    // five levels to a star it can show at position 4, but not at 5, where the next level would be
    // a new star.
    const bool hasMore = !isNewStar && count > 0 && mData->GetQualityStepLV(current.StarLv, current.Lv) < size;
    mBtnUpLvContinuous->SetActive(hasMore);
    mTxt_UpLvContinuous->SetText(Offer("Element_Title_Upgrade", int(mData->CheckCostIsUpLvCost())));
    mTxt_UpLvContinuousCount->SetText(Engine::Format("X{0}", count));
}

void QelElementDevelopUpLevelForm::ShowProgressBar(bool isShowEffect)
{
    const QelElementDevelopItemData& current = *mData->GetCurrLvByGameIconData();
    const int position = mData->GetQualityStepLV(current.StarLv, current.Lv);
    const int size = int(mData->GetQualityStepList(current.StarLv).size());
    mTxt_Prop->SetText(Engine::Format("{0}/{1}", position, size));
    // An empty step list for the following star level means that there is no further star to point
    // to.
    mNextStar->SetActive(!mData->GetQualityStepList(current.StarLv + 1).empty());

    // Position 3 of 5 gives 0.6. The cap keeps the bar and its sparkling end from running past the
    // edge.
    const float part = std::min(float(position) / float(size), 1.f);
    if (!isShowEffect)
        return SetProgress(part);
    PlayEffect(mProgressBar);
    // Moves from the present fill to the new one in 0.2 seconds, with SetProgress keeping the
    // sparkle at the end of the bar on every step.
    Play(Engine::Tween::FloatTo(
        mImage_Prop, [this] { return mImage_Prop->FillAmount(); }, [this](float value) { SetProgress(value); }, part,
        0.2f));
}

void QelElementDevelopUpLevelForm::SetProgress(float part)
{
    mImage_Prop->SetFillAmount(part);
    // The offset is measured from the middle of the bar: at a width of 400, a part of 0.25 lies at
    // -100, 0.5 at 0 and 1 at 200.
    mProgressBar->SetAnchoredPosition({(part - 0.5f) * mImage_Prop->GetNode()->Size().x, 0});
}

// --- Joy

void QelElementDevelopUpLevelForm::OnFamilyChanged()
{
    const int star = mData->GetCurrLvByGameIconData()->StarLv;
    // Stores the new star level and compares the old one with it: going from 2 to 3 is a new star,
    // and the next change within 3 is not.
    const bool isNewStar = std::exchange(mStarLv, star) != star;
    // Has to happen before ShowProgressBar, whose tween starts from the present fill; otherwise
    // the bar would run backwards from nearly full.
    if (isNewStar)
        SetProgress(0); // the way begins anew
    ShowView();
    ShowProgressBar(true);
    Celebrate(isNewStar);
}

// Relies on ShowView having run, so that mCurr already shows the level just reached. A new star
// gets the larger show: the picture grows from 0.2 in 0.5 seconds, against 0.75 in 0.3 for a plain
// level.
void QelElementDevelopUpLevelForm::Celebrate(bool isNewStar)
{
    PlayEffect(isNewStar ? mCurrStartUpParticle : mCurrUpParticle);
    Engine::Node* picture = mCurr->Picture();
    mCurrencyNode->Collect(PropEnumType::Power, picture->Position());
    // After quick upgrades the previous tween may still be running and would overwrite the new
    // start scale.
    Engine::Tween::KillAll(picture);
    picture->SetScale(isNewStar ? 0.2f : 0.75f);
    Play(ScaleTo(picture, 1, isNewStar ? 0.5f : 0.3f).SetEase(Ease::OutBack, isNewStar ? 3.f : 2.5f));
    if (!isNewStar)
        return;
    // OnFamilyChanged has already put the new level into mStarLv, so this is the star just won.
    // Star counts from 1 and has five places, so the level must lie between 1 and 5.
    Engine::Node* star = mCurr->Star(mStarLv);
    Engine::Tween::KillAll(star);
    star->SetScale(4);
    // InQuart starts slowly and ends fast, so the star seems to drop into its place from four
    // times its size.
    Play(ScaleTo(star, 1, 0.45f).SetEase(Ease::InQuart));
}

// --- Taps

void QelElementDevelopUpLevelForm::OnClick_UpLv()
{
    if (IsLock())
        return;
    SoundExtension::PlayClick();
    // Nothing is sent unless CheckCost agrees to the price of this one level.
    if (QelShopService::Instance().CheckCost(mData->GetNextPrice(), PropEnumType::Gold))
        QelElementDevelopService::Instance().SendUpDataLv(mData, 1, true, true, true);
}

void QelElementDevelopUpLevelForm::OnClick_UpLvContinuous()
{
    if (IsLock())
        return;
    SoundExtension::PlayClick();
    // The count is worked out anew at the tap, not read from the label. It needs no CheckCost,
    // because it already is the number of levels that the gold covers.
    QelElementDevelopService::Instance().SendUpDataLv(mData, mData->CheckCostIsUpLvCount(), true, true, true);
}

}
