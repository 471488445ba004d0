/*
 * Keeps pairs of key and value in a vector, in the order in which the keys were first added,
 * behind an interface like that of std::map. A search walks the entries from the front, so
 * operator[], at and erase by key take longer as it grows. Iterators give out the key unprotected:
 * changing it could make two entries alike.
 */
#pragma once
#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

/// A map that keeps the order in which its keys came, as stored records need it. Made for some hundred entries, not for thousands.
template <class K, class V>
class Dictionary : std::vector<std::pair<K, V>> {
    using Entries = std::vector<std::pair<K, V>>;

public:
    using key_type = K;
    using mapped_type = V;
    using typename Entries::value_type, typename Entries::iterator, typename Entries::const_iterator;
    using Entries::begin, Entries::end, Entries::size, Entries::empty, Entries::clear;

    Dictionary() = default;
    // Of equal keys the last value stays, at the place of the first.
    Dictionary(std::initializer_list<value_type> entries) { for (const auto& [key, value] : entries) (*this)[key] = value; }

    iterator find(const auto& key) { return std::find_if(begin(), end(), [&](const auto& entry) { return entry.first == key; }); }
    const_iterator find(const auto& key) const { return std::find_if(begin(), end(), [&](const auto& entry) { return entry.first == key; }); }
    bool contains(const auto& key) const { return find(key) != end(); }
    // The reference holds only until another key is added, which may move the entries.
    V& operator[](const K& key) {
        const auto found = find(key);
        return found == end() ? Entries::emplace_back(key, V()).second : found->second;
    }
    const V& at(const auto& key) const {
        const auto found = find(key);
        if (found == end()) throw std::out_of_range("no such key");
        return found->second;
    }
    iterator erase(const_iterator entry) { return Entries::erase(entry); }
    bool erase(const K& key) {
        const auto found = find(key);
        return found != end() && (Entries::erase(found), true);
    }
    // Order counts: the same entries in another order are not equal.
    friend bool operator==(const Dictionary& a, const Dictionary& b) { return static_cast<const Entries&>(a) == static_cast<const Entries&>(b); }
};
