// The server's part in the monsters' special attacks: blowing themselves up, calling other monsters, healing.
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "engine/Clock.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "server/dungeon/Run.h"

namespace server {
namespace {
constexpr int SuicideHit = 8, HealingHit = 5;
// Seconds until the called monsters appear.
constexpr double CallingTime = 1.2;
constexpr int Called = 2;
// At the same time in a room.
constexpr int MostMonsters = 7;
constexpr int HealingSeconds = 6;
} // namespace

void Run::beginSpecial(Monster& monster) {
    const int skill = monster.attack()->skill;
    if (skill == element::Skills::SelfDestruct) return blowUp(monster);
    if (skill == element::Skills::Summon) _specials.push_back({monster.id, skill, Clock::now() + CallingTime});
    if (skill != element::Skills::Healing) return;
    for (int second = 1; second <= HealingSeconds; ++second) {
        _specials.push_back({monster.id, skill, Clock::now() + second});
    }
}

void Run::workSpecials() {
    const auto isDue = [](const Special& special) { return Clock::now() >= special.at; };
    std::vector<Special> due;
    std::ranges::copy_if(_specials, std::back_inserter(due), isDue);
    std::erase_if(_specials, isDue);
    for (const Special& special : due) {
        Monster* caster = monster(special.monsterId);
        if (!caster || !caster->isAlive()) continue;
        special.skill == element::Skills::Healing ? mend(*caster) : summonFor(*caster);
    }
}

// The monster is dead for everybody at once. A client whose player is hit by the blast reports it later.
void Run::blowUp(Monster& monster) {
    const int left = std::exchange(monster.hp, 0);
    tell(GC_CHANGE_HP{.userId = monster.id, .maxHp = monster.plan.hp, .offsetHp = -left, .hitType = SuicideHit});
    bury(monster);
}

void Run::summonFor(const Monster& caller) {
    const int alive = std::ranges::count_if(_monsters, &Monster::isAlive);
    if (!_room.summoned) return;
    const Vec2 centre = caller.position();
    for (int i = 0; i < std::min(Called, MostMonsters - alive); ++i) {
        const Vec2 at = _floor->spotNear(centre + Vec2{i % 2 ? 130.f : -130.f, 0});
        bringIn(*_room.summoned, at, Clock::now() + Monster::EntranceTime + _chance.real(0.3, 1));
    }
}

void Run::bringIn(const MonsterPlan& plan, Vec2 at, double wakesAt) {
    ++_playerState;
    tell(GC_ADD_PVE_ROLE{.raidsId = _raidsId,
                         .level = _level,
                         .addType = 1,
                         .group = _wave,
                         .maxGroup = static_cast<int>(_room.waves.size()),
                         .playerInfos = {_monsters.emplace_back(--_lastMonsterId, plan, at, wakesAt).describe()}});
}

void Run::placeTarget(Vec2 at, int hp) {
    constexpr int Sprout = 3100001;
    constexpr double Never = 1e9;
    bringIn({.species = &bestiary().at(Sprout), .hp = hp}, at, Never);
}

void Run::mend(Monster& monster) {
    const int gain = std::min(monster.plan.hp / 50, monster.plan.hp - monster.hp);
    if (gain <= 0) return;
    monster.hp += gain;
    tell(GC_CHANGE_HP{
        .userId = monster.id, .curHp = monster.hp, .maxHp = monster.plan.hp, .offsetHp = gain, .hitType = HealingHit});
}

bool Run::isInvincible(int64_t monsterId) const {
    return std::ranges::any_of(_specials, [&](const Special& special) {
        return special.monsterId == monsterId && special.skill == element::Skills::Healing;
    });
}

} // namespace server
