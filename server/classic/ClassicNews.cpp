// What everybody hears of a match of the first generation.
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/tables/Prices.h"
#include "server/battle/Arms.h"
#include "server/classic/ClassicRoom.h"

namespace server {
namespace {

// As the first generation's clients number them.
enum HitType { BandageHeal = 1, Damage = 2, GasDamage = 3, OtherHeal = 5 };
constexpr int GasKill = 6001;
constexpr int MineZone = 10, RemoteMineZone = 11;

// How the first generation's clients show a buff of the battle's rules. The hundreds of an effect: 2 shows it on the
// player, 3 with an icon too.
struct BuffLook {
    int id;
    int type;
    int effect;
};
constexpr BuffLook BuffLooks[] = {
    {BuffIds::Flashed, BuffType::noAutoAim, 301}, {BuffIds::Trapped, BuffType::noMove, 301},
    {BuffIds::Shield, BuffType::defense, 301},    {BuffIds::Shoes, BuffType::speed, 301},
    {BuffIds::Cloak, BuffType::disappear, 301},   {BuffIds::Disguise, BuffType::cosplay, 300},
    {BuffIds::Slowed, BuffType::speed, 302},      {BuffIds::Poisoned, BuffType::poision, 301},
    {BuffIds::Burning, BuffType::poision, 302},
};

// Null for a buff that nobody sees.
const BuffLook* lookOf(int buffId) {
    const auto look = std::ranges::find(BuffLooks, buffId, &BuffLook::id);
    return look == std::end(BuffLooks) ? nullptr : look;
}

GC_REMOVE_BUFF wordEnd(const Contender& who, const BuffLook& look) {
    return {.userId = who.id(), .buffId = look.id, .buffType = look.type, .effectId = look.effect};
}

// The ring round the blink button while its player may blink straight back. When it ends, the button cools down.
constexpr int WayBack = BuffType::flash, RingOnly = 200;

int hitTypeOf(const HealthChange& change, bool isBandaged) {
    if (change.hp > 0) return isBandaged ? BandageHeal : OtherHeal;
    return change.weapon == GasKill ? GasDamage : Damage;
}

GC_GRENADE_ZONE_TRIGGER wordTouch(const PropUse& trap, int zoneType, const Contender& by, bool isInRange = true) {
    return {.userId = by.id(),
            .ownUserId = trap.userId,
            .zoneType = zoneType,
            .bombId = trap.propId,
            .zoneId = trap.id,
            .inRange = isInRange,
            .zoneX = trap.at.x,
            .zoneY = trap.at.y,
            .zoneR = trap.radius};
}

} // namespace

void ClassicRoom::joined(const Contender& who) {
    tellCounted(GC_ADD_ROLE{.playerInfos = {describe(who)}}, &Counts::players, 1, &who);
}

// Clients count the departure of a figure, and a player in the plane has no figure yet.
void ClassicRoom::left(const Contender& who) {
    const GC_PLAYER_LEAVE message{who.id()};
    who.place == Contender::Place::Plane ? tell(message) : tellCounted(message, &Counts::players);
}

void ClassicRoom::countdownBegan() {
    for (Seat& seat : _seats) {
        if (seat.isThere) tellCountdown(seat);
    }
}

void ClassicRoom::jumped(const Contender& who) { tellCounted(GC_PLAYER_JUMP{describe(who)}, &Counts::players); }

void ClassicRoom::landed(const Contender& who) {
    tellCounted(GC_PLAYER_FALLING_DOWN{who.id(), who.to.x, who.to.y, static_cast<int>(who.speed())}, &Counts::players);
    // Clients arm a player who lands by the players' records, which don't tell a gun's level.
    if (who.who.gun.level > 1) {
        for (Seat& seat : _seats) {
            seat.counts.gear.grow();
            if (seat.isThere) syncGear(seat);
        }
    }
}

void ClassicRoom::moved(const Contender& who) {
    if (!who.who.isRival) tell(GC_MOVE_POSITION{who.id(), who.to.x, who.to.y}, &who);
}

void ClassicRoom::blinked(const Contender& who) {
    _shown[who.id()] = who.to;
    tell(GC_FLASH{who.id(), who.to.x, who.to.y});
    if (who.who.heroId == HeroIds::Lightning) showLightning(who, BuffType::lighting);
    Seat* seat = seatOf(who);
    if (!seat) return;
    if (!who.canReturn()) {
        closeWayBack(*seat);
        return seat->player->send(GC_FLASH_COOL_DOWN{});
    }
    seat->seesWayBack = true;
    seat->player->send(GC_CREATE_BUFF{.userId = who.id(),
                                      .buffId = WayBack,
                                      .buffType = WayBack,
                                      .effectId = RingOnly,
                                      .keepTime = static_cast<int>((who.returnsUntil - Clock::now()) * 1000)});
}

void ClassicRoom::closeWayBack(Seat& seat) {
    if (!std::exchange(seat.seesWayBack, false)) return;
    seat.player->send(
        GC_REMOVE_BUFF{.userId = seat.self->id(), .buffId = WayBack, .buffType = WayBack, .effectId = RingOnly});
}

// Shows the lightning on a player whom it strikes, or around the hero who has caused it.
void ClassicRoom::showLightning(const Contender& who, int buffType) const {
    constexpr int PictureOnly = 201, Moment = 1000;
    tell(GC_CREATE_BUFF{
        .userId = who.id(), .buffId = buffType, .buffType = buffType, .effectId = PictureOnly, .keepTime = Moment});
}

void ClassicRoom::fired(const Contender& who, float radian) {
    tell(GC_PLAYER_SHOOT{.userId = who.id(), .radian = radian, .id = who.weapon()});
}

void ClassicRoom::pushed(const Contender& who) {
    _shown[who.id()] = who.to;
    tell(GC_MOVE_POSITION{who.id(), who.to.x, who.to.y});
}

// Clients count a death as two changes, but that of a player in a siege as one.
void ClassicRoom::died(const Contender& who, const Death& death) {
    // The killer's client then makes its buttons ready, and nothing may cool them down afterwards.
    Seat* killer = death.killer && !who.who.isMonster ? seatOf(*death.killer) : nullptr;
    if (killer) closeWayBack(*killer);
    GC_KILL_PLAYER message = wordDeath(who, death, plantFlag(who, death.killer));
    const bool canReturn = _siege && !who.who.isMonster;
    if (canReturn) {
        message.maxReLives = Prices::Revivals;
        message.useReLives = _siege->revivalsOf(who);
        message.costGems = Prices::Revival;
        message.usefulTime = static_cast<int>(Siege::RevivalTime);
    }
    tellCounted(message, &Counts::players, canReturn ? 1 : 2);
    if (_siege) _siege->noteDeath(who);
}

void ClassicRoom::healthChanged(const Contender& who, const HealthChange& change) {
    const bool isBandaged = change.hp > 0 && _bandaged.erase(who.id()) > 0;
    GC_CHANGE_HP message = wordHealth(who, change);
    message.hitType = hitTypeOf(change, isBandaged);
    tell(message);
    if (change.kind == HealthChange::Lightning) showLightning(who, BuffType::lighted);
}

void ClassicRoom::rose(const Contender& who) {
    const Vec2 at = who.at();
    constexpr int Invincible = 3000;
    GC_RESPAWN message{.userId = who.id(), .x = static_cast<int>(at.x), .y = static_cast<int>(at.y)};
    message.repTime = Invincible;
    message.respawntype = &who == _buyer;
    message.player.playerCombatInfo = describe(who);
    tellCounted(message, &Counts::players);
}

void ClassicRoom::bandaged(const Contender& who) { _bandaged.insert(who.id()); }

GC_CREATE_BUFF ClassicRoom::wordLook(const Contender& who, const Contender::Buff& buff) const {
    const BuffLook& look = *lookOf(buff.id);
    GC_CREATE_BUFF message = wordBuff(who, buff);
    message.buffType = look.type;
    // There are several disguises.
    message.effectId = look.effect + (buff.id == BuffIds::Disguise ? static_cast<int>(buff.value) : 0);
    return message;
}

void ClassicRoom::buffed(const Contender& who, const Contender::Buff& buff) {
    if (lookOf(buff.id)) tell(wordLook(who, buff));
}

void ClassicRoom::unbuffed(const Contender& who, int buffId) {
    if (lookOf(buffId)) tell(wordEnd(who, *lookOf(buffId)));
}

// Sends the missing buffs, and ends those of the client's own player: a client ends those of others by itself.
void ClassicRoom::syncBuffs(Seat& seat, const std::vector<int>& own) {
    const auto isKnown = [&](const Contender& who, int id) { return &who == seat.self && std::ranges::count(own, id); };
    for (const Contender& who : _battle.contenders()) {
        for (const Contender::Buff& buff : who.buffs) {
            if (lookOf(buff.id) && !isKnown(who, buff.id)) seat.player->send(wordLook(who, buff));
        }
    }
    if (!isPlaying(seat)) return;
    for (const int id : own) {
        if (lookOf(id) && !seat.self->buff(id)) seat.player->send(wordEnd(*seat.self, *lookOf(id)));
    }
}

void ClassicRoom::ended(const Contender& who, bool isFinal) {
    if (Seat* seat = seatOf(who)) tellResult(*seat, isFinal);
}

void ClassicRoom::itemTaken(const Contender& who, const FieldItem& item) { removeItem(who, item); }

void ClassicRoom::removeItem(const Contender& who, const FieldItem& item) {
    _removed.push_back(item.key);
    tellCounted(GC_REMOVE_ITEM{who.id(), item.id, item.key, static_cast<int>(item.at.x), static_cast<int>(item.at.y)},
                &Counts::items);
}

// A client counts only its own player's things, and no weapons.
void ClassicRoom::equipped(const Contender& who, const FieldItem& item) {
    Seat* seat = seatOf(who);
    if (seat && _field.rules.thing(item.id).type != BattleGameDefined::ItemTypes::Gun) seat->counts.gear.grow();
    tell(GC_EQUIP_ITEM{who.id(), describe(item)});
}

void ClassicRoom::boxOpened(const Contender& who, const FieldItem& box, const std::vector<FieldItem>& content) {
    tellOpened(who, box, content, box.id == _field.rules.goldBox);
    removeItem(who, box);
}

void ClassicRoom::propUsed(const Contender& who, const PropUse& use) {
    constexpr int Lasting = -1;
    constexpr int Armed = 1;
    // The thrower's client counts a throw as two changes.
    if (Seat* seat = seatOf(who)) seat->counts.gear.grow(2);
    GC_CREATE_GRENADE_ZONE message = wordProp(who, use);
    if (use.propId == PropIds::RemoteMine) message.useType = Armed;
    if (use.propId == PropIds::FireBomb) message.keepTime = static_cast<int>(use.duration * 1000);
    if (use.propId != PropIds::Trap && use.propId != PropIds::Mine && use.propId != PropIds::RemoteMine)
        return tell(message);
    message.keepTime = Lasting;
    _zones[use.id] = use;
    tellCounted(message, &Counts::zones);
}

void ClassicRoom::trapSprung(const PropUse& trap, const Contender& caught) {
    constexpr int TrapZone = 3;
    _zones.erase(trap.id);
    tell(wordTouch(trap, TrapZone, caught));
    tell(GC_REMOVE_GRENADE_ZONE{trap.id, trap.at.x, trap.at.y, trap.radius, TrapZone, trap.userId});
}

void ClassicRoom::mineTouched(const PropUse& mine, const Contender& by) { tell(wordTouch(mine, MineZone, by)); }

void ClassicRoom::mineReaches(const PropUse& mine, const Contender& who, bool isInReach) {
    _zones[mine.id] = mine;
    tell(wordTouch(mine, RemoteMineZone, who, isInReach));
}

void ClassicRoom::warnOfMines(const Seat& seat) {
    for (const auto& [id, mine] : _zones) {
        for (const int64_t userId : mine.inReach) {
            if (const Contender* who = _battle.contender(userId))
                seat.player->send(wordTouch(mine, RemoteMineZone, *who));
        }
    }
}

void ClassicRoom::mineBurst(const PropUse& mine) {
    const bool isRemote = mine.propId == PropIds::RemoteMine;
    _zones.erase(mine.id);
    tell(GC_REMOVE_GRENADE_ZONE{mine.id, mine.at.x, mine.at.y, mine.radius, isRemote ? RemoteMineZone : MineZone,
                                mine.userId});
    const Contender* owner = _battle.contender(mine.userId);
    if (!isRemote || !owner) return;
    // Makes the owner's button ready to throw again; clients draw nothing for this.
    if (Seat* seat = seatOf(*owner)) seat->counts.gear.grow(2);
    tell(GC_CREATE_GRENADE_ZONE{
        .userId = mine.userId, .id = mine.propId, .zoneId = -1, .grenadeNumber = owner->props.at(mine.propId)});
}

void ClassicRoom::gasChanged() { tellCounted(wordGas(), &Counts::gas); }

} // namespace server
