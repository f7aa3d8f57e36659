#include "server/dungeon/Monster.h"

#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Clock.h"
#include "game/esc/elements/BrawlerRecords.h"

namespace server {
namespace {

using Role = Species::Role;

constexpr float Stride = 90;
constexpr float ElbowRoom = 110;
constexpr double WarningTime = 0.4;
// Seconds that a monster waits for a chance to use one ability.
constexpr double Patience = 4;
constexpr int GoalsTried = 16;
constexpr int SkillIdBase = 2100000;

bool isInView(Vec2 monster, Vec2 player) {
    return std::abs(monster.x - player.x) <= Monster::View.x && std::abs(monster.y - player.y) <= Monster::View.y;
}

int skillIdOf(const Species::Ability& ability) {
    // The client launches this attack by itself, after the near sickles.
    constexpr int FarSickles = 10077, FarSicklesId = 2000039;
    return ability.launcherId == FarSickles ? FarSicklesId : SkillIdBase + ability.launcherId;
}

} // namespace

Monster::Monster(int64_t id, const MonsterPlan& plan, Vec2 at, double wakesAt)
    : id(id),
      plan(plan),
      hp(plan.hp),
      _from(at),
      _to(at),
      _wakesAt(wakesAt),
      _busyUntil(wakesAt),
      _nextAttack(wakesAt) {}

bool Monster::isBusy() const { return Clock::now() < _busyUntil; }

Vec2 Monster::position() const {
    return Clock::now() >= _arrivesAt ? _to : lerp(_from, _to, (Clock::now() - _leftAt) / (_arrivesAt - _leftAt));
}

int Monster::bear(int damage) {
    if (!plan.stand) return damage;
    // Assumes players of the strength that the monster was made for. This counts for less with every second.
    constexpr double Expected = 1;
    // Players who come back much stronger win sooner.
    constexpr double Hardest = 8;
    if (_firstBlowAt == 0) _firstBlowAt = Clock::now();
    const double usual = (plan.stand->least + plan.stand->most) / 2;
    const double perSecond = (Expected * plan.hp / usual + _beaten) / (Expected + Clock::now() - _firstBlowAt);
    const double seconds = plan.hp / perSecond;
    _beaten += damage;
    const double hardness = std::clamp<double>(seconds, plan.stand->least, plan.stand->most) / seconds;
    return std::max<int>(1, std::lround(damage / std::min(hardness, Hardest)));
}

std::optional<AnyMessage> Monster::act(const Scene& scene, float speedFactor) {
    const double now = Clock::now();
    _inViewSince = isInView(_to, scene.prey) ? std::optional(_inViewSince.value_or(now)) : std::nullopt;
    if (now >= _nextAttack && _inViewSince && now - *_inViewSince >= WarningTime && canHit(nextAbility(), _to, scene))
        return release(scene);
    if (now > _nextAttack + Patience) {
        _ability = (_ability + 1) % plan.species->abilities.size();
        _nextAttack = now;
    }

    if (now >= _goalUntil || _to == _goal) {
        _goal = chooseGoal(scene);
        _goalUntil = now + (plan.species->role == Role::Charger || now < _chasesUntil ? 0.4 : 1.6);
    }
    const Vec2 step = scene.floor.stepTowards(_to, _goal, Stride);
    if (step == _to) {
        _busyUntil = now + 0.2;
        return std::nullopt;
    }
    constexpr float ChargersPace = 2.2f;
    const float pace = now < _chasesUntil && _attack->buffId ? ChargersPace : 1;
    _from = std::exchange(_to, step);
    _leftAt = now;
    _busyUntil = _arrivesAt = now + _from.distanceTo(_to) / (plan.speed * speedFactor * pace);
    return GC_MOVE_POSITION{id, _to.x, _to.y};
}

bool Monster::canHit(const Species::Ability& ability, Vec2 from, const Scene& scene) const {
    constexpr float ChargersRange = 220;
    const float reach = plan.species->role == Role::Charger ? std::min(ability.reach, ChargersRange) : ability.reach;
    if (ability.sideways && std::abs(from.y - scene.prey.y) > 45) return false;
    return from.distanceTo(scene.prey) <= reach && scene.floor.canShoot(from, scene.prey);
}

// Chargers close in. The others keep their distance, and circle while they have nothing to fire.
Vec2 Monster::chooseGoal(const Scene& scene) const {
    if (Clock::now() < _chasesUntil) return scene.floor.spotNear(scene.prey);
    const Species::Ability& ability = nextAbility();
    const bool charges = plan.species->role == Role::Charger;
    const float distance = std::min(ability.reach * 0.75f, charges ? 140.f : 320.f);
    const float wantedWalk = charges || Clock::now() >= _nextAttack ? 0 : 140;
    // If it were higher above its prey than this, it would stand behind the bars at the top of the screen.
    const float headroom = plan.species->role == Role::Boss ? 40 : 170;
    const auto costOf = [&](Vec2 spot) {
        float cost = std::abs(spot.distanceTo(scene.prey) - distance) + std::abs(spot.distanceTo(_to) - wantedWalk) / 2;
        if (!isInView(spot, scene.prey)) cost += 400;
        cost += 1.5f * std::max(0.f, spot.y - scene.prey.y - headroom);
        if (!canHit(ability, spot, scene)) cost += 400;
        // In the open, players can see the monster whole and walk around it.
        if (!scene.floor.canWalk(spot - Vec2{ElbowRoom, 0}, spot + Vec2{ElbowRoom, 0})) cost += 70;
        for (const Vec2 other : scene.crowd) cost += 3 * std::max(0.f, ElbowRoom - spot.distanceTo(other));
        return cost;
    };

    std::pair best{costOf(_to), _to};
    for (int i = 0; i < GoalsTried; ++i) {
        const Vec2 direction = Vec2::fromAngle(2 * Pi * i / GoalsTried);
        const Vec2 point = scene.prey + direction * (distance * scene.chance.real(0.7, 1.1));
        const Vec2 spot = scene.floor.spotNear(point);
        if (const float cost = costOf(spot); cost < best.first) best = {cost, spot};
    }
    // A monster goes to a prey that has walled itself in.
    return canHit(ability, best.second, scene) ? best.second : scene.floor.spotNear(scene.prey);
}

AnyMessage Monster::release(const Scene& scene) {
    const Species::Ability& ability = nextAbility();
    const bool boss = plan.species->role == Role::Boss;
    const bool enraged = boss && hp * 2 < plan.hp;
    _attack = &ability;
    _busyUntil = Clock::now() + ability.stands;
    _chasesUntil = _busyUntil + ability.chases;
    _nextAttack = _chasesUntil + (enraged ? 0.2 : boss ? scene.chance.real(0.7, 1.4) : scene.chance.real(1, 2.6));
    _goalUntil = 0;
    _hasHealed |= ability.skill == element::Skills::Healing;
    chooseAbility(scene.chance);
    const bool moves = ability.skill == element::Skills::Burrow || ability.skill == element::Skills::Blink;
    const Vec2 target = moves ? scene.floor.spotNear(scene.prey) : scene.prey;
    if (moves) _from = _to = target;
    return GC_PLAYER_SHOOT{.userId = id,
                           .tarUserId = scene.preyId,
                           .time = Clock::nowMs(),
                           .radian = (scene.prey - _to).angle(),
                           .id = skillIdOf(ability),
                           .x = target.x,
                           .y = target.y};
}

// A monster doesn't heal itself while it is well, and does so only once.
void Monster::chooseAbility(Chance& chance) {
    do {
        _ability = chance.next() % plan.species->abilities.size();
    } while (nextAbility().skill == element::Skills::Healing && (_hasHealed || hp * 4 > plan.hp * 3));
}

record::PvePlayerCombatInfo Monster::describe() const {
    const Vec2 at = position();
    record::PvePlayerCombatInfo described{{.userId = id,
                                           .nickname = std::to_string(plan.species->modelId),
                                           .x = at.x,
                                           .y = at.y,
                                           .speed = static_cast<float>(plan.speed),
                                           .hp = hp,
                                           .maxHp = plan.hp,
                                           .isAlive = isAlive(),
                                           .isMonster = 1,
                                           .isBoss = plan.species->role == Role::Boss,
                                           .attribute = {{2, 10000}, {9, plan.hp}, {15, plan.speed}, {17, 0}},
                                           .cdTime = Clock::now() < _wakesAt ? std::lround(EntranceTime * 1000) : 0,
                                           .deathAddExp = plan.exp},
                                          plan.species->modelId};
    for (const Species::Ability& ability : plan.species->abilities)
        described.skills.push_back({skillIdOf(ability), ability.launcherId});
    return described;
}

} // namespace server
