#pragma once

#include "engine/draw/Material.h"
#include "engine/scene/Node.h"

namespace Qel {

// A part of a model in space, such as a hat: the mesh, the bones that bend it and what it is painted with. Whoever
// draws such models derives from it.
class SkinnedPart : public Engine::Component
{
public:
    std::string Mesh; // its asset
    std::vector<Engine::Ref<Engine::Node>> Bones;
    std::vector<Engine::MaterialPtr> Materials;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("mesh", &SkinnedPart::Mesh);
        d.Field("bones", &SkinnedPart::Bones);
        d.Field("materials", &SkinnedPart::Materials);
    }
};

// Dresses figures whose parts hang on one skeleton: each model file holds a part as a child, with bones of its own that
// are found among the figure's by name.
class QelMeshRendererUtils
{
public:
    using Text = const std::string&;
    using Bones = std::vector<Engine::Ref<Engine::Node>>;
    using TexturePtr = std::shared_ptr<Engine::Texture>;
    using Callback = Engine::Delegate<void(SkinnedPart*)>;

    // Puts another part in the place of the one that is shown.
    static void UpdateSkeleton(const Engine::Node& model, const Bones& allBones, bool changeMaterial,
                               SkinnedPart* meshRenderer, Text targetPartName);
    // The same once the model is loaded. The second form keeps the material, paints it with a texture, and shows it.
    static void UpdateSkeleton(const Bones& allBones, bool changeMaterial, SkinnedPart* meshRenderer, Text modelName,
                               Text targetPartName, Engine::Action callback);
    static void UpdateSkeleton(const Bones& allBones, SkinnedPart* meshRenderer, Text modelName, Text targetPartName,
                               TexturePtr texture, Engine::Action callback);

    // Adds a part below a node, as it is in its model but for the texture.
    static void CreateSkeleton(const Bones& allBones, Engine::Node* parent, Text modelName, Text targetPartName,
                               TexturePtr texture, Callback callback);
};

}
