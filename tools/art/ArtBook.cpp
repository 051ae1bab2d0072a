/*
 * Turns books of XML into SVG text, one string for a sprite, and has PaintSvg make the picture.
 * Read keeps each parsed file and walks its nodes in document order: shapes and common content are
 * stored, sprites are drawn on the spot, so what a sprite needs must stand before it, in its own
 * file or in one read earlier. Arguments travel down this walk as a map from names to text, and
 * Resolve puts them into attributes and text. Shapes, common content, used names and the id
 * counter are shared by all files that one ArtBook reads. Mistakes in a book surface as a
 * SourceError with file and line.
 */
#include "tools/art/ArtBook.h"

#include "tools/art/Formula.h"
#include "tools/art/SourceError.h"
#include "tools/art/SvgPicture.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iterator>
#include <sstream>

namespace {

int LineAt(const std::string& text, std::ptrdiff_t offset)
{
    const auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, static_cast<std::ptrdiff_t>(text.size()));
    return 1 + static_cast<int>(std::count(text.begin(), end, '\n'));
}

std::vector<std::string> Words(const std::string& text)
{
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), std::istream_iterator<std::string>()};
}

// What is no number ends the list with a zero too many, so that its length gives it away.
std::vector<double> Numbers(const std::string& text)
{
    std::vector<double> numbers;
    for (const std::string& word : Words(text)) {
        char* end = nullptr;
        numbers.push_back(std::strtod(word.c_str(), &end));
        // strtod stops at the first character it can't use, so "12px" leaves 'p' here. The nine
        // zeros that follow fit neither a border nor a pivot, and ReadStretching reports them.
        if (*end)
            return std::vector<double>(9);
    }
    return numbers;
}

// How much a picture must grow or shrink to look as big as its neighbours: a slim thing may be higher than a broad one,
// but nothing leaves its box.
double OpticalScale(const Picture& picture, double width, double height)
{
    // The sum of all alpha values, in whole pixels: two half transparent pixels count as about
    // one.
    double covered = 0;
    for (std::size_t i = 3; i < picture.pixels.size(); i += 4)
        covered += picture.pixels[i] / 255.0;
    // Aims at a covered area of 0.86² of the box, about 74%. In a box of 128 by 128 a solid
    // picture of 100 by 100 gets 0.86 * 128 / 100 = 1.10. A solid one of 20 by 100 would get 2.46,
    // but its height allows only 1.28. A fully transparent picture makes this infinite, and then
    // the box alone decides.
    const double wanted = 0.86 * std::sqrt(width * height) / std::sqrt(covered);
    return std::min({wanted, width / picture.width, height / picture.height});
}

const std::string& Get(const std::map<std::string, std::string>& arguments, const std::string& name)
{
    // Static, so that the reference returned for a missing name outlives the call. Callers can't
    // tell a missing argument from an empty one.
    static const std::string none;
    const auto found = arguments.find(name);
    return found == arguments.end() ? none : found->second;
}

double Number(const std::map<std::string, std::string>& arguments, const std::string& name, double fallback)
{
    const std::string& text = Get(arguments, name);
    // Unlike Numbers this accepts trailing text: "12px" is 12, and a word without a number at its
    // start is 0, not the fallback.
    return text.empty() ? fallback : std::strtod(text.c_str(), nullptr);
}

}

void ArtBook::Read(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw SourceError(path, 1, "cannot read the file");
    auto source = std::make_unique<Source>();
    source->path = path;
    source->text.assign(std::istreambuf_iterator<char>(file), {});
    // load_buffer parses a copy of its own, so the text stays as it was read and LineAt can count
    // its lines later.
    const pugi::xml_parse_result result = source->document.load_buffer(source->text.data(), source->text.size());
    if (!result)
        throw SourceError(path, LineAt(source->text, result.offset), result.description());
    // Stored before its nodes are read, because shapes keep a pointer to the source and handles
    // into its document. The unique_ptr keeps that address fixed when the vector grows.
    mSources.push_back(std::move(source));
    ReadNodes(*mSources.back(), mSources.back()->document.document_element(), {});
}

void ArtBook::ReadNodes(const Source& source, pugi::xml_node parent, const Arguments& arguments)
{
    for (pugi::xml_node node : parent.children()) {
        const std::string kind = node.name();
        // Kept as it stands, with its '$' names open until a drawing fills them in. The arguments
        // of an 'each' around it are not kept with it. A later shape with the same id replaces
        // this one.
        if (kind == "shape")
            mShapes[node.attribute("id").value()] = {&source, node};
        else if (kind == "common")
            mCommon += DrawNodes(source, node, arguments);
        else if (kind == "each")
            ReadEach(source, node, arguments);
        else if (kind == "family")
            ReadFamily(source, node, arguments);
        else if (kind == "sprite")
            AddSprite(source, node, arguments);
        else if (node.type() == pugi::node_element)
            Fail(source, node, "a book holds shape, common, each, family and sprite, not '" + kind + "'");
    }
}

void ArtBook::ReadEach(const Source& source, pugi::xml_node node, const Arguments& arguments)
{
    std::size_t count = 0;
    // The longest list sets the count, so a shorter one is noticed in the first pass, before
    // anything is read from the body. Without words in any list the body is skipped.
    for (pugi::xml_attribute list : node.attributes())
        count = std::max(count, Words(list.value()).size());
    for (std::size_t i = 0; i < count; ++i) {
        // A fresh copy for each pass: name="a b" w="10 20" gives name=a, w=10 and then name=b,
        // w=20. These hide outer arguments of the same name.
        Arguments inner = arguments;
        for (pugi::xml_attribute list : node.attributes()) {
            const std::vector<std::string> words = Words(list.value());
            if (words.size() != count)
                Fail(source, node, "the lists of 'each' differ in length");
            inner[list.name()] = words[i];
        }
        ReadNodes(source, node, inner);
    }
}

void ArtBook::ReadFamily(const Source& source, pugi::xml_node node, const Arguments& arguments)
{
    const std::string id = node.attribute("id").value();
    int star = 0;
    for (pugi::xml_node row : node.children("star")) {
        // With the id "x" the second star makes the goods x200 to x204, and its parcel is x210.
        const std::string prefix = id + std::to_string(++star) + "0";
        const std::vector<std::string> glyphs = Words(row.attribute("goods").value());
        if (glyphs.size() != 5)
            Fail(source, row, "a star needs five goods");
        // A good gets nothing but its name and code, so w and h must come from the defaults of the
        // shape "good".
        for (std::size_t copy = 0; copy < glyphs.size(); ++copy)
            AddShapeSprite(source, row, "good", {{"name", prefix + std::to_string(copy)}, {"code", glyphs[copy]}});
        Arguments parcel = ReadArguments(source, node, arguments);
        parcel["name"] = id + std::to_string(star) + "10";
        AddShapeSprite(source, row, "parcel" + std::to_string(star), parcel);
    }
}

void ArtBook::AddShapeSprite(const Source& source, pugi::xml_node node, const std::string& shape, Arguments arguments)
{
    // DrawShape works on a copy of the arguments, so the defaults it adds are lost here. They are
    // added once more because Render needs w, h, border and the like, which often only the shape
    // states.
    const std::string content = DrawShape(source, node, shape, arguments);
    AddDefaults(FindShape(source, node, shape), arguments);
    Render(source, node, arguments, content);
}

void ArtBook::AddSprite(const Source& source, pugi::xml_node node, const Arguments& outer)
{
    // Starts from the outer arguments, so that the children of the sprite still see the words of
    // an 'each' around it; its own attributes win.
    Arguments arguments = ReadArguments(source, node, outer, outer);
    std::string content;
    const std::string shape = Get(arguments, "shape");
    if (!shape.empty()) {
        content = DrawShape(source, node, shape, arguments);
        AddDefaults(FindShape(source, node, shape), arguments);
    }
    // The sprite's own children come after the shape and so are painted over it. They may also use
    // the shape's defaults, which have been added by now.
    Render(source, node, arguments, content + DrawNodes(source, node, arguments));
}

std::string ArtBook::DrawNodes(const Source& source, pugi::xml_node parent, const Arguments& arguments)
{
    std::string result;
    for (pugi::xml_node node : parent.children())
        result += DrawNode(source, node, arguments);
    return result;
}

std::string ArtBook::DrawNode(const Source& source, pugi::xml_node node, const Arguments& arguments)
{
    if (node.type() == pugi::node_pcdata)
        return Resolve(source, node, node.value(), arguments);
    if (node.type() != pugi::node_element)
        return {};
    const std::string kind = node.name();
    if (kind == "draw") {
        // The shape sees only what this node states, not the arguments around it; those must be
        // handed on, as in w="$w".
        const Arguments given = ReadArguments(source, node, arguments);
        std::ostringstream place;
        // SVG applies these from right to left: with scale 2, turn 90, x 100 and y 50 the point
        // (10, 0) goes to (20, 0), then (0, 20), then (100, 70).
        place << "<g transform='translate(" << Number(given, "x", 0) << ' ' << Number(given, "y", 0) << ") rotate("
              << Number(given, "turn", 0) << ") scale(" << Number(given, "scale", 1) << ")' opacity='"
              << Number(given, "opacity", 1) << "'>";
        return place.str() + DrawShape(source, node, Get(given, "shape"), given) + "</g>";
    }
    if (kind == "glyph")
        return DrawGlyph(source, node, ReadArguments(source, node, arguments));

    std::string gradients;
    // Needs a statement of its own, since it fills the gradients that must be written ahead of the
    // element using them.
    const std::string attributes = DrawAttributes(source, node, arguments, gradients);
    return gradients + "<" + kind + attributes + ">" + DrawNodes(source, node, arguments) + "</" + kind + ">";
}

std::string ArtBook::DrawShape(const Source& source, pugi::xml_node node, const std::string& name, Arguments arguments)
{
    const Shape& shape = FindShape(source, node, name);
    // A new id for each drawing, whatever was given, so that a shape drawn twice can build ids
    // from "$id" that don't collide. Gradient draws on the same counter, which never starts again.
    arguments["id"] = "s" + std::to_string(++mLastId);
    AddDefaults(shape, arguments);
    // Inside one file an error already points to the right place and passes unchanged.
    if (shape.source == &source)
        return DrawNodes(*shape.source, shape.node, arguments);
    try {
        return DrawNodes(*shape.source, shape.node, arguments);
    } catch (const SourceError& error) {
        // What is wrong is mostly what the shape was given, so the place that draws it comes first.
        Fail(source, node, std::string("shape '") + name + "': " + error.what());
    }
}

// Glyphs stand on the lower edge of their box, in its middle.
std::string ArtBook::DrawGlyph(const Source& source, pugi::xml_node node, const Arguments& arguments)
{
    Picture picture;
    try {
        picture = mFont.Draw(Get(arguments, "code"));
    } catch (const std::runtime_error& error) {
        Fail(source, node, error.what());
    }
    const double width = Number(arguments, "w", 128), height = Number(arguments, "h", 128);
    const double scale = OpticalScale(picture, width, height);
    const double drawnWidth = picture.width * scale, drawnHeight = picture.height * scale;
    // In a box 128 high a glyph drawn 100 high ends at 114 when it stands in the middle, with 14
    // free above and below; otherwise it ends at 128.
    const double bottom = Get(arguments, "stand") == "middle" ? (height + drawnHeight) / 2 : height;
    std::ostringstream image;
    image << "<image preserveAspectRatio='none' x='" << Number(arguments, "x", 0) + (width - drawnWidth) / 2 << "' y='"
          << Number(arguments, "y", 0) + bottom - drawnHeight << "' width='" << drawnWidth << "' height='"
          << drawnHeight << "' href='" << EmbedPicture(picture) << "'/>";
    return image.str();
}

std::string ArtBook::DrawAttributes(const Source& source, pugi::xml_node node, const Arguments& arguments,
                                    std::string& gradients)
{
    std::string result;
    for (pugi::xml_attribute attribute : node.attributes()) {
        const std::string name = attribute.name();
        std::string value = Resolve(source, node, attribute.value(), arguments);
        // Checked after Resolve, so the slash of a division in a formula has been worked out by
        // then and isn't taken for a gradient.
        if ((name == "fill" || name == "stroke") && value.find('/') != std::string::npos)
            value = Gradient(value, gradients);
        std::string escaped;
        // The value goes between double quotes, so single quotes can stay as they are.
        for (char sign : value)
            escaped += sign == '"' ? "&quot;" : sign == '<' ? "&lt;" : sign == '&' ? "&amp;" : std::string(1, sign);
        result += " " + name + "=\"" + escaped + "\"";
    }
    return result;
}

// "a/b/c" runs from top to bottom, "h:a/b" from left to right, "o:a/b" from the middle outwards.
std::string ArtBook::Gradient(const std::string& colours, std::string& gradients)
{
    const char kind = colours.size() > 1 && colours[1] == ':' ? colours[0] : 'v';
    std::istringstream list(kind == 'v' ? colours : colours.substr(2));
    std::vector<std::string> stops;
    for (std::string colour; std::getline(list, colour, '/');)
        stops.push_back(colour);
    const std::string id = "g" + std::to_string(++mLastId);
    const std::string tag = kind == 'o' ? "radialGradient" : "linearGradient";
    // A linear gradient in SVG runs from left to right by default; only the vertical one needs its
    // end moved.
    gradients += "<" + tag + " id='" + id + "'" + (kind == 'v' ? " x2='0' y2='1'" : "") + ">";
    // Spreads the colours evenly: three of them stand at 0, 0.5 and 1.
    for (std::size_t i = 0; i < stops.size(); ++i)
        gradients += "<stop offset='" + std::to_string(static_cast<double>(i) / static_cast<double>(stops.size() - 1)) +
                     "' stop-color='" + stops[i] + "'/>";
    gradients += "</" + tag + ">";
    return "url(#" + id + ")";
}

void ArtBook::Render(const Source& source, pugi::xml_node node, const Arguments& arguments, const std::string& content)
{
    Sprite sprite;
    sprite.name = Get(arguments, "name");
    const std::string width = Get(arguments, "w"), height = Get(arguments, "h");
    // atoi gives 0 for a missing size or one that is no number, so this catches both.
    if (sprite.name.empty() || std::atoi(width.c_str()) < 1 || std::atoi(height.c_str()) < 1)
        Fail(source, node, "a sprite needs a name, w and h");
    // The names last as long as the book, so two files can't make the same sprite either, even if
    // TakeSprites was called in between.
    if (!mNames.insert(sprite.name).second)
        Fail(source, node, "there is a sprite '" + sprite.name + "' already");

    const std::string view = Get(arguments, "view");
    // Without a view one unit is one pixel. A sprite of 64 by 64 with the view "0 0 128 128" is
    // drawn at half size. The common content goes first, so anything visible in it lies beneath.
    const std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' width='" + width + "' height='" + height +
                            "' viewBox='" + (view.empty() ? "0 0 " + width + " " + height : view) + "'>" + mCommon +
                            content + "</svg>";
    try {
        sprite.picture = PaintSvg(svg, std::atoi(width.c_str()), std::atoi(height.c_str()));
    } catch (const std::runtime_error& error) {
        Fail(source, node, "sprite '" + sprite.name + "': " + error.what());
    }
    if (const int least = static_cast<int>(Number(arguments, "trim", 0)))
        sprite.picture.CutEmptyTop(least);
    ReadStretching(source, node, arguments, sprite);
    // Comes last, so that a sprite that fails on the way never gets into the result.
    mSprites.push_back(std::move(sprite));
}

void ArtBook::ReadStretching(const Source& source, pugi::xml_node node, const Arguments& arguments, Sprite& sprite)
{
    // No border leaves the optional unset; a single number such as "12" sets all four sides to 12.
    const std::vector<double> border = Numbers(Get(arguments, "border"));
    if (border.size() == 1)
        sprite.border.emplace().fill(static_cast<int>(border[0]));
    else if (border.size() == 4)
        std::copy(border.begin(), border.end(), sprite.border.emplace().begin());
    else if (!border.empty())
        Fail(source, node, "a border is one number, or those of left, bottom, right and top");

    const std::vector<double> pivot = Numbers(Get(arguments, "pivot"));
    if (pivot.size() == 2)
        sprite.pivot = {pivot[0], pivot[1]};
    else if (!pivot.empty())
        Fail(source, node, "a pivot is two numbers");
}

const ArtBook::Shape& ArtBook::FindShape(const Source& source, pugi::xml_node node, const std::string& name) const
{
    // The node serves only to place the error. Since a shape is looked up when it is drawn, it may
    // name others that come later in the book, as long as they are read before the first sprite
    // using it.
    const auto found = mShapes.find(name);
    if (found == mShapes.end())
        Fail(source, node, "no shape '" + name + "'");
    return found->second;
}

// What a shape was not given it takes from its own attributes, each of which may use those before it.
void ArtBook::AddDefaults(const Shape& shape, Arguments& arguments) const
{
    for (pugi::xml_attribute attribute : shape.node.attributes()) {
        const std::string name = attribute.name();
        // The id is the shape's name in the book and must not pass for an argument. With w="64"
        // h="$w" a caller that gives w=100 gets h=100 too. A default that isn't needed is never
        // resolved.
        if (name != "id" && !arguments.count(name))
            arguments[name] = Resolve(*shape.source, shape.node, attribute.value(), arguments);
    }
}

// The attributes of a node as arguments, worked out with those around it, on top of what is there already.
ArtBook::Arguments ArtBook::ReadArguments(const Source& source, pugi::xml_node node, const Arguments& outer,
                                          Arguments result) const
{
    // Resolved with the outer arguments, not with the result, so attributes don't see each other:
    // if w is 10 outside, w="20" h="$w" gives h=10.
    for (pugi::xml_attribute attribute : node.attributes())
        result[attribute.name()] = Resolve(source, node, attribute.value(), outer);
    return result;
}

std::string ArtBook::Resolve(const Source& source, pugi::xml_node node, const std::string& text,
                             const Arguments& arguments) const
{
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        if (text[at] != '$') {
            result += text[at++];
            continue;
        }
        std::string name;
        // Takes as many letters and digits as it can: "$w2" asks for 'w2', while "$w-4" asks for
        // 'w'. Inserted values aren't searched for '$' again.
        for (++at; at < text.size() && std::isalnum(static_cast<unsigned char>(text[at])); ++at)
            name += text[at];
        const auto found = arguments.find(name);
        if (found == arguments.end())
            Fail(source, node, "nothing is given for '$" + name + "'");
        result += found->second;
    }
    try {
        // Arguments must be in place before formulas are worked out: with w=64, "{$w/2}" arrives
        // here as "{64/2}". Colours come last, so an argument may itself hold a formula or an '@'
        // name.
        return mPalette.Resolve(ResolveFormulas(result));
    } catch (const std::runtime_error& error) {
        Fail(source, node, error.what());
    }
}

// Never returns, which is why functions with a result, such as Resolve and DrawShape, may end in a
// call to it.
void ArtBook::Fail(const Source& source, pugi::xml_node node, const std::string& message)
{
    throw SourceError(source.path, LineAt(source.text, node.offset_debug()), message);
}
