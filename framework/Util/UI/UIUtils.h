#pragma once

#include "framework/Util/UI/OwnedSprites.h"
#include "framework/Util/UI/SharedSprites.h"

namespace Engine {
class Node;
class Text;
}

namespace Qel {

// Everything that screens do to pictures: choosing them at run time (the two bases), greying them out, laying effects
// above them, and taking photographs of them.
class UIUtils : public OwnedSprites, public SharedSprites
{
public:
    using Text = const std::string&;
    using Callback = OwnedSprites::Callback;

    // --- "Not now": all images and texts below a node, hidden ones too, or a single one. Back to normal, they have no
    // material.
    static void SetGray(Engine::Node* root, bool gray);
    static void SetGray(Engine::Graphic* graphic, bool gray);
    static void ReplaceImageMaterial(Engine::Graphic* graphic); // by the grey one

    // --- Materials and textures by name, kept for the run
    using MaterialCallback = Engine::Delegate<void(const Engine::MaterialPtr&)>;
    using TextureCallback = Engine::Delegate<void(const std::shared_ptr<Engine::Texture>&)>;
    static void ReplaceMaterial(Engine::Graphic* renderer, Text materialPath);
    static void ReplaceMaterial(Text materialPath, MaterialCallback onSucceed)
    {
        OutputMaterial(materialPath, std::move(onSucceed));
    }
    static void OutputMaterial(Text materialPath, MaterialCallback callBack, bool isOther = false);
    static void OutputTexture(Text textureName, TextureCallback callBack);
    // Everything that is painted with the material changes.
    static void ReplaceMaterialTexture(Engine::MaterialPtr material, Text textureName);
    static void ReplaceMaterialTexture(Engine::Graphic* renderer, Text textureName);
    static void ReplaceMaterialEmissionTexture(Engine::MaterialPtr material, Text textureName);
    static void ReplaceMaterialEmissionTexture(Engine::MaterialPtr material, std::shared_ptr<Engine::Texture> main,
                                               std::shared_ptr<Engine::Texture> emission);

    // --- Effects on the board: above what lies at `order`
    static void SetParticleOrder(Engine::Node* target, int order, int zOrder);
    // Above the canvas that `node` lies in.
    static void SetParticleOrder(Engine::Node* node, Engine::Node* target, int zOrder);

    // --- Photographs of the screen, whose rectangle counts from its lower left corner. With a name they are also
    // written to CacheImage/<name>.png in the player's folder. They show what is drawn last, so take them at the end of
    // a frame.
    static std::shared_ptr<Engine::Texture> CaptureQelScreenShot(const Engine::Rect& rect, Text name = {});
    static std::shared_ptr<Engine::Texture> CaptureQelScreenShot(const Engine::Node* node, Text name = {});
    static std::shared_ptr<Engine::Texture> CaptureCamera(const Engine::Node*, const Engine::Rect& rect, Text name)
    {
        return CaptureQelScreenShot(rect, name); // one view serves all cameras
    }
    static Engine::Rect GetScreenCoordinates(const Engine::Node* node);

    // --- Measures
    static float GetTextWidth(Engine::Text* text, bool isSplit = false); // isSplit: of the first line
    static float GetHeightScale();

    // Forgets all that was loaded for the run.
    static void Init();
    static void CleanCache() { Init(); }
};

}
