#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Ref.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Value;
class Type;
class RecordType;
template <class T>
const Type& TypeOf();
template <class T>
const RecordType& RecordTypeOf();

enum class TypeKind : std::uint8_t
{
    Bool,
    Int8,
    UInt8,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Float,
    Double,
    Text,
    Enum,
    Vec2,
    Vec3,
    Vec4,
    Rect,
    Edges,
    Color,
    Record,
    List,      // std::vector
    Map,       // OrderedMap
    Optional,  // std::optional, std::unique_ptr, std::shared_ptr: nothing or one value
    Reference, // Ref<T>
    Value,
    Other,
};

// How many fractions a place, a rectangle or a colour is made of; 0 for all other kinds.
int FloatCount(TypeKind kind);

// What is known about a C++ type at run time: enough to copy, compare, store and parse its values by name. JSON, layout
// attributes, clips and cloning all work from it, so that a record or component lists its members only once.
class Type
{
public:
    TypeKind kind = TypeKind::Other;
    std::size_t size = 0;
    std::span<const EnumName> names; // of an enumeration

    void* (*make)() = nullptr;
    void (*drop)(void*) = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;

    const RecordType& (*record)() = nullptr;

    // Lists, maps and optional values: of what, and how to walk and fill them.
    const Type& (*element)() = nullptr;
    std::size_t (*count)(const void*) = nullptr;
    void* (*at)(void*, std::size_t) = nullptr;
    void* (*append)(void*) = nullptr; // a new element at the end, or the one value
    void (*clear)(void*) = nullptr;
    std::string (*keyAt)(const void*, std::size_t) = nullptr;
    void* (*insert)(void*, const std::string& key) = nullptr; // null where the key can't be read

    Object* (*target)(const void*) = nullptr;
    void (*setTarget)(void*, Object*) = nullptr; // none where the object is of another class

    // Of a class with a static `bool Parse(std::string_view text, T& value)`.
    bool (*parse)(std::string_view, void*) = nullptr;
};

enum class MemberRole : std::uint8_t
{
    Property, // read and written by functions; left out of the plain mapping
    Field,    // a public field
    Stored,   // a private field that is stored all the same
    Hidden,   // known by name, never stored
};

class Member
{
public:
    std::string name;
    MemberRole role = MemberRole::Field;
    const Type& (*type)() = nullptr;
    bool isInherited = false;

    // Fields are read and written where they are.
    void* Field(void* object) const { return static_cast<char*>(object) + mOffset; }
    const void* Field(const void* object) const { return static_cast<const char*>(object) + mOffset; }
    bool IsField() const { return !mAccess; }

    // These serve fields and properties alike; `value` points to a value of the member's type.
    void Read(const void* object, void* value) const;
    bool Write(void* object, const void* value) const; // false for a property without setter
    void Copy(void* to, const void* from) const;

private:
    friend class RecordType;
    template <class T>
    friend class Describer;

    // How a property is reached.
    class Access
    {
    public:
        virtual ~Access() = default;
        virtual void Read(const void* object, void* value) const = 0;
        virtual bool Write(void* object, const void* value) const = 0;
        virtual bool Copy(void* to, const void* from) const = 0;
    };

    std::ptrdiff_t mOffset = 0;      // of the field, or of the class that declares the property
    const Access* mAccess = nullptr; // lives as long as the program, like all that is known about types
};

// A method that clips and the phone's side call by name, with one text.
struct NamedMethod
{
    std::string name;
    std::ptrdiff_t offset = 0; // of the class that declares it
    std::function<void(void* object, const std::string& text)> call;

    void operator()(void* object, const std::string& text) const { call(static_cast<char*>(object) + offset, text); }
};

// The members of one class, those of its base first, each group in the order of declaration.
class RecordType
{
public:
    const std::vector<Member>& Members() const { return mMembers; }
    const Member* Find(std::string_view name) const;
    const NamedMethod* FindMethod(std::string_view name) const;

private:
    template <class T>
    friend class Describer;

    void Add(std::string_view name, MemberRole role, const Type& (*type)(), std::ptrdiff_t offset,
             const Member::Access* access);
    void AddInherited(const RecordType& base, std::ptrdiff_t shift);

    std::vector<Member> mMembers;
    std::vector<NamedMethod> mMethods;
};

// Collects the members of T. A class is described by a static function, mostly written by MEMBERS; a derived class that
// adds nothing inherits it.
//
//     struct QelRewardData
//     {
//         int pid = 0, count = 0, Id = 0;
//         MEMBERS(QelRewardData, pid, count, Id)
//     };
//
//     static void Describe(auto& d)
//     {
//         d.Base<Graphic>();
//         d.Property("fill", &Image::FillAmount, &Image::SetFillAmount);
//         d.Stored("mSprite", &Image::mSprite);
//         d.Method("OnAnimationEnd", &Image::OnAnimationEnd);
//     }
template <class T>
class Describer
{
public:
    explicit Describer(RecordType& type) : mType(type) {}

    template <class B>
    void Base()
    {
        mType.AddInherited(RecordTypeOf<B>(), reinterpret_cast<char*>(static_cast<B*>(reinterpret_cast<T*>(4096))) -
                                                  reinterpret_cast<char*>(4096));
    }

    template <class C, class V>
    void Field(std::string_view name, V C::*field)
    {
        Add(name, field, MemberRole::Field);
    }
    template <class C, class V>
    void Stored(std::string_view name, V C::*field)
    {
        Add(name, field, MemberRole::Stored);
    }
    template <class C, class V>
    void Hidden(std::string_view name, V C::*field)
    {
        Add(name, field, MemberRole::Hidden);
    }

    template <class C, class G, class D, class S>
    void Property(std::string_view name, G (C::*get)() const, void (D::*set)(S))
    {
        AddProperty<std::decay_t<G>>(name, get, set);
    }
    template <class C, class G>
    void Property(std::string_view name, G (C::*get)() const)
    {
        AddProperty<std::decay_t<G>>(name, get, nullptr);
    }

    // With a text or without.
    template <class C, class R, class... A>
    void Method(std::string_view name, R (C::*method)(A...))
    {
        mType.mMethods.push_back({std::string(name), 0, [method](void* object, const std::string& text) {
                                      if constexpr (sizeof...(A) == 0)
                                          (static_cast<T*>(object)->*method)();
                                      else
                                          (static_cast<T*>(object)->*method)(text);
                                  }});
    }

private:
    template <class C, class V>
    void Add(std::string_view name, V C::*field, MemberRole role)
    {
        // The distance of the field from the start of a T; the address only has to be plausible, nothing is read.
        T* const probe = reinterpret_cast<T*>(4096);
        mType.Add(name, role, &TypeOf<V>, reinterpret_cast<char*>(&(probe->*field)) - reinterpret_cast<char*>(probe),
                  nullptr);
    }

    template <class V, class G, class S>
    void AddProperty(std::string_view name, G get, S set)
    {
        struct Pair final : Member::Access
        {
            Pair(G g, S s) : get(g), set(s) {}
            void Read(const void* object, void* value) const override
            {
                *static_cast<V*>(value) = (static_cast<const T*>(object)->*get)();
            }
            bool Write(void* object, const void* value) const override
            {
                if constexpr (!std::is_same_v<S, std::nullptr_t>)
                    (static_cast<T*>(object)->*set)(*static_cast<const V*>(value));
                return !std::is_same_v<S, std::nullptr_t>;
            }
            bool Copy(void* to, const void* from) const override
            {
                if constexpr (!std::is_same_v<S, std::nullptr_t>)
                    (static_cast<T*>(to)->*set)((static_cast<const T*>(from)->*get)());
                return !std::is_same_v<S, std::nullptr_t>;
            }
            G get;
            S set;
        };
        mType.Add(name, MemberRole::Property, &TypeOf<V>, 0, new Pair(get, set));
    }

    RecordType& mType;
};

#define LUMARA_FIELD(type, member) describer.Field(#member, &type::member);
#define MEMBERS(type, ...)                                                                                             \
    static void Describe(auto& describer)                                                                              \
    {                                                                                                                  \
        LUMARA_FOR_EACH(LUMARA_FIELD, type, __VA_ARGS__)                                                               \
    }
#define MEMBERS_AND_BASE(type, base, ...)                                                                              \
    static void Describe(auto& describer)                                                                              \
    {                                                                                                                  \
        describer.template Base<base>();                                                                               \
        LUMARA_FOR_EACH(LUMARA_FIELD, type, __VA_ARGS__)                                                               \
    }

// True when all stored members are equal, in depth.
bool AreEqual(const Type& type, const void* a, const void* b);
template <class T>
bool AreEqual(const T& a, const T& b)
{
    return AreEqual(TypeOf<T>(), &a, &b);
}

// Reads a value as layouts and clips write it: "12.5", "true", "-20 40", "#FF7A59", "coral", an enumeration's member.
// False where the text has no such meaning.
bool ParseText(const Type& type, std::string_view text, void* value);

// Colours that texts can name, set up once from the palette.
void DefineColor(std::string_view name, Color color);

// ---------------------------------------------------------------------------------------------------------------------

template <class T>
constexpr TypeKind PlainKind = TypeKind::Other;
template <>
inline constexpr TypeKind PlainKind<bool> = TypeKind::Bool;
template <>
inline constexpr TypeKind PlainKind<std::int8_t> = TypeKind::Int8;
template <>
inline constexpr TypeKind PlainKind<std::uint8_t> = TypeKind::UInt8;
template <>
inline constexpr TypeKind PlainKind<std::int16_t> = TypeKind::Int16;
template <>
inline constexpr TypeKind PlainKind<std::uint16_t> = TypeKind::UInt16;
template <>
inline constexpr TypeKind PlainKind<std::int32_t> = TypeKind::Int32;
template <>
inline constexpr TypeKind PlainKind<std::uint32_t> = TypeKind::UInt32;
template <>
inline constexpr TypeKind PlainKind<std::int64_t> = TypeKind::Int64;
template <>
inline constexpr TypeKind PlainKind<std::uint64_t> = TypeKind::UInt64;
template <>
inline constexpr TypeKind PlainKind<float> = TypeKind::Float;
template <>
inline constexpr TypeKind PlainKind<double> = TypeKind::Double;
template <>
inline constexpr TypeKind PlainKind<std::string> = TypeKind::Text;
template <>
inline constexpr TypeKind PlainKind<Vec2> = TypeKind::Vec2;
template <>
inline constexpr TypeKind PlainKind<Vec3> = TypeKind::Vec3;
template <>
inline constexpr TypeKind PlainKind<Vec4> = TypeKind::Vec4;
template <>
inline constexpr TypeKind PlainKind<Rect> = TypeKind::Rect;
template <>
inline constexpr TypeKind PlainKind<Edges> = TypeKind::Edges;
template <>
inline constexpr TypeKind PlainKind<Color> = TypeKind::Color;
template <>
inline constexpr TypeKind PlainKind<Value> = TypeKind::Value;

// How a container is walked and filled; one specialisation a kind of container.
template <class T>
struct Container
{
    static void Fill(Type&) {}
};

template <class E>
struct Container<std::vector<E>>
{
    using V = std::vector<E>;
    static void Fill(Type& type)
    {
        type.kind = TypeKind::List;
        type.element = &TypeOf<E>;
        type.count = [](const void* v) { return static_cast<const V*>(v)->size(); };
        type.at = [](void* v, std::size_t i) -> void* { return &(*static_cast<V*>(v))[i]; };
        type.append = [](void* v) -> void* { return &static_cast<V*>(v)->emplace_back(); };
        type.clear = [](void* v) { static_cast<V*>(v)->clear(); };
    }
};

template <>
struct Container<std::vector<bool>>
{
    static void Fill(Type&) = delete; // its elements have no address: use std::vector<std::uint8_t>
};

bool ReadKey(const std::string& text, std::int64_t& key);

template <class K, class E>
struct Container<OrderedMap<K, E>>
{
    using V = OrderedMap<K, E>;
    static void Fill(Type& type)
    {
        type.kind = TypeKind::Map;
        type.element = &TypeOf<E>;
        type.count = [](const void* v) { return static_cast<const V*>(v)->Count(); };
        type.at = [](void* v, std::size_t i) -> void* {
            return &(static_cast<V*>(v)->begin() + std::ptrdiff_t(i))->second;
        };
        type.clear = [](void* v) { static_cast<V*>(v)->Clear(); };
        type.keyAt = [](const void* v, std::size_t i) {
            const K& key = (static_cast<const V*>(v)->begin() + std::ptrdiff_t(i))->first;
            if constexpr (std::is_same_v<K, std::string>)
                return key;
            else
                return std::to_string(std::int64_t(key));
        };
        type.insert = [](void* v, const std::string& text) -> void* {
            if constexpr (std::is_same_v<K, std::string>) {
                return &(*static_cast<V*>(v))[text];
            } else {
                std::int64_t key = 0;
                return ReadKey(text, key) ? &(*static_cast<V*>(v))[K(key)] : nullptr;
            }
        };
    }
};

template <class P, class E>
struct PointerContainer
{
    static void Fill(Type& type)
    {
        // Shared things that nobody could make anew (sprites, materials) are only copied.
        if constexpr (!std::is_const_v<E> && std::is_default_constructible_v<E>)
            FillValue(type);
    }
    static void FillValue(Type& type)
    {
        type.kind = TypeKind::Optional;
        type.element = &TypeOf<E>;
        type.count = [](const void* v) { return std::size_t(bool(*static_cast<const P*>(v))); };
        type.at = [](void* v, std::size_t) -> void* { return &**static_cast<P*>(v); };
        type.append = [](void* v) -> void* {
            P& pointer = *static_cast<P*>(v);
            if constexpr (std::is_same_v<P, std::optional<E>>)
                pointer.emplace();
            else
                pointer = P(new E());
            return &*pointer;
        };
        type.clear = [](void* v) { static_cast<P*>(v)->reset(); };
    }
};
template <class E>
struct Container<std::optional<E>> : PointerContainer<std::optional<E>, E>
{
};
template <class E>
struct Container<std::unique_ptr<E>> : PointerContainer<std::unique_ptr<E>, E>
{
};
template <class E>
struct Container<std::shared_ptr<E>> : PointerContainer<std::shared_ptr<E>, E>
{
};

template <class E>
struct Container<Ref<E>>
{
    static void Fill(Type& type)
    {
        type.kind = TypeKind::Reference;
        type.target = [](const void* v) -> Object* { return static_cast<const Ref<E>*>(v)->Get(); };
        type.setTarget = [](void* v, Object* object) { *static_cast<Ref<E>*>(v) = dynamic_cast<E*>(object); };
    }
};

template <class T>
const Type& TypeOf()
{
    static const Type type = [] {
        Type t;
        t.kind = PlainKind<T>;
        t.size = sizeof(T);
        if constexpr (std::is_default_constructible_v<T> && std::is_destructible_v<T>) {
            t.make = []() -> void* { return new T(); };
            t.drop = [](void* value) { delete static_cast<T*>(value); };
        }
        if constexpr (std::is_copy_assignable_v<T>)
            t.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
        if constexpr (std::is_enum_v<T>) {
            t.kind = TypeKind::Enum;
            t.names = NamesOf<T>();
        } else if constexpr (requires(Describer<T> & d) { T::Describe(d); }) {
            t.kind = TypeKind::Record;
            t.record = &RecordTypeOf<T>;
        } else {
            Container<T>::Fill(t);
        }
        if constexpr (requires(T & value) { T::Parse(std::string_view(), value); })
            t.parse = [](std::string_view text, void* value) { return T::Parse(text, *static_cast<T*>(value)); };
        return t;
    }();
    return type;
}

template <class T>
const RecordType& RecordTypeOf()
{
    static const RecordType* const type = [] {
        auto* result = new RecordType;
        Describer<T> describer(*result);
        T::Describe(describer);
        return result;
    }();
    return *type;
}

// The common ones are worked out once, not in every source file.
extern template const Type& TypeOf<bool>();
extern template const Type& TypeOf<std::int32_t>();
extern template const Type& TypeOf<std::int64_t>();
extern template const Type& TypeOf<float>();
extern template const Type& TypeOf<double>();
extern template const Type& TypeOf<std::string>();
extern template const Type& TypeOf<Vec2>();
extern template const Type& TypeOf<Color>();
extern template const Type& TypeOf<std::vector<std::int32_t>>();

}
