#pragma once

#include "engine/base/Value.h"
#include "engine/scene/Component.h"

namespace Engine {
class Text;
}

namespace Qel {

// Words in the player's language: binds the text on its node to a key of the dictionary. In a layout the attribute
// `key` is all it takes.
//
//     <Text style="Title" key="GameForm.Title"/>
//     mTxt_Level->SetKey("Common_LvUnlock", level);
class QelUILocalization : public Engine::Component
{
public:
    const std::string& Key() const { return m_Key; }
    Engine::Text* Text(); // none when the node has none

    // Without arguments those of the last call stay. Without a key the first argument itself is shown.
    template <class... A>
    void SetKey(const std::string& key, const A&... arv)
    {
        SetKey(key, {Engine::Value(arv)...});
    }
    void SetKey(const std::string& key, std::initializer_list<Engine::Value> arv);

    void SetText();
    // New arguments for the same key.
    template <class... A>
    requires(sizeof...(A) > 0) void SetText(const A&... arv) { SetArguments({Engine::Value(arv)...}); }

    std::string GetString();

    void OnCreated() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Stored("key", &QelUILocalization::m_Key);
        d.Hidden("arguments", &QelUILocalization::m_Values);
    }

private:
    void SetArguments(std::initializer_list<Engine::Value> arv);

    std::string m_Key;
    std::vector<Engine::Value> m_Values;
    Engine::Ref<Engine::Text> m_Text;
};

}
