/*
 * Gathers what the scene puts on the land into one list of pieces, each a painted model with a
 * place to stand, and sets them on the plate from far to near. Furnish owns the list; Gather adds
 * to it for each "put" line, then Afforest adds the land's own trees. Sprites are painted while
 * gathering, at a size worked out beforehand, and Model shrinks them when they are set. The
 * framing comes last, over all pieces.
 */
#include "tools/photos/Staging.h"

#include "tools/photos/Cliff.h"
#include "tools/photos/Framing.h"
#include "tools/photos/GreatWall.h"
#include "tools/photos/Noise.h"
#include "tools/photos/Plants.h"
#include "tools/photos/Things.h"
#include "tools/photos/Woods.h"

#include <memory>

namespace {
// One painted thing in ever smaller copies, so that far ones stay smooth.
class Model
{
public:
    explicit Model(Sprite sprite) { mCopies.push_back(std::move(sprite)); }

    // Walks from the largest copy down to the first that is less than twice the scale asked for,
    // halving the last one when the list runs out. Painted at 100 and asked for 10, it passes 100,
    // 50 and 25 and returns 12.5. If even the first copy is too small, it comes back as it is. The
    // reference holds only until a later call adds a copy, as the vector may then move its
    // elements.
    const Sprite& For(float scale)
    {
        std::size_t copy = 0;
        while (true) {
            // The limit of 8 pixels also ends the walk for a scale of 0, and keeps Half from ever
            // making an empty picture.
            if (mCopies[copy].scale < scale * 2 || mCopies[copy].picture.w < 8 || mCopies[copy].picture.h < 8)
                return mCopies[copy];
            if (++copy == mCopies.size())
                mCopies.push_back(Half(mCopies.back()));
        }
    }

private:
    // Averages blocks of two by two pixels. An odd last row or column is dropped: 101 wide becomes
    // 50 and reads columns 0 to 99. Foot and scale are halved too, so the sprite keeps its size in
    // metres.
    static Sprite Half(const Sprite& large)
    {
        Sprite small{Image(large.picture.w / 2, large.picture.h / 2), large.footX / 2, large.footY / 2,
                     large.scale / 2};
        for (int y = 0; y < small.picture.h; ++y)
            for (int x = 0; x < small.picture.w; ++x)
                small.picture.At(x, y) = (large.picture.At(x * 2, y * 2) + large.picture.At(x * 2 + 1, y * 2) +
                                          large.picture.At(x * 2, y * 2 + 1) + large.picture.At(x * 2 + 1, y * 2 + 1)) *
                                         0.25f;
        return small;
    }

    std::vector<Sprite> mCopies;
};

struct Piece
{
    // Shared, so that many pieces use one painting and its smaller copies are made once.
    std::shared_ptr<Model> model;
    Stand stand;
};

// The largest sprites in pixels: of a thing by itself, and of one among many.
constexpr float LargestSprite = 1500, LargestOfMany = 500;

// The trees of the land's own woods.
void Afforest(const Plate& plate, const Terrain& terrain, const std::string& season, std::vector<Piece>& pieces)
{
    constexpr int kinds = 9;
    const std::vector<WoodTree> trees = PlantWoods(plate, terrain, kinds);
    // The models below are painted at the scale of the first tree, so there has to be one.
    if (trees.empty())
        return;
    std::vector<std::shared_ptr<Model>> models;
    for (std::uint32_t i = 0; i < kinds; ++i)
        models.push_back(
            std::make_shared<Model>(*PaintPlant(terrain.Tree(), terrain.IsSnowy() ? season : "any", plate.light,
                                                5 + i * 7, plate.view.Scale(trees[0].stand.z) * terrain.TreeHeight())));
    // The model has the plant's own height; this brings it to the land's. A plant of 20 m where
    // trees grow to 10 m gets 0.5.
    const float grown = terrain.TreeHeight() / PlantHeight(terrain.Tree());
    for (const WoodTree& tree : trees) {
        pieces.push_back({models[tree.kind], tree.stand});
        pieces.back().stand.size *= grown;
    }
}

// Paints a few models, then rolls a place for each of the n pieces and leaves out those on unfit
// ground, so fewer than n may be set. A single piece is never left out.
void Gather(const SceneLine& line, const Scene& scene, const Plate& plate, const Terrain& terrain,
            const std::string& season, std::uint32_t seed, std::vector<Piece>& pieces)
{
    const View& view = plate.view;
    if (line.noun == "cliff") {
        const float z = line.Number("z", 80);
        pieces.push_back(
            {std::make_shared<Model>(Cliff(line, scene, view).Paint(plate.light, view.Scale(z))), {0, 0, z}});
        return;
    }
    if (line.noun == "greatwall") {
        for (WallPart& part : BuildGreatWall(line, view, plate.light, terrain))
            pieces.push_back({std::make_shared<Model>(std::move(part.sprite)), part.stand});
        return;
    }
    const int count = static_cast<int>(line.Number("n", 1));
    const Span side = line.Range("x", count > 1 ? Span{-0.6f, 0.6f} : Span{0, 0}), away = line.Range("z", {80, 80}),
               size = line.Range("size", {1, 1});
    const float up = line.Number("up", 0), rows = line.Number("rows", 0),
                swing = line.Number("swing", PlantHeight(line.noun) * 0.012f);
    const bool isWet = line.Number("wet", 0) > 0, isPlant = PlantHeight(line.noun) > 0;
    // Plants under 3 m get up to 14 different paintings, all else up to 7.
    const int kinds = std::min(count, isPlant && PlantHeight(line.noun) < 3 ? 14 : 7);
    // Pixels to a metre for the largest piece at the nearest distance; the others then only need
    // shrinking.
    const float nearest = std::min(away.from, away.to), scale = view.Scale(nearest) * std::max(size.from, size.to);
    const float metres = isPlant ? PlantHeight(line.noun) : ThingSize(line.noun);
    // Caps the painting: a thing of 10 m gets at most 150 pixels to a metre, or 50 if there are
    // more than nine.
    const float largest = !isPlant && count > 9 ? LargestOfMany : LargestSprite;
    std::vector<std::shared_ptr<Model>> models;
    for (int i = 0; i < kinds; ++i)
        models.push_back(std::make_shared<Model>(
            PaintAny(line, season, plate.light, seed + i * 7, std::min(scale, largest / metres))));
    // What is named right behind a cliff stands on it.
    const SceneLine* edge = Cliff::Find(scene, away.from - 1);
    const std::optional<Cliff> cliff = edge ? std::optional<Cliff>(std::in_place, *edge, scene, view) : std::nullopt;
    const bool hasFields = scene.One("place").noun == "terraces";
    Dice dice(seed);
    for (int i = 0; i < count; ++i) {
        // As many pieces on each row of the picture, which means fewer far away.
        const float spread = count == 1 ? 0.5f : dice.Roll(), z = 1 / Mix(1 / away.to, 1 / away.from, spread);
        Stand stand;
        // Mixing 1/z crowds the pieces towards the front: between 10 and 100 m, a spread of 0.5
        // gives 1 / 0.055, about 18 m.
        stand.z = z;
        stand.x = (count == 1 ? side.At(0.5f) : side.At(dice.Roll())) * view.width / view.focal * z;
        // Moves x to the middle of its strip, give or take 12%: with rows 4, 9.3 becomes 10,
        // within 0.48.
        if (rows > 0)
            stand.x = (std::floor(stand.x / rows) + 0.5f) * rows + dice.Roll(-0.12f, 0.12f) * rows;
        const float ground = cliff ? cliff->Edge(stand.x) - 0.4f : terrain.Height(stand.x, z, 4);
        // Size and kind are rolled before any test, so a piece that is left out doesn't change the
        // rolls of those after it.
        stand.size = size.At(dice.Roll());
        const int kind = dice.Pick(kinds);
        if (count > 1 && (isWet ? ground > -0.2f : ground < 0.3f))
            continue;
        // Nothing takes root or is built in a flooded field or on a rock face.
        if (hasFields && count > 1 && !isWet &&
            terrain.Wet(stand.x, z, ground, std::fabs(terrain.Height(stand.x + 1, z + 1, 4) - ground)) > 0.5f)
            continue;
        if (!cliff && count > 1 && z > 60 && std::fabs(terrain.Height(stand.x + 3, z + 3, 4) - ground) > 7)
            continue;
        if (count == 1 && isPlant && !isWet && ground < 0)
            line.Fail("this " + line.noun + " would stand in the water; move it or say wet=1");
        // Over water the ground is below 0, and the piece stands on the surface instead of the
        // bed.
        stand.up = std::max(0.0f, ground) + up;
        stand.swing = swing;
        stand.hasShadow = ground > 0 && up == 0 && (!isPlant || metres > 1.5f);
        pieces.push_back({models[kind], stand});
    }
}
}

Sprite PaintAny(const SceneLine& line, const std::string& season, const Light& light, std::uint32_t seed, float scale)
{
    // A step of 101 is wider than the 13 * 7 = 91 that Gather's models span, so seed=1 shares no
    // model seed with seed=0.
    seed += static_cast<std::uint32_t>(line.Number("seed", 0)) * 101;
    if (auto plant = PaintPlant(line.noun, season, light, seed, scale * PlantHeight(line.noun)))
        return std::move(*plant);
    if (auto thing = PaintThing(line.noun, light, seed, scale))
        return std::move(*thing);
    line.Fail("'" + line.noun + "' is nothing that can be painted");
}

std::vector<Sprite> PaintCast(const SceneLine& line, const Light& light, std::uint32_t seed, float scale, int count)
{
    std::vector<Sprite> cast;
    for (int i = 0; i < count; ++i)
        cast.push_back(PaintAny(line, "summer", light, seed + i * 13, scale));
    return cast;
}

void Furnish(Plate& plate, const Scene& scene, const Terrain& terrain, const std::string& season)
{
    std::vector<Piece> pieces;
    std::uint32_t seed = scene.seed;
    for (const SceneLine* line : scene.All("put"))
        Gather(*line, scene, plate, terrain, season, seed += 131, pieces);
    Afforest(plate, terrain, season, pieces);
    // A stable sort keeps pieces at the same distance in the order they were gathered, the later
    // one in front.
    std::stable_sort(pieces.begin(), pieces.end(),
                     [](const Piece& a, const Piece& b) { return a.stand.z > b.stand.z; });
    for (const Piece& piece : pieces)
        plate.Set(piece.model->For(plate.view.Scale(piece.stand.z) * piece.stand.size), piece.stand);
    PaintFraming(plate, scene);
}
