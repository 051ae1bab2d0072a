#pragma once

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace Qel {

// A list inside a stored record. It is an object there, with the elements in its member "list".
template <class T>
class QelSerializableList
{
public:
    QelSerializableList() = default;
    QelSerializableList(std::vector<T> elements) : list(std::move(elements)) {}

    void Reserve(int capacity) { list.reserve(std::size_t(capacity)); }
    int Count() const { return int(list.size()); }
    bool IsReadOnly() const { return false; }

    T& operator[](int index) { return list[Checked(index, Count())]; }
    const T& operator[](int index) const { return list[Checked(index, Count())]; }
    auto begin() { return list.begin(); }
    auto end() { return list.end(); }
    auto begin() const { return list.begin(); }
    auto end() const { return list.end(); }

    void Add(T element) { list.push_back(std::move(element)); }
    void Insert(int index, T element) { list.insert(At(index, Count() + 1), std::move(element)); }
    void Clear() { list.clear(); }
    bool Remove(const T& element) // the first such element; false when there is none
    {
        const int index = IndexOf(element);
        if (index >= 0)
            RemoveAt(index);
        return index >= 0;
    }
    void RemoveAt(int index) { list.erase(At(index, Count())); }
    void RemoveRange(int index, int count)
    {
        const auto first = At(index, Count() + 1);
        list.erase(first, first + std::ptrdiff_t(Checked(count, Count() - index + 1)));
    }

    int IndexOf(const T& element) const // -1 when there is none
    {
        const auto place = std::find(list.begin(), list.end(), element);
        return place == list.end() ? -1 : int(place - list.begin());
    }
    bool Contains(const T& element) const { return IndexOf(element) >= 0; }
    // Over what `target` holds from `index` on, which must have room for all.
    void CopyTo(std::vector<T>& target, int index) const
    {
        Checked(index + Count(), int(target.size()) + 1);
        std::copy(list.begin(), list.end(), target.begin() + std::ptrdiff_t(Checked(index, int(target.size()) + 1)));
    }

    static void Describe(auto& d)
    {
        d.Property("Count", &QelSerializableList::Count);
        d.Property("IsReadOnly", &QelSerializableList::IsReadOnly);
        d.Stored("list", &QelSerializableList::list);
    }

private:
    static std::size_t Checked(int index, int count)
    {
        if (index < 0 || index >= count)
            throw std::out_of_range("the list has no place " + std::to_string(index));
        return std::size_t(index);
    }
    auto At(int index, int count) { return list.begin() + std::ptrdiff_t(Checked(index, count)); }

    std::vector<T> list;
};

}
