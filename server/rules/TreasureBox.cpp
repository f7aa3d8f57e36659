// The treasure box of the main screen: goods from the store's table, for gems.
#include "app/messages_cn/box/BoxMessages.h"
#include "game/Enums.h"
#include "game/GameData.h"
#include "server/rules/World.h"

namespace server {
namespace {

struct Offer {
    int times, price;
};
constexpr Offer Offers[] = {{1, 10}, {10, 90}};
// For a hero whom the player has already.
constexpr int HeroInGems = 60;

// Answers the gems given in the place of what the player owns.
int hand(Account& account, int itemType, int id, int count) {
    record::UserInfo& info = account.info;
    if (itemType == ItemType::GOLD) info.gold += count;
    if (itemType == ItemType::ORE) account.ore += count;
    for (record::UserOwnWeapon& weapon : info.ownedWeapons) {
        if (itemType == ItemType::WEAPONS_PIECE && weapon.weaponId == id) weapon.pieceNum += count;
    }
    for (record::UserOwnHero& hero : info.ownedHeros) {
        if (itemType != ItemType::HERO || hero.heroId != id) continue;
        if (std::exchange(hero.isOwn, 1)) return HeroInGems;
    }
    return 0;
}

void openTreasureBox(Player& player, const CG_OPEN_TREASURE_BOX_MESSAGE& request) {
    int64_t& gems = player.account.info.gems;
    const auto offer = std::ranges::find(Offers, request.times, &Offer::times);
    const std::vector<Json> store = G_Utility::ReadData("storeData").value_or(Json()).items();
    if (offer == std::end(Offers) || store.empty() || gems < offer->price)
        return player.send(GC_OPEN_TREASURE_BOX_MESSAGE{.errMsg = "NotEnoughGems", .curGems = static_cast<int>(gems)});

    gems -= offer->price;
    GC_OPEN_TREASURE_BOX_MESSAGE reply;
    for (int i = 0; i < offer->times; ++i) {
        const Json& goods = player.world.chance.pick(store);
        const int exchange =
            hand(player.account, goods["goodsType"].asInt(), goods["goodsId"].asInt(), goods["goodsNum"].asInt());
        gems += exchange;
        reply.rewardIds.push_back(fmt::format("{}|{}", goods["index"].asInt(), exchange));
    }
    reply.curGems = static_cast<int>(gems);
    player.send(reply);
}

} // namespace

void answerTreasureBox(World& world) { world.on<CG_OPEN_TREASURE_BOX_MESSAGE>(openTreasureBox); }

} // namespace server
