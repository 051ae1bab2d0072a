/*
 * Loads figures from XML and keeps them by name, so that those who ask for the same one share it.
 * FigureReader reads the parts first, because skins and animations refer to them by index, and
 * works out the drawing order last, because both can still turn a part into a picture. A faulty
 * piece is logged and left out or takes its default, while the rest of the figure stays usable.
 */
#include "engine/motion/Figure.h"

#include "engine/base/KeptContent.h"
#include "engine/motion/MotionFile.h"

#include <algorithm>
#include <map>
#include <numeric>

namespace Engine {

namespace {

std::map<std::string, std::shared_ptr<Figure>> sFigures;
// Clearing also forgets the names that failed, so these are tried again. A figure still held
// elsewhere lives on, as the map owns only a share of it.
const KeptContent sKept([] { sFigures.clear(); });

// Of several with one name the first wins. The result points into the vector and holds only until
// that changes.
template <class T>
const T* FindNamed(const std::vector<T>& things, std::string_view name)
{
    const auto place =
        std::find_if(things.begin(), things.end(), [name](const T& thing) { return thing.name == name; });
    return place == things.end() ? nullptr : &*place;
}

// Ties an attribute of a Move to its channel and to the type its keys are read as. Whoever takes a
// value of that channel from the row must read it as this same type.
struct ChannelName
{
    std::string_view name;
    Figure::Channel channel;
    const Type& (*type)();
};

constexpr ChannelName Channels[] = {
    {"x", Figure::Channel::X, &TypeOf<float>},
    {"y", Figure::Channel::Y, &TypeOf<float>},
    {"turn", Figure::Channel::Turn, &TypeOf<float>},
    {"scale", Figure::Channel::Scale, &TypeOf<Vec2>},
    {"color", Figure::Channel::Color, &TypeOf<Color>},
    {"alpha", Figure::Channel::Alpha, &TypeOf<float>},
    {"sprite", Figure::Channel::Sprite, &TypeOf<std::string>},
};

}

// Turns a file into a figure.
class FigureReader
{
public:
    FigureReader(const MotionFile& file, Figure& figure) : mFile(file), mFigure(figure) {}

    void Read()
    {
        ReadParts(mFile.Root(), -1);
        for (const pugi::xml_node& element : mFile.Root().children("Skin"))
            ReadSkin(element);
        for (const pugi::xml_node& element : mFile.Root().children("Animation"))
            ReadAnimation(element);
        std::vector<int>& order = mFigure.mDrawingOrder;
        order.resize(mFigure.mParts.size());
        std::iota(order.begin(), order.end(), 0);
        // Stable, so parts of one layer keep the order of the file. A body in layer 0 followed by
        // a shackle in layer -1 gives 1, 0: the shackle is drawn first and lies below.
        std::stable_sort(order.begin(), order.end(), [this](int a, int b) {
            return mFigure.mParts[std::size_t(a)].layer < mFigure.mParts[std::size_t(b)].layer;
        });
        // Done only now, as a part without a sprite of its own may have got one from a skin or an
        // animation.
        std::erase_if(order, [this](int part) { return !mFigure.mParts[std::size_t(part)].isPicture; });
    }

private:
    // Goes down into each part before the next beside it, which puts every part after the one that
    // carries it. The limit counts all parts of the figure, and so bounds the depth as well.
    void ReadParts(const pugi::xml_node& parentElement, int parent)
    {
        constexpr std::size_t Most = 200; // one inside the other, they would use up the stack
        for (const pugi::xml_node& element : parentElement.children("Part")) {
            if (mFigure.mParts.size() >= Most)
                return mFile.Complain(element, "there is no end to this figure");
            Figure::Part part;
            part.parent = parent;
            part.name = mFile.Read<std::string>(element, "name");
            part.sprite = mFile.Read<std::string>(element, "sprite");
            // Without a layer of its own a part takes that of its parent: what hangs on a part in
            // layer -1 is in -1 too.
            part.layer = mFile.Read(element, "layer", parent < 0 ? 0 : mFigure.mParts[std::size_t(parent)].layer);
            part.position = {mFile.Read(element, "x", 0.0f), mFile.Read(element, "y", 0.0f)};
            part.scale = mFile.Read(element, "scale", part.scale);
            part.turn = mFile.Read(element, "turn", 0.0f);
            part.color = mFile.Read(element, "color", part.color);
            // Multiplied with the alpha the colour already has: 0.5 in both gives 0.25.
            part.color.a *= mFile.Read(element, "alpha", 1.0f);
            part.pivot = mFile.Read(element, "pivot", part.pivot);
            part.isPicture = !part.sprite.empty();
            mFigure.mParts.push_back(std::move(part));
            // The parent is handed on as an index, since the vector may move its parts as it
            // grows.
            ReadParts(element, int(mFigure.mParts.size()) - 1);
        }
    }

    // Gives -1 after a complaint, which callers take as a sign to skip the entry.
    int PartCalled(const pugi::xml_node& element, const std::string& name) const
    {
        const int part = mFigure.FindPart(name);
        if (part < 0)
            mFile.Complain(element, "the figure has no part called " + name);
        return part;
    }

    void ReadSkin(const pugi::xml_node& element)
    {
        Figure::Skin skin{mFile.Read<std::string>(element, "name"), {}};
        // Every attribute but "name" is taken for the name of a part, so a part that is itself
        // called "name" can't be dressed by a skin.
        for (const pugi::xml_attribute& attribute : element.attributes()) {
            const std::string name = attribute.name();
            const int part = name == "name" ? -1 : PartCalled(element, name);
            if (part < 0)
                continue;
            skin.sprites.emplace_back(part, attribute.value());
            mFigure.mParts[std::size_t(part)].isPicture = true;
        }
        mFigure.mSkins.push_back(std::move(skin));
    }

    void ReadAnimation(const pugi::xml_node& element)
    {
        Figure::Animation animation{mFile.Read<std::string>(element, "name"), 0, {}};
        for (const pugi::xml_node& row : element.children("Move")) {
            const int part = PartCalled(row, mFile.Read<std::string>(row, "part"));
            for (const pugi::xml_attribute& attribute : row.attributes()) {
                const std::string_view name = attribute.name();
                // The part is looked up once for the row, so an unknown one brings a single
                // complaint and not one for each attribute.
                if (part < 0 || name == "part" || name == "ease")
                    continue;
                ReadMove(animation, part, row, attribute);
            }
        }
        // Read after the rows, whose latest key is the fallback. With a last key at 0.6 the
        // animation takes 0.6 seconds, unless the attribute sets a shorter or longer time.
        animation.seconds = mFile.Read(element, "seconds", animation.seconds);
        mFigure.mAnimations.push_back(std::move(animation));
    }

    void ReadMove(Figure::Animation& animation, int part, const pugi::xml_node& row,
                  const pugi::xml_attribute& attribute)
    {
        const auto channel = std::find_if(std::begin(Channels), std::end(Channels),
                                          [&](const ChannelName& entry) { return entry.name == attribute.name(); });
        if (channel == std::end(Channels))
            return mFile.Complain(row, std::string("parts have no ") + attribute.name());
        Figure::Move move{part, channel->channel, {}};
        if (!mFile.ReadKeys(row, attribute, move.keys))
            return;
        // More than a check: Fits also turns the texts of the keys into values, which At relies on
        // later.
        if (!move.keys.Fits(channel->type()))
            return mFile.Complain(row, std::string(attribute.name()) + "=\"" + attribute.value() + "\" can't be read");
        if (channel->channel == Figure::Channel::Sprite)
            mFigure.mParts[std::size_t(part)].isPicture = true;
        animation.seconds = std::max(animation.seconds, move.keys.End());
        animation.moves.push_back(std::move(move));
    }

    const MotionFile& mFile;
    Figure& mFigure;
};

std::shared_ptr<Figure> Figure::Find(const std::string& name)
{
    // The empty entry goes in before the file is opened, so a name that fails is remembered as
    // none and isn't opened or logged again at each request.
    const auto [place, isNew] = sFigures.try_emplace(name);
    if (!isNew)
        return place->second;
    if (const auto file = MotionFile::Open(MotionFile::PathOf(name, "Figures"))) {
        place->second = std::make_shared<Figure>();
        FigureReader(*file, *place->second).Read();
    }
    return place->second;
}

int Figure::FindPart(std::string_view name) const
{
    const Part* part = FindNamed(mParts, name);
    // The parts lie side by side in the vector, so the distance from its start is the index.
    return part ? int(part - mParts.data()) : -1;
}

const Figure::Animation* Figure::FindAnimation(std::string_view name) const
{
    return FindNamed(mAnimations, name);
}

const Figure::Skin* Figure::FindSkin(std::string_view name) const
{
    return FindNamed(mSkins, name);
}

}
