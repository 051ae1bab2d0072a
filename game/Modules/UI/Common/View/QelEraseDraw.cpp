/*
 * Blurs a sprite once and puts the result in its place. ReLoad swaps in an empty texture of the
 * same size and hooks Paint to the next drawing. Paint unhooks itself, shrinks the source, blurs
 * it in rounds and enlarges it into that texture. mSource is held from the one to the other.
 */
#include "game/Modules/UI/Common/View/QelEraseDraw.h"

#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/TexturePass.h"
#include "engine/scene/Node.h"

#include <algorithm>

using Engine::Texture;
using Engine::TexturePass;
using Engine::Vec4;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelEraseDraw> sRegistered("QelEraseDraw");

// values[0]: the part of the source; values[1].xy: the way from one sample to the next.
TexturePass& sBlur = *new TexturePass(R"(
    vec2 place = values[0].xy + at * values[0].zw, step = values[1].xy;
    vec4 sum = Source0(place) * 0.4026;
    sum += (Source0(place + step) + Source0(place - step)) * 0.2442;
    return sum + (Source0(place + step * 2.0) + Source0(place - step * 2.0)) * 0.0545;)");

const Engine::Renderer::PaintedAhead sPaintedAhead([] { sBlur.Run(*Texture::Empty(1, 1), {}); });

}

void QelEraseDraw::ReLoad()
{
    auto* image = GetNode()->Get<Engine::Image>();
    if (!image || !image->GetSprite() || !image->GetSprite()->texture)
        return;
    mSource = image->GetSprite();
    mBlurred = Texture::Empty(std::max(int(mSource->pixels.width), 1), std::max(int(mSource->pixels.height), 1));
    image->SetSprite(Engine::Sprite::Whole(mBlurred));
    // Removed first, so that Paint isn't hooked twice.
    Engine::Renderer::BeforeDrawing().Remove({this, &QelEraseDraw::Paint});
    Engine::Renderer::BeforeDrawing().Add(this, &QelEraseDraw::Paint);
}

void QelEraseDraw::OnDestroyed()
{
    // Else drawing could call into a component that is gone.
    Engine::Renderer::BeforeDrawing().Remove({this, &QelEraseDraw::Paint});
}

void QelEraseDraw::Paint(float)
{
    Engine::Renderer::BeforeDrawing().Remove({this, &QelEraseDraw::Paint});
    if (!mSource->texture->GraphicsName())
        Texture::UploadAll();

    const int divisor = std::max(downSample, 1);
    const int width = std::max(mBlurred->Width() / divisor, 1), height = std::max(mBlurred->Height() / divisor, 1);
    const auto small = Texture::Empty(width, height), other = Texture::Empty(width, height);
    const auto copy = [](const Texture& from, Texture& to, const Engine::Rect& part, Engine::Vec2 step) {
        const TexturePass::Source source[] = {{from.GraphicsName(), from.Layer()}};
        const Vec4 values[] = {{part.x, part.y, part.width, part.height}, {step.x, step.y, 0, 0}};
        sBlur.Run(to, source, values);
    };
    const Engine::Rect whole{0, 0, 1, 1};
    // The five weights of the blur add up to 1, so with a step of zero it is a plain scaled copy.
    // It reads the sprite's own part, which may be a piece of a larger texture.
    copy(*mSource->texture, *small, mSource->texture->Part(mSource->pixels), {});
    for (int i = 0; i < iterations; ++i) {
        // With a spread of 0.6, three rounds step by 1, 1.6 and 2.2 pixels of the small picture.
        // Each goes along the height into other and along the width back into small, so the result
        // lies in small even after no round at all.
        const float size = blurSpread * float(i) + 1;
        copy(*small, *other, whole, {0, size / float(height)});
        copy(*other, *small, whole, {size / float(width), 0});
    }
    copy(*small, *mBlurred, whole, {});
    mSource.reset();
}

}
