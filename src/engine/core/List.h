#pragma once
#include <algorithm>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

[[noreturn]] inline void PastTheEnd(size_t index, size_t size)
{
    throw std::out_of_range("index " + std::to_string(ptrdiff_t(index)) + " in a list of " + std::to_string(size));
}

// A vector whose index is checked, since lesson data chooses many of them.
template<class T>
class List : public std::vector<T> {
public:
    using std::vector<T>::vector;
    using Base = std::vector<T>;

    typename Base::reference operator[](size_t index)
    {
        if (index >= this->size())
            PastTheEnd(index, this->size());
        return Base::operator[](index);
    }
    typename Base::const_reference operator[](size_t index) const
    {
        if (index >= this->size())
            PastTheEnd(index, this->size());
        return Base::operator[](index);
    }

    template<class U>
    int IndexOf(const U& value) const // -1 when absent
    {
        const auto found = std::find(this->begin(), this->end(), value);
        return found == this->end() ? -1 : int(found - this->begin());
    }
    template<class U>
    bool Contains(const U& value) const
    {
        return IndexOf(value) >= 0;
    }
    template<class U>
    bool Remove(const U& value) // the first one only
    {
        const int index = IndexOf(value);
        if (index >= 0)
            this->erase(this->begin() + index);
        return index >= 0;
    }
};

// A map in the order in which its keys came first.
template<class K, class V>
class Map {
public:
    Map() = default;
    Map(std::initializer_list<std::pair<K, V>> values)
    {
        for (const auto& [key, value] : values)
            (*this)[key] = value;
    }

    V& operator[](const K& key)
    {
        const auto [found, added] = places.try_emplace(key, entries.size());
        if (added)
            entries.emplace_back(key, V());
        return entries[found->second].second;
    }
    V* Find(const K& key)
    {
        const auto found = places.find(key);
        return found == places.end() ? nullptr : &entries[found->second].second;
    }
    const V* Find(const K& key) const { return const_cast<Map*>(this)->Find(key); }
    const V& At(const K& key) const
    {
        if (const V* value = Find(key))
            return *value;
        throw std::out_of_range("no such key in the map");
    }
    V ValueOr(const K& key, V otherwise = V()) const
    {
        const V* value = Find(key);
        return value ? *value : std::move(otherwise);
    }
    bool Contains(const K& key) const { return places.contains(key); }
    bool Remove(const K& key)
    {
        const auto found = places.find(key);
        if (found == places.end())
            return false;
        std::vector<std::pair<K, V>> kept;
        for (size_t i = 0; i < entries.size(); ++i) {
            if (i != found->second)
                kept.push_back(std::move(entries[i]));
        }
        Clear();
        for (auto& [key, value] : kept)
            (*this)[key] = std::move(value);
        return true;
    }
    void Clear()
    {
        entries.clear();
        places.clear();
    }

    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    std::vector<std::pair<K, V>> entries;
    std::unordered_map<K, size_t> places;
};

}
