// A battle with its screens, alone or as a pair.
#pragma once

#include "game/battle/BattleResModule.h"
#include "game/battle/BattleStates.h"
#include "game/battle/GunManager.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/ui/RouteTable.h"
#include "game/ui/ViewRoute.h"
#include "tests/support/BattleTest.h"

class BattleScreensTest : public BattleTest {
protected:
    BattleScreensTest() {
        ViewRoute::Create()->Run(scene(), gameRoutes());
        for (const char* sheet : {"plist/ui_public", "plist/battle_royale", "plist/battle_royale_dynamic"})
            battle().Resource().Load({G_GameDefined::ResTypes::Plist, sheet});
    }

    // The leader comes first.
    void formPair(int64_t leader = Partner) {
        start.gameType = G_GameDefined::GameTypes::M_Sports;
        start.partnerInfos.push_back({.userId = Partner, .nickname = "Hazel", .x = 1, .y = 1});
        start.leaderId = leader;
    }
    void enterWaiting() {
        start.sceneState = BattleGameDefined::SceneTypes::Waiting;
        enter({player(Me, {1500, 1000}), player(Partner, {1600, 1000})});
    }
    void takeOff() {
        deliver(GC_START_BATTLE{
            .curPointX = 200, .curPointY = 4000, .targetPointX = 7800, .targetPointY = 4000, .planeSpeed = 500});
        frames();
    }
    static const BattleBrawlerPrefab& own() { return *battle().Brawlers().Get(Me); }
    static GunManager& guns() { return *own().GetComponent<GunManager>(); }
    void hurt(int64_t userId, int stamina) {
        deliver(GC_CHANGE_HP{.userId = userId, .maxHp = 1000, .offsetHp = -1000, .curStay = stamina, .maxStay = 1000});
        frames();
    }
    size_t texts(std::string_view text) const { return findAll(text).size(); }
};
