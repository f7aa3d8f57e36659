#include "server/rules/Boxes.h"

#include "app/messages_cn/box/BoxMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/tables/SilverPool.h"
#include "server/rules/Dates.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

using record::Reward;
using record::StoredBox;
using record::StoredBoxes;

constexpr int FreeOpenings = 3; // of each box, a day
constexpr int FragmentsOfAKill = 4, FragmentsOfABattle = 10, FragmentsOfARoom = 5;

struct BoxKind {
    int id;
    StoredBox StoredBoxes::*state;
    int capacity; // in fragments
    int price;    // in gems, after the free openings
    int promise;  // the last of so many openings gives a new gun
    int minGold, maxGold;
    int guns; // how many guns get energy
    int minEnergy, maxEnergy;
    float gemRate;
    int gems;
};
constexpr BoxKind Kinds[] = {
    {LobbyBoxes::Silver, &StoredBoxes::silver, 100, 20, 10, 40, 80, 1, 8, 15, 0.2f, 3},
    {LobbyBoxes::Gold, &StoredBoxes::gold, 50, 35, 5, 100, 180, 2, 12, 25, 0.35f, 8},
    {LobbyBoxes::Super, &StoredBoxes::super, 0, 0, 1, 300, 500, 3, 25, 40, 1, 15},
};

const BoxKind* kindOf(int boxId) {
    const auto kind = std::ranges::find(Kinds, boxId, &BoxKind::id);
    return kind == std::end(Kinds) ? nullptr : kind;
}

// The boxes as they are today.
StoredBoxes& boxesOf(Player& player) {
    StoredBoxes& boxes = player.account.boxes;
    if (beginsAnew(player.account, boxes.day, dateOf)) {
        for (const BoxKind& kind : Kinds) (boxes.*kind.state).opened = 0;
    }
    return boxes;
}

// Fragments from battles come out of a limited pool, those from dungeons don't.
int takeFromPool(StoredBoxes& boxes, int wanted) {
    const int64_t now = Clock::nowSeconds();
    const int64_t steps = boxes.drained ? (now - boxes.drainedAt) / SilverPool::Pace : 0;
    boxes.drained = static_cast<int>(std::max<int64_t>(0, boxes.drained - steps * SilverPool::Step));
    boxes.drainedAt = boxes.drained ? boxes.drainedAt + steps * SilverPool::Pace : now;
    const int taken = std::min(wanted, SilverPool::Size - boxes.drained);
    boxes.drained += taken;
    return taken;
}

void addFragments(StoredBoxes& boxes, StoredBox& box, int count) {
    const int doubled = std::min(count, boxes.doubles);
    boxes.doubles -= doubled;
    box.fragments += count + doubled;
}

GC_GET_BOX_INFO_MESSAGE infoOf(Player& player) {
    const StoredBoxes& boxes = boxesOf(player);
    const auto [silver, gold, super] = std::tuple(Kinds[0], Kinds[1], Kinds[2]);
    const bool promisesGun = !Guns::missing(player.account).empty();
    const auto openingsTo = [&](const BoxKind& kind, const StoredBox& box) {
        return promisesGun ? std::max(1, kind.promise - box.sincePromise) : 0;
    };
    return {.boxFragmentNum = boxes.silver.fragments,
            .boxFragmentLimit = silver.capacity,
            .patchBoxOpenTimes = boxes.silver.opened,
            .patchBoxFreeTimesLimit = FreeOpenings,
            .patchBoxCost = silver.price,
            .cupboxFragmentNum = boxes.gold.fragments,
            .cupboxFragmentLimit = gold.capacity,
            .cupboxOpenTimes = boxes.gold.opened,
            .cupboxFreeTimesLimit = FreeOpenings,
            .cupboxCost = gold.price,
            .doublePatchNum = boxes.doubles,
            .patchLeftTimes = openingsTo(silver, boxes.silver),
            .patchItemType = ItemType::WEAPON,
            .cupLeftTimes = openingsTo(gold, boxes.gold),
            .cupItemType = ItemType::WEAPON,
            .superLeftTimes = openingsTo(super, boxes.super),
            .superItemType = ItemType::WEAPON};
}

void openBox(Player& player, const CG_OPEN_BOX_MESSAGE& request) {
    const int boxId = request.boxType == 2 ? LobbyBoxes::Gold : LobbyBoxes::Silver;
    const BoxKind& kind = *kindOf(boxId);
    StoredBox& box = boxesOf(player).*kind.state;
    const int price = box.opened < FreeOpenings ? 0 : kind.price;
    if (box.fragments < kind.capacity) return player.send(refuseReward(player, "BoxNotFull", boxId));
    if (player.account.info.gems < price) return player.send(refuseReward(player, "NotEnoughGems", boxId));
    player.account.info.gems -= price;
    box.fragments -= kind.capacity;
    ++box.opened;
    noteDeed(player, Deed::OpenBox);
    player.send(payReward(player, LobbyBoxes::draw(player, boxId), boxId));
}

} // namespace

void LobbyBoxes::noteBattle(Player& player, int kills, int cups) {
    StoredBoxes& boxes = boxesOf(player);
    addFragments(boxes, boxes.gold, cups);
    addFragments(boxes, boxes.silver, takeFromPool(boxes, FragmentsOfABattle + kills * FragmentsOfAKill));
}

void LobbyBoxes::noteRun(Player& player, int rooms) {
    StoredBoxes& boxes = boxesOf(player);
    addFragments(boxes, boxes.silver, rooms * FragmentsOfARoom);
}

int* LobbyBoxes::fragmentsOf(Account& account, int itemId) {
    constexpr int BoxPieces = 80001, GoldBoxPieces = 80003;
    if (itemId == BoxPieces) return &account.boxes.silver.fragments;
    return itemId == GoldBoxPieces ? &account.boxes.gold.fragments : nullptr;
}

void LobbyBoxes::show(Player& player) { player.send(infoOf(player)); }

std::vector<Reward> LobbyBoxes::draw(Player& player, int boxId) {
    const BoxKind* kind = kindOf(boxId);
    if (!kind) return {};
    Chance& chance = player.world.chance;
    std::vector<Reward> rewards{
        {ItemType::GOLD, ItemType::GOLD, chance.between(kind->minGold, kind->maxGold)},
    };
    std::vector<int> guns = Guns::upgradable(player.account);
    chance.shuffle(guns);
    guns.resize(std::min<size_t>(guns.size(), kind->guns));
    for (const int gun : guns) {
        rewards.push_back({gun, Guns::Energy, chance.between(kind->minEnergy, kind->maxEnergy)});
    }
    StoredBox& box = boxesOf(player).*kind->state;
    const std::vector<int> missing = Guns::missing(player.account);
    if (++box.sincePromise >= kind->promise && !missing.empty()) {
        box.sincePromise = 0;
        rewards.push_back({chance.pick(missing), ItemType::WEAPON, 1});
    }
    if (chance.happens(kind->gemRate)) rewards.push_back({ItemType::GEM, ItemType::GEM, kind->gems});
    return rewards;
}

void answerBoxes(World& world) {
    world.on<CG_GET_BOX_INFO_MESSAGE>([](Player& player, auto&) { LobbyBoxes::show(player); });
    world.on<CG_OPEN_BOX_MESSAGE>(openBox);
}

} // namespace server
