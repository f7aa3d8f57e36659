// A text as the kit's labels, buttons, toasts and dialogs take it: a localization key with the values of its
// placeholders, or a ready text, which shows exactly as it is.
//   "settings", {"PoisonTime", {30}}, LocalText(reply.errMsg)  keys
//   ReadyText(player.nickname), ReadyText(hero.name), 30       ready
// A literal counts as a key. Any other string must say which it is, so that a player's name is never looked up.
#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A finished text, or a number in its shortest decimal form. Nothing is looked up in it.
struct ReadyText {
    ReadyText() = default;
    ReadyText(const char* value) : text(value) {}
    ReadyText(std::string value) : text(std::move(value)) {}
    ReadyText(std::string_view value) : text(value) {}
    ReadyText(std::integral auto number) : text(std::to_string(number)) {}
    ReadyText(float number);
    ReadyText(double number);

    std::string text;
};

// What fills a placeholder: "{1}", "{2}" ... by its place in the list, or "{name}" when it has a name.
struct TextOption {
    TextOption(std::convertible_to<ReadyText> auto positional) : value(ReadyText(std::move(positional)).text) {}
    TextOption(std::string field, ReadyText named) : name(std::move(field)), value(std::move(named.text)) {}

    std::string name;
    std::string value;
};
using TextOptions = std::vector<TextOption>;

struct LocalText {
    using Lookup = std::function<std::string(const std::string& key, const TextOptions& options)>;

    LocalText() = default;
    LocalText(const char* name) : key(name) {}
    explicit LocalText(std::string_view name) : key(name) {}
    LocalText(std::string_view name, TextOptions values) : key(name), option(std::move(values)) {}
    LocalText(std::same_as<ReadyText> auto text) : ready(std::move(text.text)) {}
    template <class Number>
    requires std::is_arithmetic_v<Number> LocalText(Number number) : ready(ReadyText(number).text) {}

    // Sets the look-up until the modules are reset. Without one every key shows as it is.
    static void install(Lookup lookup);
    std::string resolve() const;
    bool empty() const { return key.empty() && ready.empty(); }

    std::string key; // "PoisonTime|30" also gives values, which are looked up themselves
    TextOptions option;
    std::string ready;
};
