#include "game/prefab/body_d/ObstaclePrefab.h"

#include "engine/Sprite.h"
#include "game/prefab/body_d/OlderBodies.h"

BaseDynamicPrefab::BaseDynamicPrefab(body_d::BaseStaticBody& body) { body.SetPrefab(this); }

std::shared_ptr<ObstaclePrefab> ObstaclePrefab::Create(body_d::ObstacleBody& body) {
    return std::make_shared<ObstaclePrefab>(body);
}

ObstaclePrefab::ObstaclePrefab(body_d::ObstacleBody& body) : BaseDynamicPrefab(body) {
    const body_d::ObstacleBody::Record& data = body.Data();
    const auto sprite = addChild(Sprite::create("#" + data.id), {.anchor = Vec2{0, 0}});
    sprite->setFlippedX(data.isFlippedX);
    sprite->setFlippedY(data.isFlippedY);
    setPosition({data.rect.x, data.rect.y});
    setZ(data.zorder);
    setRotation(data.angle);
}
