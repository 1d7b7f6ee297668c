#pragma once
#include <algorithm>
#include <list>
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
    typename Base::reference front() { return (*this)[0]; }
    typename Base::const_reference front() const { return (*this)[0]; }
    typename Base::reference back() { return (*this)[this->size() - 1]; }
    typename Base::const_reference back() const { return (*this)[this->size() - 1]; }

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

// A map in the order in which its keys came first. References to its values hold while others come and go.
template<class K, class V>
class Map {
public:
    Map() = default;
    Map(std::initializer_list<std::pair<K, V>> values) { Add(values); }
    Map(const Map& other) { Add(other); }
    Map(Map&&) = default;
    Map& operator=(Map other)
    {
        entries.swap(other.entries);
        places.swap(other.places);
        return *this;
    }

    V& operator[](const K& key)
    {
        const auto [found, added] = places.try_emplace(key);
        if (added)
            found->second = entries.emplace(entries.end(), key, V());
        return found->second->second;
    }
    V* Find(const K& key)
    {
        const auto found = places.find(key);
        return found == places.end() ? nullptr : &found->second->second;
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
        Entries removed; // its end may use the map
        removed.splice(removed.end(), entries, found->second);
        places.erase(found);
        return true;
    }
    void Clear() { *this = {}; }

    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    using Entries = std::list<std::pair<K, V>>;

    void Add(const auto& values)
    {
        for (const auto& [key, value] : values)
            (*this)[key] = value;
    }

    Entries entries;
    std::unordered_map<K, typename Entries::iterator> places;
};

}
