#include "game/esc/components/Slot.h"

#include <algorithm>

namespace {
uint64_t bitOf(G_ELEMENT_TYPES type) {
    static_assert(static_cast<int>(G_ELEMENT_TYPES::MainGun) < 64);
    const auto index = static_cast<unsigned>(type);
    return index < 64 ? uint64_t{1} << index : 0;
}
} // namespace

namespace component {

void Slot::Declare(const std::vector<G_ELEMENT_TYPES>& types) {
    for (const G_ELEMENT_TYPES type : types) _declared |= bitOf(type);
}

bool Slot::Declares(G_ELEMENT_TYPES type) const { return (_declared & bitOf(type)) != 0; }

bool Slot::Unlist(const Element& elementC) {
    const auto place = std::find(_listed.begin(), _listed.end(), &elementC);
    if (place == _listed.end()) return false;
    *place = nullptr;
    _hasHoles = true;
    if (_walks == 0) CloseHoles();
    return true;
}

void Slot::CloseHoles() {
    std::erase(_listed, nullptr);
    _hasHoles = false;
}

} // namespace component
