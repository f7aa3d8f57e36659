#include "server/rules/News.h"

#include "game/tables/RoleIds.h"
#include "server/rules/Camp.h"
#include "server/rules/Hub.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

constexpr int ManyKills = 3;

struct Story {
    const char* type;
    const char* parameters;
};
constexpr Story Stories[] = {
    {"get_new_role", "{name}#{hero}"},
    {"get_new_weapon", "{name}#{weapon}"},
    {"single_first", "{name}"},
    {"double_first", "{name}#{friend}"},
    {"get_new_rank", "{name}#0#{board}#{few}"},
    {"weap_up_level", "{name}#{weapon}#{few}"},
    {"battle_kill_num", "{name}#3#{few}"},
    {"battle_group_num", "{name}#0#{few}"},
    {"rodeo_get_reward", "{name}#29"},
    {"rodeo_change_reward", "{name}#28"},
    {"user_team_info_change", "{name}#{id}#{sex}#{dungeon}#-#8"},
    {"battle_pve_level", "{name}#{sex}#{dungeon}#{few}"},
    {"get_rare_reward", "{name}#1#33#{equip}"},
    {"sweep_get_equip", "{name}#0#0#{equip}"},
    {"steel_equip", "{name}"},
};
const std::vector<const char*> Lines{"Anyone for a duo?",           "The forge made my day!",
                                     "Who beat the fifth dungeon?", "Nice hat!",
                                     "See you on the island.",      "My water gun never runs dry.",
                                     "Careful, the boars charge!",  "One more run before dinner."};

int heroFromABox(Chance& chance) {
    int hero = 0;
    do hero = chance.between(1, HeroCount);
    while (Camp::ownsFromTheStart(hero));
    return hero;
}

} // namespace

GC_SEND_BARRAGE gossip(const record::PlayerSceneInfo& about, const std::string& friendName, Chance& chance) {
    const std::string& name = about.nickname;
    if (chance.happens(0.4f))
        return {about.userId, "common", fmt::format("{}#{}#{}", name, about.sex, chance.pick(Lines))};
    const Story& story = Stories[chance.between(0, static_cast<int>(std::size(Stories)) - 1)];
    const auto& [dungeon, place] = *std::next(tables().dungeons.begin(), chance.between(1, 5));
    return {about.userId, story.type,
            fmt::format(fmt::runtime(story.parameters), fmt::arg("name", name), fmt::arg("friend", friendName),
                        fmt::arg("id", about.userId), fmt::arg("sex", about.sex),
                        fmt::arg("hero", heroFromABox(chance)), fmt::arg("weapon", chance.between(10001, 10008)),
                        fmt::arg("board", chance.between(5, 7)), fmt::arg("few", chance.between(3, 9)),
                        fmt::arg("dungeon", dungeon), fmt::arg("equip", chance.pick(place.awards)))};
}

// In a pair only one player announces the victory.
void tellBattle(Player& player, const GC_PVP_GAME_OVER& result) {
    const bool isPair = result.players.size() > 1;
    const record::PvpPlayerFinishInfo& self = result.players.front();
    Hub& hub = player.world.hub();
    if (self.kills >= ManyKills)
        hub.announce(player, "battle_kill_num", fmt::format("{}#{}#{}", self.nickname, isPair ? 4 : 3, self.kills));
    if (result.rank != 1) return;
    if (!isPair) return hub.announce(player, "single_first", self.nickname);
    const record::PvpPlayerFinishInfo& partner = result.players.back();
    if (self.userId > partner.userId)
        hub.announce(player, "double_first", fmt::format("{}#{}", self.nickname, partner.nickname));
}

} // namespace server
