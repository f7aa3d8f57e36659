#include "game/prefab/brawler/overhead/BrawlerGuideArrow.h"

#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/dungeon/DungeonGame.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/esc/components/Movement.h"

void BrawlerGuideArrow::AddElementCompoent(component::Element&) {
    constexpr Vec2 DoorStep{80, 100};
    logInfo("BrawlerGuideArrow:AddElementCompoent(elementC)");
    const auto* game = GameObject::Current<DungeonGame>();
    const auto door = game ? game->Guide().DoorPoint() : std::nullopt;
    if (!door) return;
    _target = *door + DoorStep;
    _arrow = addChild(Sprite::create("#main_targer_3.png"), Vec2{0, 50});
    _arrow->setAnchor({0.5f, 1});
    _UpdateRad();
}

// The picture points down.
void BrawlerGuideArrow::_UpdateRad() {
    if (_arrow) _arrow->setRotation(270 - toDegrees((_target - Owner().Get<component::Point>()->Get()).angle()));
}
