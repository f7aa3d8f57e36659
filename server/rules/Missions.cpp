// Missions: a few of the daily tasks at a time, which a player may exchange for others. They pay as the tasks do.
#include "app/messages_cn/mission/MissionMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Find.h"
#include "server/rules/Dates.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

constexpr size_t MissionCount = 4;

std::vector<int>& missionsOf(const Player& player) {
    record::StoredPromotions& stored = player.account.promotions;
    if (!beginsAnew(player.account, stored.missionDay, dateOf)) return stored.missions;
    stored.missions.clear();
    for (const record::Promotion& task : dailyTasks(player)) {
        if (stored.missions.size() < MissionCount) stored.missions.push_back(task.id);
    }
    return stored.missions;
}

record::MissionInfo described(const Player& player, int taskId) {
    for (const record::Promotion& task : dailyTasks(player)) {
        if (task.id == taskId) return {std::to_string(taskId), taskId, task.doneCount, task.state};
    }
    return {};
}

// Null if there is no such mission now.
int* missionNamed(const Player& player, const std::string& id) {
    std::vector<int>& missions = missionsOf(player);
    return findIf(missions, [&id](int mission) { return std::to_string(mission) == id; });
}

void listMissions(Player& player, const CG_GET_MISSION_LIST&) {
    Account& account = player.account;
    GC_GET_MISSION_LIST reply;
    for (const int mission : missionsOf(player)) reply.missions.push_back(described(player, mission));
    reply.dayIntegral = account.tasks.dayActive;
    reply.weekIntegral = account.tasks.weekActive;
    reply.dayRewars = claimedBoxesOfDay(account);
    reply.weekRewars = claimedBoxesOfWeek(account);
    player.send(reply);
}

void exchangeMission(Player& player, const CG_FLUSH_MISSION& request) {
    int* mission = missionNamed(player, request.id);
    if (!mission) return player.send(GC_FLUSH_MISSION{"InvalidRequest", request.id});
    const std::vector<int>& shown = missionsOf(player);
    for (const record::Promotion& task : dailyTasks(player)) {
        if (task.state != 0 || std::ranges::count(shown, task.id) > 0) continue;
        *mission = task.id;
        return player.send(GC_FLUSH_MISSION{"", request.id, described(player, task.id)});
    }
    player.send(GC_FLUSH_MISSION{"NoTasks", request.id});
}

void claimMission(Player& player, const CG_REWARD_MISSION& request) {
    const int* mission = missionNamed(player, request.Id);
    const std::string refusal = mission ? claimTask(player, *mission).msg : "InvalidRequest";
    const Account& account = player.account;
    player.send(GC_REWARD_MISSION{refusal, account.tasks.dayActive, account.tasks.weekActive, toInt(account.info.gold),
                                  account.ore, mission ? described(player, *mission) : record::MissionInfo{}});
}

void claimMissionBox(Player& player, const CG_REWARD_MISSION_BOX& request) {
    const std::string refusal = claimActivityBox(player, request.boxId).msg;
    const Account& account = player.account;
    player.send(GC_REWARD_MISSION_BOX{refusal, request.boxId, toInt(account.info.gold), account.ore,
                                      claimedBoxesOfDay(account), claimedBoxesOfWeek(account)});
}

} // namespace

void answerMissions(World& world) {
    world.on<CG_GET_MISSION_LIST>(listMissions);
    world.on<CG_FLUSH_MISSION>(exchangeMission);
    world.on<CG_REWARD_MISSION>(claimMission);
    world.on<CG_REWARD_MISSION_BOX>(claimMissionBox);
}

} // namespace server
