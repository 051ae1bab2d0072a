/*
 * Holds a named value of one of several types; the DataType given to the constructor decides how
 * the data is read and which field receives it.
 */
#include "framework/Model/QelGroup.h"

#include "engine/scene/Node.h"

#include <stdexcept>

namespace Qel {

namespace {

// None for anything else.
template <class T>
T Pick(const Engine::Value& data)
{
    // Data of another type gives a default T, so a font, sprite or node may be empty without an
    // error.
    const T* value = data.Find<T>();
    return value ? *value : T();
}

}

QelGroup::QelGroup(DataType type, std::string name, const Engine::Value& data, std::string tooltip)
    : m_Name(std::move(name)), m_Tooltip(std::move(tooltip)), m_Type(type)
{
    switch (type) {
    case DataType::String:
        // A text is required, whereas fonts, sprites and nodes may be missing.
        if (data.IsNone())
            throw std::invalid_argument("the value " + m_Name + " has no text");
        mStrValue = data.ToText();
        break;
    case DataType::Font:
        mFontValue = Pick<FontPtr>(data);
        break;
    case DataType::Sprite:
        mSpriteValue = Pick<SpritePtr>(data);
        break;
    case DataType::Int:
        mIntValue = data.As<int>();
        break;
    case DataType::Bool:
        mBoolValue = data.As<bool>();
        break;
    case DataType::Vector3:
        mVec3Value = data.As<Engine::Vec3>();
        break;
    case DataType::Float:
        mFloatValue = data.As<float>();
        break;
    case DataType::GamObject:
        SetGamObject(Pick<Engine::Node*>(data));
        break;
    }
}

// Starts from a fresh group, so numbers, vectors and objects of the old type fall away. Name,
// tooltip, text and status are carried over; the text isn't converted, so going from String to Int
// keeps it and leaves mIntValue as in a new group.
void QelGroup::SetType(DataType type)
{
    std::string text = std::move(mStrValue);
    QelGroup group;
    group.m_Name = std::move(m_Name);
    group.m_Tooltip = std::move(m_Tooltip);
    group.m_Type = type;
    group.mStrValue = std::move(text);
    // Has to be copied before the assignment below overwrites this object.
    group.mDataStatus = mDataStatus;
    *this = std::move(group);
}

void QelGroup::SetGamObject(Engine::Node* node)
{
    mGameObjcet = node;
}

}
