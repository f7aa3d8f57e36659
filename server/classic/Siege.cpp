#include "server/classic/Siege.h"

#include "engine/Clock.h"
#include "game/tables/Prices.h"
#include "game/tables/RoleIds.h"

namespace server {
namespace {

// The guns of the waves, one after the other; 0 is the pan.
constexpr int MonsterGuns[] = {0, 10003, 10009, 10002, 10005, 10010, 10008, 10004, 10006, 10005};
constexpr int BossEvery = 5;

} // namespace

void Siege::tick() {
    constexpr double FirstPause = 5, Pause = 8, TimeToVanish = 2.5;
    if (_battle.phase() != Battle::Phase::Fighting) return;
    for (const auto& [id, at] : std::map(_fallen)) {
        if (id >= 0 || Clock::now() - at < TimeToVanish) continue;
        _battle.clearAway(id);
        _fallen.erase(id);
    }
    raiseFallen();
    if (isLost()) return end(false);
    if (_comesAt) {
        // While everybody waits for a revival, the wave waits too.
        if (Clock::now() >= *_comesAt && playersStand()) send();
    } else if (_wave == 0) {
        if (haveLanded()) announce(FirstPause);
    } else if (monstersLeft() == 0) {
        _wave == Waves ? end(true) : announce(Pause);
    }
}

bool Siege::haveLanded() const {
    return std::ranges::all_of(_battle.contenders(),
                               [](const Contender& who) { return who.place == Contender::Place::Ground; });
}

bool Siege::playersStand() const {
    return std::ranges::any_of(_battle.contenders(),
                               [](const Contender& who) { return !who.who.isMonster && who.isAlive(); });
}

int Siege::monstersLeft() const {
    return std::ranges::count_if(_battle.contenders(),
                                 [](const Contender& who) { return who.who.isMonster && who.isAlive(); });
}

// No player stands, and none can be revived any more.
bool Siege::isLost() const {
    return std::ranges::none_of(_battle.contenders(), [this](const Contender& who) {
        if (who.who.isMonster) return false;
        return who.isAlive() || (!who.who.isRival && revivalsOf(who) < Prices::Revivals && _fallen.contains(who.id()) &&
                                 Clock::now() - _fallen.at(who.id()) < RevivalTime);
    });
}

void Siege::announce(double seconds) {
    _comesAt = Clock::now() + seconds;
    _observer.waveAnnounced(_wave + 1, static_cast<int>(seconds));
}

void Siege::send() {
    constexpr float Distance = 800;
    constexpr int BossSize = 150;
    _comesAt.reset();
    ++_wave;
    std::vector<Vec2> players;
    for (const Contender& who : _battle.contenders()) {
        if (!who.who.isMonster && who.isAlive()) players.push_back(who.at());
    }
    Chance& chance = _battle.chance();
    const int gun = MonsterGuns[_wave - 1];
    _monsters = 3 + _wave + (players.size() > 1 ? 2 : 0);
    std::vector<const Contender*> wave;
    for (int i = 0; i < _monsters; ++i) {
        const bool isBoss = i == 0 && _wave % BossEvery == 0;
        const int heroId = chance.between(1, HeroCount);
        const Vec2 at = chance.pick(players) + Vec2::fromAngle(chance.real(0, 2 * Pi)) * Distance;
        const Entrant monster{.id = --_lastMonsterId,
                              .name = isBoss ? "Warlord" : "Raider",
                              .heroId = heroId,
                              .photo = std::to_string(heroId),
                              .flag = 0,
                              .isMonster = true,
                              .size = isBoss ? BossSize : 100,
                              .gun = gun ? _battle.rules().gun(gun) : BattleGun{},
                              .strength = -0.6f};
        wave.push_back(&_battle.sendIn(monster, Monsters, at, (180 + 45 * _wave) * (isBoss ? 5 : 1)));
    }
    _observer.waveCame(_wave, wave);
}

void Siege::noteDeath(const Contender& who) {
    _fallen[who.id()] = Clock::now();
    if (who.who.isMonster) _observer.waveShrank(_wave, _monsters, monstersLeft());
}

int Siege::revivalsOf(const Contender& who) const {
    const auto used = _revivals.find(who.id());
    return used == _revivals.end() ? 0 : used->second;
}

double Siege::waitOf(const Contender& who) const {
    const auto fallen = _fallen.find(who.id());
    if (who.who.isMonster || fallen == _fallen.end()) return 0;
    return std::max(0.0, fallen->second + RevivalTime - Clock::now());
}

std::optional<double> Siege::pause() const {
    return _comesAt ? std::optional(std::max(0.0, *_comesAt - Clock::now())) : std::nullopt;
}

bool Siege::revive(Contender& who) {
    if (who.isAlive() || _battle.phase() != Battle::Phase::Fighting || revivalsOf(who) >= Prices::Revivals)
        return false;
    ++_revivals[who.id()];
    _fallen.erase(who.id());
    _battle.revive(who);
    return true;
}

void Siege::giveUp(const Contender& who) {
    _revivals[who.id()] = Prices::Revivals;
    _fallen.erase(who.id());
}

// A player who has waited long enough comes back, if a partner still stands.
void Siege::raiseFallen() {
    if (!playersStand()) return;
    for (Contender& who : _battle.contenders()) {
        const auto fallen = _fallen.find(who.id());
        if (who.who.isMonster || fallen == _fallen.end() || Clock::now() - fallen->second < RevivalTime) continue;
        _fallen.erase(fallen);
        _battle.revive(who);
    }
}

void Siege::end(bool won) {
    _isWon = won;
    _battle.finish();
    _observer.siegeEnded();
}

} // namespace server
