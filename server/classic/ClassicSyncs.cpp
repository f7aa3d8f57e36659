// The records of a match of the first generation, its result, and the mending of what a client has missed.
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/classic/ClassicRoom.h"
#include "server/rules/Career.h"
#include "server/rules/Guns.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

enum ClassicScene { Prepare = 1, Fight = 2 };

constexpr int FirstSkin = 100001;
constexpr float PointsOfAMetre = 50;

// What the clients' tables call the things.
std::string wordFor(const MapItemData& thing, const BattlePropDefinition* prop) {
    namespace Types = BattleGameDefined::ItemTypes;
    if (prop) return std::string(prop->sType);
    switch (thing.type) {
        case Types::Gun:
            return "gun";
        case Types::Bandage:
            return "bandage";
        case Types::Box:
        case Types::AirBox:
            return "box";
        case Types::Muzzle:
            return "muzzle";
        case Types::Sight:
            return "sight";
        case Types::Helmet:
            return "helmet";
        case Types::Vest:
            return "vest";
        case Types::Shoes:
            return "shoes";
        default:
            return "clip";
    }
}

} // namespace

record::PlayerCombatInfo ClassicRoom::describe(const Contender& who) const {
    constexpr Size Body{50, 90};
    constexpr int FullSize = 100;
    const Vec2 at = who.at();
    const Rulebook::Flight& flight = _field.rules.flight;
    double height = 0;
    if (who.place == Contender::Place::Plane) height = flight.height;
    if (who.place == Contender::Place::Parachute)
        height = std::clamp<double>((who.landsAt - Clock::now()) * flight.fallSpeed, 1, flight.height - 1);
    const auto seat = std::ranges::find(_seats, &who, &Seat::self);
    int gun = who.gun ? who.gun : Pan;
    if (seat != _seats.end()) {
        const record::StoredGun& own = Guns::inHand(seat->player->account);
        if (own.id == gun && own.skin > 0) gun = own.skin;
    }
    return {.userId = who.id(),
            .nickname = who.who.name,
            .x = at.x,
            .y = at.y,
            .knifeId = Pan,
            .gunId = gun,
            .speed = who.speed(),
            .height = static_cast<int>(std::lround(height)),
            .hp = who.hp,
            .maxHp = who.maxHp,
            .killNum = who.kills,
            .flashCD = Pauses::Flash,
            .healCD = Pauses::Heal,
            .grenadeCD = Pauses::Prop,
            .isAlive = who.isAlive(),
            .wearingEquipment = FirstSkin + who.who.heroId - 1,
            .collisionWidth = Body.width,
            .collisionHeight = Body.height,
            .isOutLine = seat != _seats.end() && !seat->player->battle,
            .fallingSpeed = static_cast<float>(flight.fallSpeed),
            .isMonster = who.who.isMonster,
            .flagId = who.who.flag,
            .parachuteId = who.who.parachute,
            .sex = who.who.sex,
            .headImage = who.who.photo,
            .sizeProp = FullSize,
            .heroId = who.who.heroId};
}

record::PartnerInfo ClassicRoom::describePartner(const Contender& who) const {
    const Vec2 at = who.at();
    return {.userId = who.id(),
            .nickname = who.who.name,
            .photo = who.who.photo,
            .equipment = FirstSkin + who.who.heroId - 1,
            .weaponId = who.gun ? who.gun : Pan,
            .weaponLevel = 1,
            .state = 1,
            .x = at.x,
            .y = at.y};
}

record::MapItem ClassicRoom::describe(const FieldItem& item) const {
    const MapItemData& thing = _field.rules.thing(item.id);
    return {.id = item.id,
            .key = item.key,
            .x = static_cast<int>(item.at.x),
            .y = static_cast<int>(item.at.y),
            .number = item.number,
            // A gun from the ground is nobody's to improve.
            .level = thing.type == BattleGameDefined::ItemTypes::Gun ? 1 : thing.level,
            .itemType = wordFor(thing, _field.rules.prop(item.id))};
}

GC_SWITCH_TO_BATTLE_GROUND ClassicRoom::startData(const Player& player) {
    Seat& seat = *seatOf(player);
    seat.isThere = false;
    seat.calledToWait = _battle.phase() == Battle::Phase::Waiting;
    GC_SWITCH_TO_BATTLE_GROUND data{.mapId = _field.mapId,
                                    .roomId = _roomId,
                                    .sceneState = seat.calledToWait ? Prepare : Fight,
                                    .gameType = _mode,
                                    .playerInfo = describe(*seat.self),
                                    .createItems = _field.wantedItems(),
                                    .leaderId = seat.self->id()};
    if (!_battle.options().inPairs) return data;
    for (const Contender& who : _battle.contenders()) {
        if (who.team != seat.self->team) continue;
        if (_battle.leads(who)) data.leaderId = who.id();
        data.partnerInfos.push_back(describePartner(who));
    }
    return data;
}

void ClassicRoom::tellCountdown(Seat& seat) const {
    const int left = static_cast<int>((_battle.startsAt() - Clock::now()) * 1000);
    seat.player->send(GC_START_COOL_DOWN{std::max(0, left)});
}

GC_START_BATTLE ClassicRoom::start() const {
    const Battle::Plane& plane = _battle.plane();
    const Vec2 at = plane.at();
    return {at.x, at.y, plane.to.x, plane.to.y, static_cast<int>(plane.speed)};
}

GC_PLANE_POSITION ClassicRoom::flight() const {
    const Battle::Plane& plane = _battle.plane();
    const Vec2 at = plane.at();
    return {at.x, at.y, plane.from.x, plane.from.y, plane.to.x, plane.to.y, static_cast<int>(plane.speed)};
}

GC_GAME_OVER ClassicRoom::settle(Seat& seat, bool isFinal) {
    constexpr int BaseGold = 20, GoldPerKill = 15, GoldOfWinner = 100, GoldOfTheNextTwo = 40;
    const Contender& self = *seat.self;
    GC_GAME_OVER result{.rank = self.rank > 0 ? self.rank : _battle.teamsLeft(),
                        .gameId = std::to_string(_roomId),
                        .total = static_cast<int>(_battle.contenders().size()),
                        .overType = isFinal,
                        .pickUpItemNumber = self.itemsTaken};
    GC_PVP_GAME_OVER forTheCareer{.rank = result.rank};
    for (const Contender& member : _battle.contenders()) {
        if (member.isAlive()) ++result.alive;
        if (member.team != self.team) continue;
        const double end = member.diedAt > 0 ? member.diedAt : Clock::now();
        const int placeGold = result.rank == 1 ? GoldOfWinner : result.rank <= 3 ? GoldOfTheNextTwo : 0;
        const record::PlayerFinishInfo info{
            .userId = member.id(),
            .nickname = member.who.name,
            .kills = member.kills,
            .gold = BaseGold + member.kills * GoldPerKill + placeGold,
            .score = std::clamp(100.0 - 12 * (result.rank - 1) + 5 * member.kills, 0.0, 100.0),
            .time = static_cast<int>(end - _battle.plane().leftAt),
            .openAirBox = member.airBoxes,
            .moveDistance = static_cast<int>(member.walked / PointsOfAMetre),
            .pickupItemNum = member.itemsTaken,
            .totalHurt = member.damageTaken,
            .hideSecond = static_cast<int>(member.hidden),
            .healValue = member.healed,
            .totalDamage = member.damageDealt,
            .usedGunId = member.weapon()};
        // The own player first.
        result.players.insert(&member == &self ? result.players.begin() : result.players.end(), info);
    }
    record::PlayerFinishInfo& own = result.players.front();
    Account& account = seat.player->account;
    const int earned = own.gold;
    own.gold -= std::exchange(seat.goldPaid, earned);
    account.info.gold += own.gold;
    const bool isPlaced = isFinal && (!self.isAlive() || !isRunning());
    if (isPlaced && !std::exchange(seat.isPlaced, true)) {
        forTheCareer.players.push_back({.userId = own.userId,
                                        .nickname = own.nickname,
                                        .kills = own.kills,
                                        .gold = earned,
                                        .score = own.score,
                                        .time = own.time,
                                        .openAirBox = own.openAirBox,
                                        .moveDistance = own.moveDistance,
                                        .totalDamage = own.totalDamage,
                                        .usedGunId = own.usedGunId});
        const int cupsBefore = account.info.cups;
        Career::noteBattle(*seat.player, _mode, forTheCareer);
        own.addCups = account.info.cups - cupsBefore;
        noteDeed(*seat.player, Deed::Battle);
        noteDeed(*seat.player, Deed::Rival, own.kills);
        noteDeed(*seat.player, Deed::Victory, result.rank == 1);
    }
    own.cups = account.info.cups;
    return result;
}

void ClassicRoom::compare(Seat& seat, const CG_BATTLE_STATE& digest) {
    if (!seat.isThere) return;
    if (_battle.phase() == Battle::Phase::Fighting && digest.sceneState == Prepare) seat.player->send(start());
    if (!seat.counts.players.fits(digest.playerState)) syncPlayers(seat);
    if (!seat.counts.items.fits(digest.itemState)) syncItems(seat);
    if (!seat.counts.gas.fits(digest.gasState)) syncGas(seat);
    if (!seat.counts.gear.fits(digest.equipState)) syncGear(seat);
    if (!seat.counts.zones.fits(digest.bombZoneState)) syncZones(seat);
}

void ClassicRoom::compareItems(Seat& seat, const CG_ITEM_STATE& digest) {
    if (seat.isThere && !seat.counts.items.fits(digest.itemState)) syncItems(seat);
}

// Who is still in the plane has no figure.
void ClassicRoom::syncPlayers(Seat& seat) {
    const Rulebook::Flight& flight = _field.rules.flight;
    GC_SYN_PLAYER sync{flight.fallSpeed, flight.height, seat.counts.players.now()};
    for (const Contender& who : _battle.contenders()) {
        if (who.place != Contender::Place::Plane) sync.playerInfos.push_back(describe(who));
    }
    seat.player->send(sync);
}

// What was placed before the match the clients know.
void ClassicRoom::syncItems(Seat& seat) {
    GC_SYN_ITEMS sync{.curState = seat.counts.items.now(), .removedItems = _removed};
    for (const auto& [key, item] : _battle.items()) {
        if (key >= Battle::FirstKey) sync.addedItems.push_back(describe(item));
    }
    seat.player->send(sync);
}

void ClassicRoom::syncGas(Seat& seat) {
    const Gas& gas = _battle.gas();
    const Gas::Circle edge = gas.edge();
    const float left = gas.timeLeft();
    seat.player->send(GC_SYN_GAS{.safeCenterX = gas.safe().center.x,
                                 .safeCenterY = gas.safe().center.y,
                                 .safeRadius = static_cast<int>(gas.safe().radius),
                                 .gasCenterX = edge.center.x,
                                 .gasCenterY = edge.center.y,
                                 .gasRadius = static_cast<int>(edge.radius),
                                 .countDown = gas.isMoving() ? 0 : static_cast<int>(std::lround(left)),
                                 .index = gas.step(),
                                 .spreadTotalTime = gas.isMoving() ? left : 0,
                                 .curState = seat.counts.gas.now()});
}

void ClassicRoom::syncGear(Seat& seat) {
    GC_SYN_EQUIP sync{.curState = seat.counts.gear.now()};
    for (const Contender& who : _battle.contenders()) sync.playerEquips.push_back({who.id(), belongingsOf(who)});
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

std::vector<record::MapItem> ClassicRoom::belongingsOf(const Contender& who) const {
    std::vector<record::MapItem> items;
    const auto add = [&](int id, int number) {
        if (id > 0 && number > 0) items.push_back(describe(FieldItem{.id = id, .number = number}));
    };
    add(who.gun, 1);
    for (const auto& [type, id] : who.gear) add(id, 1);
    add(ItemIds::Bandage, who.bandages);
    for (const auto& [id, count] : who.props) add(id, count);
    return items;
}

} // namespace server
