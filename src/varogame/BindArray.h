// An observable list, shown by table views and followed by links. Positions count from 1. Changes are reported only
// after eventEnabled(true).
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "engine/Signal.h"

enum class ContainerChangeType { Push, Remove, Clear, Modify, Sort };

// Valid while the listener runs.
template <class T>
struct ArrayChange {
    ContainerChangeType getType() const { return type; }
    int getIndex() const { return index; }
    // For Push and Modify only.
    const T& getNewValue() const { return *newValue; }
    // For Remove and Modify only.
    const T& getOldValue() const { return *oldValue; }

    ContainerChangeType type;
    int index = 0;
    const T* newValue = nullptr;
    const T* oldValue = nullptr;
};

template <class T>
class BindArray {
public:
    using Change = ArrayChange<T>;

    BindArray() = default;
    explicit BindArray(std::vector<T> items) { _state->items = std::move(items); }
    // Listeners stay with the list they were bound to; only the elements are copied.
    BindArray(const BindArray& other) : BindArray(other.items()) { _state->enabled = other._state->enabled; }
    BindArray& operator=(const BindArray& other) {
        assign(other.items());
        return *this;
    }

    void eventEnabled(bool enabled = true) { _state->enabled = enabled; }
    [[nodiscard]] Connection bind(std::function<void(const Change&)> listener) const {
        return _state->changed.connect(std::move(listener));
    }

    int length() const { return static_cast<int>(items().size()); }
    bool isEmpty() const { return items().empty(); }
    bool has(int index) const { return index >= 1 && index <= length(); }
    // `index` must be one that the list has.
    const T& at(int index) const { return _state->items[index - 1]; }
    T& at(int index) { return _state->items[index - 1]; }
    const std::vector<T>& items() const { return _state->items; }
    auto begin() const { return items().begin(); }
    auto end() const { return items().end(); }
    // The elements for a view, which may outlive the list.
    std::shared_ptr<const std::vector<T>> share() const { return {_state, &_state->items}; }

    // 0 when there is none.
    int indexOf(const T& value) const {
        return findIndex([&](const T& item) { return item == value; });
    }
    template <class Test>
    int findIndex(Test matches) const {
        const auto found = std::find_if(begin(), end(), matches);
        return found == end() ? 0 : static_cast<int>(found - begin()) + 1;
    }

    void push(T value) { insert(std::move(value), length() + 1); }
    void insert(T value, int index) {
        index = std::clamp(index, 1, length() + 1);
        _state->items.insert(begin() + index - 1, value);
        tell({ContainerChangeType::Push, index, &value});
    }
    bool modify(T value, int index) {
        if (!has(index)) return false;
        const T old = std::move(at(index));
        at(index) = value;
        tell({ContainerChangeType::Modify, index, &value, &old});
        return true;
    }
    bool remove(const T& value) { return removeAt(indexOf(value)); }
    bool removeAt(int index) {
        if (!has(index)) return false;
        const T old = std::move(at(index));
        _state->items.erase(begin() + index - 1);
        tell({ContainerChangeType::Remove, index, nullptr, &old});
        return true;
    }
    void clear() {
        _state->items.clear();
        tell({ContainerChangeType::Clear});
    }
    // A Clear, then a Push for each element.
    void assign(std::vector<T> values) {
        clear();
        for (T& value : values) push(std::move(value));
    }
    // Equal elements keep their order.
    template <class Before>
    void sort(Before before) {
        std::stable_sort(_state->items.begin(), _state->items.end(), before);
        tell({ContainerChangeType::Sort});
    }

private:
    struct State {
        std::vector<T> items;
        bool enabled = false;
        Signal<const Change&> changed;
    };

    void tell(const Change& change) {
        const auto state = _state; // a listener may destroy the list
        if (state->enabled) state->changed.emit(change);
    }

    std::shared_ptr<State> _state = std::make_shared<State>();
};
