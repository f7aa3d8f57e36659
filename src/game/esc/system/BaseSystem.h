// A rule of the match that runs once a frame, as a member of a SystemList.
#pragma once

#include <string_view>
#include <type_traits>

#include "engine/Log.h"

class BaseSystem {
public:
    BaseSystem(const BaseSystem&) = delete;
    BaseSystem& operator=(const BaseSystem&) = delete;
    virtual ~BaseSystem() = default;

    std::string_view Key() const { return _key; }
    // Most systems run whenever they are updated; only some check this flag.
    bool IsEnable() const { return _enable; }
    virtual void Start() { _enable = true; }
    virtual void Stop() { _enable = false; }
    // Ends the system's listeners.
    virtual void Destroy() {}
    // `tick` is the steady clock's seconds since the last update and drives timers; `dt` is the frame's and drives
    // movement.
    virtual void OnUpdate(float tick, float dt) = 0;

    // The loops below count their calls of `each`, as a measure of the system's cost. A call that returns false ends
    // the loop.
    int EachCount() const { return _eachCount; }
    void CleanEachCount() { _eachCount = 0; }
    // Calls each(i), with i from 1.
    void For(int length, auto each) {
        for (int i = 1; i <= length && Visit(each, i); ++i) {
        }
    }
    // Calls each(element, i), with i from 1.
    void ForArray(auto& array, auto each) {
        For(static_cast<int>(array.size()), [&](int i) { return each(array[i - 1], i); });
    }
    void ForReverseArray(auto& array, auto each) {
        const int length = static_cast<int>(array.size());
        For(length, [&](int i) { return each(array[length - i], length - i + 1); });
    }
    // Calls each(entry) for a walk of components or any other range. Returns the number of calls.
    int ForMap(auto&& map, auto each) {
        const int before = _eachCount;
        for (auto& entry : map) {
            if (!Visit(each, entry)) break;
        }
        return _eachCount - before;
    }

protected:
    // `key` is the class's name, a literal.
    explicit BaseSystem(std::string_view key) : _key(key) {}

    template <class... Args>
    void Print(fmt::format_string<Args...> format, Args&&... args) const {
        logInfo("[{}] {}", _key, fmt::format(format, std::forward<Args>(args)...));
    }

private:
    bool Visit(auto& each, auto& argument) {
        ++_eachCount;
        if constexpr (std::is_void_v<decltype(each(argument))>) {
            each(argument);
            return true;
        } else {
            return each(argument);
        }
    }

    std::string_view _key;
    bool _enable = false;
    int _eachCount = 0;
};
