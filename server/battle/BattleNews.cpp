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
#include "server/rules/Camp.h"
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

void BattleRoom::followed(const Contender& who) { tellTeam(who, GC_AUTO_FOLLOW_JUMP{"", who.followsLeader, who.id()}); }

void BattleRoom::jumped(const Contender& who) {
    _playerState.grow();
    tell(GC_PVP_PLAYER_JUMP{describe(who)});
}

void BattleRoom::landed(const Contender& who) {
    _playerState.grow();
    tell(GC_PLAYER_FALLING_DOWN{who.id(), who.to.x, who.to.y, Contender::BaseSpeed});
    if (const Seat* seat = seatOf(who)) Camp::takeProps(seat->player->account, who.who.props);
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
    tell(wordDeath(who, death, plantFlag(who, death.killer)));
}

void BattleRoom::healthChanged(const Contender& who, const HealthChange& change) {
    const bool hasFallen = change.hp < 0 && who.hp <= 0;
    const bool hasBledOut = change.stay < 0 && who.stay <= 0;
    if (hasFallen || hasBledOut) _playerState.grow();
    GC_CHANGE_HP message = wordHealth(who, change);
    message.curStay = who.stay;
    message.maxStay = Contender::FullStay;
    message.offsetStay = change.stay;
    tell(message);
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
    tell(wordBuff(who, buff));
}

void BattleRoom::unbuffed(const Contender& who, int buffId) {
    _buffState.grow();
    tell(GC_REMOVE_BUFF{.userId = who.id(), .buffId = buffId});
}

void BattleRoom::ended(const Contender& who, bool isFinal) {
    if (Seat* seat = seatOf(who)) seat->player->send(settle(*seat, isFinal));
    if (who.rank != 1 || _mode != SoloBattle) return;
    // Players who have lost a solo battle watch until the end, and are told of it.
    for (Seat& seat : _seats) {
        if (seat.self != &who) seat.player->send(settle(seat, true));
    }
}

void BattleRoom::itemsLaid(const std::vector<FieldItem>& items, bool fromAir) {
    _itemState.grow(items.size());
    if (items.front().key != Battle::FirstKey) return BattleHost::itemsLaid(items, fromAir);
    // Only a whole list names the areas with the best loot, by which players choose where to jump.
    for (Seat& seat : _seats) syncItems(seat);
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
    tellOpened(who, box, content, box.id == ItemIds::AirBox);
}

void BattleRoom::propUsed(const Contender& who, const PropUse& use) {
    if (Seat* seat = seatOf(who)) seat->equipState.grow();
    tell(wordProp(who, use));
}

void BattleRoom::trapSprung(const PropUse& trap, const Contender&) {
    constexpr int TrapZone = 3;
    tell(GC_REMOVE_GRENADE_ZONE{trap.id, trap.at.x, trap.at.y, trap.radius, TrapZone, trap.userId});
}

void BattleRoom::gasChanged() {
    _gasState.grow();
    tell(wordGas());
}

} // namespace server
