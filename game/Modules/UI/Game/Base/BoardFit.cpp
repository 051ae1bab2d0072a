#include "game/Modules/UI/Game/Base/BoardFit.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "game/Modules/UI/Game/Base/BannerRoom.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Base/QelPoolPropManager.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

#include <algorithm>
#include <set>

namespace Lumara {

using Engine::Node;
using Engine::Vec2;

namespace {

const Engine::RegisteredComponent<BoardFit> sRegistered("BoardFit");

QelPoolPropManager& Pool()
{
    return QelPoolPropManager::Instance();
}

}

void BoardFit::OnCreated()
{
    mMask = GetNode()->GetOrAdd<Engine::RectMask>();
    mMask->SetIsEnabled(false);
    Engine::Screen::Resized().Add(this, &BoardFit::OnResized);
}

const QelLevels& BoardFit::Board() const
{
    return *GetNode()->Get<QelLevels>();
}

void BoardFit::Begin()
{
    mMask->SetIsEnabled(std::ranges::any_of(Board().Containers(), [](const auto& entry) {
        const ContainerType type = entry.second->Type();
        return MovesVertically(type) || MovesSideways(type) || DropsAway(type);
    }));
    Fit();
}

void BoardFit::End()
{
    mBeams.clear(); // the board gives all its pieces back
    mMask->SetIsEnabled(false);
    mSpread = 1;
}

bool BoardFit::Shows(Vec2 worldPoint) const
{
    return !mMask->IsEnabled() || GetNode()->WorldRect().Has(worldPoint);
}

void BoardFit::OnResized()
{
    if (!Board().Containers().IsEmpty())
        Fit();
}

void BoardFit::Fit()
{
    FillScreen();
    ShowBeams();
    JoinWood();
}

// Shelves above and below are no neighbours while the rows stand apart.
void BoardFit::JoinWood()
{
    const auto& woods = Board().ContainersBottom();
    for (const auto& [index, wood] : woods) {
        const int row = wood->GridY();
        wood->Join([&](Vec2 place) {
            return std::ranges::any_of(woods, [&](const auto& other) {
                return other.second->Covers(place) && (mSpread == 1 || other.second->GridY() == row);
            });
        });
    }
}

// Shelves that travel come and go at the sides of the screen or behind beams, never in mid-air. On a screen wider than
// their way, beams stand at the sides, too.
void BoardFit::ShowBeams()
{
    constexpr float Thickness = 60, Overhang = 20, Least = 1020; // three shelves, and some air
    for (Node* beam : mBeams)
        Pool().DisableObjPooling(beam);
    mBeams.clear();
    // There is more in sight as soon as a banner comes.
    const float screen = Engine::Scene::CanvasSize().x / BannerRoom::Smallest;
    float width = screen;
    for (const auto& [index, shelf] : Board().Containers()) {
        if (MovesSideways(shelf->Type()))
            width = std::min(width, std::max(Least, 10 * BoardPart::offsetX * float(shelf->LayerCount() - 1)));
    }
    GetNode()->SetSize({width, GetNode()->Size().y});

    const Vec2 end = (GetNode()->Size() - Vec2{Thickness, Thickness}) / 2;
    std::set<int> columns, rows;
    for (const auto& [index, shelf] : Board().Containers()) {
        const float x = BoardPart::offsetX * float(shelf->GridX()), y = BoardPart::offsetY * float(shelf->GridY());
        const auto wood = Board().ContainersBottom().Get(index);
        if (wood && MovesVertically(shelf->Type()) && columns.insert(shelf->GridX()).second)
            AddBeams({x, 0}, {0, end.y}, {wood->GetNode()->Size().x + Overhang, Thickness});
        if (MovesSideways(shelf->Type()) && width < screen && rows.insert(shelf->GridY()).second)
            AddBeams({0, y}, {end.x, 0}, {Thickness, shelf->GetNode()->Size().y + Overhang});
    }
}

void BoardFit::AddBeams(Vec2 place, Vec2 across, Vec2 size)
{
    for (const Vec2 at : {place + across, place - across}) {
        Node* beam = Pool().GetObject("ShelveBeam", GetNode()->Find("LockLayer"));
        beam->SetSize(size);
        beam->SetLocalPosition(at);
        mBeams.emplace_back(beam);
    }
}

// A few shelves are shown as large as there is room for. Those that travel or fall keep their size, as their ways are
// made for it.
void BoardFit::FillScreen()
{
    constexpr float Sides = 60, Largest = 1.4f;
    float scale = 1;
    Spread(1);
    if (!mMask->IsEnabled()) {
        Vec2 half{1, 1};
        for (const auto& [index, shelf] : Board().Containers()) {
            const Vec2 place = shelf->GetNode()->LocalPosition(), size = shelf->GetNode()->Size();
            half = {std::max(half.x, std::abs(place.x) + size.x / 2), std::max(half.y, std::abs(place.y) + size.y / 2)};
        }
        // It must still fit when a banner goes.
        const float width = std::min(GetNode()->Parent()->Size().x, Engine::Scene::CanvasSize().x) - Sides;
        const float height = GetNode()->Size().y;
        scale = std::clamp(std::min(width / half.x, height / half.y) / 2, 1.f, Largest);
    }
    const QelGameService& game = QelGameService::Instance();
    for (Node* layer : {GetNode(), game.mPickGoods.Get(), game.mEffectLayer.Get()})
        layer->SetScale(scale);
    SpreadRows();
}

// On a long phone the rows of a low board stand apart, or it would look lost.
void BoardFit::SpreadRows()
{
    constexpr float Share = 0.45f, Farthest = 1.2f;
    if (mMask->IsEnabled())
        return;
    float height = 0;
    for (const auto& [index, shelf] : Board().Containers())
        height = std::max(height, 2 * std::abs(shelf->GetNode()->LocalPosition().y) + shelf->GetNode()->Size().y);
    const float room = GetNode()->Size().y + Engine::Scene::CanvasSize().y - BannerRoom::ShortScreen;
    Spread(std::clamp(Share * room / (height * GetNode()->Scale().y), 1.f, Farthest));
}

void BoardFit::Spread(float spread)
{
    for (const Node* layer : GetNode()->Children()) {
        for (Node* part : layer->Children())
            part->SetLocalPosition(part->LocalPosition() * Vec2{1, spread / mSpread});
    }
    mSpread = spread;
}

}
