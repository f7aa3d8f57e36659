#include "server/rules/Regulars.h"

#include "game/tables/RoleIds.h"
#include "server/rules/Equipment.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

// These don't stroll about the hub. Their ids follow those of the strollers.
constexpr std::array OtherRegulars{"Juniper", "Marlo",   "Fennick", "Sorrel",  "Wren",    "Otis",     "Lark",
                                   "Digby",   "Maeve",   "Rufus",   "Clover",  "Barley",  "Nettle",   "Piper",
                                   "Gus",     "Saffron", "Quill",   "Ember",   "Thistle", "Jasper",   "Willa",
                                   "Moss",    "Bea",     "Hopper",  "Cricket", "Alder",   "Dot",      "Finch",
                                   "Roux",    "Birdie",  "Tuck",    "Fern",    "Bingo",   "Zelda May"};
constexpr int Strollers = StrollerNames.size();
constexpr int CupsOfALevel = 125;

} // namespace

int countRegulars() { return Strollers + static_cast<int>(OtherRegulars.size()); }

bool isRegular(int64_t userId) { return userId >= FirstRegularId && userId < FirstRegularId + countRegulars(); }

bool isRegularsName(std::string_view name) {
    return std::ranges::count(StrollerNames, name) + std::ranges::count(OtherRegulars, name) > 0;
}

std::optional<record::UserInfo> cardOfRegular(int64_t userId) {
    if (!isRegular(userId)) return std::nullopt;
    const int64_t index = userId - FirstRegularId;
    Chance look(static_cast<uint32_t>(userId));
    const int heroId = look.between(1, HeroCount);
    const auto& [gun, levels] = *std::next(tables().heroes.begin(), index % tables().heroes.size());
    const int level = look.between(1, static_cast<int>(levels.size()));
    Account account{.info = {.userId = userId,
                             .nickName = index < Strollers ? StrollerNames[index] : OtherRegulars[index - Strollers],
                             .photo = std::to_string(heroId),
                             .sex = look.between(1, 2),
                             .level = 2 * level,
                             .cups = CupsOfALevel * 2 * level,
                             .ownedWeapons = {{gun, 1, level, 0, 1}},
                             .ownedHeros = {{heroId, 1, 1, 0, 1}}}};
    dress(account, level, look);
    account.info.ownedEquips = std::move(account.equips);
    return account.info;
}

Account& strollerAccount(Accounts& accounts, int index) {
    const int gun = std::next(tables().heroes.begin(), index % tables().heroes.size())->first;
    Chance look(static_cast<uint32_t>(FirstRegularId + index));
    const int level = look.between(1, 6);
    const int heroId = 2 + index * 3 % 10;
    const std::string name = StrollerNames[index % StrollerNames.size()];
    Account& account = accounts.resident(FirstRegularId + index, name);
    account.info.level = 2 * level;
    account.info.cups = CupsOfALevel * account.info.level;
    account.info.photo = std::to_string(heroId);
    account.info.sex = 2 - index % 2;
    account.info.equipWeaponId = gun;
    account.info.equipWeaponLevel = level;
    for (record::UserOwnWeapon& weapon : account.info.ownedWeapons) {
        weapon.isOwn = weapon.state = weapon.weaponId == gun;
        if (weapon.state) weapon.level = level;
    }
    for (record::UserOwnHero& hero : account.info.ownedHeros) hero.isOwn = hero.state = hero.heroId == heroId;
    dress(account, level, look);
    return account;
}

} // namespace server
