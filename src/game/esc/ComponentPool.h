// The components of one type: their storage, in blocks that never move, and the list of those that the systems walk.
#pragma once

#include <cstddef>
#include <iterator>
#include <memory>
#include <vector>

#include "game/esc/Component.h"

// Lives as long as the entity manager or any of its components.
class ComponentPool : public Counted {
public:
    // `size` is the same at every call.
    void* Allocate(size_t size);
    void Adopt(Component& component);
    void Free(Component& component);

    void List(Component& component);
    void Unlist(Component& component);
    size_t Count() const { return _listed.size() - _holes; }
    Component* First() const;

private:
    template <class>
    friend class ComponentWalk;

    void CloseHoles();

    size_t _size = 0;
    std::vector<std::unique_ptr<std::byte[]>> _blocks;
    std::vector<void*> _free;
    // In the order added. Unlisting leaves a hole, which is closed only while nobody walks.
    std::vector<Component*> _listed;
    size_t _holes = 0;
    int _walks = 0;
};

// A range over the listed components of a type, disabled ones included. The loop may add and remove anything: it skips
// new components, and those removed before their turn.
template <class T>
class ComponentWalk {
public:
    class Iterator {
    public:
        Iterator(const std::vector<Component*>& listed, size_t end) : _listed(listed), _end(end) { skipHoles(); }
        T& operator*() const { return static_cast<T&>(*_listed[_index]); }
        void operator++() {
            ++_index;
            skipHoles();
        }
        bool operator!=(std::default_sentinel_t) const { return _index < _end; }

    private:
        void skipHoles() {
            while (_index < _end && !_listed[_index]) ++_index;
        }

        const std::vector<Component*>& _listed;
        size_t _end;
        size_t _index = 0;
    };

    explicit ComponentWalk(ComponentPool& pool) : _pool(&pool) {
        pool.CloseHoles();
        ++pool._walks;
    }
    ComponentWalk(const ComponentWalk&) = delete;
    ComponentWalk& operator=(const ComponentWalk&) = delete;
    ~ComponentWalk() { --_pool->_walks; }

    Iterator begin() const { return {_pool->_listed, _pool->_listed.size()}; }
    std::default_sentinel_t end() const { return {}; }
    size_t size() const { return _pool->Count(); }
    bool empty() const { return size() == 0; }

private:
    Ref<ComponentPool> _pool;
};
