#pragma once

#include "engine/input/Button.h"
#include "engine/scene/Node.h"

#include <string_view>
#include <typeinfo>

namespace Qel {

// Says in the log what a layout lacks, and answers a hidden node to stand in for it.
Engine::Node* MissingChild(Engine::Node* root, std::string_view path, const std::type_info& wanted);

// For classes whose other half is a layout: forms, list cells, entry buttons. They take their children by path once,
// and say which method a click runs.
//
//     mTextTime = Child<Text>("CommonDialog/Content/Txt_Num");
//     mBtnGold = OnClick("CommonDialog/Content/BtnGold", &QelGameReviveForm::OnGoldClick);
//
// A child that isn't there is an error that names form and path; the rest of the screen still works. Ask
// GetNode()->Find() for what a layout may leave out.
template <class Base>
class WithChildren : public Base
{
protected:
    template <class T = Engine::Node>
    T* Child(std::string_view path) const
    {
        Engine::Node* node = this->GetNode()->Find(path);
        if constexpr (std::is_same_v<T, Engine::Node>) {
            return node ? node : MissingChild(this->GetNode(), path, typeid(T));
        } else {
            T* child = node ? node->template Get<T>() : nullptr;
            return child ? child : MissingChild(this->GetNode(), path, typeid(T))->template Add<T>();
        }
    }

    template <class C>
    Engine::Button* OnClick(std::string_view path, void (C::*method)())
    {
        Engine::Button* button = Child<Engine::Button>(path);
        button->onClick.Add(static_cast<C*>(this), method);
        return button;
    }
    template <class F>
    requires std::is_invocable_v<F> Engine::Button* OnClick(std::string_view path, F action)
    {
        Engine::Button* button = Child<Engine::Button>(path);
        button->onClick.Add(this, std::move(action));
        return button;
    }
};

}
