#include "app/events/BattleEvents.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/debug/Operations.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/ui/ViewRoute.h"

namespace BattleDebug {

namespace {

// The local player and the two others.
constexpr int EverybodysOffsets[] = {0, 1, 2};

// The place of what the camera follows: the airplane, or a player.
std::optional<Vec2> followedPoint(const Panel& panel) {
    const auto* followC = EntityManager::GetComponent<component::FollowTarget>();
    const auto* pointC = followC ? followC->Entity()->Get<component::Point>() : nullptr;
    if (pointC) return pointC->Get();
    panel.Print("the camera follows nobody");
    return std::nullopt;
}

void jumpOff(Panel& panel) {
    // Otherwise a server would take the player back into the airplane.
    SendCG_PLAYER_JUMP();
    for (const int offset : EverybodysOffsets) {
        const auto* data = panel.Data(offset);
        const auto at = followedPoint(panel);
        if (!data || !at) continue;
        Fixtures::play<GC_PVP_PLAYER_JUMP>("debug/game/PlayerJump.json", [&](GC_PVP_PLAYER_JUMP& jump) {
            record::PlayerCombatInfo& info = jump.player.playerCombatInfo;
            info.userId = data->userId;
            info.nickname = data->nickname;
            info.height = 1200;
            info.gunId = 10005;
            info.heroId = data->heroId;
            info.x = at->x;
            info.y = at->y;
        });
    }
}

void land(Panel& panel) {
    const auto at = followedPoint(panel);
    if (!at) return;
    for (const int offset : EverybodysOffsets) {
        if (!panel.Data(offset)) continue;
        Fixtures::play<GC_PLAYER_FALLING_DOWN>("debug/battle/PlayerDown.json", [&](GC_PLAYER_FALLING_DOWN& landing) {
            landing.userId = Panel::UserId(offset);
            landing.x = at->x;
            landing.y = at->y;
            landing.speed = 400;
        });
    }
}

// Also sees the map with that player's eyes; the server isn't told.
void watchAnother(Panel& panel) {
    for (const auto& brawlerC : EntityManager::GetComponentArray<component::Brawler>()) {
        Entity& brawler = *brawlerC.Entity();
        if (!brawler.Get<component::FollowTarget>()) return BattleGameModule::Current()->SeeWith(brawler);
    }
    panel.Print("there is nobody else to follow");
}

constexpr DebugPanel::Operation<Panel> MatchOperations[] = {
    {"ToggleHide", [](Panel& panel) { panel.ToggleHide(); }},
    {"ReportAreas", [](Panel& panel) { panel.ReportAreas(); }},

    {"_OnClickBox", [](Panel&) { Fixtures::play<GC_ADD_PVP_ROLE>("debug/game/AddBox.json"); }},
    {"_OnCountDown", [](Panel&) { dispatchEvent(GC_START_COOL_DOWN{.time = 7000}); }},
    {"_OnClickPlayerLeave", [](Panel&) { dispatchEvent(GC_PLAYER_LEAVE{.userId = Panel::UserId(1)}); }},
    {"_OnClickStartBattle", [](Panel&) { Fixtures::play<GC_START_BATTLE>("debug/battle/StartBattle.json"); }},
    {"_OnClickFly", [](Panel&) { Fixtures::play<GC_START_BATTLE>("debug/game/StartBattle.json"); }},
    {"_OnClickJump", jumpOff},
    {"_OnClickDown", land},

    {"_OnClickChange", watchAnother},
    {"_OnClickLeaveTeam", [](Panel&) { SendCG_LEAVE_TEAM_STATE(); }},
    {"ShowCombo", [](Panel&) { dispatchEvent(SHOW_COMBO_MESSAGE{.userName = "killerName", .comboNumber = 10}); }},
    {"_OnKillMessage",
     [](Panel&) {
         dispatchEvent(SHOW_DEAD_MESSAGE{.left = "leftContent", .center = "击杀", .right = "rightContent"});
     }},
    {"_OnClickGameOverSelf", [](Panel&) { ViewRoute::current().GoTo("BattleGameOverView"); }},
    {"_OnClickExit", [](Panel&) { BattleGameModule::Current()->SendLeaveRoom(); }},
    {"_OnClickStart", [](Panel&) {}},
};

} // namespace

Operations matchOperations() { return MatchOperations; }

} // namespace BattleDebug
