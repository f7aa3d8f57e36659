#include "app/layer/fight/info/FightInfoPart.h"

namespace classic {

void RunRespawnCountdown(Node& node, int seconds, std::function<void(int left)> show) {
    show(seconds);
    node.every(1, [&node, seconds, show = std::move(show)]() mutable {
        if (--seconds > 0) return show(seconds);
        node.removeFromParent();
    });
}

} // namespace classic
