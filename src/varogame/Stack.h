// A stack whose entries can also be looked through and reordered.
// Positions count from 1 at the bottom. A position without an entry gives T{}, so T is usually a pointer.
// Nothing that runs uses it: `G_ViewManager` stacks the pages, `Popup` the dialogs.
#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

template <class T>
class Stack {
public:
    void push(T item) { _items.push_back(std::move(item)); }
    T pop() { return removeAt(size()); }
    T top() const { return isEmpty() ? T{} : _items.back(); }
    bool isEmpty() const { return _items.empty(); }
    int size() const { return static_cast<int>(_items.size()); }
    void clear() { _items.clear(); }
    const std::vector<T>& getTable() const { return _items; }

    T removeAt(int index) {
        if (index < 1 || index > size()) return T{};
        T item = std::move(_items[index - 1]);
        _items.erase(_items.begin() + index - 1);
        return item;
    }

    // Moves that entry to the top, the others keeping their order, and returns it.
    T toTop(int index) {
        if (index < 1 || index > size()) return T{};
        std::rotate(_items.begin() + index - 1, _items.begin() + index, _items.end());
        return top();
    }

    // Removes every entry above that position and returns them, the uppermost first.
    std::vector<T> popToStackIndex(int index) {
        std::vector<T> removed;
        while (size() > std::max(index, 0)) removed.push_back(pop());
        return removed;
    }

    // For stacks of nodes, which are named after their class: the position of the uppermost of that name, or 0.
    int indexOfLayer(std::string_view name) const {
        int index = size();
        while (index > 0 && !(_items[index - 1] && _items[index - 1]->name() == name)) --index;
        return index;
    }
    bool isExistenceLayer(std::string_view name) const { return indexOfLayer(name) > 0; }
    T getLayer(std::string_view name) const {
        const int index = indexOfLayer(name);
        return index > 0 ? _items[index - 1] : T{};
    }

private:
    std::vector<T> _items;
};
