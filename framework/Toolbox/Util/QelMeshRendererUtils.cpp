/*
 * Dresses a figure with parts taken from model assets. The forms that name a model go through
 * WithModel, which loads it, runs their work on it and then unloads it. The swap itself is done by
 * the UpdateSkeleton that gets a loaded model: it finds the part by name, takes over its mesh and
 * ties it to the figure's own bones. Callbacks run last, and not at all when the loading or a step
 * before them fails.
 */
#include "framework/Toolbox/Util/QelMeshRendererUtils.h"

#include "engine/base/Log.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelAssetUtility.h"
#include "kit/Resources.h"

namespace Qel {

using Engine::Node;

namespace {

const Engine::RegisteredComponent<SkinnedPart> sRegistered("SkinnedPart");

// Nothing happens when the owner is gone by then.
void WithModel(Engine::Object* owner, const std::string& name, std::function<void(const Node& model)> apply)
{
    const auto onLoaded = [apply = std::move(apply)](const Kit::LoadedAsset& loaded) {
        if (!loaded.IsOk())
            return Engine::LogError("error = " + loaded.message);
        // An exception, such as that of FindPart, must not leave this handler, or the Unload below
        // would be skipped. As the model is given back right after apply returns, apply has to
        // take what it needs at once and keep no reference to the node.
        try {
            apply(*loaded.asset.As<const Node*>());
        } catch (const std::exception& problem) {
            Engine::LogError("error = " + loaded.path + ": " + problem.what());
        }
        QelGameEntryBase::Resource->Unload(loaded.path, loaded.type);
    };
    QelGameEntryBase::Resource->Load(QelAssetUtility::GetModelAsset(name), Kit::AssetType::Template, {owner, onLoaded});
}

const SkinnedPart& FindPart(const Node& model, const std::string& name)
{
    // A missing child and a child without a SkinnedPart end in the same exception, so callers can
    // use the result without a check.
    const Node* child = model.Find(name);
    if (const auto* part = child ? child->Get<SkinnedPart>() : nullptr)
        return *part;
    throw std::runtime_error(model.Name() + " has no part " + name);
}

// Other parts may be painted with the same material, and stay as they are.
void Paint(SkinnedPart& part, std::shared_ptr<Engine::Texture> texture)
{
    if (part.Materials.empty() || !part.Materials[0])
        return;
    part.Materials[0] = part.Materials[0]->Copy();
    part.Materials[0]->SetTexture("_MainTex", std::move(texture));
}

}

void QelMeshRendererUtils::UpdateSkeleton(const Node& model, const Bones& allBones, bool changeMaterial,
                                          SkinnedPart* meshRenderer, Text targetPartName)
{
    // Throws before anything is changed, so the renderer keeps its old part when the name isn't
    // found.
    const SkinnedPart& part = FindPart(model, targetPartName);
    meshRenderer->Mesh = part.Mesh;
    meshRenderer->Bones.clear();
    // The outer loop runs over the part's bones, because their order has to stay that of the part
    // and not that of the skeleton. A part with hand and arm gets hand and arm, even if the figure
    // lists arm first.
    for (const Node* wanted : part.Bones) {
        for (Node* bone : allBones) {
            if (wanted && bone && bone->Name() == wanted->Name())
                meshRenderer->Bones.emplace_back(bone);
        }
    }
    if (changeMaterial)
        meshRenderer->Materials = part.Materials;
}

void QelMeshRendererUtils::UpdateSkeleton(const Bones& allBones, bool changeMaterial, SkinnedPart* meshRenderer,
                                          Text modelName, Text targetPartName, Engine::Action callback)
{
    // The model arrives later, so the lambda holds copies of the names and bones. The renderer is
    // only a pointer, but it is also the owner of the request.
    WithModel(meshRenderer, modelName, [=](const Node& model) {
        UpdateSkeleton(model, allBones, changeMaterial, meshRenderer, targetPartName);
        callback();
    });
}

void QelMeshRendererUtils::UpdateSkeleton(const Bones& allBones, SkinnedPart* meshRenderer, Text modelName,
                                          Text targetPartName, TexturePtr texture, Engine::Action callback)
{
    WithModel(meshRenderer, modelName, [=](const Node& model) {
        UpdateSkeleton(model, allBones, false, meshRenderer, targetPartName);
        Paint(*meshRenderer, texture);
        // The node is shown after the mesh and the texture are in place, so a hidden one never
        // appears with its former look.
        meshRenderer->GetNode()->SetActive(true);
        callback();
    });
}

void QelMeshRendererUtils::CreateSkeleton(const Bones& allBones, Node* parent, Text modelName, Text targetPartName,
                                          TexturePtr texture, Callback callback)
{
    WithModel(parent, modelName, [=](const Node& model) {
        // The clone still has the bones of the model file; UpdateSkeleton below replaces them with
        // the figure's. Its part can't be null, since FindPart only returns a node that has one.
        Node* copy = FindPart(model, targetPartName).GetNode()->Clone(parent);
        copy->SetLocalPosition({});
        copy->SetRotation({});
        auto* part = copy->Get<SkinnedPart>();
        UpdateSkeleton(model, allBones, true, part, targetPartName);
        Paint(*part, texture);
        callback(part);
    });
}

}
