#include "tests/game/hub/HubTest.h"

#include "app/manager/data/DataManager.h"
#include "app/utility/UserInfo.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/Globe.h"

HubTest::HubTest() {
    UserInfo::setUserId(Me);
    UserInfo::setUserName("Wren");
    UserInfo::setPhoto("1");
    UserInfo::setEquipSkin(100001);
    Globe::set(EquipModule::Create());
}

void HubTest::enterLobby() {
    DataManager::SetPlayersCacheData({.isAll = 1, .players = {player(Me)}});
    Director::replaceScene(GameSceneDeprecated::Create());
    frames();
    clearSent();
}

record::PlayerSceneInfo HubTest::player(int64_t userId, Vec2 at) {
    const int hero = static_cast<int>(userId - Me) + 1;
    return {.userId = userId,
            .nickname = userId == Me      ? "Wren"
                        : userId == Hazel ? "Hazel"
                                          : "Bram",
            .photo = std::to_string(hero),
            .weaponSkinId = 10024,
            .heroId = hero,
            .x = at.x,
            .y = at.y};
}

BrawlerPrefab* HubTest::brawler(int64_t userId) {
    const Entity* entity = EntityManager::GetBrawlerEntity(userId);
    return entity ? dynamic_cast<BrawlerPrefab*>(entity->Prefab()) : nullptr;
}

Vec2 HubTest::placeOf(int64_t userId) { return brawler(userId)->Point().Get(); }

void HubTest::standAt(Vec2 point) {
    brawler(Me)->ResetPoint(point.x, point.y);
    frames(2);
}

void HubTest::stepInto(int triggerType) {
    for (const MapTrigger& trigger : MapTables::map_main().triggerAnimLayer) {
        if (trigger.type == triggerType) standAt({trigger.bodys.front().center().x, trigger.bodys.front().y + 10});
    }
}

GC_ACCEPT_FRIEND_INFO HubTest::teamWithHazel() {
    return {.leaderId = Me,
            .partnerInfos = {{.userId = Hazel, .nickname = "Hazel", .photo = "2", .state = 3},
                             {.userId = Me, .nickname = "Wren", .photo = "1", .state = 3}}};
}
