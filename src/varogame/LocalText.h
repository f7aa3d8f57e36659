// A text as the kit's labels and buttons take it: a localisation key with the values of its placeholders, a ready
// text or a number. The game installs the look-up.
#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A text, or a number in its shortest decimal form.
struct TextValue {
    TextValue() = default;
    TextValue(const char* value) : text(value) {}
    TextValue(std::string value) : text(std::move(value)) {}
    TextValue(std::string_view value) : text(value) {}
    TextValue(std::integral auto number) : text(std::to_string(number)) {}
    TextValue(float number);
    TextValue(double number);

    std::string text;
};

// What fills a placeholder: "{1}", "{2}" ... by its place in the list, or "{name}" when it has a name.
struct TextOption {
    TextOption(std::convertible_to<TextValue> auto positional) : value(TextValue(std::move(positional)).text) {}
    TextOption(std::string field, TextValue named) : name(std::move(field)), value(std::move(named.text)) {}

    std::string name;
    std::string value;
};
using TextOptions = std::vector<TextOption>;

// "settings", "PoisonTime|30", {"PoisonTime", {30}} or 30.
struct LocalText {
    using Lookup = std::function<std::string(const std::string& key, const TextOptions& options)>;

    LocalText() = default;
    LocalText(std::convertible_to<TextValue> auto text) : key(TextValue(std::move(text)).text) {}
    LocalText(std::string text, TextOptions values) : key(std::move(text)), option(std::move(values)) {}

    // The look-up holds until the modules are reset; without one every text shows as it is.
    static void install(Lookup lookup);
    std::string resolve() const;

    std::string key;
    TextOptions option;
};
