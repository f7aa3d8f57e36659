#include "server/dungeon/Run.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "server/dungeon/Loot.h"
#include "server/rules/Boards.h"
#include "server/rules/Career.h"
#include "server/rules/Power.h"

namespace server {
namespace {

// The first wave begins when a player has come up to this line.
constexpr float TriggerLine = 200;
constexpr double WavePause = 1.2;
// How long the door waits for a partner who is still choosing.
constexpr double DoorPatience = 25;
constexpr double LoadingPatience = 8;

Vec2 entranceOf(const MapLayout& room) { return {room.size.width < 1200 ? 525 : 675, 120}; }

// Later dungeons raise the level of a weak gun, whichever it is. A lent gun is no worse than the player's.
record::UserOwnWeapon weaponFor(const Player& player, int raidsId) {
    record::UserOwnWeapon weapon = weaponOf(player.account);
    if (!player.world.rules.lendsGuns) return weapon;
    const int leastLevel = std::max<int>(weapon.level, 1 + (raidsId - FirstDungeon) / 3);
    const auto& owned = player.account.info.ownedWeapons;
    if (!player.account.choseWeapon)
        weapon = *findIn(owned, tables().dungeons.at(raidsId).gunChip, &record::UserOwnWeapon::weaponId);
    weapon.level = std::max<int>(weapon.level, leastLevel);
    return weapon;
}

} // namespace

Run::Run(World& world, int roomId, int raidsId, const std::vector<Player*>& players, OnResult onResult)
    : Match(roomId),
      _world(world),
      _onResult(std::move(onResult)),
      _chance(world.chance.next()),
      _raidsId(raidsId),
      _mode(players.size() > 1 ? PairDungeon : SoloDungeon),
      _startedAt(Clock::now()),
      _playerState(players.size()) {
    for (Player* player : players) {
        // Pays an earlier run that was never settled.
        payLoot(*player);
        const record::UserOwnWeapon weapon = weaponFor(*player, raidsId);
        Fighter& joined = _fighters.emplace_back(Fighter{player, weapon.weaponId, armedHero(player->account, weapon)});
        joined.hp = joined.stats.hp;
        joined.online = true;
        joined.loot() = {.raidsId = raidsId};
        ++player->account.matchTimes;
    }
    enterRoom();
}

void Run::answerRequests(World& world, std::function<Run*(Player&)> runOf) {
    const auto route = [&]<class Request>(void (Run::*answer)(Fighter&, const Request&)) {
        world.on<Request>([runOf, answer](Player& player, const Request& request) {
            if (Run* run = runOf(player)) (run->*answer)(*run->fighter(player.id()), request);
        });
    };
    route(&Run::arrive);
    route(&Run::move);
    route(&Run::showAttack);
    route(&Run::crossLine);
    route(&Run::askNextLevel);
    route(&Run::giveUp);
    route(&Run::reportHit);
    route(&Run::useSkill);
    route(&Run::showOffer);
    route(&Run::choose);
    route(&Run::buyChoice);
    route(&Run::earnChoice);
    route(&Run::reviveByAdvert);
    route(&Run::reviveByPotion);
    route(&Run::reviveByGems);
    route(&Run::support);
    route(&Run::compare);
}

void Run::tick() {
    watchLinks();
    if (_nextWaveAt && Clock::now() >= *_nextWaveAt) beginWave();
    workEffects();
    workSpecials();
    moveMonsters();
    if (_atDoorSince) passDoor();
    tendTheFallen();
}

void Run::arrive(Fighter& fighter, const CG_REAL_ADD_TO_BATTLE& request) {
    if (request.levelId == _level) tell(GC_REAL_ADD_TO_BATTLE{fighter.id(), _level});
}

void Run::move(Fighter& fighter, const CG_MOVE_POSITION& request) {
    const Vec2 to{request.x, request.y};
    if (request.levelId != _level || fighter.isDead() || !Rect({}, _room.layout->size).contains(to)) return;
    fighter.at = to;
    tell(GC_MOVE_POSITION{fighter.id(), to.x, to.y}, &fighter);
}

void Run::showAttack(Fighter& fighter, const CG_ATTACK_STATE& request) {
    tell(GC_ATTACK_STATE{fighter.id(), request.state, request.gunId}, &fighter);
}

void Run::crossLine(Fighter& fighter, const CG_MOVE_TO_GIVEN_AREA&) {
    fighter.player->send(GC_MOVE_TO_GIVEN_AREA{});
    if (_wave == 0 && !_room.waves.empty()) beginWave();
}

void Run::enterRoom() {
    _room = planRoom(_raidsId, ++_level, _fighters.size(), _world.rules, _chance);
    const Vec2 entrance = entranceOf(*_room.layout);
    _floor.emplace(*_room.layout, entrance);
    _wave = 0;
    _atDoorSince.reset();
    _monsters.clear();
    _specials.clear();

    std::vector<Vec2> starts;
    std::copy_if(_floor->spots().begin(), _floor->spots().end(), std::back_inserter(starts),
                 [](Vec2 spot) { return spot.y < TriggerLine - 20; });
    Vec2 wish = entrance - Vec2{_fighters.size() > 1 ? 45 : 0, 0};
    for (Fighter& fighter : _fighters) {
        const auto nearest = std::min_element(
            starts.begin(), starts.end(), [wish](Vec2 a, Vec2 b) { return a.distanceTo(wish) < b.distanceTo(wish); });
        fighter.at = nearest == starts.end() ? _floor->spotNear(wish) : *nearest;
        fighter.offered = false;
        fighter.loot().levelId = _level;
        wish.x += 90;
    }
    if (_room.waves.empty()) clearRoom();
}

void Run::beginWave() {
    constexpr int SpotsTried = 12;
    // A client creates one brawler in five frames.
    constexpr double CreationTime = 0.1;
    _nextWaveAt.reset();
    const std::vector<MonsterPlan>& wave = _room.waves.at(_wave++);
    GC_ADD_PVE_ROLE added{.raidsId = _raidsId, .level = _level, .group = _wave, .maxGroup = int(_room.waves.size())};
    for (const MonsterPlan& plan : wave) {
        // Finds a place not too near to anybody, and not far out of sight.
        const auto costOf = [&](Vec2 spot) {
            float cost = 0;
            for (const Fighter& fighter : _fighters) {
                const float distance = spot.distanceTo(fighter.at);
                cost += distance < 350 ? 4 * (350 - distance) : std::max(0.f, distance - 550);
            }
            for (const Monster& other : _monsters)
                cost += other.isAlive() * std::max(0.f, 160 - spot.distanceTo(other.position()));
            return cost;
        };
        Vec2 at = _chance.pick(_floor->spots());
        for (int i = 0; i < SpotsTried; ++i) {
            if (const Vec2 spot = _chance.pick(_floor->spots()); costOf(spot) < costOf(at)) at = spot;
        }
        const double wakesAt = Clock::now() + Monster::EntranceTime + CreationTime * wave.size() + _chance.real(0.3, 1);
        added.playerInfos.push_back(_monsters.emplace_back(--_lastMonsterId, plan, at, wakesAt).describe());
        ++_playerState;
    }
    tell(added);
}

void Run::moveMonsters() {
    for (Monster& monster : _monsters) {
        if (!monster.isAlive() || monster.isBusy()) continue;
        const Fighter* prey = nullptr;
        for (const Fighter& fighter : _fighters) {
            if (fighter.hp <= 0 || !fighter.online) continue;
            if (!prey || fighter.at.distanceTo(monster.position()) < prey->at.distanceTo(monster.position()))
                prey = &fighter;
        }
        if (!prey) return;
        Monster::Scene scene{*_floor, _chance, prey->id(), prey->at};
        for (const Monster& other : _monsters) {
            if (other.isAlive() && &other != &monster) scene.crowd.push_back(other.destination());
        }
        const auto deed = monster.act(scene, speedFactorOf(monster.id));
        if (!deed) continue;
        const bool attacks = deed->as<GC_PLAYER_SHOOT>();
        // A charge needs only its buff.
        if (attacks && monster.attack()->buffId) {
            addEffect(monster.id, monster.attack()->buffId, monster.id);
            continue;
        }
        tell(*deed);
        if (attacks) beginSpecial(monster);
    }
}

void Run::endWave() {
    if (_wave < static_cast<int>(_room.waves.size()))
        _nextWaveAt = Clock::now() + WavePause;
    else
        clearRoom();
}

void Run::clearRoom() {
    _cleared = _level;
    for (Fighter& fighter : _fighters) {
        fighter.loot().clearedLevels = _cleared;
        if (_room.waves.empty()) continue;
        if (fighter.hp > 0)
            heal(fighter, fighter.stats.hp / 5);
        else if (_mode == PairDungeon)
            raise(fighter, 0.3f);
        if (!isLastRoom()) drawOffer(fighter, false);
    }
}

// Only the tutorial has a last room. In all other dungeons, further rooms follow the last boss.
bool Run::isLastRoom() const { return _raidsId == TutorialDungeon && _level == tables().dungeons.at(_raidsId).levels; }

void Run::askNextLevel(Fighter& fighter, const CG_NEXT_LEVEL& request) {
    // The client has missed the answer, or the partner asked first.
    if (request.levelId != _level) return tellRoom(fighter, true);
    if (!isClear()) return fighter.player->send(GC_NEXT_LEVEL{.errorCode = 1});
    if (isLastRoom()) return;
    if (!_atDoorSince) _atDoorSince = Clock::now();
    passDoor();
}

void Run::passDoor() {
    const bool choosing = std::any_of(_fighters.begin(), _fighters.end(),
                                      [](const Fighter& fighter) { return fighter.online && !fighter.offer.empty(); });
    if (choosing && _fighters.size() > 1 && Clock::now() - *_atDoorSince < DoorPatience) return;
    for (Fighter& fighter : _fighters) closeOffer(fighter);
    enterRoom();
    for (const Fighter& fighter : _fighters) tellRoom(fighter, false);
}

bool Run::isOnline(const Fighter& fighter) const {
    const bool starting = Clock::now() - _startedAt < LoadingPatience;
    return (fighter.player->battle || starting) && fighter.player->isHeard();
}

void Run::watchLinks() {
    for (Fighter& fighter : _fighters) {
        const bool online = isOnline(fighter);
        if (online) fighter.onlineAt = Clock::now();
        if (std::exchange(fighter.online, online) == online) continue;
        tell(online ? AnyMessage(GC_TEAMMATE_RECONNECT{fighter.id()}) : GC_TEAMMATE_OUTLINE{fighter.id()}, &fighter);
    }
}

void Run::giveUp(Fighter& fighter, const CG_FINISH_NOW&) { finish(fighter); }

void Run::finish(Fighter& fighter) {
    Player& player = *fighter.player;
    const record::StoredLoot loot = payLoot(player);
    const auto recordOf = [this](const Fighter& member, const record::StoredLoot& earned) {
        return record::PvePlayerFinishInfo{.userId = member.id(),
                                           .nickname = member.player->account.info.nickName,
                                           .kills = member.kills,
                                           .gold = earned.gold,
                                           .time = static_cast<int>(Clock::now() - _startedAt),
                                           .pickupItemNum = static_cast<int>(member.drops.size()),
                                           .totalHurt = member.damageTaken,
                                           .totalDamage = member.damageDealt,
                                           .equipIds = earned.equipIds,
                                           .weaponpieceIds = earned.pieces};
    };
    GC_PVE_GAME_OVER result{.gameType = _mode,
                            .raidsId = _raidsId,
                            .rank = _cleared >= tables().dungeons.at(_raidsId).levels ? 1 : 2,
                            .gameId = fmt::format("{}-{}", std::lround(_startedAt), _roomId),
                            .overType = 1,
                            .players = {recordOf(fighter, loot)}};
    result.players.insert(result.players.end(), _finished.begin(), _finished.end());
    if (const Fighter* partner = partnerOf(fighter)) result.players.push_back(recordOf(*partner, partner->loot()));
    _finished.push_back(result.players.front());
    Career::noteRun(player, {_mode, _cleared, tables().dungeons.at(_raidsId).levels, fighter.kills, fighter.gun});
    scoreDungeon(player, result, loot.clearedLevels);
    _onResult(player, result);
    remove(fighter);
}

void Run::drop(Player& player) { remove(*fighter(player.id())); }

void Run::remove(Fighter& fighter) {
    if (!_isOver) tell(GC_PLAYER_LEAVE{fighter.id()}, &fighter);
    if (!fighter.isDead()) ++_playerState;
    if (Fighter* partner = partnerOf(fighter); partner && !_isOver) leaveBehind(*partner);
    _fighters.remove_if([&](const Fighter& other) { return &other == &fighter; });
}

// Nobody can help the player any more, but a player who is alone may get up again.
void Run::leaveBehind(Fighter& fighter) {
    stopRescue(fighter);
    if (fighter.hp > 0) return;
    fighter.fellAt = Clock::now();
    if (std::exchange(fighter.stay, 0) == 0) return;
    ++_playerState;
    tellHp(fighter, 0, 0);
}

bool Run::has(const Player& player) const {
    return std::any_of(_fighters.begin(), _fighters.end(),
                       [&](const Fighter& fighter) { return fighter.player == &player; });
}

Run::Fighter* Run::fighter(int64_t userId) {
    for (Fighter& fighter : _fighters) {
        if (fighter.id() == userId) return &fighter;
    }
    return nullptr;
}

Run::Fighter* Run::partnerOf(const Fighter& fighter) {
    for (Fighter& other : _fighters) {
        if (&other != &fighter) return &other;
    }
    return nullptr;
}

Monster* Run::monster(int64_t id) {
    for (Monster& monster : _monsters) {
        if (monster.id == id) return &monster;
    }
    return nullptr;
}

void Run::tell(const AnyMessage& message, const Fighter* except) const {
    for (const Fighter& fighter : _fighters) {
        if (&fighter != except) fighter.player->send(message);
    }
}

} // namespace server
