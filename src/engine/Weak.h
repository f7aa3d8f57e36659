// A pointer to a node that somebody else owns: `if (_icon) _icon->setVisible(false);`.
#pragma once

#include <memory>

class Node;

// The part of `Weak` that needs no more than a forward declaration of the node's class.
class WeakNode {
public:
    // False once the node is freed, or as soon as it has been removed and has no owner left.
    explicit operator bool() const;

protected:
    WeakNode() = default;
    explicit WeakNode(const Node* node);

private:
    std::weak_ptr<const Node> _node;
};

// Unlike std::weak_ptr it can be made inside the node's constructor.
template <class T>
class Weak : public WeakNode {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* node) : WeakNode(node), _typed(node) {}
    template <class U>
    Weak(const std::shared_ptr<U>& node) : Weak(node.get()) {}
    template <class U>
    Weak(const Weak<U>& other) : Weak(other.get()) {}

    // Null when the node is gone.
    T* get() const { return *this ? _typed : nullptr; }
    T* operator->() const { return _typed; }
    T& operator*() const { return *_typed; }
    bool operator==(const T* other) const { return get() == other; }
    void reset() { *this = {}; }

private:
    T* _typed = nullptr;
};
