/*
 * Fills a cell with a picture and an amount. SetRewardObj sends developing props to SetElement and
 * others to SetProp, while SetImageAndCount takes a picture by name. The public setters call SetUp
 * first, so they work before OnCreated has run. Whoever sets a picture leaves the owner's name in
 * mAssetsName, and OnDestroyed unloads by it.
 */
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"

#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"

using Qel::UIUtils;

namespace Lumara {

static const Engine::RegisteredComponent<QelCommonPropAndAmount> sRegistered("QelCommonPropAndAmount");

void QelCommonPropAndAmount::SetUp()
{
    // The icon doubles as the sign that all this is done. Running it again would also take a scale
    // set by SetElement for the one at rest.
    if (mIcon)
        return;
    mIcon = Child<Engine::Image>("mImg_Icon");
    mIconLocalSc = mIcon->GetNode()->Scale();
    Engine::Node* count = Child("mTxt_Time");
    mCount = count->Get<Qel::QelUILocalization>();
    mCountText = count->Get<Engine::Text>();
    // The nodes count from 1, the array from 0: E_UI_Grade_1 is at index 0 and E_UI_Grade_6 at
    // index 5. A missing one stays null.
    for (int i = 0; i < int(mGrade.size()); ++i) { // many cells do without
        Engine::Node* mark = mIcon->GetNode()->FindBelow("E_UI_Grade_" + std::to_string(i + 1));
        mGrade[std::size_t(i)] = mark;
        if (mark)
            mGradeParent = mark->Parent();
    }
}

void QelCommonPropAndAmount::OnDestroyed()
{
    if (!mAssetsName.empty())
        UIUtils::UnloadDependencyObjFromAsset(mAssetsName);
}

Engine::Image* QelCommonPropAndAmount::Icon()
{
    SetUp();
    return mIcon;
}

void QelCommonPropAndAmount::SetRewardObj(const QelRewardData* reward, Text owner, Text symbol, float scale,
                                          bool isNativeSize, bool isShowGrade)
{
    SetUp();
    // Only a null reward hides the cell. One without a PropInfo leaves it active, with its former
    // content.
    GetNode()->SetActive(reward != nullptr);
    const QelPropInfo* prop = reward ? reward->PropInfo() : nullptr;
    if (!prop)
        return;
    if (PropEnumType(prop->PropEnum) == PropEnumType::DevelopingProps)
        return SetElement(*reward, symbol, scale, isNativeSize, isShowGrade);
    // The cell may have shown a family before, so its glow and scale are undone here; SetProp does
    // neither itself.
    ShowGrade(0);
    mIcon->GetNode()->SetScale(mIconLocalSc);
    SetProp(prop, reward->count, owner, symbol, scale, isNativeSize);
}

// A family comes once, whatever the reward says.
void QelCommonPropAndAmount::SetElement(const QelRewardData& reward, Text symbol, float scale, bool isNativeSize,
                                        bool isShowGrade)
{
    QelElementDevelopData* family = QelElementDevelopService::Instance().GetElementDevelopData(reward.id);
    // Without a family, or without the wish for a glow, the quality is 0, which matches no mark
    // and puts them all out.
    ShowGrade(family && isShowGrade ? family->Info->Quality : 0);
    if (!family)
        return;
    mIcon->GetNode()->SetScale(scale);
    // The glow gets one more than the picture's scale, except at 1: a scale of 0.5 gives 1.5,
    // while 1 stays 1.
    if (mGradeParent)
        mGradeParent->SetScale(scale == 1 ? 1 : scale + 1);
    SetCount(1, symbol);
    // No owner is passed in here, so the name of the cell's own node serves as one.
    mAssetsName = GetNode()->Name();
    QelCommonService::ChangeIcon(mIcon, mAssetsName, family->GetName(0, 0), isNativeSize);
}

void QelCommonPropAndAmount::ShowGrade(int quality)
{
    for (int i = 0; i < int(mGrade.size()); ++i) {
        // Quality 3 lights index 2 and turns the others off.
        if (Engine::Node* mark = mGrade[std::size_t(i)])
            mark->SetActive(i + 1 == quality);
    }
}

// The scale is left unused: a plain prop is not resized here.
void QelCommonPropAndAmount::SetProp(const QelPropInfo* prop, int count, Text owner, Text symbol, float,
                                     bool isNativeSize)
{
    SetUp();
    if (prop) {
        // A picture chosen for this amount comes first, then BigIcon, then Icon.
        const std::string pile = QelCommonService::GetCurrencyIcon(PropEnumType(prop->PropEnum), count);
        const std::string& own = prop->BigIcon.empty() ? prop->Icon : prop->BigIcon;
        mAssetsName = owner;
        UIUtils::ReplaceImageSpriteAsset(owner, mIcon, prop->Module, pile.empty() ? own : pile, isNativeSize);
    }
    // The amount is written even without a prop; the picture then stays as it was.
    SetCount(count, symbol);
}

void QelCommonPropAndAmount::SetImageAndCount(int count, Text picture, Text owner, Text atlas, bool isNativeSize)
{
    SetUp();
    mAssetsName = owner;
    UIUtils::ReplaceImageSpriteAsset(owner, mIcon, atlas, picture, isNativeSize);
    SetCount(count, "x");
}

void QelCommonPropAndAmount::SetCount(int count, Text symbol)
{
    SetUp();
    // A count of 5 with the symbol "x" becomes "x5". It goes through the localization component
    // where there is one, else straight to the text.
    const std::string text = symbol + std::to_string(count);
    if (mCount)
        mCount->SetKey("", text);
    else if (mCountText)
        mCountText->SetText(text);
}

void QelCommonPropAndAmount::SetCount(Text key)
{
    SetUp();
    // The new component is kept in mCount, so later numbers go through it as well.
    if (!mCount) // few show a word in place of a number
        mCount = Child("mTxt_Time")->Add<Qel::QelUILocalization>();
    mCount->SetKey(key);
}

}
