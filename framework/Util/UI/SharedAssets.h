#pragma once

#include "engine/base/Delegate.h"
#include "engine/draw/Sprite.h"

#include <memory>
#include <string>

namespace Engine {
class Material;
}
namespace Kit {
struct LoadedAsset;
}

namespace Qel {

// Atlases, pictures and materials that all screens share. Each is loaded once, by its path; whoever asks meanwhile
// waits for the same load and is answered in turn. After a failure all are answered with none, and the next who asks
// begins a new load.
class SharedAssets
{
public:
    template <class T>
    using Answer = Engine::Delegate<void(const std::shared_ptr<T>&)>;

    template <class T>
    static void Request(const std::string& path, Answer<T> answer);

    // To be called every second: gives back an atlas of which nobody has shown anything for a while.
    static void GiveUpAtlas();

    // For Engine::Sprite, Engine::Atlas (both const), Engine::Texture and Engine::Material.
    static void Clear();

    // Says what could not be loaded, from where and why.
    static void LogFailure(const Kit::LoadedAsset& loaded);
};

extern template void SharedAssets::Request<const Engine::Sprite>(const std::string&, Answer<const Engine::Sprite>);
extern template void SharedAssets::Request<const Engine::Atlas>(const std::string&, Answer<const Engine::Atlas>);
extern template void SharedAssets::Request<Engine::Texture>(const std::string&, Answer<Engine::Texture>);
extern template void SharedAssets::Request<Engine::Material>(const std::string&, Answer<Engine::Material>);

}
