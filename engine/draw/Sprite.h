#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Geometry.h"
#include "engine/draw/Texture.h"

#include <filesystem>
#include <map>
#include <memory>
#include <string>

namespace Engine {

// A named part of a texture. Whoever shows it holds it, and with it the texture.
class Sprite
{
public:
    std::string name;
    std::shared_ptr<Texture> texture;
    Rect pixels;  // from the top left of the texture
    Edges border; // kept unstretched when the picture is stretched
    Vec2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 100;

    Vec2 Size() const { return {pixels.width, pixels.height}; }

    // One that shows a whole texture.
    static std::shared_ptr<const Sprite> Whole(std::shared_ptr<Texture> texture, std::string name = {});
    // Chequered: stands where a picture should be that can't be found, so that it is seen and can be touched.
    static const std::shared_ptr<const Sprite>& Missing();
};
using SpritePtr = std::shared_ptr<const Sprite>;

// A set of sprites that were packed together.
class Atlas
{
public:
    const std::string& Name() const { return mName; }
    SpritePtr Find(std::string_view name) const; // none when there is no such sprite
    std::vector<std::string> Names() const;
    bool IsInUse() const; // somebody holds one of its sprites

    // Reads the description and the pages beside it, or newer ones of the same logical path. Throws with file and
    // reason; safe on any thread.
    static std::shared_ptr<const Atlas> Load(const std::filesystem::path& description, const std::string& path = {});

private:
    std::string mName;
    std::map<std::string, SpritePtr, std::less<>> mSprites;
};
using AtlasPtr = std::shared_ptr<const Atlas>;

// Layouts name sprites as "Atlas/sprite". Whoever needs an atlas that isn't here yet waits for it, and the game is
// asked for it once, by name; after a failure the next who needs it asks again.
class Atlases
{
public:
    using Answer = std::function<void(AtlasPtr)>; // none for a failure
    static void SetLoader(std::function<void(const std::string& name, Answer answer)> loader);

    static AtlasPtr Find(std::string_view name); // none when it isn't loaded
    // Calls back at once when the atlas is here, later otherwise; with none when it can't be loaded.
    static void Request(const std::string& name, Delegate<void(AtlasPtr)> whenHere);
    // The same for one sprite, named as in a layout. One that can't be found is logged and answered by
    // Sprite::Missing().
    static void RequestSprite(const std::string& name, Delegate<void(SpritePtr)> whenHere);
    // Forgets an atlas; its pages go once nothing shows them.
    static void Release(std::string_view name);
};

}
