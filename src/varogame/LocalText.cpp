#include "varogame/LocalText.h"

#include <fmt/format.h>

#include "engine/Modules.h"

namespace {
struct State {
    LocalText::Lookup lookup;
};
} // namespace

TextValue::TextValue(float number) : text(fmt::format("{}", number)) {}
TextValue::TextValue(double number) : text(fmt::format("{:.14g}", number)) {}

void LocalText::install(Lookup lookup) { Modules::get<State>().lookup = std::move(lookup); }

std::string LocalText::resolve() const {
    const Lookup& lookup = Modules::get<State>().lookup;
    return lookup && !key.empty() ? lookup(key, option) : key;
}
