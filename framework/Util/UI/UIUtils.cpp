/*
 * Greys out graphics, swaps their materials and textures, sets the drawing order of particles,
 * cuts photographs out of the screen and measures texts. Materials and textures are requested from
 * SharedAssets through OutputMaterial and OutputTexture, and the callbacks made here change
 * something only when the asset has arrived. A photograph of a node goes through
 * GetScreenCoordinates and then takes the same path as one of a rectangle.
 */
#include "framework/Util/UI/UIUtils.h"

#include "engine/base/Strings.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/motion/Particles.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "engine/text/Text.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/UI/SharedAssets.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelFileUtils.h"

#include <algorithm>

namespace Qel {

// --- Grey

namespace {

// One for all, so that a screen full of things that can't be bought is still drawn in few calls.
const Engine::MaterialPtr& GrayMaterial()
{
    static const auto material = std::make_shared<Engine::Material>("GrayImage", "Gray");
    return material;
}

}

void UIUtils::SetGray(Engine::Node* root, bool gray)
{
    for (Engine::Image* image : root->GetAllInChildren<Engine::Image>(true))
        SetGray(image, gray);
    for (Engine::Text* text : root->GetAllInChildren<Engine::Text>(true))
        SetGray(text, gray); // captions have an outline in the colour of their button
}

void UIUtils::SetGray(Engine::Graphic* graphic, bool gray)
{
    if (gray)
        ReplaceImageMaterial(graphic);
    else
        graphic->SetMaterial(nullptr);
}

void UIUtils::ReplaceImageMaterial(Engine::Graphic* graphic)
{
    graphic->SetMaterial(GrayMaterial());
}

// --- Materials and textures

void UIUtils::OutputMaterial(Text materialPath, MaterialCallback callBack, bool isOther)
{
    SharedAssets::Request<Engine::Material>(QelAssetUtility::GetMaterialAsset(materialPath, isOther), callBack);
}

void UIUtils::OutputTexture(Text textureName, TextureCallback callBack)
{
    SharedAssets::Request<Engine::Texture>(QelAssetUtility::GetTextureAsset(textureName, "Texture"), callBack);
}

void UIUtils::ReplaceMaterial(Engine::Graphic* renderer, Text materialPath)
{
    // The lambda holds only a raw pointer, so the renderer is also named as the owner of the
    // callback. Without a material it keeps the one it has.
    OutputMaterial(materialPath, {renderer, [renderer](const Engine::MaterialPtr& material) {
                                      if (material)
                                          renderer->SetMaterial(material);
                                  }});
}

namespace {

void ReplaceTexture(const Engine::MaterialPtr& material, const std::string& textureName, const char* slot)
{
    // The lambda holds the material itself, not just its address, so the material lives at least
    // until the callback is dropped.
    UIUtils::OutputTexture(textureName,
                           {material.get(), [material, slot](const std::shared_ptr<Engine::Texture>& texture) {
                                if (texture)
                                    material->SetTexture(slot, texture);
                            }});
}

}

void UIUtils::ReplaceMaterialTexture(Engine::MaterialPtr material, Text textureName)
{
    ReplaceTexture(material, textureName, "_MainTex");
}

void UIUtils::ReplaceMaterialTexture(Engine::Graphic* renderer, Text textureName)
{
    if (renderer->GetMaterial())
        ReplaceMaterialTexture(renderer->GetMaterial(), textureName);
}

void UIUtils::ReplaceMaterialEmissionTexture(Engine::MaterialPtr material, Text textureName)
{
    ReplaceTexture(material, textureName, "_EmissionMap");
}

void UIUtils::ReplaceMaterialEmissionTexture(Engine::MaterialPtr material, std::shared_ptr<Engine::Texture> main,
                                             std::shared_ptr<Engine::Texture> emission)
{
    // The main texture is set in any case, while a missing emission texture leaves that slot as it
    // was.
    material->SetTexture("_MainTex", std::move(main));
    if (emission)
        material->SetTexture("_EmissionMap", std::move(emission));
}

// --- Effects

void UIUtils::SetParticleOrder(Engine::Node* target, int order, int zOrder)
{
    for (Engine::Particles* particles : target->GetAllInChildren<Engine::Particles>(true))
        particles->SetSortingOrder(order + zOrder);
}

void UIUtils::SetParticleOrder(Engine::Node* node, Engine::Node* target, int zOrder)
{
    // The canvas is looked up from `node`, but the particles are those below `target`. With a
    // canvas at 200 and a zOrder of 5 they get 205; without a canvas they get 5.
    const auto* canvas = node->GetInParents<Engine::Canvas>();
    SetParticleOrder(target, canvas ? canvas->SortingOrder() : 0, zOrder);
}

// --- Photographs

std::shared_ptr<Engine::Texture> UIUtils::CaptureQelScreenShot(const Engine::Rect& rect, Text name)
{
    Engine::Renderer* renderer = Engine::Renderer::Current();
    if (!renderer)
        return nullptr;
    const Engine::Vec2 size = Engine::Screen::Size();
    const Engine::Picture screen = renderer->Capture(int(size.x), int(size.y));
    // The rectangle counts from the bottom, the rows of the picture from the top, so the upper
    // edge is turned round. On a screen 1920 high, a rectangle with its top at 600 and a height of
    // 400 starts at row 1320 and ends before row 1720.
    const int left = std::clamp(int(rect.x), 0, screen.width - 1);
    const int top = std::clamp(int(size.y - rect.Top()), 0, screen.height - 1);
    // Since left and top stop one short of the screen's size, at least one pixel remains. That
    // keeps the upper limits from falling below 1, which std::clamp requires, and the copy inside
    // the screen.
    Engine::Picture picture(std::clamp(int(rect.width), 1, screen.width - left),
                            std::clamp(int(rect.height), 1, screen.height - top));
    for (int y = 0; y < picture.height; ++y)
        std::copy_n(screen.At(left, top + y), picture.width * 4, picture.At(0, y));
    // Has to happen before the return, which moves the picture into the texture.
    if (!name.empty()) {
        const std::string path = QelFileUtils::GetReadWritePath("CacheImage") + name + ".png";
        picture.SavePng(path);
        QelDebug::LogD("Took a screenshot of an image: " + path);
    }
    return Engine::Texture::FromPicture(std::move(picture));
}

std::shared_ptr<Engine::Texture> UIUtils::CaptureQelScreenShot(const Engine::Node* node, Text name)
{
    return CaptureQelScreenShot(GetScreenCoordinates(node), name);
}

Engine::Rect UIUtils::GetScreenCoordinates(const Engine::Node* node)
{
    const Engine::Rect world = node->WorldRect();
    // Only the corner is converted; width and height are taken from the world rectangle unchanged.
    const Engine::Vec2 corner = Engine::Screen::FromWorld({world.x, world.y});
    return {corner.x, corner.y, world.width, world.height};
}

// --- Measures

float UIUtils::GetTextWidth(Engine::Text* text, bool isSplit)
{
    if (!text)
        return 0;
    float width = 0;
    std::string_view rest = text->GetText();
    // Without a line break, find gives npos and the whole text remains. When isSplit is false, the
    // advances of all lines add up to one width.
    if (isSplit)
        rest = rest.substr(0, rest.find('\n'));
    while (!rest.empty())
        width += text->GlyphAdvance(Engine::NextCharacter(rest));
    return width;
}

float UIUtils::GetHeightScale()
{
    // A height of 2400 gives 1.25, while 1280 would give about 0.67 and is raised to 1.
    return std::max(Engine::Screen::Size().y / 1920, 1.0f);
}

void UIUtils::Init()
{
    SharedAssets::Clear();
    ForgetRequests();
}

}
