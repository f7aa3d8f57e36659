// An observable value: a field of a view model that views bind to.
//   keep(hero.level.watch([this](int level) { _level->Set(level); }));
#pragma once

#include <concepts>
#include <functional>

#include "engine/Signal.h"

template <class T>
class Property {
public:
    using Listener = std::function<void(const T&)>;

    Property() = default;
    Property(T initial) : _value(std::move(initial)) {}
    // Listeners stay with the property they were bound to; only the value is copied.
    Property(const Property& other) : _value(other._value) {}
    Property& operator=(const Property& other) {
        set(other._value);
        return *this;
    }

    const T& get() const { return _value; }

    // Tells the listeners when the value differs or `always` is set. Values without == always differ.
    void set(T value, bool always = false) {
        if constexpr (comparable<T>()) {
            if (!always && _value == value) return;
        }
        _value = value;
        _changed.emit(value);
    }

    // Hears every later change, for as long as the connection is held.
    [[nodiscard]] Connection bind(Listener listener) const { return _changed.connect(std::move(listener)); }

    // Hears the present value at once, and every later change.
    [[nodiscard]] Connection watch(Listener listener) const {
        listener(_value);
        return bind(std::move(listener));
    }

private:
    // Containers declare == even when their elements have none.
    template <class U>
    static constexpr bool comparable() {
        if constexpr (requires { typename U::value_type; }) {
            return std::equality_comparable<U> && comparable<typename U::value_type>();
        } else if constexpr (requires { typename U::second_type; }) {
            return comparable<typename U::second_type>();
        } else {
            return std::equality_comparable<U>;
        }
    }

    T _value{};
    mutable Signal<const T&> _changed;
};
