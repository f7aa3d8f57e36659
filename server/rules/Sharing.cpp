// Inviting and sharing: gold for the day's first share and for each battle's result, and mails with the gifts of the
// ladder of shared battles. Nobody can come through an invitation here.
#include "app/messages_cn/login/LoginMessages.h"
#include "game/Enums.h"
#include "server/rules/Dates.h"
#include "server/rules/Mail.h"

namespace server {
namespace {

using record::StoredSharing;

constexpr int GoldOfAShare = 100;
constexpr int GoldOfAResult = 20;

struct Step {
    int progress;
    int itemType;
    int id;
    int count;
};
constexpr Step FriendSteps[] = {{1, ItemType::GEM, 1, 20},
                                {3, ItemType::GOLD, 2, 1000},
                                {5, ItemType::FLAG, 8016, 20},
                                {10, ItemType::SKYDIVING, 6012, 1}};
constexpr Step ResultSteps[] = {
    {1, ItemType::GOLD, 2, 100}, {3, ItemType::GEM, 1, 5}, {10, ItemType::GOLD, 2, 500}, {20, ItemType::GEM, 1, 30}};

StoredSharing& sharingOf(Player& player) {
    StoredSharing& sharing = player.account.sharing;
    if (beginsAnew(player.account, sharing.day, dateOf)) sharing.shares = 0;
    return sharing;
}

template <size_t Size>
std::vector<record::EventReward> ladder(const Step (&steps)[Size]) {
    record::EventReward all;
    for (const Step& step : steps)
        all.items.push_back({.id = step.id, .count = step.count, .quality = step.progress, .itemType = step.itemType});
    return {all};
}

void showShares(Player& player, const CG_GET_SHARE_INFO&) {
    const StoredSharing& sharing = sharingOf(player);
    constexpr int Most = 127; // of a byte
    player.send(GC_GET_SHARE_INFO{.shareGold = GoldOfAShare,
                                  .fightShare = std::min(sharing.results, Most),
                                  .shareCount = std::min(sharing.shares, Most),
                                  .registRewards = ladder(FriendSteps),
                                  .fightRewards = ladder(ResultSteps)});
}

void payShare(Player& player, const CG_DAILY_SHARE&) {
    const int gold = sharingOf(player).shares++ == 0 ? GoldOfAShare : 0;
    player.account.info.gold += gold;
    player.send(GC_DAILY_SHARE{gold, toInt(player.account.info.gold)});
}

// Each battle pays once.
void payResult(Player& player, const CG_FIGHT_SHARE&) {
    StoredSharing& sharing = sharingOf(player);
    const auto& battles = player.account.battleLogs;
    const int battle = battles.empty() ? 0 : static_cast<int>(battles.back().id);
    if (std::exchange(sharing.lastResult, battle) == battle) return player.send(GC_FIGHT_SHARE{0});
    ++sharing.results;
    player.account.info.gold += GoldOfAResult;
    player.send(GC_FIGHT_SHARE{GoldOfAResult});
    for (const Step& step : ResultSteps) {
        if (step.progress != sharing.results) continue;
        writeMail(player,
                  {.title = "ShareMailTitle", .content = "ShareMail", .items = {{step.id, step.itemType, step.count}}});
    }
}

} // namespace

void answerSharing(World& world) {
    world.on<CG_GET_SHARE_INFO>(showShares);
    world.on<CG_DAILY_SHARE>(payShare);
    world.on<CG_FIGHT_SHARE>(payResult);
}

} // namespace server
