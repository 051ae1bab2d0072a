#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Ref.h"
#include "engine/draw/Texture.h"

#include <memory>
#include <string>

namespace Engine {

struct ShaderSource;

// How a graphic's pixels are painted: a shader by name (see Shaders.h) and its settings. Shared by all graphics that
// hold it; a change shows on all of them.
class Material : public Object
{
public:
    Material(std::string name, std::string shader);
    std::shared_ptr<Material> Copy() const;

    const std::string& Name() const { return mName; }
    const std::string& Shader() const { return mShader; }

    bool Has(const std::string& property) const { return mValues.Has(property) || mTextures.Has(property); }
    float GetFloat(const std::string& property) const { return mValues.Get(property).x; }
    int GetInt(const std::string& property) const { return int(mValues.Get(property).x); }
    Vec4 GetVector(const std::string& property) const { return mValues.Get(property); }
    Color GetColor(const std::string& property) const;
    std::shared_ptr<Texture> GetTexture(const std::string& property) const { return mTextures.Get(property); }

    void SetFloat(const std::string& property, float value) { SetVector(property, {value, 0, 0, 0}); }
    void SetInt(const std::string& property, int value) { SetFloat(property, float(value)); }
    void SetVector(const std::string& property, const Vec4& value);
    void SetColor(const std::string& property, const Color& color);
    void SetTexture(const std::string& property, std::shared_ptr<Texture> texture);

    // --- For the renderer
    // The setting "_Color", which every shader has: it is multiplied into the graphics' own colours.
    std::uint32_t Tint() const { return mTint; }
    // While the effect is off, its graphics are drawn in one call with those that have no material.
    bool IsPlain() const { return mIsPlain; }
    const ShaderSource& Source() const { return mSource; }
    const OrderedMap<std::string, Vec4>& Values() const { return mValues; }
    const OrderedMap<std::string, std::shared_ptr<Texture>>& Textures() const { return mTextures; }

private:
    std::string mName, mShader;
    const ShaderSource& mSource;
    std::uint32_t mTint = 0xFFFFFFFF;
    bool mIsPlain = false;
    OrderedMap<std::string, Vec4> mValues;
    OrderedMap<std::string, std::shared_ptr<Texture>> mTextures;
};
using MaterialPtr = std::shared_ptr<Material>;

}
