/*
 * Shows how many ranking tickets something brings, in one of three styles, and lets a copy float
 * off when they are earned. SetShop binds the badge to a shop item, SetInfo to a table row; InfoId
 * and the running activity then decide whether ShowCell shows it. A sale of the bound item or
 * AddRewardEffect leads to FlyAway, which moves a clone while the badge itself stays.
 */
#include "game/Modules/UI/Common/View/QelRankScoreCell.h"

#include "engine/base/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/text/Text.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelRankingExtraScoreInfo.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <cmath>

using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelRankScoreCell> sRegistered("QelRankScoreCell");

void QelRankScoreCell::OnCreated()
{
    for (std::size_t i = 0; i < mTypes.size(); ++i) {
        const std::string type = "Type" + std::to_string(i + 1);
        mTypes[i] = Child(type);
        mCells[i] = Child(type + "/mCell0");
    }
    Listen(ItemSold, [this](const QelShopData* item) {
        // A badge without an item has a null mItem, which a sale that names no item would
        // otherwise match.
        if (item && item == mItem)
            FlyAway();
    });
}

void QelRankScoreCell::ShowCell()
{
    GetNode()->SetActive(InfoId > 0 && QelRankingService::Instance().IsActivityOpen());
}

void QelRankScoreCell::SetShop(const QelShopData* shopData)
{
    const QelRankingExtraScoreInfo* info = shopData ? shopData->ExtraScoreInfo() : nullptr;
    if (info) {
        SetInfo(info->Id());
    } else {
        InfoId = 0;
        GetNode()->SetActive(false);
    }
    // SetInfo clears the item, so this has to follow it.
    mItem = shopData;
}

void QelRankScoreCell::SetInfo(int id)
{
    InfoId = id;
    mItem = nullptr;
    ShowCell();
    // Styles count from 1, the array from 0. Style 0, for a row that isn't found, hides all three.
    for (int i = 0; i < int(mTypes.size()); ++i)
        mTypes[std::size_t(i)]->SetActive(i + 1 == Style());
    const QelRewardDataList tickets = QelRankingService::Instance().CheckActivityOpen(id);
    if (tickets.empty())
        return;
    for (const Engine::Node* cell : mCells)
        cell->Find("mTxt_Count")->Get<Engine::Text>()->SetText(Engine::Format("x{0}", tickets.front().count));
}

int QelRankScoreCell::Style() const
{
    const auto* info = Qel::QelGameEntryBase::DataTable->Find<QelRankingExtraScoreInfo>(InfoId);
    return info ? info->BubbleType : 0;
}

void QelRankScoreCell::AddRewardEffect(UIFormId source)
{
    if (InfoId <= 0)
        return;
    const QelRewardDataList tickets = QelRankingService::Instance().CheckActivityOpen(InfoId);
    for (const QelRewardData& reward : tickets)
        reward.Add(source);
    if (!tickets.empty())
        FlyAway();
}

void QelRankScoreCell::FlyAway()
{
    const int style = Style();
    if (style < 1 || style > int(mCells.size()) || !GetNode()->IsActiveInTree())
        return;
    Engine::Node* body = mCells[std::size_t(style - 1)];
    Engine::Node* copy = body->Clone(GetNode());
    // The clone hangs under the badge's node, which need not be the body's parent, so it is moved
    // onto the body before its local position is read as the start.
    copy->SetPosition(body->Position());
    StartRoutine(AnimateSingleItem(copy, copy->GetOrAdd<Engine::CanvasGroup>(), copy->LocalPosition(), 0.5f, 100));
}

// Up in a little curve, and fading in the second half. A badge that is hidden meanwhile takes its copy along.
Engine::Task<> QelRankScoreCell::AnimateSingleItem(Engine::Node* item, Engine::CanvasGroup* canvasGroup,
                                                   Vec2 startLocalPos, float duration, float riseHeight)
{
    // Destroys the copy however the routine ends, also when it is dropped between two frames. The
    // Ref is empty if the copy has already gone with its parent.
    struct Flight
    {
        Engine::Ref<Engine::Node> item;
        ~Flight()
        {
            if (item)
                item->Destroy();
        }
    } flight{item};
    constexpr float Swing = 20, Pi = 3.14159265f;
    for (float elapsed = 0; elapsed < duration; elapsed += Engine::Clock::DeltaTime()) {
        const float part = elapsed / duration;
        item->SetLocalPosition(startLocalPos + Vec2{0, riseHeight * part * part + Swing * std::sin(part * Pi)});
        const float gone = std::clamp(part * 2 - 1, 0.f, 1.f);
        // Halfway the copy is 45 up and still opaque. At three quarters gone is 0.5 and so is the
        // alpha, on a curve that is flat at both ends.
        canvasGroup->SetAlpha(1 - gone * gone * (3 - 2 * gone));
        co_await Engine::NextFrame();
    }
}

}
