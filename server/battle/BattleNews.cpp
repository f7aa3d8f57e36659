// What everybody hears of a battle.
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/battle/BattleRoom.h"
#include "server/rules/Tables.h"

namespace server {

void BattleRoom::joined(const Contender& who) {
    _playerState.grow();
    tell(GC_ADD_PVP_ROLE{{describe(who)}});
}

void BattleRoom::left(const Contender& who) {
    _playerState.grow();
    tell(GC_PLAYER_LEAVE{who.id()});
}

void BattleRoom::countdownBegan() { tell(countdown()); }

void BattleRoom::tookOff() { tell(start()); }

void BattleRoom::followed(const Contender& who) { tellTeam(who, GC_AUTO_FOLLOW_JUMP{"", who.followsLeader, who.id()}); }

void BattleRoom::jumped(const Contender& who) {
    _playerState.grow();
    tell(GC_PVP_PLAYER_JUMP{describe(who)});
}

void BattleRoom::landed(const Contender& who) {
    _playerState.grow();
    tell(GC_PLAYER_FALLING_DOWN{who.id(), who.to.x, who.to.y, Contender::BaseSpeed});
}

void BattleRoom::moved(const Contender& who) { tell(GC_MOVE_POSITION{who.id(), who.to.x, who.to.y}, &who); }

void BattleRoom::blinked(const Contender& who) { tell(GC_FLASH{who.id(), who.to.x, who.to.y}); }

void BattleRoom::fired(const Contender& who, float radian) {
    // 0 would mean a shot at a point.
    tell(GC_PLAYER_SHOOT{.userId = who.id(), .radian = radian == 0 ? 1e-4f : radian, .id = who.weapon()});
}

void BattleRoom::reloaded(const Contender& who) { tell(GC_CHANGE_GUN_BULLUTE{who.id(), who.weapon()}, &who); }

void BattleRoom::calledForHelp(const Contender& who) {
    constexpr int Help = 3;
    tell(GC_ATTACK_STATE{who.id(), Help, 0});
}

void BattleRoom::died(const Contender& who, const Death& death) {
    const Contender* killer = death.killer;
    tell(GC_KILL_PLAYER{.userId = killer ? killer->id() : 0,
                        .deadUserId = who.id(),
                        .useFlag = killer ? killer->who.flag : 0,
                        .killWeaponId = death.weapon,
                        .killNumber = killer ? killer->kills : 0,
                        .damage = death.damage,
                        .isFirstKill = death.isFirst});
}

void BattleRoom::healthChanged(const Contender& who, const HealthChange& change) {
    const bool hasFallen = change.hp < 0 && who.hp <= 0;
    const bool hasBledOut = change.stay < 0 && who.stay <= 0;
    if (hasFallen || hasBledOut) _playerState.grow();
    tell(GC_CHANGE_HP{.userId = who.id(),
                      .curHp = who.hp,
                      .maxHp = who.maxHp,
                      .offsetHp = change.hp,
                      .isCrit = change.isCritical,
                      .bandageNumber = who.bandages,
                      .attackUserId = change.causeId,
                      .weaponId = change.weapon,
                      .hitType = change.kind,
                      .curStay = who.stay,
                      .maxStay = Contender::FullStay,
                      .offsetStay = change.stay});
}

void BattleRoom::treated(const Contender& who, bool goesOn) {
    tellTeam(who, GC_PVP_SUPPORT_PARTNER{.playerId = who.helper, .cure = goesOn, .player = describe(who)});
}

void BattleRoom::rose(const Contender& who) {
    _playerState.grow();
    const Vec2 at = who.at();
    tell(GC_PVP_RESPAWN{
        .userId = who.id(), .x = static_cast<int>(at.x), .y = static_cast<int>(at.y), .player = describe(who)});
}

void BattleRoom::bandaged(const Contender& who) {
    Seat* seat = seatOf(who);
    if (!seat) return;
    seat->equipState.grow();
    seat->player->send(GC_START_HEAL{"", who.bandages});
}

void BattleRoom::buffed(const Contender& who, const Contender::Buff& buff) {
    _buffState.grow();
    const double seconds = buff.endsAt > 0 ? buff.endsAt - Clock::now() : 0;
    tell(GC_CREATE_BUFF{.userId = who.id(),
                        .buffId = buff.id,
                        .keepTime = static_cast<int>(std::lround(seconds * 1000)),
                        .stack = buff.stack,
                        .maxStack = buff.stack,
                        .value = buff.value});
}

void BattleRoom::unbuffed(const Contender& who, int buffId) {
    _buffState.grow();
    tell(GC_REMOVE_BUFF{.userId = who.id(), .buffId = buffId});
}

void BattleRoom::ended(const Contender& who, bool isFinal) {
    if (Seat* seat = seatOf(who)) seat->player->send(settle(*seat, isFinal));
}

void BattleRoom::itemsLaid(const std::vector<FieldItem>& items, bool fromAir) {
    constexpr size_t MostInOneMessage = 50;
    _itemState.grow(items.size());
    GC_ADD_ITEMS message{.isAirDrop = fromAir};
    for (const FieldItem& item : items) {
        message.item.push_back(describe(item));
        if (message.item.size() < MostInOneMessage && &item != &items.back()) continue;
        tell(message);
        message.item.clear();
    }
    constexpr int AirDropLanded = 11;
    if (fromAir) tell(GC_NOTICE{{.id = AirDropLanded}});
}

void BattleRoom::itemTaken(const Contender& who, const FieldItem& item) {
    _itemState.grow();
    tell(GC_REMOVE_ITEM{who.id(), item.id, item.key, static_cast<int>(item.at.x), static_cast<int>(item.at.y)});
}

void BattleRoom::equipped(const Contender& who, const FieldItem& item) {
    if (tables().mapItems.at(item.id).type <= BattleGameDefined::ItemTypes::Clip) _gearState.grow();
    for (Seat& seat : _seats) {
        if (seat.followedId == who.id()) seat.equipState.grow();
    }
    tell(GC_EQUIP_ITEM{who.id(), describe(item)});
}

void BattleRoom::boxOpened(const Contender& who, const FieldItem& box, const std::vector<FieldItem>& content) {
    _itemState.grow(content.size());
    GC_OPEN_BOX message{.userId = who.id(),
                        .key = box.key,
                        .success = 1,
                        .isGold = box.id == ItemIds::AirBox,
                        .x = static_cast<int>(box.at.x),
                        .y = static_cast<int>(box.at.y)};
    for (const FieldItem& item : content) message.items.push_back(describe(item));
    tell(message);
}

void BattleRoom::propUsed(const Contender& who, const PropUse& use) {
    if (Seat* seat = seatOf(who)) seat->equipState.grow();
    tell(GC_CREATE_GRENADE_ZONE{.userId = who.id(),
                                .id = use.propId,
                                .zoneId = use.id,
                                .zoneX = use.at.x,
                                .zoneY = use.at.y,
                                .zoneR = use.radius,
                                .zoneTriggerR = use.radius,
                                .bombDelay = static_cast<int>(std::lround((use.burstsAt - Clock::now()) * 1000)),
                                .grenadeNumber = who.props.at(use.propId)});
}

void BattleRoom::trapSprung(const PropUse& trap, const Contender&) {
    constexpr int TrapZone = 3;
    tell(GC_REMOVE_GRENADE_ZONE{trap.id, trap.at.x, trap.at.y, trap.radius, TrapZone, trap.userId});
}

void BattleRoom::gasChanged() {
    _gasState.grow();
    const Gas& gas = _battle.gas();
    const Gas::Circle& last = gas.last();
    const Gas::Circle& safe = gas.safe();
    const int lastRadius = static_cast<int>(last.radius);
    const int safeRadius = static_cast<int>(safe.radius);
    if (gas.isMoving())
        tell(GC_GAS_SPREAD{static_cast<float>(gas.timeLeft()), gas.step(), last.center.x, last.center.y, lastRadius,
                           safe.center.x, safe.center.y, safeRadius});
    else
        tell(GC_GAS_READY{safe.center.x, safe.center.y, safeRadius, last.center.x, last.center.y, lastRadius,
                          static_cast<int>(std::lround(gas.timeLeft())), gas.step()});
}

void BattleRoom::bombsAnnounced() {
    const Vec2 center = _battle.bombing().center();
    tell(GC_BOMB_AREA_READY{center.x, center.y, static_cast<int>(Bombing::Radius), Bombing::Countdown, Bombing::Bombs});
}

void BattleRoom::airDropAnnounced() {
    const Battle::AirDrop& drop = _battle.airDrop();
    const double seconds = drop.landsAt - Clock::now();
    tell(GC_START_AIRBOX{drop.from.x, drop.from.y, drop.at.x, drop.at.y,
                         static_cast<int>(drop.from.distanceTo(drop.at) / seconds), static_cast<int>(seconds),
                         drop.number});
}

} // namespace server
