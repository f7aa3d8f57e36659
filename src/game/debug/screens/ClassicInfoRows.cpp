// What the first generation's match tells its player, in matches without a server.
#include "app/dialog/FightBuyDialog.h"
#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/scenes/GameScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Pictures.h"
#include "game/debug/screens/Rows.h"

namespace DebugScreens {

namespace {

using EventManager::dispatchEvent;

constexpr int ClassicPair = 4, ClassicSoloSiege = 5, ClassicPairSiege = 6;
constexpr int InWaitingArea = 1, OnField = 2;
constexpr int64_t ClassicPartner = 777'002, ClassicFoe = -1200;

record::PlayerCombatInfo infoPlayer(int64_t userId, std::string name, Vec2 at) {
    return {.userId = userId,
            .nickname = std::move(name),
            .x = at.x,
            .y = at.y,
            .knifeId = 10001,
            .gunId = 10002,
            .speed = 200,
            .hp = 700,
            .maxHp = 1000,
            .isAlive = 1,
            .wearingEquipment = 100001};
}

class ShownInfoMatch : public classic::GameScene {
public:
    explicit ShownInfoMatch(std::function<void()> show) : _show(std::move(show)) {}

protected:
    void onEnterTransitionFinish() override {
        classic::GameScene::onEnterTransitionFinish();
        after(0.1F, _show);
    }

private:
    std::function<void()> _show;
};

void openInfoMatch(int gameType, int sceneState, std::function<void()> show) {
    const int64_t me = UserInfo::getUserId();
    const Vec2 middle = sceneState == InWaitingArea ? Vec2{1500, 1000} : Vec2{4000, 4000};
    GC_SWITCH_TO_BATTLE_GROUND match{.mapId = 1001, .sceneState = sceneState, .gameType = gameType};
    match.playerInfo = infoPlayer(me, LongName, middle);
    if (gameType == ClassicPair || gameType == ClassicPairSiege)
        match.partnerInfos = {{.userId = me, .nickname = ChineseName},
                              {.userId = ClassicPartner, .nickname = ChineseName}};
    GameManager::Battle(match);
    for (const std::string& sheet : classic::MatchScene::sheets()) Pictures::loadSheet("plist/" + sheet);
    if (!GameManager::preloadMap()) return;
    Director::replaceScene(std::make_shared<ShownInfoMatch>([middle, show = std::move(show)] {
        dispatchEvent(GC_ADD_ROLE{.groupId = 10,
                                  .robotNum = 24,
                                  .playerInfos = {infoPlayer(ClassicPartner, ChineseName, middle + Vec2{120, 0}),
                                                  infoPlayer(ClassicFoe, LongName, middle + Vec2{-200, 60})}});
        show();
    }));
}

void openWaitingArea() {
    openInfoMatch(ClassicPair, InWaitingArea, [] { dispatchEvent(GC_START_COOL_DOWN{12000}); });
}

void openClassicFight() {
    openInfoMatch(ClassicPair, OnField, [] {
        dispatchEvent(SHOW_GAS_CUTDOWN{120});
        dispatchEvent(REFRESH_DELAY_UDP{998});
        dispatchEvent(CHANGE_KILL_NUMBER{98});
        dispatchEvent(SHOW_COMBO_MESSAGE{LongName, 9});
        for (const char* name : {LongName, ChineseName, LongName, ChineseName})
            dispatchEvent(SHOW_DEAD_MESSAGE{name, "defeated", LongName});
    });
}

void openClassicWatching() {
    openInfoMatch(ClassicPair, OnField, [] {
        dispatchEvent(GC_KILL_PLAYER{.userId = ClassicFoe, .deadUserId = UserInfo::getUserId(), .killWeaponId = 10002});
        dispatchEvent(SHOW_OBSERVE{});
    });
}

void dieWithOffer() {
    dispatchEvent(GC_ROBOT_CD{10, 15});
    dispatchEvent(GC_KILL_PLAYER{.userId = ClassicFoe,
                                 .deadUserId = UserInfo::getUserId(),
                                 .killWeaponId = 10002,
                                 .maxReLives = 3,
                                 .costGems = 10});
}

void openClassicDungeon() {
    openInfoMatch(ClassicPairSiege, OnField, [] {
        dispatchEvent(CHANGE_ALIVE_NUMBER{.dead = true});
        dieWithOffer();
        dispatchEvent(PARTNER_IS_DEAD{ClassicPartner});
    });
}

void openClassicRespawn() { openInfoMatch(ClassicSoloSiege, OnField, dieWithOffer); }

void openClassicGemPacks() {
    openInfoMatch(ClassicSoloSiege, OnField, [] { Director::runningScene()->addChild(FightBuyDialog::Create()); });
}

constexpr Row ClassicInfoRows[] = {
    {"classic_waiting", openWaitingArea},      {"classic_fight", openClassicFight},
    {"classic_watching", openClassicWatching}, {"classic_dungeon", openClassicDungeon},
    {"classic_respawn", openClassicRespawn},   {"classic_gem_packs", openClassicGemPacks},
};

} // namespace

std::span<const Row> classicInfoRows() { return ClassicInfoRows; }

} // namespace DebugScreens
