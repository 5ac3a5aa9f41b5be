#pragma once
#include <algorithm>
#include <list>

namespace game {

/// A list in ascending order; equal values stay in the order in which they came.
template <class T>
class OrderedLinkedList {
public:
    void Add(T value) {
        const auto place = std::find_if(list.begin(), list.end(), [&](const T& at) { return value < at; });
        list.insert(place, std::move(value));
    }
    bool Contains(const T& value) const { return std::find(list.begin(), list.end(), value) != list.end(); }
    void Clear() { list.clear(); }

    auto begin() const { return list.begin(); }
    auto end() const { return list.end(); }

private:
    std::list<T> list;
};

} // namespace game
