// Hits, deaths, drops, hero skills and lasting effects.
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "server/dungeon/Run.h"
#include "server/rules/Equipment.h"

namespace server {
namespace {

enum HitType {
    Plain = 0,
    Healing = 5,
    Bonus = 6,
    KnockOut = 7,
    Whirl = 9,
    Burn = 10,
    Freeze = 11,
    Shock = 12,
    Poison = 14
};
enum BuffId { Wind = 700009, Burning, Frozen, Electrified, Cobweb = 700016, WolfTotem = 700026, ThirstyBats, Grenade };

constexpr int GrenadePause = 700029, SeriousPunches = 1000401;
// Values of a hit report.
constexpr int ByBuff = 1, FromAfar = 1;
// Seconds; one volley hurts only once.
constexpr double Grace = 0.45;
constexpr double PulseInterval = 0.5;
constexpr float CriticalChance = 0.08f;
// A serious punch that would leave a monster with less than this share of its hit points takes it down at once.
constexpr float KnockOutShare = 0.25f;

struct Blow {
    // A share of the hero's power.
    float factor = 1;
    int hitType = Plain;
    int effect = 0;
};

// The blow for the id that a hit report names.
Blow blowOf(int id) {
    static const std::map<int, Blow> special{{Grenade, {2.5f}},
                                             {5000023, {0.5f, Burn, Burning}},
                                             {5000045, {0.2f, Burn, Burning}},
                                             {Burning, {0.2f, Burn, Burning}},
                                             {5000024, {0.5f, Freeze, Frozen}},
                                             {5000046, {0.2f, Freeze, Frozen}},
                                             {5000025, {0.8f, Shock, Electrified}},
                                             {5000047, {0.5f, Shock, Electrified}},
                                             {5000026, {0.6f, Whirl, Wind}},
                                             {5000036, {1.5f, Bonus}}};
    return special.contains(id) ? special.at(id) : Blow{};
}

// Adds the bonuses of all these cards that the fighter has, since a report names one at most.
void addFarBonuses(Blow& blow, const std::vector<record::Buff>& grown) {
    constexpr Blow NightHunter{0.5f, Bonus}, DivingBite{0.5f, Bonus}, PoisonFog{0.4f, Poison};
    for (const auto& [card, bonus] : {std::pair{5000031, NightHunter}, {5000038, DivingBite}, {5000039, PoisonFog}}) {
        if (!findIn(grown, card, &record::Buff::id)) continue;
        blow.factor += bonus.factor;
        blow.hitType = bonus.hitType;
    }
}

// 0 if the gun brings no skill.
int skillBuffOf(int gun) {
    static const std::map<int, int> buffs{
        {10024, WolfTotem}, {10017, ThirstyBats}, {10021, 1000201}, {10022, SeriousPunches}, {10023, GrenadePause}};
    return buffs.contains(gun) ? buffs.at(gun) : 0;
}

// The tutorial's only drop, which the client shows by itself.
void dropTutorialPiece(Run::Fighter& fighter) {
    if (fighter.kills != 3 || !fighter.drops.empty()) return;
    const int piece = tables().dungeons.at(TutorialDungeon).awards.front();
    fighter.loot().equipIds.push_back(piece);
    fighter.drops.push_back(piece);
}

} // namespace

void Run::reportHit(Fighter& fighter, const CG_PLAYER_HIT& hit) {
    if (hit.attackUserId == fighter.id()) {
        Monster* target = monster(hit.hitUserId);
        if (target && target->isAlive()) strike(fighter, *target, hit);
        return;
    }
    // The shot may outlive its monster.
    const Monster* attacker = monster(hit.attackUserId);
    if (!attacker || hit.hitUserId != fighter.id() || fighter.hp <= 0 || isClear() || Clock::now() < fighter.safeUntil)
        return;
    fighter.safeUntil = Clock::now() + Grace;
    if (hit.hitType == ByBuff && (hit.id == Frozen || hit.id == Cobweb)) addEffect(fighter.id(), hit.id, attacker->id);
    const float passing = 100.0f / (100 + fighter.stats.armour) * (1 - fighter.stats.protection);
    hurt(fighter, static_cast<int>(attacker->plan.damage * passing), attacker->id);
}

void Run::strike(Fighter& fighter, Monster& target, const CG_PLAYER_HIT& hit) {
    Blow blow = blowOf(hit.id);
    if (hit.distance == FromAfar) addFarBonuses(blow, fighter.grown);
    const Tables::Hero& stats = fighter.stats;
    const bool critical = !blow.effect && _chance.happens(CriticalChance + stats.critical);
    const bool boss = target.plan.species->role == Species::Role::Boss;
    const float luck = critical ? 2 + stats.criticalDamage : _chance.real(0.92f, 1.08f);
    const float blessing = hasEffect(fighter.id(), WolfTotem) ? 0.2f : 0;
    const float bonus = 1 + stats.damage + stats.monsterDamage + (boss ? stats.bossDamage : 0) + blessing;
    int damage = std::lround(static_cast<float>(stats.power) * blow.factor * luck * bonus);
    const bool isSerious = Clock::now() < fighter.seriousUntil && hit.hitType != ByBuff && !boss;
    if (isSerious && static_cast<float>(target.hp - damage) < KnockOutShare * static_cast<float>(target.plan.hp)) {
        damage = target.hp;
        blow = {.hitType = KnockOut};
    }
    const float steal = stats.lifeSteal + (hasEffect(fighter.id(), ThirstyBats) ? 0.2f : 0);
    heal(fighter, static_cast<int>(static_cast<float>(damage) * steal));
    if (blow.effect && damage < target.hp) addEffect(target.id, blow.effect, fighter.id());
    hurt(target.id, damage, fighter, blow.hitType, critical);
}

void Run::hurt(int64_t monsterId, int damage, Fighter& attacker, int hitType, bool critical) {
    Monster* target = monster(monsterId);
    if (!target || !target->isAlive() || damage <= 0 || isInvincible(monsterId)) return;
    const int loss = target->bear(damage);
    attacker.damageDealt += std::min(damage, target->hp);
    target->hp = std::max(0, target->hp - loss);
    tell(GC_CHANGE_HP{.userId = monsterId,
                      .curHp = target->hp,
                      .maxHp = target->plan.hp,
                      .offsetHp = -damage,
                      .isCrit = critical,
                      .attackUserId = attacker.id(),
                      .hitType = hitType});
    if (!target->isAlive()) kill(*target, attacker);
}

void Run::hurt(Fighter& fighter, int damage, int64_t attackerId) {
    if (fighter.hp <= 0 || damage <= 0) return;
    fighter.damageTaken += std::min(damage, fighter.hp);
    fighter.hp = std::max(0, fighter.hp - damage);
    if (fighter.hp == 0) fall(fighter);
    tellHp(fighter, -damage, attackerId);
}

void Run::heal(Fighter& fighter, int amount) {
    amount = std::min(amount, fighter.stats.hp - fighter.hp);
    if (fighter.hp <= 0 || amount <= 0) return;
    fighter.hp += amount;
    tellHp(fighter, amount, fighter.id(), Healing);
}

void Run::kill(Monster& dead, Fighter& killer) {
    ++killer.kills;
    ++killer.loot().kills;
    for (Fighter& fighter : _fighters) {
        const float worth = (3 + static_cast<float>(dead.plan.hp) / 48) * (isBeyondTheEnd() ? 0.2f : 1);
        const float gold = worth * (1 + fighter.stats.gold);
        fighter.loot().gold += static_cast<int>(gold) + _chance.happens(gold - std::floor(gold));
        dropLoot(fighter, dead);
    }
    bury(dead);
}

bool Run::isBeyondTheEnd() const { return _level > tables().dungeons.at(_raidsId).levels; }

void Run::bury(const Monster& dead) {
    ++_playerState;
    for (Fighter& fighter : _fighters) fighter.exp += dead.plan.exp;
    if (std::none_of(_monsters.begin(), _monsters.end(), [](const Monster& other) { return other.isAlive(); }))
        endWave();
}

// Each player gets drops of its own.
void Run::dropLoot(Fighter& fighter, const Monster& dead) {
    if (_raidsId == TutorialDungeon) return dropTutorialPiece(fighter);
    const Tables::Dungeon& dungeon = tables().dungeons.at(_raidsId);
    record::StoredLoot& loot = fighter.loot();
    const bool boss = dead.plan.species->role == Species::Role::Boss;
    GC_ADD_EQUIP dropped{fighter.id()};
    const auto drop = [&](int id, const char* itemType, int number) {
        fighter.drops.push_back(id);
        dropped.items.push_back({.id = id,
                                 .key = static_cast<int>(fighter.drops.size()),
                                 .x = static_cast<int>(dead.position().x),
                                 .y = static_cast<int>(dead.position().y),
                                 .number = number,
                                 .level = 1,
                                 .showLevel = 1,
                                 .belongUserId = fighter.id(),
                                 .itemType = itemType});
    };
    const bool hasRoom = static_cast<int>(loot.equipIds.size()) < freeBagCells(fighter.player->account);
    const auto happens = [&](float chance) { return boss || (!isBeyondTheEnd() && _chance.happens(chance)); };
    // Later dungeons have more monsters, and their equipment is worth more dust.
    const float gearRate = 0.055f - 0.005f * static_cast<float>(_raidsId - FirstDungeon);
    if (hasRoom && happens(gearRate)) {
        loot.equipIds.push_back(_chance.pick(dungeon.awards));
        drop(loot.equipIds.back(), "equip", 1);
    }
    if (happens(0.07f)) {
        if (loot.pieces.empty()) loot.pieces.push_back({dungeon.gunChip, 0});
        loot.pieces.front().num += boss ? 3 : 1;
        drop(dungeon.gunChip, "weapon", boss ? 3 : 1);
    }
    if (!dropped.items.empty()) fighter.player->send(dropped);
}

void Run::useSkill(Fighter& fighter, const CG_USE_HERO_SKILL& request) {
    // The client's timer may differ from this one.
    constexpr double Leeway = 0.5;
    const double now = Clock::now();
    const int buffId = skillBuffOf(fighter.gun);
    if (buffId == 0) return;
    const double chargeTime = chargeTimeOf(fighter);
    const bool charged = fighter.chargesFullAt - now <= (tables().buffs.at(Grenade).charges - 1) * chargeTime + Leeway;
    if (fighter.hp <= 0 || now + Leeway < fighter.skillReadyAt || !charged)
        return fighter.player->send(GC_USE_HERO_SKILL{fighter.id(), "CoolingDown"});

    fighter.skillReadyAt = now + tables().buffs.at(buffId).coolDown * (1 - fighter.stats.coolDown);
    if (buffId == SeriousPunches) fighter.seriousUntil = now + tables().buffs.at(buffId).duration;
    if (buffId == GrenadePause) fighter.chargesFullAt = std::max(fighter.chargesFullAt, now) + chargeTime;
    tell(GC_USE_HERO_SKILL{fighter.id(), "", Clock::nowMs(), request.x, request.y});
    // Clients add the buffs of the other skills by themselves.
    if (buffId != WolfTotem && buffId != ThirstyBats) return;
    addEffect(fighter.id(), buffId, fighter.id());
    const Fighter* partner = partnerOf(fighter);
    if (request.effctPartner == 1 && partner && partner->hp > 0) addEffect(partner->id(), buffId, fighter.id());
}

double Run::chargeTimeOf(const Fighter& fighter) {
    return tables().buffs.at(Grenade).coolDown * (1 - fighter.stats.coolDown);
}

int Run::chargesOf(const Fighter& fighter) {
    const Tables::Buff& grenade = tables().buffs.at(Grenade);
    const int missing = std::ceil(std::max(0.0, fighter.chargesFullAt - Clock::now()) / chargeTimeOf(fighter));
    return skillBuffOf(fighter.gun) == GrenadePause ? std::max(0, grenade.charges - missing) : 0;
}

void Run::addEffect(int64_t bearerId, int buffId, int64_t causeId) {
    constexpr int MostStacks = 5;
    const double duration = tables().buffs.at(buffId).duration;
    auto effect = std::find_if(_effects.begin(), _effects.end(), [&](const Effect& other) {
        return other.bearerId == bearerId && other.buffId == buffId;
    });
    if (effect == _effects.end())
        effect = _effects.insert(effect, {bearerId, buffId, causeId, 0, Clock::now() + PulseInterval});
    effect->endsAt = Clock::now() + duration;
    effect->stack = std::min(effect->stack + 1, MostStacks);
    tell(GC_ADD_PVE_BUFF{bearerId, buffId, static_cast<int>(duration * 1000), std::llround(effect->endsAt * 1000),
                         effect->stack, MostStacks});
}

bool Run::hasEffect(int64_t bearerId, int buffId) const {
    return std::any_of(_effects.begin(), _effects.end(),
                       [&](const Effect& effect) { return effect.bearerId == bearerId && effect.buffId == buffId; });
}

float Run::speedFactorOf(int64_t bearerId) const {
    float factor = 1;
    for (const Effect& effect : _effects) {
        if (effect.bearerId == bearerId) factor *= tables().buffs.at(effect.buffId).speedFactor;
    }
    return factor;
}

void Run::workEffects() {
    const double now = Clock::now();
    // A last pulse may clear the room, and that may add effects.
    for (size_t i = 0; i < _effects.size(); ++i) {
        if (_effects[i].buffId != Burning || now < _effects[i].nextPulse) continue;
        _effects[i].nextPulse += PulseInterval;
        // A fifth more damage for each further stack.
        if (Fighter* cause = fighter(_effects[i].causeId))
            hurt(_effects[i].bearerId, cause->stats.power * (4 + _effects[i].stack) / 30, *cause, Burn);
    }
    std::erase_if(_effects, [&](const Effect& effect) {
        if (now >= effect.endsAt) tell(GC_REMOVE_PVE_BUFF{effect.bearerId, effect.buffId});
        return now >= effect.endsAt;
    });
}

} // namespace server
