#include "engine/Modules.h"

#include <vector>

namespace {
using Drops = std::vector<void (*)()>;

Drops& drops(Modules::detail::Life life) {
    static auto* const registries = new Drops[2];
    return registries[static_cast<int>(life)];
}

// Dropping a record may create another one, which is then the youngest and is dropped next.
void dropYoungest(Drops& registry) {
    const auto drop = registry.back();
    registry.pop_back();
    drop();
}

struct Kept {
    Connections connections;
};
} // namespace

void Modules::detail::enlist(Life life, void (*drop)()) { drops(life).push_back(drop); }

void Modules::keep(Connection connection) { get<Kept>().connections += std::move(connection); }

void Modules::reset() {
    for (Drops& run = drops(detail::Life::Run); !run.empty();) dropYoungest(run);
}

void Modules::resetAll() {
    reset();
    for (Drops& lasting = drops(detail::Life::Lasting); !lasting.empty(); reset()) dropYoungest(lasting);
}
