#include "game/debug/screens/ClassicMatches.h"

#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/scenes/GameScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Pictures.h"
#include "game/debug/screens/Rows.h"

namespace DebugScreens {

record::PlayerCombatInfo classicFigure(int64_t userId, std::string name, Vec2 at) {
    return {.userId = userId,
            .nickname = std::move(name),
            .x = at.x,
            .y = at.y,
            .knifeId = 10001,
            .gunId = 10002,
            .speed = 300,
            .hp = 700,
            .maxHp = 1000,
            .isAlive = 1,
            .wearingEquipment = 100001,
            .collisionWidth = 50,
            .collisionHeight = 90,
            .sex = userId == ClassicMate,
            .city = userId == ClassicMate ? "乌鲁木齐市" : "",
            .headImage = "2",
            .sizeProp = 100,
            .heroId = 1};
}

void openClassicMatch(int gameType, int sceneState, std::function<void()> show) {
    const int64_t me = UserInfo::getUserId();
    const Vec2 at = sceneState == InWaitingArea ? Vec2{1500, 1000} : Vec2{4000, 4000};
    GC_SWITCH_TO_BATTLE_GROUND match{.mapId = ClassicMap, .sceneState = sceneState, .gameType = gameType};
    match.playerInfo = classicFigure(me, LongName, at);
    match.dances = {9002, 9003, 9004, 9005, 9006, 9007, 9010};
    if (gameType == ClassicPair || gameType == ClassicPairSiege)
        match.partnerInfos = {{.userId = me, .nickname = ChineseName},
                              {.userId = ClassicMate, .nickname = ChineseName}};
    GameManager::Battle(match);
    for (const std::string& sheet : classic::MatchScene::sheets()) Pictures::loadSheet("plist/" + sheet);
    if (!GameManager::preloadMap()) return;
    Director::replaceScene(std::make_shared<ShownMatch<classic::GameScene>>([at, show = std::move(show)] {
        EventManager::dispatchEvent(
            GC_ADD_ROLE{.groupId = 10,
                        .robotNum = 24,
                        .playerInfos = {classicFigure(ClassicMate, ChineseName, at + Vec2{120, 0}),
                                        classicFigure(ClassicFoe, LongName, at + Vec2{-200, 60})}});
        show();
    }));
}

} // namespace DebugScreens
