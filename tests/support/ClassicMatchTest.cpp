#include "tests/support/ClassicMatchTest.h"

#include "app/game/prefab/map/WallPrefab.h"
#include "app/utility/UserInfo.h"

ClassicMatchTest::ClassicMatchTest() {
    UserInfo::setUserId(Me);
    GameManager::setGameState(GAME_STATE_FIGHT);
    GameManager::setSceneState(2);
    GameManager::setGameMode(3);
    _bodies = scene().addChild(Node::create());
    _mapLayer = scene().addChild(std::make_shared<classic::MapLayer>(&scene()));
    GameManager::setMapLayer(_mapLayer.get());
    _mapLayer->setPosition(Director::center() - Middle);
    scene().scheduleUpdate([](float dt) { GameManager::frameBegan(dt); });
}

record::PlayerCombatInfo ClassicMatchTest::player(int64_t userId, Vec2 at, int height) {
    return {.userId = userId,
            .nickname = userId == Me ? "Robin" : fmt::format("Player {}", userId),
            .x = at.x,
            .y = at.y,
            .knifeId = 10001,
            .gunId = 10002,
            .speed = 200,
            .height = static_cast<int16_t>(height),
            .hp = 1000,
            .maxHp = 1000,
            .isAlive = 1,
            .wearingEquipment = 100001};
}

ClassicMatchTest::Player& ClassicMatchTest::add(const record::PlayerCombatInfo& info) {
    Player* player = GameManager::addPlayer(info, _mapLayer.get());
    player->BodyAddTo(*_bodies);
    return *player;
}

void ClassicMatchTest::addWall(const Rect& box) {
    _bodies->addChild(classic::WallPrefab::Create(box.size()), box.center());
}
