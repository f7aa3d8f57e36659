// The records of a match of the first generation, and the mending of what a client has missed.
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/classic/ClassicRoom.h"
#include "server/rules/Camp.h"
#include "server/rules/Guns.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

enum ClassicScene { Prepare = 1, Fight = 2 };

} // namespace

record::PlayerCombatInfo ClassicRoom::describe(const Contender& who) const {
    constexpr Size Body{50, 90};
    const Vec2 at = who.at();
    const auto seat = std::ranges::find(_seats, &who, &Seat::self);
    return {.userId = who.id(),
            .nickname = who.who.name,
            .x = at.x,
            .y = at.y,
            .knifeId = Pan,
            .gunId = gunShownBy(who),
            .speed = who.speed(),
            .height = who.height(),
            .hp = who.hp,
            .maxHp = who.maxHp,
            .killNum = who.kills,
            .flashCD = who.blinkPause(),
            .healCD = Pauses::Heal,
            .grenadeCD = Pauses::Prop,
            .isAlive = who.isAlive(),
            .wearingEquipment = RoleIds + who.who.heroId,
            .collisionWidth = Body.width,
            .collisionHeight = Body.height,
            .isOutLine = seat != _seats.end() && isMissed(*seat),
            .fallingSpeed = static_cast<float>(_field.rules.flight.fallSpeed),
            .isMonster = who.who.isMonster,
            .flagId = who.who.flag,
            .parachuteId = who.who.parachute,
            .sex = who.who.sex,
            .city = who.who.city,
            .headImage = who.who.photo,
            .isBoss = who.who.size > 100,
            .sizeProp = who.who.size,
            .heroId = who.who.heroId,
            .reLiveTimes = _siege ? _siege->revivalsOf(who) : 0,
            .cdTime = _siege ? std::lround(_siege->waitOf(who) * 1000) : 0};
}

int ClassicRoom::gunShownBy(const Contender& who) const {
    const auto seat = std::ranges::find(_seats, &who, &Seat::self);
    if (seat == _seats.end()) return who.weapon();
    const record::StoredGun& own = Guns::inHand(seat->player->account);
    return own.id == who.weapon() && own.skin > 0 ? own.skin : who.weapon();
}

record::PartnerInfo ClassicRoom::describePartner(const Contender& who) const {
    const Vec2 at = who.at();
    return {.userId = who.id(),
            .nickname = who.who.name,
            .photo = who.who.photo,
            .equipment = RoleIds + who.who.heroId,
            .weaponId = who.weapon(),
            .weaponLevel = who.arms(who.weapon()).level,
            .state = 1,
            .x = at.x,
            .y = at.y};
}

int ClassicRoom::weaponOf(int id) const { return Guns::numberOf(id); }

record::MapItem ClassicRoom::describe(const FieldItem& item) const {
    const MapItemData& thing = _field.rules.thing(item.id);
    return {.id = item.id,
            .key = item.key,
            .x = static_cast<int>(item.at.x),
            .y = static_cast<int>(item.at.y),
            .number = item.number,
            // A gun on the ground is never improved; its thing's `level` is the quality.
            .level = thing.type == BattleGameDefined::ItemTypes::Gun ? 1 : thing.level,
            .itemType = _field.wordFor(item.id)};
}

GC_SWITCH_TO_BATTLE_GROUND ClassicRoom::startData(const Player& player) {
    Seat& seat = *seatOf(player);
    seat.isThere = false;
    seat.calledToWait = _battle.phase() == Battle::Phase::Waiting;
    GC_SWITCH_TO_BATTLE_GROUND data{.mapId = _field.mapId,
                                    .roomId = _roomId,
                                    .sceneState = seat.calledToWait ? Prepare : Fight,
                                    .gameType = _mode,
                                    .createItems = _field.wantedItems(),
                                    .leaderId = player.id()};
    // A client that gets no hit points only watches.
    data.playerInfo.userId = player.id();
    if (!isPlaying(seat)) return data;
    data.playerInfo = describe(*seat.self);
    data.dances = Camp::dancesInUse(player, seat.self->who.heroId);
    if (_battle.options().inPairs) describeTeam(*seat.self, data);
    return data;
}

void ClassicRoom::tellCountdown(Seat& seat) const {
    const int left = static_cast<int>(std::lround((_battle.startsAt() - Clock::now()) * 1000));
    seat.player->send(GC_START_COOL_DOWN{std::max(0, left)});
}

GC_PLANE_POSITION ClassicRoom::flight() const {
    const Battle::Plane& plane = _battle.plane();
    const Vec2 at = plane.at();
    return {at.x, at.y, plane.from.x, plane.from.y, plane.to.x, plane.to.y, static_cast<int>(plane.speed)};
}

void ClassicRoom::compare(Seat& seat, const CG_BATTLE_STATE& digest) {
    // The message of the client's arrival was lost with a link.
    if (!seat.isThere) return arrive(seat, {});
    if (_battle.phase() == Battle::Phase::Fighting && digest.sceneState == Prepare) seat.player->send(start());
    if (!seat.counts.players.fits(digest.playerState)) {
        syncPlayers(seat);
        syncBuffs(seat, digest.buffIds);
        // A fallen player who watches the partner may have missed the end, too.
        if (seat.booked && _battle.options().inPairs) seat.player->send(*seat.result);
    }
    if (!seat.counts.items.fits(digest.itemState)) syncItems(seat);
    const bool hasGas = _battle.gas().step() >= 0;
    if (hasGas && !seat.counts.gas.fits(digest.gasState)) syncGas(seat);
    if (!seat.counts.gear.fits(digest.equipState)) syncGear(seat);
    if (!seat.counts.zones.fits(digest.bombZoneState)) syncZones(seat);
}

void ClassicRoom::compareItems(Seat& seat, const CG_ITEM_STATE& digest) {
    if (seat.isThere && !seat.counts.items.fits(digest.itemState)) syncItems(seat);
}

void ClassicRoom::syncPlayers(Seat& seat) {
    const Rulebook::Flight& flight = _field.rules.flight;
    GC_SYN_PLAYER sync{flight.fallSpeed, flight.height, seat.counts.players.now()};
    for (const Contender& who : _battle.contenders()) sync.playerInfos.push_back(describe(who));
    seat.player->send(sync);
    tellWave(seat);
}

// Clients already know the things that were placed before the match.
void ClassicRoom::syncItems(Seat& seat) {
    GC_SYN_ITEMS sync{.curState = seat.counts.items.now(), .removedItems = _removed};
    for (const auto& [key, item] : _battle.items()) {
        if (key >= Battle::FirstKey) sync.addedItems.push_back(describe(item));
    }
    seat.player->send(sync);
}

void ClassicRoom::syncGas(Seat& seat) { seat.player->send(gasNow(seat.counts.gas.now())); }

void ClassicRoom::syncGear(Seat& seat) {
    constexpr int Armed = 1;
    GC_SYN_EQUIP sync = belongingsNow(seat.counts.gear.now());
    for (record::PlayerEquipmentInfo& held : sync.playerEquips) {
        const Contender& who = *_battle.contender(held.userId);
        for (record::MapItem& item : held.items) {
            if (item.id == who.who.gun.id) {
                item.id = gunShownBy(who);
                item.level = who.who.gun.level;
            }
            const bool lies = std::ranges::any_of(_zones, [&](const auto& zone) {
                return zone.second.propId == item.id && zone.second.userId == held.userId;
            });
            if (item.id == PropIds::RemoteMine && lies) item.useType = Armed;
        }
    }
    seat.player->send(sync);
}

void ClassicRoom::syncZones(Seat& seat) {
    GC_SYN_BOMB_ZONE sync{.curState = seat.counts.zones.now()};
    for (const auto& [id, zone] : _zones) {
        sync.zoneList.push_back({.id = zone.propId,
                                 .userId = zone.userId,
                                 .zoneId = id,
                                 .zoneX = zone.at.x,
                                 .zoneY = zone.at.y,
                                 .zoneR = zone.radius,
                                 .zoneTriggerR = zone.radius});
    }
    seat.player->send(sync);
}

} // namespace server
