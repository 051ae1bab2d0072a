#include "game/Modules/UI/Game/Base/QelLevels.h"

#include "engine/base/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopItemData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Base/BannerRoom.h"
#include "game/Modules/UI/Game/Base/BoardDeal.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/EliminationSearch.h"
#include "game/Modules/UI/Game/Base/QelCombo.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "kit/Resources.h"

#include <algorithm>
#include <set>

namespace Lumara {

using Engine::Node;
using Engine::Vec2;
using Qel::QelDebug;
using Qel::QelGameEntryBase;

namespace {

const Engine::RegisteredComponent<QelLevels> sRegistered("QelLevels");

constexpr float ShortScreen = 1920; // for which the board's height is made
constexpr const char* Beam = "ShelveBeam";

QelGameService& Game()
{
    return QelGameService::Instance();
}

QelPoolPropManager& Pool()
{
    return QelPoolPropManager::Instance();
}

[[noreturn]] void FailToLoad(const std::string& path, const std::string& error)
{
    constexpr const char* States[] = {"Missing", "NotReady", "Present"};
    const Kit::AssetState state = QelGameEntryBase::Resource->Has(path);
    QelDebug::Error("Cannot load asset '" + path + "' with error message: " + error);
    throw std::runtime_error(
        Engine::Format("Failed to load asset: {0}, Status: {1}, Error: {2}", path, States[int(state)], error));
}

Engine::Task<LevelConfig> Fetch(std::string path)
{
    std::string text, error;
    try {
        text = co_await QelGameEntryBase::Resource->Load<std::string>(path);
    } catch (const Engine::Cancelled&) {
        throw;
    } catch (const std::exception& e) {
        error = e.what();
    }
    if (!error.empty())
        FailToLoad(path, error);
    QelGameEntryBase::Resource->Unload(path, Kit::AssetType::Text);
    co_return LevelConfig::Read(text, path);
}

// All of them, or those of one kind.
void ReturnChildren(const Node* layer, std::string_view key = {})
{
    if (!layer)
        return;
    const std::vector<Node*> children = layer->Children();
    for (Node* child : children) {
        if (Pool().Owns(child) && (key.empty() || child->Name() == key))
            Pool().DisableObjPooling(child);
    }
}

}

QelLevels::QelLevels() : mProps(std::make_unique<BoardProps>(*this)) {}
QelLevels::~QelLevels() = default;

void QelLevels::OnCreated()
{
    mRectMask2D = GetNode()->GetOrAdd<Engine::RectMask>();
    mRectMask2D->SetIsEnabled(false);
    mBottomLayer = GetNode()->Find("BottomLayer");
    mTopLayer = GetNode()->Find("TopLayer");
    mLockLayer = GetNode()->Find("LockLayer");
    Engine::Screen::Resized().Add(this, &QelLevels::OnResized);
}

// The held good stays under the finger, and shows its slot also on shelves that travel.
void QelLevels::OnFrame()
{
    if (QelGoods* held = Game().current)
        held->Hover(Engine::Pointer::WorldPoint());
}

int QelLevels::GoodsId(int kind) const
{
    return kind >= 1 && kind <= int(levelData.RandomGoodsId.size()) ? levelData.RandomGoodsId[std::size_t(kind - 1)]
                                                                    : 0;
}

bool QelLevels::Shows(Vec2 worldPoint) const
{
    return !mRectMask2D->IsEnabled() || GetNode()->WorldRect().Has(worldPoint);
}

int QelLevels::BaseSortingOrder() const
{
    const auto* canvas = GetNode()->GetInParents<Engine::Canvas>();
    return canvas ? canvas->SortingOrder() : 0;
}

// --- A level comes and goes

Engine::Task<> QelLevels::InitLevelAsync(int level, Engine::Action onLoadComplete)
{
    Clear();
    const Engine::Ref<BoardProps> board = mProps.get();
    try {
        LevelConfig config = co_await LoadLevelAsync(level);
        if (!board) { // gone, perhaps the whole form with it
            QelDebug::LogD("关卡加载被取消");
            co_return;
        }
        Build(std::move(config));
        SoundExtension::PlaySound(SoundId::BoardReady);
        onLoadComplete();
    } catch (const Engine::Cancelled&) {
        QelDebug::LogD("关卡加载被取消");
        throw;
    } catch (const std::exception& e) {
        QelDebug::Error(std::string("关卡加载失败: ") + e.what());
        throw;
    }
}

Engine::Task<LevelConfig> QelLevels::LoadLevelAsync(int level)
{
    const std::string path =
        Qel::QelAssetUtility::GetModuleFullPathAsset(Engine::Format("Game/Config/Level_{0}.json", level));
    try {
        Engine::Task<LevelConfig> fetching = Fetch(path);
        LevelConfig config = co_await fetching;
        QelDebug::LogD("Level configuration loaded successfully. There are {0} Shelve in total.",
                       config.BoxDatas.size());
        co_return config;
    } catch (const Engine::Cancelled&) {
        throw;
    } catch (const std::exception& e) {
        QelDebug::Error(std::string("Level configuration failed to load: ") + e.what());
        throw;
    }
}

void QelLevels::Build(LevelConfig level)
{
    Clear();
    levelData = std::move(level);
    GenerateGroupData();
    const std::vector<BoxData>& boxes = Game().goodsData;
    for (int index = 0; index < int(boxes.size()); ++index)
        CreateShelve(index);
    mRectMask2D->SetIsEnabled(std::ranges::any_of(boxes, [](const BoxData& box) {
        return MovesVertically(box.BoxType) || MovesSideways(box.BoxType) || DropsAway(box.BoxType);
    }));
    Fit();
}

void QelLevels::OnResized()
{
    if (!containers.IsEmpty())
        Fit();
}

void QelLevels::Fit()
{
    FillScreen();
    ShowBeams();
    JoinWood();
}

// Neighbours do, unless their rows stand apart.
void QelLevels::JoinWood()
{
    for (const auto& [index, wood] : containersBottom) {
        const int row = wood->GridY();
        wood->Join([this, row](Vec2 place) {
            return std::ranges::any_of(containersBottom, [&](const auto& other) {
                return other.second->Covers(place) && (mSpread == 1 || other.second->GridY() == row);
            });
        });
    }
}

// Shelves that travel come and go at the sides of the screen or behind beams, never in mid-air. On a screen wider than
// their way, beams stand at the sides, too.
void QelLevels::ShowBeams()
{
    constexpr float Thickness = 60, Overhang = 20, Least = 1020; // three shelves, and some air
    ReturnChildren(mLockLayer, Beam);
    // There is more in sight as soon as a banner comes.
    const float screen = Engine::Scene::CanvasSize().x / BannerRoom::Smallest;
    float width = screen;
    for (const auto& [index, shelf] : containers) {
        if (MovesSideways(shelf->Type()))
            width = std::min(width, std::max(Least, 10 * BoardPart::offsetX * float(shelf->LayerCount() - 1)));
    }
    GetNode()->SetSize({width, GetNode()->Size().y});

    const Vec2 end = (GetNode()->Size() - Vec2{Thickness, Thickness}) / 2;
    std::set<int> columns, rows;
    for (const auto& [index, shelf] : containers) {
        const float x = BoardPart::offsetX * float(shelf->GridX()), y = BoardPart::offsetY * float(shelf->GridY());
        const auto wood = containersBottom.Get(index);
        if (wood && MovesVertically(shelf->Type()) && columns.insert(shelf->GridX()).second)
            AddBeams({x, 0}, {0, end.y}, {wood->GetNode()->Size().x + Overhang, Thickness});
        if (MovesSideways(shelf->Type()) && width < screen && rows.insert(shelf->GridY()).second)
            AddBeams({0, y}, {end.x, 0}, {Thickness, shelf->GetNode()->Size().y + Overhang});
    }
}

void QelLevels::AddBeams(Vec2 place, Vec2 across, Vec2 size)
{
    for (const Vec2 at : {place + across, place - across}) {
        Node* beam = Pool().GetObject(Beam, mLockLayer);
        beam->SetSize(size);
        beam->SetLocalPosition(at);
    }
}

// A few shelves are shown as large as there is room for. Those that travel or fall keep their size, as their ways are
// made for it.
void QelLevels::FillScreen()
{
    constexpr float Sides = 60, Largest = 1.4f;
    float scale = 1;
    Spread(1);
    if (!mRectMask2D->IsEnabled()) {
        Vec2 half{1, 1};
        for (const auto& [index, shelf] : containers) {
            const Vec2 place = shelf->GetNode()->LocalPosition(), size = shelf->GetNode()->Size();
            half = {std::max(half.x, std::abs(place.x) + size.x / 2), std::max(half.y, std::abs(place.y) + size.y / 2)};
        }
        // It must still fit when a banner goes.
        const float width = std::min(GetNode()->Parent()->Size().x, Engine::Scene::CanvasSize().x) - Sides;
        const float height = GetNode()->Size().y;
        scale = std::clamp(std::min(width / half.x, height / half.y) / 2, 1.f, Largest);
    }
    for (Node* layer : {GetNode(), Game().mPickGoods.Get(), Game().mEffectLayer.Get()})
        layer->SetScale(scale);
    SpreadRows();
}

// On a long phone the rows of a low board stand apart, or it would look lost.
void QelLevels::SpreadRows()
{
    constexpr float Share = 0.45f, Farthest = 1.2f;
    if (mRectMask2D->IsEnabled())
        return;
    float height = 0;
    for (const auto& [index, shelf] : containers)
        height = std::max(height, 2 * std::abs(shelf->GetNode()->LocalPosition().y) + shelf->GetNode()->Size().y);
    const float room = GetNode()->Size().y + Engine::Scene::CanvasSize().y - ShortScreen;
    Spread(std::clamp(Share * room / (height * GetNode()->Scale().y), 1.f, Farthest));
}

void QelLevels::Spread(float spread)
{
    for (const Node* layer : {mBottomLayer, mTopLayer, mLockLayer}) {
        for (Node* part : layer->Children())
            part->SetLocalPosition(part->LocalPosition() * Vec2{1, spread / mSpread});
    }
    mSpread = spread;
}

void QelLevels::Clear()
{
    Game().ClearCurrent();
    mProps = std::make_unique<BoardProps>(*this);
    ReturnChildren(mTopLayer);
    ReturnChildren(mBottomLayer);
    ReturnChildren(mLockLayer);
    ReturnChildren(Game().mEffectLayer);
    ReturnChildren(Game().mPickGoods);
    containers.Clear();
    containersBottom.Clear();
    locks.Clear();
    mRectMask2D->SetIsEnabled(false);
    mSpread = 1;
}

void QelLevels::RecyclingAll()
{
    Clear();
    ReturnChildren(Game().mFlyGoods);
}

void QelLevels::GenerateGroupData()
{
    const bool isMain = Game().mCurrentLevelType == LevelType::NORMAL;
    std::vector<int> goods;
    for (const auto* element :
         QelElementDevelopService::Instance().GetElementDevelopDataList(int(levelData.RandomGoodsId.size()), isMain)) {
        if (element)
            goods.push_back(element->ID());
    }
    BoardDeal::Begin(levelData, goods, QelWinningService::Instance().GetWinningDataNum());
    Game().goodsData = std::move(levelData.BoxDatas);
    levelData.BoxDatas.clear();
}

// How many shelves travel in the same row or column.
int QelLevels::SpanOf(const BoxData& box) const
{
    const std::vector<BoxData>& boxes = Game().goodsData;
    if (!MovesVertically(box.BoxType) && !MovesSideways(box.BoxType))
        return 0;
    return int(std::count_if(boxes.begin(), boxes.end(), [&box](const BoxData& other) {
        return other.BoxType == box.BoxType &&
               (MovesVertically(box.BoxType) ? other.GridX == box.GridX : other.GridY == box.GridY);
    }));
}

template <class T>
T* QelLevels::CreatePart(const char* key, Node* layer, int index)
{
    Node* node = Pool().GetObject(key, layer);
    if (!node)
        return nullptr;
    T* part = node->Get<T>();
    const BoxData& box = Game().goodsData[std::size_t(index)];
    part->Place(index, box, SpanOf(box), levelData.BoxMoveSpeed);
    return part;
}

void QelLevels::CreateShelve(int index)
{
    const BoxData& box = Game().goodsData[std::size_t(index)];
    const ShelfKind kind = KindOf(box.BoxType);
    if (!IsKnown(kind.type))
        return;
    if (kind.bottom)
        containersBottom[index] = CreatePart<QelCommonShelveBottom>(kind.bottom, mBottomLayer, index);
    auto* shelf = CreatePart<QelBaseShelve>(kind.top, mTopLayer, index);
    if (!shelf)
        return;
    containers[index] = shelf;
    const bool isLocked = box.IsLocked() && kind.hasPadlock;
    shelf->Init(isLocked);
    if (auto* lock = isLocked ? CreatePart<QelLockShelve>("LockShelve", mLockLayer, index) : nullptr) {
        lock->Init(box.ADLockNum, box.ADSort, shelf);
        locks[index] = lock;
    }
}

void QelLevels::CheckGuide(float delay)
{
    if (QelGameEntryBase::Setting->GetBool("UserPropGuideItem") ||
        QelWinningService::Instance().GetWinningDataNum() <= 0)
        return;
    Engine::Timer::After(delay, {mProps.get(), [this] {
                                     if (!Game().IsReady() && !Game().IsPlaying())
                                         return;
                                     // One explanation after the other, and never over what the last one has set off.
                                     if (UIExtension::HasUIForm(UIFormId::NewGuideForm) || !IsAtRest())
                                         return CheckGuide(1);
                                     Game().ClearCurrent();
                                     UIExtension::OpenUIForm(UIFormId::GamePropTipsForm);
                                 }});
}

// --- How it stands

bool QelLevels::IsAtRest() const
{
    return mProps->IsAtRest() &&
           std::ranges::all_of(containers, [](const auto& entry) { return !entry.second || entry.second->IsAtRest(); });
}

bool QelLevels::CheckSpaceGame() const
{
    if (IsDropLevel() && containers.IsEmpty())
        return true;
    for (const auto& [index, shelf] : containers) {
        if (!shelf || !shelf->TakesGoods())
            continue;
        const std::vector<int>& row = shelf->Layer1GoodsMap();
        if (!std::all_of(row.begin(), row.end(), SlotCode::IsGood) || shelf->IsMerging())
            return true;
    }
    return false;
}

bool QelLevels::CheckSuccessGame() const
{
    const auto hasGoods = [](const Node* layer) {
        for (const Node* child : layer->Children()) {
            if (child->Get<QelGoods>())
                return true;
        }
        return false;
    };
    for (const auto& [index, shelf] : containers) {
        if (shelf && (hasGoods(shelf->FrontLayer()) || hasGoods(shelf->BackLayer())))
            return false;
    }
    for (const BoxData& box : Game().goodsData) {
        for (const LevelLayerData& layer : box.layers) {
            if (std::any_of(layer.Value.begin(), layer.Value.end(), SlotCode::IsGood))
                return false;
        }
    }
    return !Game().current;
}

void QelLevels::FindFrontGroupGoods(std::vector<QelGoods*>& goods, int num) const
{
    std::vector<QelGoods*> group = EliminationSearch(*this, SearchOrder::Random).FindFrontGroupGoods();
    group.resize(std::min(group.size(), std::size_t(num)));
    goods.insert(goods.end(), group.begin(), group.end());
}

// --- Padlocks

void QelLevels::ClearOnceLock(int index, int num)
{
    if (num <= 0)
        return;
    Game().SetCurrentCombo(Game().CurrentCombo() + num);
    if (Game().mCombo)
        Game().mCombo->OnRunAni(index);
    const Table<QelLockShelve> all = locks; // one that opens leaves the table
    for (const auto& [box, lock] : all) {
        if (num > 0 && lock && lock->UpdateLockNum())
            --num;
    }
}

// --- The column drop

// All shelves of its column, itself too, from the lowest to the highest.
std::vector<QelBaseShelve*> QelLevels::GroupContainersByColumn(const QelBaseShelve& shelf) const
{
    std::vector<QelBaseShelve*> column;
    for (const auto& [index, other] : containers) {
        if (other && other->GridX() == shelf.GridX())
            column.push_back(other);
    }
    std::ranges::stable_sort(column, {}, &QelBaseShelve::GridY);
    return column;
}

void QelLevels::RemoveShelf(QelBaseShelve* shelf)
{
    const int index = shelf->Index();
    shelf->Remove();
    containers.Remove(index);
    if (const auto bottom = containersBottom.Get(index))
        Pool().DisableObjPooling(bottom->GetNode());
    if (const auto lock = locks.Get(index))
        Pool().DisableObjPooling(lock->GetNode());
    containersBottom.Remove(index);
    locks.Remove(index);
}

void QelLevels::ProcessShelvesDrop(QelBaseShelve* shelf)
{
    std::vector<QelBaseShelve*> above = GroupContainersByColumn(*shelf);
    above.erase(above.begin(), std::ranges::find(above, shelf) + 1);
    int freeX = shelf->GridX(), freeY = shelf->GridY();
    RemoveShelf(shelf);

    float delay = 0;
    for (QelBaseShelve* next : above) {
        const int x = next->GridX(), y = next->GridY();
        SoundExtension::PlaySound(SoundId::ShelfFalls);
        next->FallTo(freeX, freeY, delay);
        if (const auto bottom = containersBottom.Get(next->Index()))
            bottom->FallTo(freeX, freeY, delay);
        if (const auto lock = locks.Get(next->Index()))
            lock->FallTo(freeX, freeY, delay);
        freeX = x;
        freeY = y;
        delay += 0.1f;
    }
    JoinWood();
}

}
