#include "game/prefab/map/exp/MapExpPrefab.h"

#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Particles.h"
#include "engine/Platform.h"
#include "engine/Sprite.h"
#include "game/ui/ViewContext.h"
#include "game/ui/ViewRoute.h"

namespace {
using namespace Actions;

constexpr float ShowStep = 0.16f;
constexpr float BobTime = 0.6f;
constexpr float FlightTime = 0.5f;
constexpr float BarBelowTop = 47;

Action sound(const char* path) {
    return call([path] {
        if (!Platform::isAndroid()) playEffect(path);
    });
}
} // namespace

std::shared_ptr<MapExpPrefab> MapExpPrefab::Create() { return std::make_shared<MapExpPrefab>(); }

MapExpPrefab::MapExpPrefab() {
    setName("expBall");
    _shadow = addChild(Sprite::create("#game_shadow.png"), {.at = Vec2{0, -15}, .scale = 0.15f});
    _shadow->runAction(sequence({scaleTo(ShowStep, 0.09f), scaleTo(ShowStep, 0.05f), scaleTo(ShowStep, 0.07f),
                                 forever(sequence({scaleTo(BobTime, 0.09f), scaleTo(BobTime, 0.05f)}))}));
    _icon = addChild(Sprite::create("#game_exp_icon.png"), {.scale = 0.1f});
    _icon->runAction(scaleTo(ShowStep, 0.7f));
    _icon->runAction(sequence({moveTo(ShowStep, {0, -8}), moveTo(ShowStep, {0, 8}), moveTo(ShowStep, {0, 0}),
                               forever(sequence({moveTo(BobTime, {0, -3}), moveTo(BobTime, {0, 3})}))}));
}

void MapExpPrefab::PickUp() {
    ViewContext* info = ViewRoute::current().Get("GameInfoView");
    if (!info || !info->IsActive()) return removeFromParent();
    info->Add(shared_from_this(), {.at = toWorld({})});

    _shadow->stopAllActions();
    _shadow->runAction(scaleTo(FlightTime, 0));
    _icon->stopAllActions();
    addChild(Particles::create("plist/particle_exp.plist"))->start();
    const Vec2 bar{Director::center().x, Director::size().height - BarBelowTop};
    runAction(sequence({delay(0.1f), sound("music/goldfly.mp3"), moveTo(FlightTime, bar), sound("music/goldgather.mp3"),
                        removeSelf()}));
}
