#include "tests/game/Modules/UI/Game/PlayedBoard.h"

#include "engine/input/Pointer.h"
#include "engine/layout/Template.h"
#include "engine/motion/MotionFile.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "game/Modules/UI/Game/Base/QelCombo.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "kit/Frame.h"

#include <algorithm>
#include <stdexcept>

using namespace Lumara;
using Engine::Node;
using Engine::Pointer;
using Engine::Screen;

namespace {

constexpr const char* Layout = R"(
    <Node anchor="Fill" with="Canvas Raycaster">
      <Image name="Wall" sprite="Common/gradient_down" color="#F7D9B0" anchor="Fill"/>
      <Node name="Levels" with="QelLevels RectMask" w="1000" h="1296">
        <Node name="BottomLayer"/><Node name="TopLayer"/><Node name="LockLayer"/>
      </Node>
      <Node name="ComboNode" with="QelCombo" y="760" w="360" h="56">
        <Image sprite="Game_View/combo_track"/>
        <Image name="Cslider" sprite="Game_View/combo_fill" type="Filled"/>
        <Text name="ComboNum" style="Number" x="230" w="160" h="80"/>
        <Skeleton figure="Game/Combo" animation="Idle" x="-190"/>
      </Node>
      <Node name="PickGoods"/><Node name="FlyGoods"/><Node name="EffectLayer"/>
    </Node>)";

}

QelGameService& PlayedBoard::Game()
{
    return QelGameService::Instance();
}

PlayedBoard::PlayedBoard(Node* parent)
{
    Engine::MotionFile::SetModulesFolder("Assets/GameMain/CResources/Modules/");
    Engine::Templates::SetPartsFolder("Assets/GameMain/CResources/Modules/Common/Parts");
    Engine::Templates::Define("PlayedBoard.xml", Layout);
    mRoot = Engine::Templates::Instantiate("PlayedBoard.xml", parent);
    mLevels = mRoot->Find("Levels")->Get<QelLevels>();
    Game().mLevels = mLevels;
    Game().mCombo = mRoot->Find("ComboNode")->Get<QelCombo>();
    Game().mPickGoods = mRoot->Find("PickGoods");
    Game().mFlyGoods = mRoot->Find("FlyGoods");
    Game().mEffectLayer = mRoot->Find("EffectLayer");
}

PlayedBoard::~PlayedBoard()
{
    if (Pointer::IsPressed())
        Release({});
    if (!mRoot)
        return;
    mLevels->RecyclingAll();
    mRoot->Destroy();
    QelPoolPropManager::Instance().GetNode()->Destroy();
    Engine::Scene::Purge();
}

void PlayedBoard::Start(int level)
{
    bool isDone = false;
    const auto done = Engine::Action::Unowned([&isDone] { isDone = true; });
    RunTask(mLevels, mLevels->InitLevelAsync(level, done));
    for (int i = 0; i < 1000 && !isDone; ++i)
        Frame();
    if (!isDone)
        throw std::runtime_error("the level doesn't load");
    Game().SetGameStatus(GameEnumStatus::GameReady);
}

void PlayedBoard::Start(LevelConfig level)
{
    mLevels->Build(std::move(level));
    Game().SetGameStatus(GameEnumStatus::GameReady);
    Frame();
}

void PlayedBoard::Frame()
{
    Kit::Frame::Run(1 / 60.0f, [this] {
        if (draw)
            draw();
    });
}

void PlayedBoard::Run(float seconds)
{
    for (int i = 0; i < int(seconds * 60 + 0.5f); ++i)
        Frame();
}

void PlayedBoard::Press(Vec2 worldPoint)
{
    Pointer::Press(Screen::FromWorld(worldPoint));
    Frame();
}

void PlayedBoard::Move(Vec2 worldPoint)
{
    Pointer::Move(Screen::FromWorld(worldPoint));
    Frame();
}

void PlayedBoard::Release(Vec2 worldPoint)
{
    Pointer::Release(Screen::FromWorld(worldPoint));
    Frame();
}

void PlayedBoard::Tap(int shelf, int slot)
{
    const Vec2 place = SlotPlace(shelf, slot);
    Press(place);
    Release(place);
}

void PlayedBoard::Drag(int shelf, int slot, int toShelf, int toSlot)
{
    const Vec2 from = SlotPlace(shelf, slot), to = SlotPlace(toShelf, toSlot);
    Press(from);
    for (int i = 1; i <= 4; ++i)
        Move(from + (to - from) * (float(i) / 4));
    Release(to);
}

bool PlayedBoard::WaitFor(int shelf, int slot)
{
    const Vec2 margin{60, 60};
    for (int i = 0; i < 3000; ++i) {
        if (!mLevels || !mLevels->Containers().Get(shelf))
            return false;
        const Engine::Rect window = mLevels->GetNode()->WorldRect();
        const Vec2 place = SlotPlace(shelf, slot);
        if (window.Has(place - margin) && window.Has(place + margin))
            return true;
        Frame();
    }
    throw std::runtime_error("shelf " + std::to_string(shelf) + " never comes into sight");
}

void PlayedBoard::DragWhenSeen(int shelf, int slot, int toShelf)
{
    const int toSlot = Shelf(toShelf).FindFrontEmptyPosition().at(0);
    if (!WaitFor(shelf, slot))
        return;
    const Vec2 from = SlotPlace(shelf, slot);
    Press(from);
    Move(from + Vec2{30, 0});
    if (!WaitFor(toShelf, toSlot))
        return Release({});
    const Vec2 place = SlotPlace(toShelf, toSlot);
    Move(place);
    Release(place);
}

PlayedBoard::Vec2 PlayedBoard::SlotPlace(int shelf, int slot) const
{
    return Shelf(shelf).FindGoodPostion(slot) + Vec2{0, 50};
}

std::string PlayedBoard::Row(int shelf) const
{
    std::string text;
    for (const int kind : Shelf(shelf).FrontGoodDic_NoUsed()) {
        text += text.empty() ? "" : " ";
        text += kind == SlotCode::Empty    ? "-"
                : kind == SlotCode::Rocket ? "R"
                : kind == SlotCode::Clock  ? "C"
                                           : std::to_string(kind);
    }
    return text;
}
