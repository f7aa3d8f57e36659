#include "game/prefab/bullet/BriefLauncher.h"

#include "game/esc/components/Timers.h"

namespace {
constexpr float Life = 0.2f;
}

BriefLauncher::BriefLauncher(std::string_view key, Vec2 world) : BasePrefab(key) {
    auto& launcherC = AddComponent<component::Launcher>();
    launcherC.world = EntityManager::Make<component::Point>(world);
    launcherC.state = component::Launcher::Requested;
    // A stalled frame may use up the whole life before the launcher system has had its turn.
    AddComponent<component::Delay>(Life, [this] {
        if (LauncherC().state != component::Launcher::Requested) return Destroy();
        GetComponent<component::Delay>()->Enable();
    });
}
