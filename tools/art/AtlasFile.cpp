/*
 * Packs the sprites, writes the pages as files and describes the result in JSON. Packing has to
 * come first, because it fills in the page and position that both the painting and the JSON read
 * from the sprites. The JSON is written last, so it names only pages that are already on disk.
 */
#include "tools/art/AtlasFile.h"

#include "tools/art/AtlasPacker.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

nlohmann::ordered_json Describe(const Sprite& sprite)
{
    nlohmann::ordered_json entry = {{"page", sprite.page},
                                    {"x", sprite.x},
                                    {"y", sprite.y},
                                    {"w", sprite.picture.width},
                                    {"h", sprite.picture.height}};
    if (sprite.border)
        entry["border"] = *sprite.border;
    if (sprite.pivot)
        entry["pivot"] = *sprite.pivot;
    return entry;
}

void RemovePages(const fs::path& folder, const std::string& name)
{
    // fs::remove returns false when there is no such file, so the loop ends at the first missing
    // number.
    for (int page = 0; fs::remove(folder / (name + "_" + std::to_string(page) + ".page")); ++page) {
    }
}

}

void WriteAtlas(const std::string& folder, const std::vector<std::string>& names, std::vector<Sprite>& sprites)
{
    AtlasPacker packer;
    packer.Pack(sprites);
    fs::create_directories(folder);
    // Page files carry the first name only, so names must hold at least one entry.
    RemovePages(folder, names.front());

    nlohmann::ordered_json atlas = {{"pages", nlohmann::ordered_json::array()},
                                    {"sprites", nlohmann::ordered_json::object()}};
    for (const Picture& page : packer.PaintPages(sprites)) {
        // The array's size before the push is the number of this page, so the first becomes "_0".
        const std::string file = names.front() + "_" + std::to_string(atlas["pages"].size()) + ".page";
        page.WritePage((fs::path(folder) / file).string());
        atlas["pages"].push_back(file);
    }
    for (const Sprite& sprite : sprites)
        atlas["sprites"][sprite.name] = Describe(sprite);
    for (const std::string& name : names) {
        std::ofstream file(fs::path(folder) / (name + ".json"));
        file << atlas.dump() << '\n';
        // Flushing here brings a failed write to light while it can still be reported; the
        // destructor would swallow it.
        if (!file.flush())
            throw std::runtime_error("cannot write " + folder + "/" + name + ".json");
    }
}
