#include "engine/draw/Material.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Shaders.h"

namespace Engine {

Material::Material(std::string name, std::string shader)
    : mName(std::move(name)), mShader(std::move(shader)), mSource(FindShader(mShader))
{
    for (const ShaderSetting& setting : mSource.settings)
        mValues[std::string(setting.name)] = setting.value;
    mIsPlain = !mSource.strength.empty();
}

std::shared_ptr<Material> Material::Copy() const
{
    auto copy = std::make_shared<Material>(mName, mShader);
    copy->mTint = mTint;
    copy->mIsPlain = mIsPlain;
    copy->mValues = mValues;
    copy->mTextures = mTextures;
    return copy;
}

Color Material::GetColor(const std::string& property) const
{
    const Vec4 value = GetVector(property);
    return {value.x, value.y, value.z, value.w};
}

void Material::SetVector(const std::string& property, const Vec4& value)
{
    Vec4& stored = mValues[property];
    if (stored == value)
        return;
    stored = value;
    if (property == "_Color") {
        mTint = Packed({value.x, value.y, value.z, value.w});
        DrawList::MarkAllChanged();
    }
    if (property == mSource.strength && std::exchange(mIsPlain, value.x == 0) != mIsPlain)
        DrawList::MarkBatchesChanged();
    DrawList::MarkPictureChanged();
}

void Material::SetColor(const std::string& property, const Color& color)
{
    SetVector(property, {color.r, color.g, color.b, color.a});
}

void Material::SetTexture(const std::string& property, std::shared_ptr<Texture> texture)
{
    mTextures[property] = std::move(texture);
    DrawList::MarkPictureChanged();
}

}
