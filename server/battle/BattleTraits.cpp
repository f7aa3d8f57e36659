// What a gun does to its owner and its victim besides the damage. Only the first generation's guns have such traits.
#include "engine/Clock.h"
#include "server/battle/Battle.h"

namespace server {

void Battle::workTraits(Contender& who, Contender& by, const BattleGun& gun, int damage) {
    const auto afflict = [&](int buffId, const GunTrait& trait) {
        addBuff(who, {.id = buffId,
                      .value = trait.value,
                      .endsAt = Clock::now() + trait.seconds,
                      .causeId = by.id(),
                      .weapon = gun.id});
    };
    if (by.stands()) heal(by, std::lround(damage * gun.sumOf(GunTrait::Drains) / 100));
    for (const GunTrait& trait : gun.traits) {
        if (!who.stands() || _phase != Phase::Fighting) return;
        if (trait.effect == GunTrait::Slows) afflict(BuffIds::Slowed, trait);
        if (trait.effect == GunTrait::Poisons) afflict(BuffIds::Poisoned, trait);
        if (trait.effect == GunTrait::Burns) afflict(BuffIds::Burning, trait);
        if (trait.effect == GunTrait::Holds && _chance.happens(trait.value / 100)) snare(who, trait.seconds);
        if (trait.effect == GunTrait::Pushes) push(who, by, static_cast<int>(trait.value));
    }
}

// Pushes the player back, as far as the walls allow.
void Battle::push(Contender& who, const Contender& by, int steps) {
    constexpr float Step = 30;
    const Vec2 from = who.at(), way = (from - by.at()).normalized() * Step;
    int free = 0;
    while (free < steps && floor().canWalk(from, from + way * (free + 1))) ++free;
    if (free == 0 || way == Vec2{}) return;
    who.standAt(from + way * free);
    _observer.pushed(who);
}

void Battle::workAfflictions(Contender& who, double seconds) {
    for (const Contender::Buff& buff : std::vector(who.buffs)) {
        if (buff.id != BuffIds::Poisoned && buff.id != BuffIds::Burning) continue;
        hurt(who, std::lround(buff.value * seconds),
             {.causeId = buff.causeId, .weapon = buff.weapon, .kind = HealthChange::Drain});
    }
}

} // namespace server
