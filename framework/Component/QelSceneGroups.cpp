#include "framework/Component/QelSceneGroups.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/text/Font.h"
#include "framework/Component/QelConfigDocument.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

namespace {

using Type = QelGroup::DataType;

bool IsNumber(const Engine::Value& value)
{
    return value.Is<int>() || value.Is<double>();
}

std::optional<QelGroup> ToVector(const std::string& name, const Engine::Value& value)
{
    const auto* numbers = value.Find<Engine::ValueList>();
    if (!numbers || numbers->size() != 3 || !std::all_of(numbers->begin(), numbers->end(), &IsNumber))
        return std::nullopt;
    const Engine::Vec3 vector{value[0].ToFloat(), value[1].ToFloat(), value[2].ToFloat()};
    return QelGroup(Type::Vector3, name, vector, {});
}

// The text keeps what was named.
std::optional<QelGroup> ToThing(const std::string& name, const Engine::Value& value)
{
    const std::pair<const char*, Type> kinds[] = {
        {"Sprite", Type::Sprite}, {"Font", Type::Font}, {"GamObject", Type::GamObject}};
    const auto* members = value.Find<Engine::ValueMap>();
    for (const auto& [kind, type] : kinds) {
        const auto* text = members && members->Count() == 1 ? value[kind].Find<std::string>() : nullptr;
        if (!text)
            continue;
        QelGroup group(type, name, {}, {});
        group.SetStrValue(*text);
        if (type == Type::Font)
            group.SetFont(QelGroup::FontPtr(QelGroup::FontPtr(), &Engine::Font::Instance()));
        return group;
    }
    return std::nullopt;
}

std::optional<QelGroup> ToGroup(const std::string& name, const Engine::Value& value)
{
    if (value.Is<double>())
        return QelGroup(Type::Float, name, value.ToFloat(), {});
    auto group = ToVector(name, value);
    if (!group)
        group = ToThing(name, value);
    if (!group)
        group = QelConfigDocument::ToGroup(name, value);
    if (group && group->Type() == Type::Int)
        group->SetFloat(float(group->Int())); // 2 may stand for 2.0
    return group;
}

}

void QelSceneGroups::Read(const Engine::Value& settings, QelGroupDictionary& groups, Engine::Object* owner)
{
    const auto* members = settings.Find<Engine::ValueMap>();
    if (!members)
        return;
    for (const auto& [key, value] : *members) {
        auto group = ToGroup(key, value);
        if (!group) {
            QelDebug::LogW0("the scene's settings: " + key + " is " + value.Describe());
            continue;
        }
        const std::string sprite = group->Type() == Type::Sprite ? group->StrValue() : "";
        groups[key] = std::move(*group);
        if (!sprite.empty())
            Engine::Atlases::RequestSprite(sprite, {owner, [&groups, key = key](const Engine::SpritePtr& picture) {
                                                        if (QelGroup* waiting = groups.Find(key))
                                                            waiting->SetSprite(picture);
                                                    }});
    }
}

Engine::Node* QelSceneGroups::NodeOf(const QelGroup& group)
{
    if (group.GamObject() || group.Type() != Type::GamObject || group.StrValue().empty())
        return group.GamObject();
    return Engine::Scene::Find(group.StrValue());
}

}
