// The wheel that costs gems. Only the developers' panel turns it, to count its odds, and so it takes and pays nothing.
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "engine/Json.h"
#include "server/rules/World.h"

namespace server {
namespace {

constexpr int GemWheel = 1;
constexpr int MostTurns = 10;

std::vector<int> gemWheelPrizes() {
    std::vector<int> prizes;
    const Json table = Json::readFile("debug/GemWheel.json").value_or(Json());
    for (const Json& prize : table.items()) prizes.push_back(prize["index"].asInt());
    return prizes;
}

void turnGemWheel(Player& player, const CG_NEWROTARYING_TABLE& request) {
    const std::vector<int> prizes = gemWheelPrizes();
    if (request.turnType != GemWheel || request.turnnum < 1 || request.turnnum > MostTurns || prizes.empty())
        return player.send(GC_NEWROTARYING_TABLE{.errMsg = "InvalidRequest"});
    const record::UserInfo& info = player.account.info;
    GC_NEWROTARYING_TABLE result{.curGems = toInt(info.gems), .curGold = toInt(info.gold)};
    for (int turn = 0; turn < request.turnnum; ++turn)
        result.rewardIds.push_back({.rewardId = player.world.chance.pick(prizes)});
    player.send(result);
}

} // namespace

void answerGemWheel(World& world) {
    world.on<CG_GET_NEWROTARYTABLE_INFO>([](Player& player, auto&) {
        GC_GET_NEWROTARYTABLE_INFO info;
        for (const int prize : gemWheelPrizes()) info.rewardIdsgems.push_back({.packageId = prize, .multiple = 1});
        player.send(info);
    });
    world.on<CG_NEWROTARYING_TABLE>(turnGemWheel);
}

} // namespace server
