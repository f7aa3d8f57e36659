// What the first generation shows after a match.
#include "app/events/LobbyEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/layer/fight/GameResultLayer.h"
#include "app/layer/result/battle/BattleResultLayer.h"
#include "app/layer/result/main/MainResultGetEggLayer.h"
#include "app/layer/result/main/MainResultManager.h"
#include "app/layer/result/main/MainResultWeaponLayer.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {

// The first player in the result is the local one.
std::optional<GC_GAME_OVER> readResult(std::string_view path) {
    auto result = Fixtures::get<GC_GAME_OVER>(path);
    if (result && !result->players.empty()) result->players.front().userId = UserInfo::getUserId();
    return result;
}

void openMatchResult() {
    const auto result = readResult("weapon/GameOver.json");
    if (!result) return;
    Scene& scene = *Director::runningScene();
    scene.removeChildByName("matchResult");
    const auto page = scene.addChild(classic::GameResultLayer::Create(), {.z = SceneOrder::Dialog});
    page->setName("matchResult");
    page->SetData(*result);
    // In the hub nothing else reacts when the player wants to leave.
    listen<REPLACE_TO_MAINSCENE>(page.get(), [page = page.get()] { page->removeFromParent(); });
}

void openVictory() {
    const auto result = readResult("weapon/resultData.json");
    if (!result) return;
    DataManager::cleanResultData();
    DataManager::setResultData(*result);
    Director::runningScene()->addChild(classic::BattleResultLayer::create(), {.z = SceneOrder::Dialog});
}

// The season's level rises by two.
void openSeasonLevelUp() {
    EventManager::dispatchEvent(GC_SEASON_LEVEL_UP{.from = 1, .to = 3, .curExp = 80, .maxExp = 120});
    MainResultManager::getInstance().checkResult();
}

void openLevelUp() {
    const auto risen = Fixtures::get<GC_LEVEL_UP>("weapon/upgrade.json");
    if (!risen) return;
    EventManager::dispatchEvent(*risen);
    MainResultManager::getInstance().addLevelUp(risen->from, risen->to); // the village only shows a toast
    MainResultManager::getInstance().checkResult();
}

// From Gold I to Platinum V.
void openRankChange() {
    EventManager::dispatchEvent(GC_GAME_OVER_GRADE{.oldGrade = 35, .curGrade = 41});
    MainResultManager::getInstance().checkResult();
}

constexpr Row ResultRows[] = {
    {"match_result", openMatchResult, OlderLobby},
    {"match_victory", openVictory, OlderLobby},
    {"level_up_weapon", openLevelUp, OlderLobby},
    {"season_level_up", openSeasonLevelUp, OlderLobby},
    {"rank_change", openRankChange, OlderLobby},
    {"egg_won", [] { G_ViewManager::Push(std::make_shared<MainResultGetEggLayer>(3)); }, Developers},
    {"weapon_won", [] { G_ViewManager::Push(std::make_shared<MainResultWeaponLayer>(10006)); }, Developers},
};

} // namespace

std::span<const Row> resultRows() { return ResultRows; }

} // namespace DebugScreens
