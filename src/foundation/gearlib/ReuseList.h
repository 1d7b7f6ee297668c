#pragma once
#include "engine/core/Shared.h"

#include <memory>
#include <mutex>
#include <stdexcept>
#include <vector>

namespace GearLib {

// An entry that waits in its pool while it is free.
class ReuseItem {
public:
    virtual ~ReuseItem() = default;
    bool IsFree() const { return _isFree; }
    virtual void OnInit() { _isFree = false; }
    virtual void OnRecycle() { _isFree = true; }

private:
    bool _isFree = true;
};

// Recycles entries instead of allocating new ones.
template<class T>
class ReuseList {
public:
    T& GetFreeItem()
    {
        size_t i = 0;
        while (i < _list.size() && !_list[i]->IsFree())
            ++i;
        if (i == _list.size()) {
            for (size_t more = _list.empty() ? 4 : _list.size(); more > 0; --more, ++_freeCount)
                _list.push_back(std::make_shared<T>());
        }
        --_freeCount;
        _list[i]->OnInit();
        return *_list[i];
    }

    size_t Count() const { return _list.size(); }
    // Shared: an entry that runs may be taken out of the list meanwhile.
    const engine::Shared<T>& operator[](size_t i) const { return _list.at(i); }

    void Recycle(const T& item)
    {
        for (const engine::Shared<T>& entry : _list) {
            if (entry.get() != &item || entry->IsFree())
                continue;
            const engine::Shared<T> kept = entry;
            kept->OnRecycle();
            ++_freeCount;
            return Shrink();
        }
    }
    void RemoveAt(size_t i)
    {
        if (i >= _list.size())
            return;
        _freeCount -= _list[i]->IsFree();
        _list.erase(_list.begin() + i);
    }

private:
    // Once three quarters are free, up to half of the entries go, the free ones at the end first.
    void Shrink()
    {
        const size_t count = _list.size();
        if (count * 0.75 > double(_freeCount) || count <= 4)
            return;
        for (size_t i = count, removed = 0; i-- > 0 && removed < count / 2;) {
            if (!_list[i]->IsFree())
                continue;
            RemoveAt(i);
            ++removed;
        }
    }

    std::vector<engine::Shared<T>> _list;
    size_t _freeCount = 0;
};

// First in, first out, from any thread.
template<class T>
class Queue {
public:
    void Enqueue(T item)
    {
        const std::lock_guard lock(mutex);
        items.push_back(std::move(item));
    }
    T Dequeue()
    {
        const std::lock_guard lock(mutex);
        if (front == items.size())
            throw std::runtime_error("队列已经空了");
        T item = std::move(items[front++]);
        if (front == items.size() || front > 100) {
            items.erase(items.begin(), items.begin() + front);
            front = 0;
        }
        return item;
    }
    size_t Count() const
    {
        const std::lock_guard lock(mutex);
        return items.size() - front;
    }

private:
    mutable std::mutex mutex;
    std::vector<T> items;
    size_t front = 0;
};

}
