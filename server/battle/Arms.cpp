#include "server/battle/Arms.h"

#include <algorithm>

#include "engine/Find.h"
#include "engine/Log.h"
#include "game/catalogue/CatalogueTables.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

struct Charge {
    int gun;
    int damage;
    int bullets;
    float spread;
};

constexpr Charge Charges[] = {
    {Pan, 120, 1, 0},      {10002, 40, 1, 0},        {10003, 28, 1, 0}, {10004, 30, 3, 0.035f},
    {10005, 38, 5, 0.45f}, {SniperRifle, 380, 1, 0}, {10007, 18, 1, 0},
};

std::map<int, BattleGun> readGuns() {
    std::map<int, BattleGun> guns;
    const auto catalogue = CatalogueTables::battleGuns();
    for (const auto& [id, gun] : catalogue) {
        if (!findIn(Charges, id, &Charge::gun)) logError("[Arms] gun {} has no damage", id);
    }
    for (const Charge& charge : Charges) {
        const element::Gun& gun = catalogue.at(charge.gun);
        guns[gun.id] = {.id = gun.id,
                        .damage = charge.damage,
                        .bullets = charge.bullets,
                        .spread = charge.spread,
                        .reach = tables().launcher(gun.launcherId).reach,
                        .interval = gun.speed,
                        .reload = gun.loading,
                        .shots = gun.clip / gun.consume,
                        .weight = gun.weight};
    }
    return guns;
}

} // namespace

float BattleGun::sumOf(GunTrait::Effect effect) const {
    float sum = 0;
    for (const GunTrait& trait : traits) sum += trait.effect == effect ? trait.value : 0;
    return sum;
}

const std::map<int, BattleGun>& battleGuns() {
    static const std::map<int, BattleGun> all = readGuns();
    return all;
}

bool hasAbility(int heroId, int ability) {
    const std::vector<int>* abilities = findIn(tables().heroSkills, heroId);
    return abilities && std::ranges::count(*abilities, ability) > 0;
}

} // namespace server
