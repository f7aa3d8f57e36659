#include "game/esc/ComponentPool.h"

#include <sanitizer/asan_interface.h>

#include <cassert>

namespace {
constexpr size_t ComponentsPerBlock = 64;
}

void Component::free() { _pool->Free(*this); }

void* ComponentPool::Allocate(size_t size) {
    assert((_size == 0 || _size == size) && "two kinds share a type id");
    _size = size;
    if (_free.empty()) {
        std::byte* block = _blocks.emplace_back(new std::byte[size * ComponentsPerBlock]).get();
        for (size_t i = ComponentsPerBlock; i-- > 0;) _free.push_back(block + i * size);
    }
    void* memory = _free.back();
    _free.pop_back();
    ASAN_UNPOISON_MEMORY_REGION(memory, size);
    return memory;
}

void ComponentPool::Adopt(Component& component) {
    component._pool = this;
    retain();
}

void ComponentPool::Free(Component& component) {
    void* memory = dynamic_cast<void*>(&component);
    component.~Component();
    ASAN_POISON_MEMORY_REGION(memory, _size);
    _free.push_back(memory);
    release();
}

void ComponentPool::List(Component& component) {
    // Otherwise the lists of types that nobody walks would grow forever.
    if (_holes > _listed.size() / 2) CloseHoles();
    component._place = static_cast<int>(_listed.size());
    _listed.push_back(&component);
}

void ComponentPool::Unlist(Component& component) {
    if (component._place < 0) return;
    _listed[component._place] = nullptr;
    component._place = -1;
    ++_holes;
}

Component* ComponentPool::First() const {
    for (Component* component : _listed) {
        if (component) return component;
    }
    return nullptr;
}

void ComponentPool::CloseHoles() {
    if (_holes == 0 || _walks > 0) return;
    std::erase(_listed, nullptr);
    for (size_t i = 0; i < _listed.size(); ++i) _listed[i]->_place = static_cast<int>(i);
    _holes = 0;
}
