/*
 * Plays as a person would: looks at what is shown, does one thing, lets time pass and tells
 * whether there was anything to do. DoNext chooses, from the guide over upgrades and dialogs down
 * to the board and the play button. On the board, moves are planned on a copy and carried out one
 * by one, with checks in between because the game runs on meanwhile. No plan is kept from one call
 * to the next.
 */
#include "tests/host/SeasonPlayer.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "game/Modules/UI/Game/View/QelGameForm.h"
#include "host/Sight.h"
#include "kit/Forms.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Game/PlayedBoard.h"
#include "tools/levels/Player.h"

#include <algorithm>

using namespace Lumara;
namespace Sight = Host::Sight;
using Kit::Frame;

void SeasonPlayer::Start()
{
    WholeGame::Start();
    Kit::Modules::Find<Kit::Forms>()->SetPatience(formsWait);
}

// Passes the middle, so that a swipe is seen as movement: from (880, 700) to (200, 700) by way of
// (540, 700). It takes 0.25 s; with equal points it is a tap.
void SeasonPlayer::Touch(Engine::Vec2 from, Engine::Vec2 to)
{
    Engine::Pointer::Press(from);
    Frame::RunFor(0.05f);
    Engine::Pointer::Move((from + to) * 0.5f);
    Frame::RunFor(0.05f);
    Engine::Pointer::Move(to);
    Frame::RunFor(0.05f);
    Engine::Pointer::Release(to);
    Frame::RunFor(0.1f);
}

bool SeasonPlayer::Tap(const std::string& path)
{
    if (!Sight::CanTouch(path))
        return false;
    Touch(Sight::TouchPoint(path));
    return true;
}

bool SeasonPlayer::TapOneOf(std::initializer_list<const char*> paths)
{
    // Stops at the first path that could be tapped: one touch at most, and the order of the list
    // is the order of preference.
    return std::ranges::any_of(paths, Tap);
}

bool SeasonPlayer::CloseSomething()
{
    const std::optional<Engine::Vec2> cross = Sight::WayOut();
    if (cross)
        Touch(*cross);
    return cross.has_value();
}

// The board as it stands, for a head that plans.
LevelConfig SeasonPlayer::Seen(const QelLevels& levels)
{
    LevelConfig seen;
    seen.IsDropLevel = levels.IsDropLevel();
    for (const auto& [index, shelf] : levels.Containers()) {
        BoxData box;
        box.BoxType = shelf->Type();
        box.ADLockNum = box.ADSort = shelf->IsLock();
        // Front row, back row, then the rows still waiting in goodsData. Only the copies of those
        // are turned into kinds; the game's own data stays as it is.
        box.layers = {{shelf->FrontGoodDic_NoUsed()}, {shelf->BackGoodDic_NoUsed()}};
        for (const LevelLayerData& layer : Game().goodsData[std::size_t(index)].layers) {
            box.layers.push_back(layer);
            std::ranges::transform(layer.Value, box.layers.back().Value.begin(), SlotCode::Kind);
        }
        seen.BoxDatas.push_back(box);
    }
    return seen;
}

// Not always for the same time, and in a few long frames: most of the season is spent so.
void SeasonPlayer::Think(float seconds) const
{
    constexpr float AFrame = 0.1f;
    for (float left = seconds * Engine::RandomFloat(0.7f, 1.3f); left > 0; left -= AFrame)
        Frame::Run(std::min(left, AFrame));
}

// One idea: a few goods carried, until three merge.
void SeasonPlayer::Sort(QelLevels& levels) const
{
    constexpr float Late = 6;
    PlayedBoard board(levels);
    std::vector<int> shelves;
    // The plan counts boxes from 0 in the order in which Seen goes through the shelves. With
    // shelves 2, 5 and 7, box 1 of the plan is shelf 5.
    for (const auto& [index, shelf] : levels.Containers())
        shelves.push_back(index);
    Levels::Board planned(Seen(levels));
    for (const Levels::Move& move : Levels::Player(planned, hand.whim).Play().moves) {
        // Frames have run since the last move, so the level may be over or replaced by another.
        if (Game().mLevels != &levels || !planned.CanPlay(move) || !IsSorting())
            return;
        const bool isTap = move.to == Levels::Move::Tap;
        const int merges = planned.Merges(), from = shelves[std::size_t(move.from)],
                  to = isTap ? from : shelves[std::size_t(move.to)];
        if (!levels.Containers().Get(from) || !levels.Containers().Get(to))
            return; // empty shelves leave the board
        // The plan moves first, and its merge count tells below whether three have merged. A
        // return after this loses nothing, as the next call reads the board afresh.
        planned.Play(move);
        if (isTap)
            board.Tap(from, move.slot);
        else if (board.Shelf(to).FindFrontEmptyPosition().empty())
            return; // another row has come forward meanwhile
        else
            board.DragWhenSeen(from, move.slot, to);
        Think(hand.move);
        if (planned.Merges() > merges)
            break;
    }
    Think(hand.idea);
    // With 12, one idea in twelve comes late, by 4.2 to 7.8 s; zero skips the draw.
    if (hand.pauses > 0 && Engine::RandomInt(0, hand.pauses) == 0)
        Think(Late);
}

void SeasonPlayer::FollowGuide()
{
    if (Game().mGameData.mIsGuide && UIExtension::HasUIForm(UIFormId::GameForm)) {
        // The other shelf is 4 - from: 1 goes to 3, and 3 to 1. Slots are guessed from 0 to 2, so
        // a drag may miss.
        const int from = Engine::RandomInt(0, 2) ? 1 : 3; // the two shelves that are lit
        PlayedBoard(*Game().mLevels).Drag(from, Engine::RandomInt(0, 3), 4 - from, Engine::RandomInt(0, 3));
        return Frame::RunFor(0.5f);
    }
    Engine::Vec2 place{540, 300}; // a tap somewhere leads on
    for (const char* shown : {"Finger_Img", "start_Btn"}) {
        if (const auto nodes = Sight::Find(shown); !nodes.empty())
            place = Sight::Middle(*nodes.front());
    }
    Touch(place);
    Frame::RunFor(0.5f);
}

// Gold goes into goods, as soon as there is enough for a better one.
bool SeasonPlayer::ImproveGoods()
{
    const bool isDue = QelRedPointService::Instance().GetRedPointState(RedPointType::ElementDevelop_RedPoint);
    // One button a call, so an upgrade takes several: into the form while the red point is on,
    // upgrade there, and home once it is off. Open forms overrule the main page.
    std::string button = isDue && Sight::Has("PlayBtn") ? "UpgradeBtn" : "";
    if (Sight::Has("ElementDevelopContinuousUpLevelForm"))
        button = "mBtnConfirm";
    else if (Sight::Has("ElementDevelopForm"))
        button = isDue ? "OnceClickUpGrade" : "HomeBtn";
    if (button.empty() || !Tap(button))
        return false;
    Frame::RunFor(1);
    return true;
}

bool SeasonPlayer::DoNext()
{
    if (Sight::Has("NewGuideForm")) {
        FollowGuide();
        return true;
    }
    if (ImproveGoods())
        return true;
    // A cross is looked for only when none of the named buttons can be tapped, so ways onward come
    // before ways out.
    if (TapOneOf({"BtnSkip", "GameForm/BtnContinue", "MainNGuideForm", "start_Btn", "BtnGroup/BtnContinue",
                  "BtnUpgrade", "BtnMain", "BtnHome"}) ||
        CloseSomething()) {
        Frame::RunFor(0.5f);
        return true;
    }
    const auto* form = UIExtension::GetUIForm<QelGameForm>(UIFormId::GameForm);
    if (form && IsSorting() && !Game().mLevels->Containers().IsEmpty()) {
        Sort(*Game().mLevels);
        return true;
    }
    const bool hasTapped = TapOneOf({"PlayBtn"});
    Frame::RunFor(0.5f);
    // The swipe doesn't change the answer, which stays true if PlayBtn was tapped and only brought
    // a message.
    if (Sight::Has("MsgTip")) { // nothing to play here: to the next place
        Touch({540, 700}, {540, 1200});
        Frame::RunFor(3);
    }
    return hasTapped;
}

std::string SeasonPlayer::Describe()
{
    std::string text = Engine::Format("{0}, {1} of {2}, {3} s left; open:", Engine::NameOf(Game().GameStatus()),
                                      Game().CurrentPower(), Game().LevelPower(), int(Game().mSurplusTime));
    for (const Engine::Node* group : Sight::Find("UI Form Instances").at(0)->Children()) {
        for (const Engine::Node* form : group->Children())
            text += form->IsActiveInTree() ? " " + form->Name() + " (" + Sight::TextOf(form) + ")" : "";
    }
    return text;
}
