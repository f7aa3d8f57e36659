#include "app/layer/skin/HeroShowcase.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/tables/RoleIds.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"

namespace {
constexpr Vec2 PosterPlace{0, 210};
// The sheet of the dungeon heroes' guns.
constexpr std::string_view Guns = "spine/mainPlayer/weapon_spine_main_2";

std::shared_ptr<Skeleton> createFigure() {
    const int hero = BattleCaDataManager::getInstance().getUsingHeroId();
    const auto figure = Skeleton::createUnshared(fmt::format("spine/mainPlayer/{}", RoleIds + hero));
    figure->setSkin("normal");
    figure->onComplete([self = figure.get()](const SkeletonEvent& event) {
        if (event.animation == "start1") self->play("await", true);
    });
    return figure;
}
} // namespace

HeroShowcase::HeroShowcase()
    : _shadow(addChild(Sprite::create("#skin_gun_shadow.png"))),
      _poster(addChild(Sprite::create(), PosterPlace)),
      _figure(addChild(createFigure())) {}

void HeroShowcase::show(int heroId) {
    const std::string picture = fmt::format("bg/skin_gun_{}.png", heroId);
    _poster->setPicture(picture);
    _pictures.insert(picture);
    gunRunAction();
    _figure->setSlotFrame(Guns, fmt::format("weapon_spine_main_{}.png", heroId));
    _figure->play("start1", false);
}

void HeroShowcase::gunRunAction() {
    using namespace Actions;
    _poster->stopAllActions();
    _poster->setPosition(PosterPlace);
    _poster->runAction(forever(sequence({moveBy(0.4f, {0, -20}), moveBy(0.8f, {0, 40}), moveBy(0.4f, {0, -20})})));
    _shadow->stopAllActions();
    _shadow->setScale(1);
    _shadow->runAction(forever(sequence({scaleTo(0.4f, 1.2f), scaleTo(0.8f, 0.8f), scaleTo(0.4f, 1)})));
}

void HeroShowcase::onExit() {
    _poster->setPicture({});
    for (const std::string& picture : _pictures) Pictures::releaseTexture(picture);
    _pictures.clear();
}
