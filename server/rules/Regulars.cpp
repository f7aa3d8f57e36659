#include "server/rules/Regulars.h"

#include "game/tables/RoleIds.h"
#include "server/rules/Equipment.h"
#include "server/rules/Hub.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

// Besides those who stroll about the hub, whose ids they continue.
constexpr std::array OtherRegulars{"Juniper", "Marlo",   "Fennick", "Sorrel",  "Wren",    "Otis",     "Lark",
                                   "Digby",   "Maeve",   "Rufus",   "Clover",  "Barley",  "Nettle",   "Piper",
                                   "Gus",     "Saffron", "Quill",   "Ember",   "Thistle", "Jasper",   "Willa",
                                   "Moss",    "Bea",     "Hopper",  "Cricket", "Alder",   "Dot",      "Finch",
                                   "Roux",    "Birdie",  "Tuck",    "Fern",    "Bingo",   "Zelda May"};
constexpr int Strollers = Hub::StrollerNames.size();

} // namespace

int countRegulars() { return Strollers + static_cast<int>(OtherRegulars.size()); }

std::optional<record::UserInfo> cardOfRegular(int64_t userId) {
    if (userId < Hub::FirstStrollerId || userId >= Hub::FirstStrollerId + countRegulars()) return std::nullopt;
    const int64_t index = userId - Hub::FirstStrollerId;
    Chance look(static_cast<uint32_t>(userId));
    const int heroId = look.between(1, HeroCount);
    const auto& [gun, levels] = *std::next(tables().heroes.begin(), index % tables().heroes.size());
    const int level = look.between(1, static_cast<int>(levels.size()));
    Account account{
        .info = {.userId = userId,
                 .nickName = index < Strollers ? Hub::StrollerNames[index] : OtherRegulars[index - Strollers],
                 .photo = std::to_string(heroId),
                 .sex = look.between(1, 2),
                 .level = 2 * level,
                 .cups = Hub::CupsOfALevel * 2 * level,
                 .ownedWeapons = {{gun, 1, level, 0, 1}},
                 .ownedHeros = {{heroId, 1, 1, 0, 1}}}};
    dress(account, level, look);
    account.info.ownedEquips = std::move(account.equips);
    return account.info;
}

} // namespace server
