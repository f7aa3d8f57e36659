// Pools of nodes that are needed often and briefly: bullets, effects, numbers.
#pragma once

#include <algorithm>
#include <map>

#include "engine/Find.h"
#include "engine/Node.h"

namespace NodePools {

template <class T = Node>
class Pool {
public:
    using CreateFunc = std::function<std::shared_ptr<T>()>;

    Pool() = default;
    explicit Pool(CreateFunc make) : _create(std::move(make)) {}

    void addCreateFunc(CreateFunc make) { _create = std::move(make); }
    // A new node; null without a create function.
    std::shared_ptr<T> create() const { return _create ? _create() : nullptr; }

    // A pooled node, as it was put, or else a new one.
    std::shared_ptr<T> get() {
        if (_nodes.empty()) return create();
        auto node = std::move(_nodes.back());
        _nodes.pop_back();
        return node;
    }

    // Removes the node from its parent, which ends its actions, and holds it. Putting it twice is harmless.
    void put(std::shared_ptr<T> node) {
        if (!node) return;
        node->removeFromParent();
        if (std::find(_nodes.begin(), _nodes.end(), node) == _nodes.end()) _nodes.push_back(std::move(node));
    }
    void put(T& node) { put(std::static_pointer_cast<T>(node.shared_from_this())); }

    size_t size() const { return _nodes.size(); }
    void removeAll() { _nodes.clear(); }

private:
    CreateFunc _create;
    std::vector<std::shared_ptr<T>> _nodes;
};

// A pool for each key.
template <class Key, class T = Node>
class Pools {
public:
    using CreateFunc = std::function<std::shared_ptr<T>(const Key&)>;

    // Null until the key has been put.
    Pool<T>* get(const Key& key) { return findIn(_pools, key); }

    // The key's pool, made if need be; `make` becomes its create function and is handed the key.
    Pool<T>& put(const Key& key, CreateFunc make = {}) {
        Pool<T>& pool = _pools[key];
        if (make) pool.addCreateFunc([key, make = std::move(make)] { return make(key); });
        return pool;
    }

    // Empties every pool; the pools and their create functions stay.
    void removeAll() {
        for (auto& [key, pool] : _pools) pool.removeAll();
    }

private:
    std::map<Key, Pool<T>> _pools;
};

} // namespace NodePools
