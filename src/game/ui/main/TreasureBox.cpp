#include "game/ui/main/TreasureBox.h"

#include "app/belongings/Belongings.h"
#include "app/layer/LoadingSign.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/utility/TextTools.h"
#include "game/tables/GameData.h"
#include "game/ui/Popup.h"
#include "game/ui/shop/ShowGetCommodity.h"
#include "game/utility/Requests.h"

namespace {

struct Treasure {
    int index = 0; // of its row in the store
    Commodity goods;
};

// A reward is its row's index and, after a "|", the gems given instead of something that the player owns already.
std::vector<Treasure> findTreasures(const std::vector<std::string>& rewardIds) {
    std::vector<Treasure> treasures;
    const Json store = G_Utility::ReadData("storeData").value_or(Json());
    for (const Json& row : store.items()) {
        for (const std::string& rewardId : rewardIds) {
            const std::vector<std::string> parts = splitAll(rewardId, '|');
            if (parts[0] != std::to_string(row["index"].asInt())) continue;
            const int exchange = parts.size() > 1 ? std::atoi(parts[1].c_str()) : 0;
            treasures.push_back(
                {row["index"].asInt(),
                 {row["goodsId"].asInt(), row["goodsType"].asInt(), row["goodsNum"].asInt(), exchange}});
        }
    }
    std::ranges::stable_sort(treasures, std::greater(), [](const Treasure& found) { return found.goods.exchange; });
    return treasures;
}

void reportTreasures(const std::vector<Treasure>& treasures, size_t rewardCount) {
    Json result = Json::array();
    for (const auto& [index, goods] : treasures) {
        result.push(Json::object({{"index", index},
                                  {"id", goods.id},
                                  {"itemType", goods.itemType},
                                  {"count", goods.count},
                                  {"exchange", goods.exchange}}));
    }
    const int coin = rewardCount == 1 ? 10 : rewardCount == 10 ? 90 : 0;
    G_Utility::SendStatisticsEvent("treasure_box_click", Json::object({{"coin", coin}, {"result", result}}));
}

} // namespace

void showTreasure(const GC_OPEN_TREASURE_BOX_MESSAGE& reply) {
    LoadingSign::hide();
    if (!reply.errMsg.empty()) return;
    const std::vector<Treasure> treasures = findTreasures(reply.rewardIds);
    reportTreasures(treasures, reply.rewardIds.size());
    std::vector<Commodity> goods;
    std::vector<Belongings::Gain> gains;
    for (const Treasure& found : treasures) {
        goods.push_back(found.goods);
        // Gems from an exchange are in the balance.
        if (found.goods.exchange == 0) gains.push_back({found.goods.itemType, found.goods.id, found.goods.count});
    }
    Belongings::bookReply(reply.Name, gains, {.gems = reply.curGems});
    if (!goods.empty()) Popup::Enqueue(ShowGetCommodity::Create(std::move(goods)));
}
