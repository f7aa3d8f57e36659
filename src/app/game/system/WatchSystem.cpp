#include "app/game/system/WatchSystem.h"

#include "app/game/Entity.h"
#include "app/game/EntityFactory.h"

namespace classic {

void WatchSystem::OnUpdate(float /*dt*/) {
    using ActiveComponents::WatchTarget;
    const auto& players = EntityFactory::GetPlayerEntity();
    if (players.empty()) return;
    _watched.reset();
    for (Entity* player : players) {
        auto* target = player->GetComponent<WatchTarget>();
        if (!target) continue;
        if (target->exit) {
            player->RemoveCompont<WatchTarget>();
        } else if (target->runing) {
            if (_watched.expired()) _watched = player->weak_from_this();
        } else {
            target->exit = true;
            if (const auto roof = std::exchange(target->roof, {}).lock()) {
                roof->GetComponent<StaticComponents::Roof>()->visible = true;
            }
        }
    }
}

} // namespace classic
