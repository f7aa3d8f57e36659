#include "app/layer/luckdraw/components/LuckDrawIce.h"

#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"

namespace {
constexpr const char* WholeIce = "#draw_eff_ice.png";
constexpr int LastShard = 14;
} // namespace

LuckDrawIce::LuckDrawIce() {
    _ice = addChild(Sprite::create(WholeIce));
    _ice->setVisible(false);
    _particleSys = addChild(Particles::create("particle/ice_particle.plist"));
}

void LuckDrawIce::freeze(bool frozen, bool animated) {
    using namespace Actions;
    if (std::exchange(_frozen, frozen) == frozen) return;
    _ice->stopAllActions();
    _ice->setPicture(WholeIce);
    _ice->setOpacity(255);
    _ice->setVisible(frozen || animated);
    _particleSys->setVisible(frozen);
    if (frozen) _particleSys->start();
    if (!animated) return;
    playEffect(frozen ? "music/luck/ice_up.wav" : "music/luck/ice_broken.wav");
    if (frozen) {
        _ice->setOpacity(0);
        _ice->runAction(fadeIn(0.1f));
    } else {
        _ice->runAction(
            sequence({Actions::animate(Animation::numbered("draw_eff_%d.png", 0, LastShard, 0.02f)), hide()}));
    }
}
