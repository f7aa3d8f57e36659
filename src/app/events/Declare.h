// Declares an event in one line: `EVENT(CHANGE_GOLD, (bool, needAnimation))` is a struct with these fields and its
// `Name` on the bus. A type with a comma in it needs an alias.
#pragma once

#include <string_view>

#define EVENT(name, ...)                                    \
    struct name {                                           \
        static constexpr std::string_view Name = #name;     \
        __VA_OPT__(EVENT_EXPAND(EVENT_FIELDS(__VA_ARGS__))) \
    };

// Each rescan of EVENT_EXPAND unfolds one more field; these are enough for twenty.
#define EVENT_FIELD(type, field) type field{};
#define EVENT_FIELDS(first, ...) EVENT_FIELD first __VA_OPT__(EVENT_FIELDS_AGAIN EVENT_CALL(__VA_ARGS__))
#define EVENT_FIELDS_AGAIN() EVENT_FIELDS
#define EVENT_CALL ()
#define EVENT_EXPAND(...) EVENT_EXPAND4(EVENT_EXPAND4(EVENT_EXPAND4(EVENT_EXPAND4(__VA_ARGS__))))
#define EVENT_EXPAND4(...) EVENT_EXPAND1(EVENT_EXPAND1(EVENT_EXPAND1(EVENT_EXPAND1(__VA_ARGS__))))
#define EVENT_EXPAND1(...) __VA_ARGS__
