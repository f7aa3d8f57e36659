// Searches that return a pointer, or null if nothing is found. If pointers are stored, it is the stored one.
//     findIn(_rows, id)                             by the key of a map
//     findIn(account.mails, id, &Mail::id)          by a member, or by what a function makes of each
//     findIf(skins, [](const Skin& skin) { return !skin.owned; })
#pragma once

#include <algorithm>
#include <type_traits>

namespace Find {
template <class Value>
auto* pointTo(Value& value) {
    if constexpr (std::is_pointer_v<Value>) {
        return value;
    } else if constexpr (requires { value.get(), *value; }) {
        return value.get();
    } else {
        return &value;
    }
}
} // namespace Find

template <class Map, class Key>
auto findIn(Map& map, const Key& key) -> decltype(Find::pointTo(map.find(key)->second)) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : Find::pointTo(found->second);
}

template <class List, class Value, class Field>
auto findIn(List& list, const Value& value, Field field) -> decltype(Find::pointTo(*std::begin(list))) {
    const auto found = std::ranges::find(list, value, field);
    return found == std::end(list) ? nullptr : Find::pointTo(*found);
}

template <class List, class Test>
auto findIf(List& list, Test isWanted) -> decltype(Find::pointTo(*std::begin(list))) {
    const auto found = std::ranges::find_if(list, isWanted);
    return found == std::end(list) ? nullptr : Find::pointTo(*found);
}
