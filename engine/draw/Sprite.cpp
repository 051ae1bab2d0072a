/*
 * Reads packed atlases from a JSON description and its page pictures, and keeps them by name in
 * one shared map. A request for a sprite becomes a request for its atlas: the first calls the
 * loader, later ones join the waiting list, and the answer reaches them through Arrived. Sprites
 * share ownership of their page's texture, so reference counts tell whether an atlas is still
 * shown. The map has no lock, so requests and answers belong on one thread, while Load leaves the
 * map alone.
 */
#include "engine/draw/Sprite.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/KeptContent.h"
#include "engine/base/Log.h"
#include "engine/base/Value.h"
#include "engine/base/Workers.h"
#include "engine/scene/Node.h"

#include <algorithm>
#include <future>
#include <stdexcept>

namespace Engine {

SpritePtr Sprite::Whole(std::shared_ptr<Texture> texture, std::string name)
{
    auto sprite = std::make_shared<Sprite>();
    sprite->name = std::move(name);
    sprite->pixels = {0, 0, float(texture->Width()), float(texture->Height())};
    sprite->texture = std::move(texture);
    return sprite;
}

const SpritePtr& Sprite::Missing()
{
    static const SpritePtr& sprite = *new SpritePtr([] {
        constexpr int Side = 96, Square = 16;
        Picture picture(Side, Side);
        for (int y = 0; y < Side; ++y) {
            for (int x = 0; x < Side; ++x) {
                // Six squares a side. Pixel (20, 5) gives 1 + 0, which is odd and takes the first
                // colour; (20, 20) gives 1 + 1 and the second.
                const std::uint32_t color = Packed(Color::Hex((x / Square + y / Square) % 2 ? 0xFF7A59 : 0x4A2B45));
                std::copy_n(reinterpret_cast<const std::uint8_t*>(&color), 4, picture.At(x, y));
            }
        }
        return Whole(Texture::FromPicture(std::move(picture)), "missing");
    }());
    return sprite;
}

SpritePtr Atlas::Find(std::string_view name) const
{
    const auto place = mSprites.find(name);
    return place == mSprites.end() ? nullptr : place->second;
}

std::vector<std::string> Atlas::Names() const
{
    std::vector<std::string> names;
    for (const auto& [name, sprite] : mSprites)
        names.push_back(name);
    return names;
}

bool Atlas::IsInUse() const
{
    // What lies in the first group gives no memory back.
    return std::ranges::any_of(mSprites, [](const auto& entry) {
        return entry.second.use_count() > 1 || entry.second->texture->Batch() == 0;
    });
}

AtlasPtr Atlas::Load(const std::filesystem::path& description, const std::string& path)
{
    const Value document = ParseJson(Files::Read(description));
    const auto* pages = document["pages"].Find<ValueList>();
    const auto* sprites = document["sprites"].Find<ValueMap>();
    if (!pages || !sprites)
        throw std::runtime_error(description.string() + " describes no atlas");
    constexpr std::size_t MostPages = 32; // each takes four megabytes, however few its file has
    if (pages->size() > MostPages)
        throw std::runtime_error(Format("{0} names {1} pages", description.string(), pages->size()));

    const auto find = [&](const std::string& page) {
        // For path "ui/main.json" and page "main0.png" this looks up "ui/main0.png". Without a
        // slash rfind gives npos, npos + 1 is 0, and the page's name is looked up alone.
        const auto file = AssetRoots::Find(path.substr(0, path.rfind('/') + 1) + page);
        return path.empty() || !file ? description.parent_path() / page : *file;
    };

    // Decoded side by side: each page by whoever asks for it first, an idle worker or the loop below.
    std::vector<std::shared_future<std::shared_ptr<Texture>>> textures;
    for (const Value& page : *pages) {
        const auto load = [file = find(page.As<std::string>())] { return Texture::Page(Picture::Load(file)); };
        // Deferred work runs on the thread that first waits for it, and others that wait get the
        // same result or exception. The file's path is captured by value, because a worker may
        // come to it after Load has thrown and its locals are gone.
        textures.push_back(std::async(std::launch::deferred, load).share());
        if (textures.size() > 1)
            Workers::Run([texture = textures.back()] { texture.wait(); }, {});
    }
    for (const auto& texture : textures)
        texture.get(); // throws if the page is damaged

    auto atlas = std::make_shared<Atlas>();
    atlas->mName = description.stem().string();
    for (const auto& [name, entry] : *sprites) {
        // A negative number becomes a huge one here, so the single comparison below refuses it as
        // well.
        const std::size_t page = std::size_t(entry["page"].ToInt());
        if (page >= textures.size())
            throw std::runtime_error(description.string() + ": sprite " + name + " lies on a page that doesn't exist");
        auto sprite = std::make_shared<Sprite>();
        sprite->name = name;
        sprite->texture = textures[page].get();
        sprite->pixels = {entry["x"].ToFloat(), entry["y"].ToFloat(), entry["w"].ToFloat(), entry["h"].ToFloat()};
        if (const Value& border = entry["border"]; !border.IsNone()) {
            sprite->border = {border[std::size_t(0)].ToFloat(), border[1].ToFloat(), border[2].ToFloat(),
                              border[3].ToFloat()};
        }
        if (const Value& pivot = entry["pivot"]; !pivot.IsNone())
            sprite->pivot = {pivot[std::size_t(0)].ToFloat(), pivot[1].ToFloat()};
        atlas->mSprites.emplace(name, std::move(sprite));
    }
    return atlas;
}

namespace {

// One atlas by name, in one of three states: loading, with the callbacks in `waiting`; loaded,
// with `atlas` set; or failed, with neither, which lets the next Request call the loader again.
struct AtlasEntry
{
    AtlasPtr atlas;
    bool isLoading = false;
    std::vector<Delegate<void(AtlasPtr)>> waiting;
};

std::map<std::string, AtlasEntry, std::less<>> sAtlases;
// An entry that is loading stays, as the callbacks that wait for its answer would vanish with it.
const KeptContent sKept([] { std::erase_if(sAtlases, [](const auto& entry) { return !entry.second.isLoading; }); });
std::function<void(const std::string&, Atlases::Answer)> sLoader;

bool IsShown(const Atlas& atlas)
{
    constexpr int Unshown = 2; // the atlas has it, and so does whoever looks
    return std::ranges::any_of(atlas.Names(),
                               [&](const std::string& name) { return atlas.Find(name).use_count() > Unshown; });
}

void Arrived(const std::string& name, AtlasPtr atlas)
{
    AtlasEntry& entry = sAtlases[name];
    entry.isLoading = false;
    entry.atlas = atlas;
    // The list is emptied before the first callback runs, so a callback may request or release
    // this same atlas without disturbing the loop.
    for (const auto& whenHere : std::exchange(entry.waiting, {}))
        Guarded("atlas " + name, [&] { whenHere(atlas); });
}

}

void Atlases::SetLoader(std::function<void(const std::string&, Answer)> loader)
{
    // A game begins or ends. Nobody brings any more what the last one asked for, and of the rest there may be newer
    // ones.
    std::erase_if(sAtlases, [isOver = !loader](const auto& entry) {
        const AtlasEntry& atlas = entry.second;
        // With a new loader, entries that are loading stay and their callbacks go on waiting; with
        // none they go, together with their callbacks. Failed entries go either way, and loaded
        // ones stay only while a sprite of theirs is shown.
        return atlas.isLoading ? isOver : !atlas.atlas || !IsShown(*atlas.atlas);
    });
    sLoader = std::move(loader);
}

AtlasPtr Atlases::Find(std::string_view name)
{
    const auto place = sAtlases.find(name);
    return place == sAtlases.end() ? nullptr : place->second.atlas;
}

void Atlases::Request(const std::string& name, Delegate<void(AtlasPtr)> whenHere)
{
    AtlasEntry& entry = sAtlases[name];
    if (entry.atlas)
        return whenHere(entry.atlas);
    // Queued, and marked as loading, before the loader is called: the answer may come within that
    // call, and Arrived serves what is queued by then and clears the mark.
    entry.waiting.push_back(std::move(whenHere));
    if (entry.isLoading)
        return;
    entry.isLoading = true;
    if (sLoader)
        sLoader(name, [name](AtlasPtr atlas) { Arrived(name, std::move(atlas)); });
    else
        Arrived(name, nullptr);
}

void Atlases::RequestSprite(const std::string& name, Delegate<void(SpritePtr)> whenHere)
{
    // "Common/button" splits into atlas "Common" and sprite "button"; later slashes belong to the
    // sprite. Without a slash npos + 1 is 0, so "icon" means sprite "icon" in atlas "icon".
    const std::size_t slash = name.find('/');
    const auto answer = [name, slash, whenHere](const AtlasPtr& atlas) {
        SpritePtr sprite = atlas ? atlas->Find(std::string_view(name).substr(slash + 1)) : nullptr;
        if (!sprite && whenHere) {
            const auto* asking = dynamic_cast<Component*>(whenHere.Owner());
            LogWarning((asking ? asking->GetNode()->Path() + ": " : "") + "there is no sprite " + name);
            sprite = Sprite::Missing();
        }
        whenHere(std::move(sprite));
    };
    Request(name.substr(0, slash), Delegate<void(AtlasPtr)>::Unowned(answer)); // `whenHere` knows its owner
}

void Atlases::Release(std::string_view name)
{
    const auto place = sAtlases.find(name);
    if (place != sAtlases.end() && !place->second.isLoading)
        sAtlases.erase(place);
}

}
