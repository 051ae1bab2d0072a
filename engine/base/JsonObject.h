#pragma once

#include <nlohmann/json.hpp>
#include <unordered_map>

namespace Engine {

// The members of an object in the order of the text. The library's own map compares each new name with all before,
// which takes hours where there are a million.
template <class Key, class T, class Less, class Allocator>
class JsonObject : public nlohmann::ordered_map<Key, T, Less, Allocator>
{
    using Plain = nlohmann::ordered_map<Key, T, Less, Allocator>;

public:
    using Plain::Plain;

    T& operator[](const Key& name)
    {
        constexpr std::size_t Few = 32;
        if (this->size() < Few)
            return Plain::operator[](name);
        for (std::size_t i = mPlaces.size(); i < this->size(); ++i)
            mPlaces.emplace(this->data()[i].first, i);
        const auto [place, isNew] = mPlaces.try_emplace(name, this->size());
        if (isNew)
            Plain::Container::emplace_back(name, T());
        return this->data()[place->second].second;
    }

private:
    std::unordered_map<Key, std::size_t> mPlaces; // once there are many
};

}
