// Watching the first generation's matches.
#include "app/events/BattleEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/spectate/DebugSpectateRoom.h"
#include "app/layer/spectate/ObserveLayer.h"
#include "app/layer/spectate/SpectateLayer.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/scenes/MainScene.h"
#include "app/scenes/SpectateScene.h"
#include "engine/Director.h"
#include "game/debug/screens/ClassicMatches.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Globe.h"

namespace DebugScreens {

namespace {

using EventManager::dispatchEvent;

// Opens it over the lobby from which these matches can be reached.
void openOverLobby(
    std::function<std::shared_ptr<Node>()> make, std::function<void()> then = [] {}) {
    classic::MainScene::Open();
    Globe::get<classic::MainScene>()->after(0.1f, [make = std::move(make), then = std::move(then)] {
        G_ViewManager::Add(make());
        then();
    });
}

void openLiveList(std::vector<record::PlayingPlayerMessage> players) {
    openOverLobby(&classic::SpectateLayer::Create, [players] {
        insist<GC_GET_PLAYING_PLAYER>(G_ViewManager::ViewHead(),
                                      [players] { dispatchEvent(GC_GET_PLAYING_PLAYER{players}); });
    });
}

void openLongLiveList() {
    std::vector<record::PlayingPlayerMessage> players;
    for (int gameType = 3; gameType <= 6; ++gameType) {
        players.push_back({.userId = gameType,
                           .nickName = gameType % 2 ? ChineseName : LongName,
                           .headImage = "2",
                           .cups = gameType == 4 ? Largest : 900 - gameType,
                           .weaponId = 10001 + gameType,
                           .gameType = gameType,
                           .watchingNum = gameType == 4 ? 99'999 : gameType,
                           .liveNum = 100,
                           .groupNum = 100,
                           .isFriend = gameType <= 4});
    }
    openLiveList(std::move(players));
}

void wearTheBest() {
    GC_SYN_EQUIP gear;
    gear.playerEquips.push_back({ClassicMate, {{.id = 5060}, {.id = 5069}, {.id = 5076}, {.id = 5034}, {.id = 5009}}});
    dispatchEvent(gear);
    for (int i = 0; i < 9; ++i) dispatchEvent(ADD_BUFF_ICON{.buffId = i, .iconId = i % 2 ? "13_301" : "7_101"});
}

// The match of a star with the best gear.
void watchMatch(int gameType, std::function<void()> show) {
    GameManager::Battle({.mapId = ClassicMap, .sceneState = OnField, .gameType = gameType});
    if (!GameManager::preloadMap()) return;
    GameManager::SetSpectateUserId(ClassicMate);
    GameManager::SetSpectateName(LongName);
    Director::replaceScene(std::make_shared<ShownMatch<classic::SpectateScene>>([show = std::move(show)] {
        const Vec2 at = GameManager::getMapContentSize().center();
        dispatchEvent(GC_SYN_PLAYER{.curState = 1,
                                    .playerInfos = {classicFigure(ClassicMate, LongName, at),
                                                    classicFigure(ClassicFoe, LongName, at + Vec2{200, 60})}});
        // The view has to turn to the star first.
        Director::runningScene()->after(0.2F, [show] {
            wearTheBest();
            show();
        });
    }));
}

constexpr Row SpectateRows[] = {
    {"spectate_list", openLongLiveList, OlderLobby},
    {"spectate_list_empty", [] { openLiveList({}); }, OlderLobby},
    {"spectate_battle", [] { watchMatch(ClassicSolo, [] { dispatchEvent(CHANGE_KILL_NUMBER{99}); }); }, OlderLobby},
    {"spectate_challenge",
     [] {
         watchMatch(ClassicSoloSiege, [] {
             dispatchEvent(GC_CHANGE_ROBOT_NUM{.groupId = 100, .robotNum = 1000, .leftNum = 400});
             dispatchEvent(GC_ROBOT_CD{.group = 101, .cutDown = 30});
         });
     },
     OlderLobby},
    {"spectate_revival",
     [] { watchMatch(ClassicSoloSiege, [] { dispatchEvent(GC_KILL_PLAYER{.deadUserId = ClassicMate}); }); },
     OlderLobby},
    {"spectate_by_id", [] { openOverLobby(&classic::DebugSpectateRoom::Create); }, Developers},
    {"spectate_older_field", [] { openOverLobby(&std::make_shared<classic::ObserveLayer>); }, Developers},
};

} // namespace

std::span<const Row> spectateRows() { return SpectateRows; }

} // namespace DebugScreens
