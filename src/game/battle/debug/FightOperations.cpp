#include <numbers>

#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "game/battle/BattleStates.h"
#include "game/battle/BattleTeamModule.h"
#include "game/battle/debug/Operations.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"

namespace BattleDebug {

namespace {

constexpr std::string_view ChangeHp = "debug/battle/ChangeHp.json";
constexpr int Wound = 400;

template <int Offset, int X, int Y>
void move(Panel& panel) {
    const BattleBrawlerPrefab* brawler = panel.Brawler(Offset);
    if (!brawler) return;
    const Vec2 to = brawler->Point().Get() + Vec2{X, Y};
    dispatchEvent(GC_MOVE_POSITION{.userId = Panel::UserId(Offset), .x = to.x, .y = to.y});
}

template <int Offset, int X>
void blink(Panel& panel) {
    const BattleBrawlerPrefab* brawler = panel.Brawler(Offset);
    if (!brawler) return;
    const Vec2 at = brawler->Point().Get();
    dispatchEvent(GC_FLASH{.userId = Panel::UserId(Offset), .x = at.x + X, .y = at.y});
}

template <int GunId>
void hitAnother(Panel&) {
    for (const auto& brawlerC : EntityManager::GetComponentArray<component::Brawler>()) {
        if (brawlerC.userId == Panel::UserId()) continue;
        return SendCG_PLAYER_HIT(
            {.attackUserId = Panel::UserId(), .hitUserId = brawlerC.userId, .id = GunId, .bulletNumber = 1});
    }
}

void reload(Panel& panel) {
    auto* clipC = EntityManager::GetComponent<component::Clip>();
    if (!clipC) return;
    panel.Root()->after(clipC->loading, [clip = Ref<component::Clip>(clipC)] { clip->now = clip->max; });
}

void throwAtSelf(Panel& panel) {
    const BattleBrawlerPrefab* own = panel.Brawler();
    if (!own) return;
    const Vec2 at = own->Point().Get();
    dispatchEvent(GC_CREATE_GRENADE_ZONE{
        .userId = Panel::UserId(2), .id = 5022, .zoneId = 1, .zoneX = at.x, .zoneY = at.y, .bombDelay = 0});
}

// The figure fades out, and in again 400 points further. The server doesn't hear of it.
void teleport(Panel& panel) {
    const Entity* own = EntityManager::GetBrawlerEntity();
    if (!own) return;
    own->Get<component::StateSender>()->Push(AllStateIndex::FadeOut, true);
    panel.Root()->after(0.3f, [] {
        const Entity* arrived = EntityManager::GetBrawlerEntity();
        if (!arrived) return;
        arrived->Get<component::Point>()->x += 400;
        auto& states = *arrived->Get<component::StateSender>();
        states.CleanState(AllStateIndex::FadeOut);
        states.Push(AllStateIndex::FadeIn, true);
        states.CleanState(AllStateIndex::FadeIn);
    });
}

void wound(Panel& panel) {
    const BattleBrawlerPrefab* own = panel.Brawler();
    const auto* hpC = own ? own->GetComponent<BattleHp>() : nullptr;
    if (!hpC) return;
    Fixtures::play<GC_CHANGE_HP>(ChangeHp, [&](GC_CHANGE_HP& change) {
        change.userId = Panel::UserId();
        change.offsetHp = -Wound;
        change.isCrit = Random::between(0, 1);
        change.curHp = hpC->Hp() - Wound;
        change.hitType = 15;
        if (change.curHp <= 0) change.curStay = own->GetComponent<BattleStamina>()->Stamina() - Wound;
    });
}

void tire(Panel& panel) {
    constexpr int Loss = 100;
    const BattleBrawlerPrefab* other = panel.Brawler(1);
    const auto* staminaC = other ? other->GetComponent<BattleStamina>() : nullptr;
    if (!staminaC) return;
    Fixtures::play<GC_CHANGE_HP>(ChangeHp, [&](GC_CHANGE_HP& change) {
        change.userId = Panel::UserId(1);
        change.offsetHp = change.isCrit = change.curHp = 0;
        change.offsetStay = -Loss;
        change.curStay = staminaC->Stamina() - Loss;
    });
}

template <int Cure>
void treat(Panel& panel) {
    auto* data = panel.Data(1);
    if (!data) return;
    data->hp = 0;
    dispatchEvent(
        GC_PVP_SUPPORT_PARTNER{.playerId = data->userId, .cure = Cure, .player = {.playerCombatInfo = *data}});
}

void askForRescue(Panel& panel) {
    const int state = panel.NextSalvage();
    panel.Team().EachPartners([&](int64_t userId, const BattleTeamModule::Member& member) {
        panel.Print("开始救助: " + member.nickname);
        SendCG_PVP_SUPPORT_PARTNER({.cure = 1, .state = state, .partnerId = userId});
        return false;
    });
}

void respawn(Panel&) {
    Fixtures::play<GC_PVP_RESPAWN>("debug/battle/Respawn.json", [](GC_PVP_RESPAWN& respawn) {
        respawn.userId = respawn.player.playerCombatInfo.userId = Panel::UserId();
    });
}

void showEmote(Panel&) {
    logInfo("发送表情");
    dispatchEvent(GC_CHAT_MESSAGE{.senderId = Panel::UserId(), .msgType = 2, .content = "3"});
}

constexpr DebugPanel::Operation<Panel> FightOperations[] = {
    {"_OnClickMoveLeft", move<1, -50, 0>},
    {"_OnClickMoveRight", move<1, 50, 0>},
    {"_OnClickMoveUp", move<1, 0, 50>},
    {"_OnClickMoveDown", move<1, 0, -50>},
    {"_OnClickMoveLeft2", move<2, -50, 0>},
    {"_OnClickMoveRight2", move<2, 50, 0>},
    {"_OnClickMoveUp2", move<2, 0, 50>},
    {"_OnClickMoveDown2", move<2, 0, -50>},
    {"_OnClickFlash", blink<0, 300>},
    {"_OnClickFlashBack", blink<2, -300>},
    {"_OnClickLoad3", teleport},

    {"_OnClickPlayerShoot",
     [](Panel&) { dispatchEvent(GC_PLAYER_SHOOT{.userId = Panel::UserId(1), .radian = 0.4f, .id = 10006}); }},
    {"_OnClickShoot", [](Panel&) { SendCG_PLAYER_SHOOT({.radian = std::numbers::pi_v<float> / 6, .id = 1}); }},
    {"_OnClickHit", hitAnother<10001>},
    {"_OnClickGunHit", hitAnother<10003>},
    {"_OnClickReLoading", [](Panel&) { dispatchEvent(GC_CHANGE_GUN_BULLUTE{.userId = Panel::UserId(2)}); }},
    {"_OnClickLoad", reload},
    {"_OnClickThrowProp", throwAtSelf},
    {"_OnClickHelpMeMsg", [](Panel&) { dispatchEvent(GC_ATTACK_STATE{.userId = Panel::UserId(1), .state = 3}); }},
    {"_OnClickLoad2", showEmote},

    {"_OnClickChangeHp", wound},
    {"_OnClickChangeStamina", tire},
    {"_OnClickKillMsg",
     [](Panel&) {
         dispatchEvent(GC_KILL_PLAYER{.userId = Panel::UserId(1),
                                      .deadUserId = Panel::UserId(),
                                      .killWeaponId = BattleBrawlerManager::GasDeath});
     }},
    {"_OnClickSalvage", treat<1>},
    {"_OnClickStopSalvage", treat<0>},
    {"_OnClickSalvage2", askForRescue},
    {"_OnClickRespawn", respawn},
    {"_OnClickHeal", [](Panel&) { dispatchEvent(GC_START_HEAL{.bandageNum = 4}); }},
};

} // namespace

Operations fightOperations() { return FightOperations; }

} // namespace BattleDebug
