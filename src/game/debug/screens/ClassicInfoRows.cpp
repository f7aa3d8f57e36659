// What the first generation's match tells its player, in matches without a server.
#include "app/dialog/FightBuyDialog.h"
#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LinkEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/debug/screens/ClassicMatches.h"
#include "game/debug/screens/Rows.h"

namespace DebugScreens {

namespace {

using EventManager::dispatchEvent;

void openWaitingArea() {
    openClassicMatch(ClassicPair, InWaitingArea, [] { dispatchEvent(GC_START_COOL_DOWN{12000}); });
}

void openClassicFight() {
    openClassicMatch(ClassicPair, OnField, [] {
        dispatchEvent(SHOW_GAS_CUTDOWN{120});
        dispatchEvent(REFRESH_DELAY_UDP{998});
        dispatchEvent(CHANGE_KILL_NUMBER{98});
        dispatchEvent(SHOW_COMBO_MESSAGE{LongName, 9});
        for (const char* name : {LongName, ChineseName, LongName, ChineseName})
            dispatchEvent(SHOW_DEAD_MESSAGE{name, "defeated", LongName});
    });
}

void openClassicWatching() {
    openClassicMatch(ClassicPair, OnField, [] {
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
    openClassicMatch(ClassicPairSiege, OnField, [] {
        dispatchEvent(CHANGE_ALIVE_NUMBER{.dead = true});
        dieWithOffer();
        dispatchEvent(PARTNER_IS_DEAD{ClassicMate});
    });
}

void openClassicRespawn() { openClassicMatch(ClassicSoloSiege, OnField, dieWithOffer); }

void openClassicGemPacks() {
    openClassicMatch(ClassicSoloSiege, OnField,
                     [] { Director::runningScene()->addChild(FightBuyDialog::Create(), SceneOrder::Dialog); });
}

constexpr Row ClassicInfoRows[] = {
    {"classic_waiting", openWaitingArea, OlderLobby},      {"classic_fight", openClassicFight, OlderLobby},
    {"classic_watching", openClassicWatching, OlderLobby}, {"classic_dungeon", openClassicDungeon, OlderLobby},
    {"classic_respawn", openClassicRespawn, OlderLobby},   {"classic_gem_packs", openClassicGemPacks, OlderLobby},
};

} // namespace

std::span<const Row> classicInfoRows() { return ClassicInfoRows; }

} // namespace DebugScreens
