#include "server/battle/Contender.h"

#include "engine/Clock.h"
#include "engine/Find.h"
#include "server/battle/Rulebook.h"

namespace server {

Vec2 Contender::at() const {
    const double now = Clock::now();
    return now >= arrivesAt ? to : lerp(from, to, (now - leftAt) / (arrivesAt - leftAt));
}

void Contender::standAt(Vec2 point) {
    from = to = point;
    arrivesAt = 0;
}

int Contender::height() const {
    const Rulebook::Flight& flight = rules->flight;
    if (place == Place::Plane) return flight.height;
    if (place != Place::Parachute) return 0;
    return std::clamp<int>(std::lround((landsAt - Clock::now()) * flight.fallSpeed), 1, flight.height - 1);
}

int Contender::weapon() const { return gun ? gun : Pan; }

const BattleGun& Contender::arms(int weaponId) const { return weaponId == who.gun.id ? who.gun : rules->gun(weaponId); }

double Contender::gearValue(int itemType) const {
    const auto worn = gear.find(itemType);
    return worn == gear.end() ? 0 : rules->thing(worn->second).value;
}

int Contender::gearLevel() const {
    int level = 0;
    for (const auto& [type, id] : gear) level += rules->thing(id).level;
    return level;
}

const Contender::Buff* Contender::buff(int id) const { return findIn(buffs, id, &Buff::id); }

float Contender::speed() const {
    constexpr float SpeedPerWeight = 10;
    constexpr float Gliding = 200;
    constexpr float Crawling = 80;
    if (place == Place::Parachute) return Gliding;
    if (isDown()) return Crawling;
    if (buff(BuffIds::Trapped)) return 0;
    float factor = (who.isMonster ? 0.7f : 1) + gearValue(BattleGameDefined::ItemTypes::Shoes);
    if (buff(BuffIds::Shoes)) factor += 0.5f;
    if (const Buff* slowed = buff(BuffIds::Slowed)) factor -= static_cast<float>(slowed->value) / 100;
    const BattleGun& held = arms(weapon());
    factor += held.sumOf(GunTrait::Hurries) / 100;
    return (BaseSpeed - held.weight * SpeedPerWeight) * std::max(0.f, factor);
}

int Contender::blinkPause() const {
    constexpr int Usual = 7, Long = 10;
    return who.heroId == HeroIds::Returning || who.heroId == HeroIds::Lightning ? Long : Usual;
}

bool Contender::canReturn() const { return Clock::now() < returnsUntil; }

} // namespace server
