// The records of a battle, and the mending of what a client has missed of it.
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "game/prefab/map/info/MapTables.h"
#include "server/battle/Arms.h"
#include "server/battle/BattleRoom.h"
#include "server/rules/Boards.h"
#include "server/rules/Camp.h"
#include "server/rules/Career.h"
#include "server/rules/News.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

enum Scene { Waiting = 1, Fighting = 2 };

constexpr float PointsPerMetre = 50;

} // namespace

record::PvpPlayerCombatInfo BattleRoom::describe(const Contender& who) {
    const Vec2 at = who.at();
    const Seat* seat = seatOf(who);
    return {{.userId = who.id(),
             .nickname = who.who.name,
             .x = at.x,
             .y = at.y,
             .gunId = who.gun,
             .speed = Contender::BaseSpeed,
             .height = who.height(),
             .hp = who.hp,
             .maxHp = who.maxHp,
             .stay = who.stay,
             .stayDefault = Contender::FullStay,
             .killNum = who.kills,
             .isAlive = who.isAlive(),
             .isOutLine = seat && !(seat->player->battle && seat->player->isHeard()),
             .fallingSpeed = static_cast<float>(battleRules().flight.fallSpeed),
             .flagId = who.who.flag,
             .parachuteId = who.who.parachute,
             .sex = who.who.sex,
             .headImage = who.who.photo,
             .heroId = who.who.heroId,
             .equipLv = who.gearLevel()}};
}

record::PartnerInfo BattleRoom::describePartner(const Contender& who) const {
    const Vec2 at = who.at();
    return {.userId = who.id(),
            .nickname = who.who.name,
            .photo = who.who.photo,
            .equipment = who.who.heroId,
            .state = 1,
            .x = at.x,
            .y = at.y};
}

GC_SWITCH_TO_BATTLE_GROUND BattleRoom::startData(const Player& player) {
    Seat& seat = *seatOf(player);
    seat.calledAt = Clock::now();
    const bool waits = _battle.phase() == Battle::Phase::Waiting;
    // A client that comes back has to hear what the others wear, even if its own player has nothing.
    if (!waits) seat.equipState.grow();
    GC_SWITCH_TO_BATTLE_GROUND data{.mapId = waits ? MapTables::WaitingArea : MapTables::BattleField,
                                    .roomId = _roomId,
                                    .sceneState = waits ? Waiting : Fighting,
                                    .gameType = _mode,
                                    .playerInfo = describe(*seat.self).playerCombatInfo,
                                    .leaderId = seat.self->id()};
    if (_mode != SoloBattle) describeTeam(*seat.self, data);
    return data;
}

GC_START_COOL_DOWN BattleRoom::countdown() const {
    return {static_cast<int>(std::lround((_battle.startsAt() - Clock::now()) * 1000))};
}

std::vector<record::PvpPlayerCombatInfo> BattleRoom::roster() {
    std::vector<record::PvpPlayerCombatInfo> everybody;
    for (const Contender& who : _battle.contenders()) everybody.push_back(describe(who));
    return everybody;
}

// The first places pay like a run of the same length through the newest dungeon that the player can enter.
float BattleRoom::payFactorOf(const Contender& who) const {
    constexpr float MoreWithEachDungeon = 0.45f;
    const Seat* seat = findIn(_seats, &who, &Seat::self);
    const int dungeonsWon = seat ? std::max(0, seat->player->account.info.maxRaidsId - FirstDungeon) : 0;
    return 1 + MoreWithEachDungeon * static_cast<float>(dungeonsWon);
}

GC_PVP_GAME_OVER BattleRoom::result(const Contender& who, bool isFinal) const {
    constexpr int BaseGold = 50, GoldPerKill = 40;
    constexpr std::array GoldOfPlace{0, 1000, 750, 450, 150, 150};
    GC_PVP_GAME_OVER result{.gameId = std::to_string(_roomId), .total = _battle.startedWith(), .overType = isFinal};
    result.rank = who.rank > 0 ? who.rank : _battle.teamsLeft();
    for (const Contender& member : _battle.contenders()) {
        if (member.isAlive()) ++result.alive;
        if (member.team != who.team) continue;
        const double end = member.diedAt > 0 ? member.diedAt : Clock::now();
        const int placeGold = result.rank < std::ssize(GoldOfPlace) ? GoldOfPlace[result.rank] : 0;
        const float earned = payFactorOf(member) * (BaseGold + member.kills * GoldPerKill + placeGold);
        const record::PvpPlayerFinishInfo info{
            .userId = member.id(),
            .nickname = member.who.name,
            .kills = member.kills,
            .gold = member.paid > 0 ? member.paid : static_cast<int>(earned),
            .score = std::clamp(100.0 - 12 * (result.rank - 1) + 5 * member.kills, 0.0, 100.0),
            .time = static_cast<int>(end - _battle.plane().leftAt),
            .openAirBox = member.airBoxes,
            .moveDistance = static_cast<int>(member.walked / PointsPerMetre),
            .pickupItemNum = member.itemsTaken,
            .totalHurt = member.damageTaken,
            .hideSecond = static_cast<int>(member.hidden),
            .healValue = member.healed,
            .totalDamage = member.damageDealt,
            .usedGunId = member.weapon()};
        // The client's own player comes first.
        result.players.insert(&member == &who ? result.players.begin() : result.players.end(), info);
    }
    result.pickUpItemNumber = who.itemsTaken;
    return result;
}

GC_PVP_GAME_OVER BattleRoom::settle(Seat& seat, bool isFinal) {
    GC_PVP_GAME_OVER message = result(*seat.self, isFinal);
    const int earned = message.players.front().gold;
    seat.player->account.info.gold += earned - std::exchange(seat.goldPaid, earned);
    const bool isPlaced = isFinal && (!seat.self->isAlive() || !isRunning());
    if (isPlaced && !std::exchange(seat.hasPrize, true)) {
        Camp::winPrize(*seat.player, message.rank);
        noteDeed(*seat.player, Deed::Battle);
        noteDeed(*seat.player, Deed::Rival, message.players.front().kills);
        noteDeed(*seat.player, Deed::Victory, message.rank == 1);
        tellBattle(*seat.player, message);
        Career::noteBattle(*seat.player, _mode, message);
        scoreBattle(*seat.player, message);
    }
    return message;
}

void BattleRoom::compare(Seat& seat, const CG_BATTLE_STATE& digest) {
    // A client that still compares its counts has missed the end, of the battle or of its pair.
    const auto fightsOn = [&](const Contender& who) { return who.team == seat.self->team && who.isAlive(); };
    const bool isPairOut = _mode == PairBattle && std::ranges::none_of(_battle.contenders(), fightsOn);
    if (!isRunning() || isPairOut) return seat.player->send(settle(seat, true));
    // A client that is still loading says that it waits, and must not be put back into the plane.
    const bool isLost = digest.sceneState == Waiting && Clock::now() - seat.calledAt > LoadingPatience;
    // A client that comes back into the plane doesn't say whether it has heard the route.
    const bool isAboard = seat.self->place == Contender::Place::Plane;
    if (_battle.phase() != Battle::Phase::Waiting && (isAboard || isLost)) seat.player->send(start());
    if (!_playerState.fits(digest.playerState)) syncPlayers(seat);
    tellTreatments(seat);
    if (!_buffState.fits(digest.buffState)) syncBuffs(seat);
    if (!_itemState.fits(digest.itemState)) syncItems(seat);
    if (!_gasState.fits(digest.gasState)) syncGas(seat);
    if (!seat.equipState.fits(digest.equipState)) seat.player->send(belongingsNow(seat.equipState.now()));
    if (!_gearState.fits(digest.equipLvState)) syncGear(seat);
    // These have no counts to compare.
    tellWatched(seat.self->id());
    for (const Seat& other : _seats) {
        if (&other != &seat && other.self->team == seat.self->team) seat.player->send(linkOf(other));
    }
}

void BattleRoom::syncPlayers(Seat& seat) {
    seat.player->send(
        GC_SYN_PVP_PLAYER{battleRules().flight.fallSpeed, battleRules().flight.height, _playerState.now(), roster()});
}

void BattleRoom::tellTreatments(Seat& seat) {
    for (const Contender& who : _battle.contenders()) {
        if (who.isDown() && who.team == seat.self->team)
            seat.player->send(
                GC_PVP_SUPPORT_PARTNER{.playerId = who.helper, .cure = who.helper != 0, .player = describe(who)});
    }
}

void BattleRoom::syncBuffs(Seat& seat) {
    GC_SYN_NEW_PVP_BATTLE_BUFF sync{.buffState = _buffState.now()};
    for (const Contender& who : _battle.contenders()) {
        record::GCSynNewPvpBattleBuffData& entry = sync.BuffArr.emplace_back();
        entry.userId = who.id();
        for (const Contender::Buff& buff : who.buffs)
            entry.buffs.push_back(
                {.id = buff.id, .paraments1 = static_cast<int>(buff.value), .paraments2 = buff.stack});
    }
    seat.player->send(sync);
}

void BattleRoom::syncItems(Seat& seat) {
    GC_SYN_ITEMS sync{.curState = _itemState.now(), .highzone = _battle.richAreas()};
    // Keys are never used again.
    for (int key = Battle::FirstKey; key <= _battle.lastKey(); ++key) {
        if (!_battle.item(key)) sync.removedItems.push_back(key);
    }
    for (const auto& [key, item] : _battle.items()) sync.addedItems.push_back(describe(item));
    seat.player->send(sync);
}

void BattleRoom::syncGas(Seat& seat) { seat.player->send(gasNow(_gasState.now())); }

void BattleRoom::syncGear(Seat& seat) {
    GC_SYN_PLAYER_EQUIP_LV sync{.equipLvState = _gearState.now()};
    for (const Contender& who : _battle.contenders()) sync.playerEquipLvs.push_back({who.id(), who.gearLevel()});
    seat.player->send(sync);
}

void BattleRoom::tellCounts(Seat& seat, const CG_ASK_BATTLE_STATE&) {
    seat.player->send(GC_ASK_BATTLE_STATE{.sceneState = _battle.phase() == Battle::Phase::Waiting ? Waiting : Fighting,
                                          .playerState = _playerState.now(),
                                          .itemState = _itemState.now(),
                                          .gasState = _gasState.now(),
                                          .equipState = seat.equipState.now(),
                                          .equipLvState = _gearState.now()});
}

record::MapItem BattleRoom::describe(const FieldItem& item) const {
    return {.id = item.id,
            .key = item.key,
            .x = static_cast<int>(item.at.x),
            .y = static_cast<int>(item.at.y),
            .number = item.number,
            .level = tables().mapItems.at(item.id).level};
}

} // namespace server
