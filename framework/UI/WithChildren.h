#pragma once

#include "engine/input/Button.h"
#include "engine/scene/Node.h"
#include "kit/Form.h"

#include <string_view>
#include <typeinfo>

namespace Qel {

template <class... T>
class News;

// Says in the log what a layout lacks, and answers a hidden node to stand in for it.
Engine::Node* MissingChild(Engine::Node* root, std::string_view path, const std::type_info& wanted);

// For classes whose other half is a layout: forms, list cells, entry buttons. They take their children by path once,
// and say which method a click runs.
//
//     mTextTime = Child<Text>("CommonDialog/Content/Txt_Num");
//     mBtnGold = OnClick("CommonDialog/Content/BtnGold", &QelGameReviveForm::OnGoldClick);
//
// They hear of changes as long as somebody can see them:
//
//     Listen(PropChanged, &QelCurrencyCell::OnProp);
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

    // Call it once, when this is made. It is heard while this is switched on, by a form while it is open; what happened
    // in between is shown when it comes up again. Whoever doesn't care what has changed takes nothing.
    template <class... T, class C, class... P>
    void Listen(const News<T...>& news, void (C::*method)(P...))
    {
        const auto target = static_cast<C*>(this);
        Listen(news, [target, method](P... data) { (target->*method)(data...); });
    }
    template <class... T, class F>
    requires(std::is_invocable_v<F, const T&...> || std::is_invocable_v<F>) void Listen(const News<T...>& news,
                                                                                        F action)
    {
        news.Add({this, [this, action](const T&... data) {
                      if (!IsListening())
                          return;
                      if constexpr (std::is_invocable_v<F>)
                          action();
                      else
                          action(data...);
                  }});
    }

    virtual bool IsListening() const
    {
        if constexpr (std::is_base_of_v<Kit::Form, Base>)
            return this->IsOpen();
        else
            return this->IsLive();
    }
};

}
