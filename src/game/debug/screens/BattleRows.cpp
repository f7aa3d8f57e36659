#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/utility/UserInfo.h"
#include "config.h"
#include "engine/Director.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/debug/screens/Rows.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/scenes/BattleRoyaleGameScene.h"
#include "game/ui/battle/BattleGrowUp.h"
#include "game/ui/battle/chat/BettleGameDanceView.h"
#include "game/ui/battle/team/BattleGameMicEar.h"

namespace DebugScreens {

namespace {

using BattleGameDefined::SceneTypes::Fighting;
using BattleGameDefined::SceneTypes::Waiting;
using EventManager::dispatchEvent;
using G_GameDefined::GameTypes::M_Sports;
using G_GameDefined::GameTypes::S_Sports;

constexpr int64_t Mate = 777'001, Rival = -1;
constexpr Vec2 Field{4000, 4000}, WaitingSpot{1500, 1000};

GC_SWITCH_TO_BATTLE_GROUND matchOf(int gameType, int sceneState) {
    const int64_t me = UserInfo::getUserId();
    GC_SWITCH_TO_BATTLE_GROUND match{.mapId = MapTables::BattleField,
                                     .sceneState = sceneState,
                                     .gameType = gameType,
                                     .partnerInfos = {{.userId = me, .nickname = LongName, .x = 1, .y = 1}},
                                     .leaderId = me};
    if (gameType == M_Sports) {
        match.partnerInfos.push_back({.userId = Mate, .nickname = ChineseName, .x = 1, .y = 1});
        match.leaderId = Mate;
    }
    return match;
}

record::PvpPlayerCombatInfo playerAt(int64_t userId, std::string name, Vec2 at) {
    return {{.userId = userId,
             .nickname = std::move(name),
             .x = at.x,
             .y = at.y,
             .speed = 240,
             .hp = 700,
             .maxHp = 1000,
             .isAlive = 1,
             .heroId = 1}};
}

// A match without a server: three players stand there, and `show` delivers what else happens.
class ShownBattle : public BattleRoyaleGameScene {
public:
    using Show = void (*)();

    ShownBattle(const GC_SWITCH_TO_BATTLE_GROUND& match, Show show) : _match(match), _show(show) {
        OnReceiveBattle(match);
    }

protected:
    void onEnterTransitionFinish() override {
        BattleRoyaleGameScene::onEnterTransitionFinish();
        BattleGameModule& game = *BattleGameModule::Current();
        game.SetSceneState(_match.sceneState);
        const Vec2 at = _match.sceneState == Fighting ? Field : WaitingSpot;
        dispatchEvent(GC_SYN_PVP_PLAYER{.curState = 1,
                                        .playerInfos = {playerAt(UserInfo::getUserId(), LongName, at),
                                                        playerAt(Mate, ChineseName, at + Vec2{120, 0}),
                                                        playerAt(Rival, LongName, at + Vec2{-200, 60})}});
        for (const auto& resource : game.Resource().LoadTextureDict()) game.Resource().Load(resource);
        game.Single().Load([this, &game] {
            game.OnEnter();
            _show();
        });
    }

private:
    GC_SWITCH_TO_BATTLE_GROUND _match;
    Show _show;
};

template <int GameType, int SceneState>
void openBattle(ShownBattle::Show show) {
    Director::replaceScene(std::make_shared<ShownBattle>(matchOf(GameType, SceneState), show));
}

void equipEverything() {
    for (int key = 1; const int id : {10006, 5003, 5006, 5009, 5012, 5015, 5018}) {
        record::MapItem item{.id = id, .key = key++, .number = 1};
        dispatchEvent(GC_EQUIP_ITEM{.userId = UserInfo::getUserId(), .item = item});
    }
}

void openFight() {
    openBattle<M_Sports, Fighting>([] {
        equipEverything();
        dispatchEvent(BattleGunArea{.state = 1, .gunId = 10007, .key = 99});
        dispatchEvent(BattleOpenBox{.state = 1, .max = 3});
        dispatchEvent(GC_WATCH_BATTLE_PLAYER{.userId = Rival, .isshow = 1});
        for (int kills = 12; kills <= 15; ++kills)
            dispatchEvent(
                GC_KILL_PLAYER{.userId = Rival, .deadUserId = Mate, .killWeaponId = 10002, .killNumber = kills});
        dispatchEvent(GC_GAS_READY{.safeCenterX = 4000,
                                   .safeCenterY = 4000,
                                   .safeRadius = 1500,
                                   .gasCenterX = 4000,
                                   .gasCenterY = 4000,
                                   .gasRadius = 5700,
                                   .countDown = 120});
    });
}

void openChat() {
    openBattle<M_Sports, Waiting>([] {
        dispatchEvent(event::BattleChatView{.isShow = true});
        for (const char* phrase : {"1", "3", "5"})
            dispatchEvent(GC_CHAT_MESSAGE{.senderId = Mate, .msgType = 1, .content = phrase});
        dispatchEvent(GC_AUTO_FOLLOW_JUMP{.FollowJump = 0, .FollowId = UserInfo::getUserId()});
    });
}

void openDown() {
    openBattle<M_Sports, Fighting>([] {
        dispatchEvent(GC_CHANGE_HP{
            .userId = UserInfo::getUserId(), .maxHp = 1000, .offsetHp = -700, .curStay = 800, .maxStay = 1000});
    });
}

// Three panels that no battle opens by itself.
void openPanels() {
    openBattle<M_Sports, Fighting>([] {
        const auto offers = std::make_shared<BindArray<BattleGrowUp::Group>>();
        Node& scene = *Director::runningScene();
        scene.addChild(BattleGrowUp::Create(offers), {.at = Vec2{Director::size().width, 300}, .z = 1});
        offers->assign({{{5000001, 2}, {5000012, 102}, {5000023, 108}}, {{5000002, 2}}});
        scene.addChild(BattleGameMicEar::Create(), 1);
        scene.addChild(BettleGameDanceView::Create(), 1);
    });
}

void openWatching() {
    openBattle<S_Sports, Fighting>([] {
        const int64_t me = UserInfo::getUserId();
        dispatchEvent(GC_KILL_PLAYER{.userId = Rival, .deadUserId = me, .killWeaponId = 10002, .killNumber = 1});
        dispatchEvent(GC_CHANGE_HP{.userId = me, .maxHp = 1000, .offsetHp = -700});
    });
}

void openResult() {
    openBattle<M_Sports, Fighting>([] {
        const auto finish = [](int64_t userId, const char* name) {
            return record::PvpPlayerFinishInfo{
                .userId = userId, .nickname = name, .kills = 99, .gold = 9'999, .time = 3'599, .totalDamage = 99'999};
        };
        dispatchEvent(GC_PVP_GAME_OVER{
            .rank = 1, .total = 30, .players = {finish(UserInfo::getUserId(), LongName), finish(Mate, ChineseName)}});
    });
}

constexpr Row BattleRows[] = {
    {"battle_waiting",
     [] { openBattle<M_Sports, Waiting>([] { dispatchEvent(GC_START_COOL_DOWN{.time = 30'000}); }); }},
    {"battle_chat", openChat},
    {"battle_fight", openFight},
    {"battle_down", openDown},
    {"battle_watching", openWatching},
    {"battle_result", openResult},
    {"battle_panels", openPanels, Developers},
    {"battle_tools",
     [] {
         DEBUG = 1;
         openBattle<M_Sports, Fighting>([] {});
     },
     Developers},
};

} // namespace

std::span<const Row> battleRows() { return BattleRows; }

} // namespace DebugScreens
