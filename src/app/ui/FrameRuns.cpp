#include "app/ui/FrameRuns.h"

#include <fmt/format.h>

#include "app/manager/GameManager.h"
#include "engine/Actions.h"
#include "engine/Animation.h"

namespace {
std::string firstPicture(std::string_view name) { return fmt::format("#{}_1.png", name); }
} // namespace

Action playRun(std::string_view name, float frameTime) {
    const Animation* run = GameManager::getAnimationByName(name, frameTime);
    return run ? Actions::animate(*run) : Actions::delay(0);
}

void loopRun(Sprite& sprite, std::string_view name, float frameTime, float rest) {
    const Animation* run = GameManager::getAnimationByName(name, frameTime);
    if (run) sprite.runAction(Actions::forever(Actions::sequence({Actions::animate(*run), Actions::delay(rest)})));
}

std::shared_ptr<Sprite> createRun(std::string_view name, float frameTime, float rest) {
    auto sprite = Sprite::create(firstPicture(name));
    loopRun(*sprite, name, frameTime, rest);
    return sprite;
}

bool addBurst(Node& parent, std::string_view name, float frameTime, const Placement& placement) {
    const Animation* run = GameManager::getAnimationByName(name, frameTime);
    if (!run) return false;
    parent.addChild(Sprite::create(firstPicture(name)), placement)
        ->runAction(Actions::sequence({Actions::animate(*run), Actions::removeSelf()}));
    return true;
}
