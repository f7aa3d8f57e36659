// The treasure box of the main screen: goods from the store's table, for gems.
#include "app/messages_cn/box/BoxMessages.h"
#include "engine/Json.h"
#include "game/tables/GameData.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

struct Offer {
    int times, price;
};
constexpr Offer Offers[] = {{1, 10}, {10, 90}};

void openTreasureBox(Player& player, const CG_OPEN_TREASURE_BOX_MESSAGE& request) {
    int64_t& gems = player.account.info.gems;
    const auto offer = std::ranges::find(Offers, request.times, &Offer::times);
    const std::vector<Json> store = G_Utility::ReadData("storeData").value_or(Json()).items();
    if (offer == std::end(Offers) || store.empty() || gems < offer->price)
        return player.send(GC_OPEN_TREASURE_BOX_MESSAGE{.errMsg = "NotEnoughGems", .curGems = toInt(gems)});

    gems -= offer->price;
    noteDeed(player, Deed::Purchase);
    noteDeed(player, Deed::OpenBox, offer->times);
    GC_OPEN_TREASURE_BOX_MESSAGE reply;
    for (int i = 0; i < offer->times; ++i) {
        const Json& goods = player.world.chance.pick(store);
        const record::Reward prize{
            .id = goods["goodsId"].asInt(), .itemType = goods["goodsType"].asInt(), .count = goods["goodsNum"].asInt()};
        const record::Reward given = grant(player, prize, offer->price / offer->times);
        const int exchange = given.itemType == prize.itemType ? 0 : given.count;
        reply.rewardIds.push_back(fmt::format("{}|{}", goods["index"].asInt(), exchange));
    }
    reply.curGems = toInt(gems);
    player.send(reply);
}

} // namespace

void answerTreasureBox(World& world) { world.on<CG_OPEN_TREASURE_BOX_MESSAGE>(openTreasureBox); }

} // namespace server
