// The trophy road: a reward at each of its thresholds, for the most cups that the player ever had.
#include "app/layer/honor/module/HonorDefine.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Json.h"
#include "game/Enums.h"
#include "server/rules/Boxes.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

using record::Reward;

// The `boxType` of these boxes for the client.
constexpr int RoadBox = 5;
enum TaskState { NotReached = 1, Claimed = 2, Reached = 3 };

struct RoadLevel {
    int id;
    int cups;
    Reward reward;
};

int itemTypeOf(HonorDefine::Types type) {
    using enum HonorDefine::Types;
    switch (type) {
        case Weapon:
            return ItemType::WEAPON;
        case Gold:
            return ItemType::GOLD;
        case Diamonds:
            return ItemType::GEM;
        case Parachute:
            return ItemType::SKYDIVING;
        case Flag:
            return ItemType::FLAG;
        case Painting:
            return ItemType::WEAPON_SKIN;
        case Role:
            return ItemType::SKIN;
        case Dance:
        case PublicDance:
            return ShopDefinition::ItemTypes::Dance;
        case Power:
            return Guns::Energy;
        case Doubles:
            return ShopDefinition::ItemTypes::DoubleBoxPiece;
        default:
            return ItemType::BOX;
    }
}

// Those with a reward, lowest first.
const std::vector<RoadLevel>& roadLevels() {
    static const std::vector<RoadLevel> levels = [] {
        std::vector<RoadLevel> list;
        const Json document = readTable("Honor");
        for (const auto& [medal, rows] : document["data"].members()) {
            for (const Json& row : rows.items()) {
                const int item = row["itemId"].asInt();
                const HonorDefine::Item* info = item ? HonorDefine::GetItemInfo(item) : nullptr;
                if (info)
                    list.push_back({row["id"].asInt(),
                                    row["cups"].asInt(),
                                    {item, itemTypeOf(info->type), row["itemCount"].asInt()}});
            }
        }
        std::ranges::sort(list, {}, &RoadLevel::cups);
        return list;
    }();
    return levels;
}

TaskState stateOf(const Account& account, const RoadLevel& level) {
    const std::vector<int>& claimed = account.road.claimed;
    if (std::ranges::find(claimed, level.id) != claimed.end()) return Claimed;
    return account.road.maxCups >= level.cups ? Reached : NotReached;
}

void updateMaxCups(Account& account) {
    account.road.maxCups = std::max(account.road.maxCups, static_cast<int>(account.info.cups));
}

void showRoad(Player& player, const CG_CUPS_INFO&) {
    Account& account = player.account;
    updateMaxCups(account);
    GC_CUPS_INFO info{account.info.cups, account.road.maxCups};
    for (const RoadLevel& level : roadLevels()) info.tasks.push_back({level.cups, stateOf(account, level)});
    player.send(info);
}

// `changeGems`: the gems given for a reward that is owned already.
Reward giveRoadReward(Player& player, Reward reward) {
    const Reward given = grant(player, reward);
    if (given.itemType != reward.itemType) reward.changeGems = given.count;
    return reward;
}

GC_GET_BOX_REWARD openRoadBox(Player& player, int boxId) {
    const GC_GET_REWARD paid = payReward(player, LobbyBoxes::draw(player, boxId), boxId);
    return {.success = 1,
            .boxType = RoadBox,
            .boxId = boxId,
            .currentGold = paid.currentGold,
            .currentGems = paid.currentGems,
            .currentFungible = paid.currentFungible,
            .rewards = paid.rewards};
}

void claimRoadReward(Player& player, const CG_RECEIVE_CUPS_REWARD& request) {
    Account& account = player.account;
    updateMaxCups(account);
    const auto level = std::ranges::find(roadLevels(), request.cups, &RoadLevel::cups);
    const TaskState state = level == roadLevels().end() ? NotReached : stateOf(account, *level);
    GC_RECEIVE_CUPS_REWARD reply{.success = state == Reached,
                                 .msg = state == Reached   ? ""
                                        : state == Claimed ? "AlreadyClaimed"
                                                           : "NotYet",
                                 .cups = request.cups};
    if (state == Reached) {
        account.road.claimed.push_back(level->id);
        if (level->reward.itemType == ItemType::BOX) {
            // The box is sent first, while the client still shows the road, which opens it.
            player.send(openRoadBox(player, level->reward.id));
        } else {
            reply.rewards.push_back(giveRoadReward(player, level->reward));
        }
    }
    reply.currentGold = account.info.gold;
    reply.currentGems = account.info.gems;
    player.send(reply);
}

} // namespace

void answerTrophyRoad(World& world) {
    world.on<CG_CUPS_INFO>(showRoad);
    world.on<CG_RECEIVE_CUPS_REWARD>(claimRoadReward);
}

} // namespace server
