#include "varogame/LocalText.h"

#include <fmt/format.h>

#include "engine/Modules.h"

namespace {
struct State {
    LocalText::Lookup lookup;
};
} // namespace

ReadyText::ReadyText(float number) : text(fmt::format("{}", number)) {}
ReadyText::ReadyText(double number) : text(fmt::format("{:.14g}", number)) {}

void LocalText::install(Lookup lookup) { Modules::get<State>().lookup = std::move(lookup); }

std::string LocalText::resolve() const {
    if (key.empty()) return ready;
    const Lookup& lookup = Modules::get<State>().lookup;
    return lookup ? lookup(key, option) : key;
}
