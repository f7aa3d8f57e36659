// Blinks, carried props, buffs, and who is seen by whom.
#include <set>
#include <utility>

#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/battle/Battle.h"
#include "server/battle/Rulebook.h"

namespace server {
namespace {

constexpr int GrenadeDamage = 330;
constexpr int FireDamage = 45;
constexpr int TrapDamage = 80;
constexpr float TrapReach = 60;
constexpr float ThrowSpeed = 900;
constexpr float FlashRange = 400;
constexpr int LightningDamage = 160;
// Seconds in which a hero with this ability may blink back.
constexpr double ReturnTime = 3;

// A step more than what the client allows.
constexpr float RangeSlack = 80;

// The abilities that a hero has from the landing on.
constexpr int LastingAbilities[] = {BuffIds::Bloodthirst, BuffIds::Vitality,    BuffIds::Photosynthesis,
                                    BuffIds::Suppression, BuffIds::HeavyArmour, BuffIds::Serious,
                                    BuffIds::WolfPack};
constexpr double DisguiseDelay = 3;
constexpr int Disguises = 4;

} // namespace

bool Battle::sees(const Contender& who, const Contender& other) const {
    constexpr Vec2 View{620, 350};
    constexpr float Beside = 130;
    constexpr double Betrayal = 1.2;
    const Vec2 way = other.at() - who.at();
    if (other.place != Contender::Place::Ground || !other.isAlive() || who.buff(BuffIds::Flashed)) return false;
    if (std::abs(way.x) > View.x || std::abs(way.y) > View.y) return false;
    // Even while the player shoots, if the rules don't end the cloak then.
    if (other.buff(BuffIds::Cloak)) return false;
    const bool hides = _rules.isInGrass(other.at()) || other.buff(BuffIds::Disguise);
    const bool betrayed = Clock::now() - std::max(other.lastShotAt, other.lastHurtAt) < Betrayal;
    return (!hides || betrayed || way.length() < Beside) && floor().canShoot(who.at(), other.at());
}

void Battle::blink(Contender& who, Vec2 to, bool isReturn) {
    const double now = Clock::now();
    if (!who.stands() || (isReturn ? !who.canReturn() : now < who.blinkReadyAt)) return;
    const Vec2 from = who.at();
    if (isReturn) to = who.blinkedFrom;
    if ((!isReturn && from.distanceTo(to) > FlashRange + RangeSlack) || !Rect({}, mapSize()).contains(to)) return;
    who.blinkedFrom = from;
    who.blinkReadyAt = now + who.blinkPause() - 0.5;
    who.returnsUntil = isReturn || who.who.heroId != HeroIds::Returning ? 0 : now + ReturnTime;
    who.standAt(to);
    _observer.blinked(who);
    if (who.who.heroId != HeroIds::Lightning) return;
    const Vec2 course = (to - from).normalized();
    for (Contender& other : _contenders) {
        const Vec2 way = other.at() - from;
        const float along = way.dot(course);
        if (other.team != who.team && along > -40 && along < from.distanceTo(to) + 40 &&
            std::abs(way.cross(course)) < 60)
            hurt(other, LightningDamage,
                 {.causeId = who.id(), .weapon = _rules.lightning, .kind = HealthChange::Lightning});
    }
}

void Battle::useProp(Contender& who, int propId, Vec2 at) {
    const auto held = who.props.find(propId);
    const BattlePropDefinition* prop = held == who.props.end() ? nullptr : _rules.prop(propId);
    if (!prop || held->second <= 0 || !who.stands()) return;
    // The pause is between two throws; setting off a mine needs none.
    if (propId == PropIds::RemoteMine && setOffRemoteMine(who)) return;
    if (Clock::now() < who.propReadyAt[propId]) return;
    const bool isThrown = prop->typeUse == BattlePropDefinition::Thrown;
    if (!isThrown) at = who.at();
    const float distance = who.at().distanceTo(at);
    // Also refuses a distance that isn't a number.
    if (isThrown && !(distance <= prop->range + RangeSlack)) return;
    // A remote mine also stays in the hand after it was laid, to be set off.
    if (propId != PropIds::RemoteMine) --held->second;
    who.propReadyAt[propId] = Clock::now() + prop->cd - 0.5;
    if (_rules.isCloakFragile) removeBuff(who, BuffIds::Cloak);
    const PropUse use{.id = ++_lastPropUse,
                      .userId = who.id(),
                      .propId = propId,
                      .at = at,
                      .radius = prop->explosion,
                      .burstsAt = Clock::now() + distance / ThrowSpeed,
                      .duration = prop->duration};
    _observer.propUsed(who, use);
    if (isThrown) return _thrown.push_back(use);
    const int buffs[] = {BuffIds::Shield, BuffIds::Shoes, BuffIds::Cloak};
    const int index = propId == PropIds::Shield ? 0 : propId == PropIds::Shoes ? 1 : 2;
    addBuff(who, {.id = buffs[index], .endsAt = Clock::now() + prop->duration});
}

void Battle::workProps() {
    std::erase_if(_thrown, [this](PropUse& use) {
        if (Clock::now() < use.burstsAt) return false;
        if (use.propId == PropIds::RemoteMine) return watchRemoteMine(use), false;
        if (use.propId == PropIds::Mine) return mineWaits(use);
        if (use.propId == PropIds::Trap) return trapCatches(use);
        if (use.propId == PropIds::FireBomb) return burnsDown(use);
        burst(use);
        return true;
    });
}

// The fire hurts the thrower's enemies who stand in it, twice a second.
bool Battle::burnsDown(PropUse& fire) {
    constexpr float Pace = 0.5f;
    burst(fire);
    fire.burstsAt += Pace;
    fire.duration -= Pace;
    return fire.duration <= 0;
}

void Battle::burst(const PropUse& use) {
    const int damage = use.propId == PropIds::FireBomb ? FireDamage : GrenadeDamage;
    const Contender* thrower = contender(use.userId);
    for (Contender& who : _contenders) {
        if (!thrower || who.team == thrower->team || who.place != Contender::Place::Ground || !who.isAlive()) continue;
        if (who.at().distanceTo(use.at) > use.radius) continue;
        if (use.propId == PropIds::Flash)
            addBuff(who, {.id = BuffIds::Flashed, .endsAt = Clock::now() + 3});
        else
            hurt(who, std::lround(damage * exposure(who)),
                 {.causeId = use.userId, .weapon = use.propId, .kind = HealthChange::Shot});
    }
}

bool Battle::trapCatches(const PropUse& trap) {
    const Contender* owner = contender(trap.userId);
    for (Contender& who : _contenders) {
        if (!who.stands() || (owner && who.team == owner->team) || who.at().distanceTo(trap.at) > TrapReach) continue;
        _observer.trapSprung(trap, who);
        snare(who);
        hurt(who, TrapDamage, {.causeId = trap.userId, .weapon = trap.propId, .kind = HealthChange::Shot});
        return true;
    }
    return false;
}

void Battle::snare(Contender& who, double seconds) {
    who.standAt(who.at());
    const Contender::Buff* held = who.buff(BuffIds::Trapped);
    addBuff(who, {.id = BuffIds::Trapped, .endsAt = std::max(held ? held->endsAt : 0, Clock::now() + seconds)});
}

bool Battle::mineWaits(PropUse& mine) {
    constexpr float Trigger = 110;
    constexpr double Fuse = 0.8;
    if (mine.isLit) {
        _observer.mineBurst(mine);
        burst(mine);
        return true;
    }
    const Contender* owner = contender(mine.userId);
    for (const Contender& who : _contenders) {
        if (!who.stands() || (owner && who.team == owner->team) || who.at().distanceTo(mine.at) > Trigger) continue;
        mine.isLit = true;
        mine.burstsAt = Clock::now() + Fuse;
        _observer.mineTouched(mine, who);
        return false;
    }
    return false;
}

void Battle::watchRemoteMine(PropUse& mine) {
    const Contender* owner = contender(mine.userId);
    for (const Contender& who : _contenders) {
        const bool isInReach = who.stands() && owner && owner->isAlive() && who.team != owner->team &&
                               who.at().distanceTo(mine.at) <= mine.radius;
        if (isInReach == mine.inReach.contains(who.id())) continue;
        if (isInReach)
            mine.inReach.insert(who.id());
        else
            mine.inReach.erase(who.id());
        _observer.mineReaches(mine, who, isInReach);
    }
}

bool Battle::setOffRemoteMine(const Contender& who) {
    const auto mine = std::ranges::find_if(
        _thrown, [&](const PropUse& use) { return use.propId == PropIds::RemoteMine && use.userId == who.id(); });
    if (mine == _thrown.end() || Clock::now() < mine->burstsAt) return false;
    const PropUse lit = *mine;
    _thrown.erase(mine);
    --contender(who.id())->props.at(lit.propId);
    for (const int64_t id : lit.inReach) {
        if (const Contender* other = contender(id)) _observer.mineReaches(lit, *other, false);
    }
    _observer.mineBurst(lit);
    burst(lit);
    return true;
}

void Battle::addBuff(Contender& who, const Contender::Buff& buff) {
    std::erase_if(who.buffs, [&](const Contender::Buff& held) { return held.id == buff.id; });
    who.buffs.push_back(buff);
    _observer.buffed(who, buff);
}

void Battle::removeBuff(Contender& who, int id) {
    if (std::erase_if(who.buffs, [id](const Contender::Buff& held) { return held.id == id; }))
        _observer.unbuffed(who, id);
}

void Battle::workBuffs(Contender& who) {
    const double now = Clock::now();
    for (const Contender::Buff& buff : std::vector(who.buffs)) {
        if (buff.endsAt > 0 && now >= buff.endsAt) removeBuff(who, buff.id);
    }
    const double quietSince = std::max({who.lastMovedAt, who.lastShotAt, who.lastHurtAt});
    if (who.who.heroId == HeroIds::ShapeShifter && who.stands() && !who.buff(BuffIds::Disguise) &&
        now - quietSince > DisguiseDelay)
        addBuff(who, {.id = BuffIds::Disguise, .value = double(_chance.between(1, Disguises))});
}

// Called for everything that gives a hidden player away.
void Battle::reveal(Contender& who) { removeBuff(who, BuffIds::Disguise); }

void Battle::giveHeroBuff(Contender& who) {
    for (const int ability : LastingAbilities) {
        if (hasAbility(who.who.heroId, ability)) addBuff(who, {.id = ability});
    }
}

} // namespace server
