// Keeps nodes that left the screen, so that they can be reused for things of the same kind. In the fight state it keeps
// nothing: `put` removes the node, and `get` returns null.
//
// T has an `Id id`, which names its kind, a `Record` to start from, `reuse(const Record&)` and `unuse()`.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "app/manager/GameManager.h"

namespace classic {

template <class T>
class NodePool {
public:
    using Id = typename T::Id;
    using Record = typename T::Record;

    // With `hold` the pool owns the node; otherwise its parent still does, and the pool only remembers it.
    void put(const std::shared_ptr<T>& node, bool hold = false) {
        if (!node) return;
        if (isFight()) {
            node->stopAllActions();
            return node->removeFromParent();
        }
        node->unuse();
        _nodes[node->id].push_back({node, hold ? node : nullptr});
    }

    // The node that was put last; null if there is none left.
    std::shared_ptr<T> get(const Record& record) {
        const auto found = _nodes.find(record.id);
        if (isFight() || found == _nodes.end()) return nullptr;
        while (!found->second.empty()) {
            const std::shared_ptr<T> node = found->second.back().node.lock();
            found->second.pop_back();
            if (!node) continue; // it was destroyed with its parent
            node->reuse(record);
            return node;
        }
        return nullptr;
    }

    size_t size(const Id& id) const {
        const auto found = _nodes.find(id);
        return found == _nodes.end() ? 0 : found->second.size();
    }
    void clear() { _nodes.clear(); }

private:
    struct Entry {
        std::weak_ptr<T> node;
        std::shared_ptr<T> held;
    };

    static bool isFight() { return GameManager::getGameState() == GAME_STATE_FIGHT; }

    std::map<Id, std::vector<Entry>> _nodes;
};

} // namespace classic
