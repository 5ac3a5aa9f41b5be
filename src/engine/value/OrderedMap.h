#pragma once
#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/value/KeyedHash.h"

namespace engine {

// NOLINTBEGIN(readability-identifier-naming): named like std::map

/// A map that is walked in the order in which its keys were first added; a replaced value keeps its place.
/// Reads like std::map, and also by place: `for (size_t i = 0; i < map.size();)` may erase_at(i) on its way.
/// Adding and erasing move entries, so iterators and references into the map end there.
template <class K, class V>
class OrderedMap {
public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<K, V>; ///< never change the key through an iterator
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;
    /// What a look-up takes: text keys are found without making a std::string.
    using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> list) {
        entries.reserve(list.size());
        for (const value_type& entry : list) insert_or_assign(entry.first, entry.second);
    }

    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    value_type& entry_at(size_t place) { return entries[place]; }
    const value_type& entry_at(size_t place) const { return entries[place]; }

    bool contains(const Key& key) const { return PlaceOf(key) != NOWHERE; }
    iterator find(const Key& key) { return begin() + Found(key); }
    const_iterator find(const Key& key) const { return begin() + Found(key); }

    /// Adds a default value when the key is new.
    V& operator[](const Key& key) { return try_emplace(K(key)).first->second; }

    /// Leaves an existing value alone; the second result tells whether the key was new.
    template <class... Args>
    std::pair<iterator, bool> try_emplace(K key, Args&&... args) {
        if (size_t place = PlaceOf(key); place != NOWHERE) return {begin() + ptrdiff_t(place), false};
        Append(std::move(key), std::forward<Args>(args)...);
        return {end() - 1, true};
    }
    std::pair<iterator, bool> insert_or_assign(K key, V value) {
        if (size_t place = PlaceOf(key); place != NOWHERE) {
            entries[place].second = std::move(value);
            return {begin() + ptrdiff_t(place), false};
        }
        Append(std::move(key), std::move(value));
        return {end() - 1, true};
    }

    size_t erase(const Key& key) {
        size_t place = PlaceOf(key);
        if (place == NOWHERE) return 0;
        erase_at(place);
        return 1;
    }
    iterator erase(const_iterator position) {
        ptrdiff_t place = position - entries.cbegin();
        erase_at(size_t(place));
        return begin() + place;
    }
    void erase_at(size_t place) {
        entries.erase(begin() + ptrdiff_t(place));
        Reindex();
    }
    void clear() {
        entries.clear();
        index.clear();
    }
    void reserve(size_t count) { entries.reserve(count); }

    template <class Condition>
    friend size_t erase_if(OrderedMap& map, Condition condition) {
        size_t count = std::erase_if(map.entries, condition);
        if (count > 0) map.Reindex();
        return count;
    }

    /// The same keys with the same values, in whatever order.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) {
        if (a.size() != b.size()) return false;
        for (const auto& [key, value] : a) {
            auto other = b.find(key);
            if (other == b.end() || !(other->second == value)) return false;
        }
        return true;
    }

private:
    static constexpr size_t NOWHERE = size_t(-1);
    static constexpr size_t MAX_UNINDEXED = 16; ///< up to here walking the entries is quicker than hashing
    static constexpr bool HASHABLE = std::is_default_constructible_v<std::hash<Key>>;

    size_t Found(const Key& key) const {
        size_t place = PlaceOf(key);
        return place == NOWHERE ? size() : place;
    }

    size_t PlaceOf(const Key& key) const {
        if constexpr (HASHABLE) {
            if (!index.empty()) {
                size_t slot = SlotOf(key);
                while (index[slot] != 0 && !(entries[index[slot] - 1].first == key)) slot = Next(slot);
                return size_t(index[slot]) - 1;
            }
        }
        for (size_t place = 0; place < entries.size(); ++place)
            if (entries[place].first == key) return place;
        return NOWHERE;
    }

    size_t SlotOf(const Key& key) const {
        if constexpr (std::is_same_v<Key, std::string_view>) {
            return size_t(KeyedHash(key)) & (index.size() - 1);
        } else {
            const size_t number = std::hash<Key>{}(key);
            return size_t(KeyedHash({reinterpret_cast<const char*>(&number), sizeof number})) & (index.size() - 1);
        }
    }
    size_t Next(size_t slot) const { return (slot + 1) & (index.size() - 1); }

    template <class... Args>
    void Append(K&& key, Args&&... args) {
        entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(std::move(key)),
                             std::forward_as_tuple(std::forward<Args>(args)...));
        if constexpr (HASHABLE) {
            if (entries.size() <= MAX_UNINDEXED) return;
            if (entries.size() * 2 > index.size()) return Reindex();
            AddToIndex(entries.size() - 1);
        }
    }
    void Reindex() {
        if constexpr (HASHABLE) {
            size_t slots = 0;
            if (entries.size() > MAX_UNINDEXED)
                for (slots = 64; slots < entries.size() * 3;) slots *= 2;
            index.assign(slots, 0);
            for (size_t place = 0; slots != 0 && place < entries.size(); ++place) AddToIndex(place);
        }
    }
    void AddToIndex(size_t place) {
        size_t slot = SlotOf(entries[place].first);
        while (index[slot] != 0) slot = Next(slot);
        index[slot] = uint32_t(place) + 1;
    }

    std::vector<value_type> entries;
    std::vector<uint32_t> index; ///< open addressing: place + 1, 0 for a free slot; empty for a small map
};

// NOLINTEND(readability-identifier-naming)

} // namespace engine
