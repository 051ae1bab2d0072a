#pragma once

#include "tools/art/GlyphFont.h"
#include "tools/art/Palette.h"
#include "tools/art/Sprite.h"

#include <pugixml.hpp>

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

// Reads a book of vector art and draws its sprites.
//
// A book is SVG with a few words more: <shape> names a drawing to reuse, <draw> places it, <sprite> makes a picture
// of the atlas, <each> repeats what it holds for every word of a list, <glyph> places a colour glyph, <family> makes
// the goods of one family. "$name" stands for an argument, "{…}" for a sum, "@name" for a colour of the palette,
// and a fill or stroke like "@coral+20/@coral" for a gradient from top to bottom.
class ArtBook
{
public:
    ArtBook(const Palette& palette, const GlyphFont& font) : mPalette(palette), mFont(font) {}

    // Adds the shapes of a file to those known, and its sprites to the result.
    void Read(const std::string& path);
    std::vector<Sprite> TakeSprites() { return std::move(mSprites); }

private:
    using Arguments = std::map<std::string, std::string>;
    struct Source
    {
        std::string path;
        std::string text;
        pugi::xml_document document;
    };
    struct Shape
    {
        const Source* source;
        pugi::xml_node node;
    };

    void ReadNodes(const Source& source, pugi::xml_node parent, const Arguments& arguments);
    void ReadEach(const Source& source, pugi::xml_node node, const Arguments& arguments);
    void ReadFamily(const Source& source, pugi::xml_node node, const Arguments& arguments);
    void AddSprite(const Source& source, pugi::xml_node node, const Arguments& outer);
    void AddShapeSprite(const Source& source, pugi::xml_node node, const std::string& shape, Arguments arguments);

    std::string DrawNodes(const Source& source, pugi::xml_node parent, const Arguments& arguments);
    std::string DrawNode(const Source& source, pugi::xml_node node, const Arguments& arguments);
    std::string DrawShape(const Source& source, pugi::xml_node node, const std::string& name, Arguments arguments);
    std::string DrawGlyph(const Source& source, pugi::xml_node node, const Arguments& arguments);
    std::string DrawAttributes(const Source& source, pugi::xml_node node, const Arguments& arguments,
                               std::string& gradients);
    std::string Gradient(const std::string& colours, std::string& gradients);
    void Render(const Source& source, pugi::xml_node node, const Arguments& arguments, const std::string& content);

    static void ReadStretching(const Source& source, pugi::xml_node node, const Arguments& arguments, Sprite& sprite);

    const Shape& FindShape(const Source& source, pugi::xml_node node, const std::string& name) const;
    void AddDefaults(const Shape& shape, Arguments& arguments) const;
    Arguments ReadArguments(const Source& source, pugi::xml_node node, const Arguments& outer,
                            Arguments result = {}) const;
    std::string Resolve(const Source& source, pugi::xml_node node, const std::string& text,
                        const Arguments& arguments) const;
    [[noreturn]] static void Fail(const Source& source, pugi::xml_node node, const std::string& message);

    const Palette& mPalette;
    const GlyphFont& mFont;
    std::vector<std::unique_ptr<Source>> mSources;
    std::map<std::string, Shape> mShapes;
    std::string mCommon;
    std::vector<Sprite> mSprites;
    std::set<std::string> mNames;
    int mLastId = 0;
};
