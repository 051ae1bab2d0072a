/*
 * Runs the baking from the command line: the options are read first, then all books are turned
 * into sprites, and these go to whichever of the three outputs were asked for. The exit code is 2
 * for a wrong command line, 1 for a failure while baking and 0 otherwise.
 */
#include "tools/art/ArtBook.h"
#include "tools/art/AtlasFile.h"
#include "tools/art/ContactSheet.h"
#include "tools/art/LookAlikes.h"

#include <cstring>
#include <exception>
#include <iostream>

namespace {

const char* usage = "usage: bake_atlas --font FONT --palette PALETTE [--out FOLDER NAME]... [--sheet PREFIX]\n"
                    "                  [--look-alikes COUNT] BOOK...\n";

struct Options
{
    std::string font, palette, folder, sheet;
    std::vector<std::string> names, books;
    // Zero means that no list is wanted.
    std::size_t lookAlikes = 0;
};

bool ReadOptions(int count, char** words, Options& options)
{
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        // Words without dashes are books wherever they stand. Values of options are not mistaken
        // for books, because the index moves past them.
        if (word.rfind("--", 0) != 0) {
            options.books.push_back(word);
            continue;
        }
        const int needed = word == "--out" ? 2 : 1;
        // All values must still follow: with a count of 4, "--out" at index 2 needs index 4 and is
        // refused.
        if (i + needed >= count)
            return false;
        const std::string value = words[++i];
        if (word == "--font")
            options.font = value;
        else if (word == "--palette")
            options.palette = value;
        else if (word == "--sheet")
            options.sheet = value;
        else if (word == "--look-alikes")
            options.lookAlikes = std::stoul(value);
        else if (word == "--out")
            options.folder = value, options.names.push_back(words[++i]);
        else
            return false;
    }
    // Books, font and palette are required; the outputs are optional.
    return !options.books.empty() && !options.font.empty() && !options.palette.empty();
}

void Bake(const Options& options)
{
    const Palette palette(options.palette);
    const GlyphFont font(options.font);
    ArtBook book(palette, font);
    // Every book is read before the sprites are taken, so one atlas holds them all.
    for (const std::string& path : options.books)
        book.Read(path);
    std::vector<Sprite> sprites = book.TakeSprites();
    // WriteAtlas takes the first name for its pages and must not be called without one.
    if (!options.names.empty())
        WriteAtlas(options.folder, options.names, sprites);
    if (!options.sheet.empty())
        WriteContactSheets(options.sheet, sprites);
    if (options.lookAlikes)
        PrintLookAlikes(sprites, options.lookAlikes);
}

}

int main(int count, char** words)
{
    Options options;
    if (!ReadOptions(count, words, options)) {
        std::cerr << usage;
        return 2;
    }
    // Any failure ends the baking with its message; files written before it stay.
    try {
        Bake(options);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
    return 0;
}
