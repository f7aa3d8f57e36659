// Counted references to entities and components, for the game's one thread. A plain pointer or reference to either
// holds for the rest of the frame; whatever is kept longer, in a field or a callback, is kept as a Ref.
#pragma once

#include <concepts>
#include <cstddef>
#include <utility>

class Counted {
public:
    Counted() = default;
    Counted(const Counted&) = delete;
    Counted& operator=(const Counted&) = delete;

    void retain() { ++_references; }
    void release() {
        if (--_references == 0) free();
    }

protected:
    virtual ~Counted() = default;
    virtual void free() { delete this; }

private:
    int _references = 0;
};

// Keeps its object readable and writable. A removed component that is kept this way reports itself disabled. T may be
// incomplete where a Ref is only declared, copied or dropped.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(U* object) : _object(object) {
        if (_object) _object->retain();
    }
    Ref(const Ref& other) : _object(other._object) {
        if (_object) _object->retain();
    }
    Ref(Ref&& other) noexcept : _object(std::exchange(other._object, nullptr)) {}
    ~Ref() {
        if (_object) _object->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(_object, other._object);
        return *this;
    }

    T* get() const { return static_cast<T*>(_object); }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return _object != nullptr; }
    bool operator==(const Ref& other) const { return _object == other._object; }

private:
    Counted* _object = nullptr;
};
