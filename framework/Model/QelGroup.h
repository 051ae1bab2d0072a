#pragma once

#include "engine/base/Value.h"

namespace Engine {

class Font;
class Node;
class Sprite;

}

namespace Qel {

// A value with a name, of a kind that is chosen when it is set: what the scene's configuration and the remote one
// consist of.
class QelGroup
{
public:
    enum class DataType
    {
        String,
        Font,
        Sprite,
        Int,
        Bool,
        Vector3,
        Float,
        GamObject
    };
    using FontPtr = std::shared_ptr<const Engine::Font>;
    using SpritePtr = std::shared_ptr<const Engine::Sprite>;

    QelGroup() = default;
    // Takes from `data` what fits the type. A font, sprite or node of another kind is none; a missing text, number,
    // flag or vector throws.
    QelGroup(DataType type, std::string name, const Engine::Value& data, std::string tooltip);

    const std::string& Name() const { return m_Name; }
    void SetName(std::string name) { m_Name = std::move(name); }
    const std::string& Tooltip() const { return m_Tooltip; }
    void SetTooltip(std::string tooltip) { m_Tooltip = std::move(tooltip); }
    DataType Type() const { return m_Type; }
    void SetType(DataType type); // empties every value but the text

    const std::string& StrValue() const { return mStrValue; }
    void SetStrValue(std::string text) { mStrValue = std::move(text); }
    int Int() const { return mIntValue; }
    void SetInt(int number) { mIntValue = number; }
    bool Bool() const { return mBoolValue; }
    void SetBool(bool flag) { mBoolValue = flag; }
    float Float() const { return mFloatValue; }
    void SetFloat(float number) { mFloatValue = number; }
    Engine::Vec3 Vector3() const { return mVec3Value; }
    void SetVector3(Engine::Vec3 vector) { mVec3Value = vector; }
    const FontPtr& Font() const { return mFontValue; }
    void SetFont(FontPtr font) { mFontValue = std::move(font); }
    const SpritePtr& Sprite() const { return mSpriteValue; }
    void SetSprite(SpritePtr sprite) { mSpriteValue = std::move(sprite); }
    Engine::Node* GamObject() const { return mGameObjcet; }
    void SetGamObject(Engine::Node* node);

    int DataStatus() const { return mDataStatus; } // for whoever owns the group
    void SetDataStatus(int status) { mDataStatus = status; }

    static void Describe(auto& d)
    {
        d.Stored("m_Name", &QelGroup::m_Name);
        d.Stored("m_Type", &QelGroup::m_Type);
        d.Stored("m_Tooltip", &QelGroup::m_Tooltip);
        d.Stored("mStrValue", &QelGroup::mStrValue);
        d.Stored("mIntValue", &QelGroup::mIntValue);
        d.Stored("mBoolValue", &QelGroup::mBoolValue);
        d.Stored("mVec3Value", &QelGroup::mVec3Value);
        d.Stored("mFloatValue", &QelGroup::mFloatValue);
    }

private:
    std::string m_Name, m_Tooltip, mStrValue;
    DataType m_Type = DataType::String;
    int mIntValue = 0;
    float mFloatValue = 0;
    bool mBoolValue = false;
    Engine::Vec3 mVec3Value;
    FontPtr mFontValue;
    SpritePtr mSpriteValue;
    Engine::Ref<Engine::Node> mGameObjcet;
    int mDataStatus = 0;
};

}
