#include "app/layer/map/MapPlayers.h"

#include <utility>

#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerTips.h"
#include "app/model/player/Weapon.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/skeleton/Skeleton.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr int ThrownExplosive = 10020;
constexpr int FlagOfNobody = 8072;
constexpr int BlastZ = 10000;
constexpr int MaxCombo = 9;
constexpr int GasCircle = 6001, BombingZone = 6002; // as weapons

// Monsters have small negative ids, computer players large ones.
bool isHitByPlayer(const GC_CHANGE_HP& change) { return change.attackUserId > 0 || change.attackUserId < -999; }

const char* endWithoutKiller(int64_t weapon) {
    return weapon == GasCircle ? "diedradiation" : weapon == BombingZone ? "diedbombed" : "diedtrapped";
}

} // namespace

void MapPlayers::Listen() {
    hear(&MapPlayers::receivePlayerPosition);
    hear(&MapPlayers::receiveAttackState);
    hear(&MapPlayers::receiveAttack);
    hear(&MapPlayers::receiveFlash);
    hear(&MapPlayers::receiveFlashCD);
    hear(&MapPlayers::receiveChangeHp);
    hear(&MapPlayers::receiveChangeSpeed);
    hear(&MapPlayers::receiveJokeMessage);
    hear(&MapPlayers::receiveKillPlayer);
    hear(&MapPlayers::receiveChangeAttribute);
    hear(&MapPlayers::receiveCollisionChange);
    hear(&MapPlayers::receiveBulletExplosion);
    hear(&MapPlayers::receiveUseGlass);
}

void MapPlayers::receivePlayerPosition(const GC_MOVE_POSITION& move) {
    const Player* player = GameManager::getPlayer(move.userId);
    if (!player || std::cmp_greater_equal(player->Movement().moveOrderId, move.orderId)) return;
    player->Movement().moveOrderId = move.orderId;
    player->Movement().addTargetPosition({move.x, move.y});
}

void MapPlayers::receiveAttackState(const GC_ATTACK_STATE& attack) {
    const Player* player = GameManager::getPlayer(attack.userId);
    if (!player) return;
    PlayerAttack& attacks = player->Attack();
    const int shown = attacks.ShowingWeaponId();
    const Weapon* weapon = attacks.getWeapon(shown);
    if (attack.state == 0 && weapon && weapon->GetShootType() == ShootType::touchDown) attacks.cancelAttack(shown);
    attacks.setAttackState(attack.state == 0 ? 0 : 1);
}

void MapPlayers::receiveAttack(const GC_PLAYER_SHOOT& shot) {
    const Player* player = GameManager::getPlayer(shot.userId);
    if (!player || player->IsSelf()) return; // the player's own controls have shown it already
    if (shot.id == ThrownExplosive) {
        player->Attack().throwAttack({shot.x, shot.y}, shot.radian, shot.id);
    } else {
        player->Attack().attack(shot.radian, shot.id);
    }
    if (player->Sight().isBeObserving()) easeScale(GameManager::getMapMaxScale());
}

void MapPlayers::receiveFlash(const GC_FLASH& flash) {
    if (const Player* player = GameManager::getPlayer(flash.userId)) player->Movement().flashTo({flash.x, flash.y});
}

void MapPlayers::receiveFlashCD(const GC_FLASH_COOL_DOWN& /*coolDown*/) {
    EventManager::dispatchEvent(SHOW_SLOT_CD{.location = SlotLocation::skill_1});
}

void MapPlayers::receiveChangeHp(const GC_CHANGE_HP& change) {
    const Player* player = GameManager::getPlayer(change.userId);
    if (!player || player->Bars().hpOrderId >= change.orderId) return;
    player->Bars().hpOrderId = change.orderId;
    player->Bars().setHp(HpChange::Of(change));

    const bool isPartner = GameManager::isPartner(change.userId);
    if (isPartner || player->IsSelf()) {
        const float share = change.maxHp > 0 ? static_cast<float>(change.curHp) / static_cast<float>(change.maxHp) : 0;
        EventManager::dispatchEvent(CHANGE_PARTNER_HP{.userId = change.userId, .percent = share * 100});
    }
    if (!isHitByPlayer(change)) return;
    if (isPartner) EventManager::dispatchEvent(SHOW_PARTER_ATTACKED{.userId = change.userId});
    if (player->Sight().isBeObserving()) player->Tips().addAttackedPlayer(change.attackUserId);
    const Player* followed = GameManager::getDisplayPlayer();
    if (followed && followed->UserId() == change.attackUserId) followed->Tips().addAttackedPlayer(change.userId);
}

void MapPlayers::receiveChangeSpeed(const GC_CHANGE_SPEED& change) {
    Player* player = GameManager::getPlayer(change.userId);
    if (!player) return;
    player->data.speed = change.speed;
    if (player->IsSelf()) GameManager::setSpeed(change.speed);
}

void MapPlayers::receiveJokeMessage(const GC_TAUNT& taunt) {
    if (const Player* player = GameManager::getPlayer(taunt.userId)) player->Tips().addJokeMessage(taunt.message);
}

void MapPlayers::receiveChangeAttribute(const GC_CHANGE_ATTRIBUTE& change) {
    Player* player = GameManager::getPlayer(UserInfo::getUserId());
    if (!player) return;
    player->data.healCD = change.healCD;
    player->data.flashCD = change.flashCD;
    player->data.grenadeCD = change.grenadeCD;
    player->data.maxHp = change.maxHp;
}

void MapPlayers::receiveCollisionChange(const GC_COLLISION_CHANGE& change) {
    Player* player = GameManager::getPlayer(change.userId);
    if (!player) return;
    player->data.collisionWidth = change.collisionWidth;
    player->data.collisionHeight = change.collisionHeight;
    player->setScale(static_cast<float>(change.scale) * 0.01F);
}

void MapPlayers::receiveUseGlass(const GC_USE_GLASS& glass) {
    Player* player = GameManager::getPlayer(glass.userId);
    if (!player || !player->IsAlive() || player->eyeOrderId > glass.orderId) return;
    player->eyeOrderId = glass.orderId;
    player->setEyeing(glass.state == 1);
    if (!player->Sight().isBeObserving()) return;
    easeScale(glass.state == 1 ? player->Gear().GlassViewScale() : GameManager::getMapMaxScale());
}

void MapPlayers::easeScale(float scale) { _map.receiveChangeScale({.scale = scale, .isAction = true}); }

void MapPlayers::receiveKillPlayer(const GC_KILL_PLAYER& kill) {
    const Player* victim = GameManager::getPlayer(kill.deadUserId);
    if (!victim) return;
    SHOW_DEAD_MESSAGE message{.left = " ", .center = " " + i18n::text("kills") + " ", .right = " "};
    if (Player* killer = GameManager::getPlayer(kill.userId)) {
        message = {killer->data.nickname, i18n::text("kills"), victim->data.nickname};
        countKill(*killer, *victim, kill.killNumber);
        if (kill.useFlag == 0) killer->data.flagId = 0; // it was his last flag
        plantFlag(*killer, *victim);
        if (victim->IsMonster()) EventManager::dispatchEvent(REMOVE_CHICKEN_AREA{});
    } else if (kill.userId == 0) {
        message.left = victim->data.nickname;
        message.center = i18n::text(endWithoutKiller(kill.killWeaponId));
    } else {
        message.right = victim->data.nickname; // the killer has left the match
    }
    const bool isMonster = victim->IsMonster();
    GameManager::playerDead(kill.deadUserId, kill.userId);
    EventManager::dispatchEvent(message);
    if (isMonster || kill.userId == 0 || std::exchange(_isFirstBlooded, true)) return;
    playEffect(localSound("effect_firstBlood"));
}

void MapPlayers::countKill(Player& killer, const Player& victim, int killNumber) {
    killer.data.killNum = static_cast<int16_t>(killNumber);
    if (GameManager::IsDungeon()) {
        killer.Tips().AddKillNumber();
    } else {
        killer.Tips().SetKillNumber(killNumber);
    }
    if (victim.IsMonster()) return;
    if (killer.Sight().isBeObserving()) {
        EventManager::dispatchEvent(RESET_SLOT_CD{.location = SlotLocation::skill_1});
        EventManager::dispatchEvent(RESET_SLOT_CD{.location = SlotLocation::treat});
        EventManager::dispatchEvent(CHANGE_KILL_NUMBER{.killNumber = killNumber});
    }
    const int combo = killer.Tips().GetKillNumber();
    if (combo < 2 || combo > MaxCombo) return;
    EventManager::dispatchEvent(SHOW_COMBO_MESSAGE{.userName = killer.data.nickname, .comboNumber = combo});
}

// The killer's own flag stands where the victim fell.
void MapPlayers::plantFlag(Player& killer, const Player& victim) {
    if (killer.data.flagId == FlagOfNobody) killer.data.flagId = 0;
    if (killer.data.flagId == 0 || GameManager::IsDungeon() || victim.IsMonster()) return;
    const Vec2 point = victim.Movement().CurrPos();
    const int z = GameManager::getZorder(killer.Movement().CurrPos().y);
    const auto flag =
        _map.DynamicLayer().addChild(Skeleton::createUnshared(fmt::format("spine/mainFlag/{}", killer.data.flagId)),
                                     {.at = point, .scale = 0.3F, .z = z});
    flag->onComplete([flag = flag.get()](const SkeletonEvent& event) {
        if (event.animation == "show") flag->play("fly", true);
    });
    flag->play("show", false);
    _map.DynamicLayer().addChild(label(ReadyText(killer.data.nickname), {18}),
                                 {.at = point + Vec2{0, 100}, .anchor = Vec2{0.1F, 0.5F}, .z = z});
}

void MapPlayers::receiveBulletExplosion(const ADD_EXPLOSION& explosion) {
    const bool isDrawn = addBurst(_map.DynamicLayer(), fmt::format("shot_{}_end", explosion.id), 0.02F,
                                  {.at = Vec2{explosion.x, explosion.y}, .z = BlastZ});
    if (isDrawn) playEffect(localSound(fmt::format("effect_explosion_{}", explosion.id)));
}

} // namespace classic
