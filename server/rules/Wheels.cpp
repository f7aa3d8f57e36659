// The two lucky wheels: the dungeon wheel with its cooldown, luck and gift boxes, and the sports wheel, whose spins
// cost an advert each.
#include "server/rules/Wheels.h"

#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/tables/LuckDrawTables.h"
#include "server/rules/Dates.h"
#include "server/rules/Heroes.h"
#include "server/rules/Mail.h"
#include "server/rules/Rewards.h"

namespace server {
namespace {

using record::Rewards;
using record::StoredWheels;
using record::TurnTableReward;
using WheelPrizes = std::vector<TurnTableReward>;

constexpr int DrawsADay = 12;
constexpr int ExchangesADay = 5;
constexpr int SpinsADay = 3;
constexpr int OffersADay = 3;
constexpr int CoolDown = 600; // seconds
constexpr int ThawsADay = 3;
constexpr int FullLuck = 100;
constexpr int LuckOfADraw = 10;
constexpr int Triple = 3;
// By rarity from 1: how many such prizes are on the board, and how easily each is won.
constexpr std::array OnBoard{4, 3, 2, 1};
constexpr std::array Weights{0, 40, 20, 8, 3};
constexpr auto BoxMarks = LuckDrawTables::BoxDraws;

const LuckDrawTables& wheelTables() {
    static const LuckDrawTables tables = LuckDrawTables::Read();
    return tables;
}

// False for shards that the player has no use for.
bool serves(const Player& player, const LuckDrawEntry& prize) {
    return prize.type != ItemType::WEAPONS_PIECE ||
           std::ranges::count(Heroes::lackingShards(player.account), prize.rewardId) > 0;
}

// Draws prizes that the player can use. The former board's prizes only return if the table has no others.
WheelPrizes drawBoard(Player& player, const LuckDrawTables::Table& table, const WheelPrizes& former = {}) {
    Chance& chance = player.world.chance;
    WheelPrizes board;
    const auto isNew = [&former](int id) {
        return std::ranges::find(former, id, &TurnTableReward::packageId) == former.end();
    };
    for (size_t i = 0; i < OnBoard.size(); ++i) {
        std::vector<int> ids;
        for (const auto& [id, prize] : table) {
            if (prize.rare == static_cast<int>(i) + 1 && serves(player, prize)) ids.push_back(id);
        }
        chance.shuffle(ids);
        std::ranges::stable_partition(ids, isNew);
        for (int k = 0; k < OnBoard[i]; ++k) board.push_back({ids.at(k), 1});
    }
    chance.shuffle(board);
    return board;
}

// A box holds one of the gifts whose ids begin with its number.
int drawGift(const Player& player, int box) {
    std::vector<int> ids;
    for (const auto& [id, gift] : wheelTables().gift) {
        if (id / 100 == box && serves(player, gift)) ids.push_back(id);
    }
    return player.world.chance.pick(ids);
}

// The shards in a box may have become useless since they were drawn.
void renewGifts(Player& player) {
    int number = 0;
    for (record::TurnTableBox& box : player.account.wheels.boxes) {
        ++number;
        if (!box.received && !serves(player, wheelTables().gift.at(box.boxId))) box.boxId = drawGift(player, number);
    }
}

Rewards toRewards(const LuckDrawEntry& prize, int multiple = 1) {
    return {prize.type, prize.rewardId, prize.count * multiple};
}

// The wheels as they are today. The last prize is kept: the player's screen may still show it, with its offers.
StoredWheels& wheelsOf(Player& player) {
    StoredWheels& wheels = player.account.wheels;
    if (!isOver(player.account, wheels.day, dateFromFive)) return wheels;
    closeDayOfWheels(player);
    wheels = {.day = dateFromFive(),
              .luck = wheels.luck,
              .board = drawBoard(player, wheelTables().award),
              .lastPrize = wheels.lastPrize,
              .tripled = wheels.tripled,
              .won = wheels.won,
              .guns = wheels.guns,
              .spinsLeft = SpinsADay,
              .sportsBoard = drawBoard(player, wheelTables().battleTurnable)};
    for (int box = 1; box <= static_cast<int>(BoxMarks.size()); ++box) wheels.boxes.push_back({drawGift(player, box)});
    return wheels;
}

int restOf(const StoredWheels& wheels) {
    return static_cast<int>(std::max<int64_t>(0, wheels.readyAt - Clock::nowSeconds()));
}

const TurnTableReward& drawPrize(Chance& chance, const WheelPrizes& board, const LuckDrawTables::Table& table) {
    int sum = 0;
    for (const TurnTableReward& prize : board) sum += Weights.at(table.at(prize.packageId).rare);
    int ticket = chance.between(1, sum);
    return *std::ranges::find_if(board, [&](const TurnTableReward& prize) {
        return (ticket -= Weights.at(table.at(prize.packageId).rare)) <= 0;
    });
}

const TurnTableReward& rarestOf(const WheelPrizes& board) {
    return *std::ranges::max_element(
        board, {}, [](const TurnTableReward& prize) { return wheelTables().award.at(prize.packageId).rare; });
}

// Returns the gems given in place of something that the player owns.
int giveWon(Player& player, const Rewards& won) {
    const record::Reward given = grant(player, {.id = won.itemId, .itemType = won.itemType, .count = won.count});
    return given.itemType == won.itemType ? 0 : given.count;
}

// --- The dungeon wheel.

void showWheel(Player& player, const CG_GET_TURNTABLE_INFO&) {
    const StoredWheels& wheels = wheelsOf(player);
    renewGifts(player);
    player.send(GC_GET_TURNTABLE_INFO{.luckValue = wheels.luck,
                                      .rewardIds = wheels.board,
                                      .turnLimit = DrawsADay,
                                      .turnToday = wheels.draws,
                                      .turnCdTime = restOf(wheels),
                                      .isFreeTurn = restOf(wheels) == 0,
                                      .refreshMax = ExchangesADay,
                                      .refreshToday = wheels.exchanges,
                                      .isFreeRefresh = wheels.exchanges == 0,
                                      .boxReceive = wheels.boxes});
}

void turnWheel(Player& player, const CG_TURNING_TABLE&) {
    StoredWheels& wheels = wheelsOf(player);
    const char* refusal = wheels.draws >= DrawsADay ? "NoSpinsLeft" : restOf(wheels) > 0 ? "WheelFrozen" : "";
    if (*refusal) return player.send(GC_TURNING_TABLE{.errMsg = refusal, .turnToday = wheels.draws});

    Chance& chance = player.world.chance;
    const TurnTableReward won =
        wheels.luck >= FullLuck ? rarestOf(wheels.board) : drawPrize(chance, wheels.board, wheelTables().award);
    const LuckDrawEntry& prize = wheelTables().award.at(won.packageId);
    wheels.luck = wheels.luck >= FullLuck ? 0 : wheels.luck + LuckOfADraw;
    ++wheels.draws;
    wheels.drawnAt = Clock::nowSeconds();
    wheels.readyAt = wheels.drawnAt + CoolDown;
    wheels.board = drawBoard(player, wheelTables().award);
    wheels.lastPrize = won.packageId;
    wheels.tripled = 0;
    wheels.won = toRewards(prize, won.multiple);
    wheels.guns.clear();
    giveWon(player, wheels.won);
    ++player.account.info.relivePot;
    player.send(GC_TURNING_TABLE{.luckValue = wheels.luck,
                                 .turnToday = wheels.draws,
                                 .turnCdTime = restOf(wheels),
                                 .awardId = won.packageId,
                                 .getRewards = {wheels.won},
                                 .rewardIds = wheels.board,
                                 .boxReceive = wheels.boxes});
}

// For equipment the answer names only the additional pieces, for anything else the whole prize. A client that asks
// again has missed the answer, and gets it once more.
void triplePrize(Player& player, const CG_TABLE_REWARD_BY_ADV&) {
    StoredWheels& wheels = wheelsOf(player);
    const int prize = std::exchange(wheels.lastPrize, 0);
    if (prize == 0 && wheels.tripled == 0) return player.send(GC_TABLE_REWARD_BY_ADV{.errMsg = "NothingToTriple"});
    Rewards more = wheels.won;
    more.count *= Triple - 1;
    if (prize != 0) {
        giveWon(player, more);
        wheels.tripled = prize;
    }
    if (more.itemType != ItemType::EQUIP) more.count += wheels.won.count;
    player.send(GC_TABLE_REWARD_BY_ADV{.rewardId = wheels.tripled, .multiple = Triple, .getRewards = {more}});
}

// Now and then one prize of the new board is worth more.
void exchangeBoard(Player& player, const CG_REFRESH_TABLE&) {
    constexpr int HighestMultiple = 3;
    StoredWheels& wheels = wheelsOf(player);
    if (wheels.exchanges < ExchangesADay) {
        ++wheels.exchanges;
        Chance& chance = player.world.chance;
        wheels.board = drawBoard(player, wheelTables().award, wheels.board);
        if (chance.happens(0.25f)) {
            const int place = chance.between(0, static_cast<int>(wheels.board.size()) - 1);
            wheels.board[place].multiple = chance.between(2, HighestMultiple);
        }
    }
    player.send(GC_REFRESH_TABLE{.refreshToday = wheels.exchanges, .rewardIds = wheels.board});
}

// When the day's thaws are used up, the answer tells how long the wheel still rests.
void endCoolDown(Player& player, const CG_RESET_TURN_TABLE_CD&) {
    StoredWheels& wheels = wheelsOf(player);
    if (restOf(wheels) > 0 && wheels.thaws < ThawsADay) {
        ++wheels.thaws;
        wheels.readyAt = 0;
    }
    player.send(GC_RESET_TURN_TABLE_CD{.turnLimit = DrawsADay,
                                       .turnToday = wheels.draws,
                                       .turnCdTime = restOf(wheels),
                                       .isFreeTurn = restOf(wheels) == 0});
}

void openGift(Player& player, const CG_GET_TABLE_BOX_REWARD& request) {
    StoredWheels& wheels = wheelsOf(player);
    const bool exists = request.index >= 0 && request.index < static_cast<int>(wheels.boxes.size());
    if (!exists) return player.send(GC_GET_TABLE_BOX_REWARD{.errMsg = "InvalidRequest", .index = request.index});
    record::TurnTableBox& box = wheels.boxes[request.index];
    const char* refusal = box.received ? "InvalidRequest" : wheels.draws < BoxMarks[request.index] ? "BoxClosed" : "";
    if (*refusal) return player.send(GC_GET_TABLE_BOX_REWARD{refusal, request.index, box});
    box.received = 1;
    const Rewards gift = toRewards(wheelTables().gift.at(box.boxId));
    giveWon(player, gift);
    player.send(GC_GET_TABLE_BOX_REWARD{"", request.index, box, {gift}});
}

// Exchanges only the last prize's fragments, never back to a gun that they were for before. A refusal gives none.
void exchangeFragments(Player& player, const CG_EXCHANGE_WEAPON_PIECE& request) {
    StoredWheels& wheels = wheelsOf(player);
    const Rewards& won = wheels.won;
    record::UserOwnWeapon* given = nullptr;
    std::vector<int> others;
    for (record::UserOwnWeapon& gun : player.account.info.ownedWeapons) {
        if (gun.weaponId == won.itemId) {
            given = &gun;
        } else if (std::ranges::count(wheels.guns, gun.weaponId) == 0 && !Heroes::hasAllShards(gun)) {
            others.push_back(gun.weaponId);
        }
    }
    const bool isPrize = wheels.lastPrize != 0 && won.itemType == ItemType::WEAPONS_PIECE &&
                         won.itemId == request.weaponId && won.count == request.pieceNum;
    if (!isPrize || others.empty() || !given || given->pieceNum < won.count)
        return player.send(GC_EXCHANGE_WEAPON_PIECE{.weaponId = request.weaponId});
    given->pieceNum -= won.count;
    wheels.guns.push_back(won.itemId);
    wheels.won.itemId = player.world.chance.pick(others);
    giveWon(player, wheels.won);
    player.send(GC_EXCHANGE_WEAPON_PIECE{request.weaponId, won.itemId, won.count});
}

// --- The sports wheel.

void showSportsWheel(Player& player, const CG_GET_ROTARYTABLE_INFO&) {
    const StoredWheels& wheels = wheelsOf(player);
    player.send(GC_GET_ROTARYTABLE_INFO{.turnLimit = wheels.spinsLeft,
                                        .turnToday = wheels.spins,
                                        .refreshMax = OffersADay - wheels.offers,
                                        .refreshToday = wheels.offers,
                                        .rewardIds = wheels.sportsBoard});
}

void turnSportsWheel(Player& player, const CG_ROTARYING_TABLE&) {
    StoredWheels& wheels = wheelsOf(player);
    if (wheels.spinsLeft <= 0) return player.send(GC_ROTARYING_TABLE{.errMsg = "NoSpinsLeft"});
    --wheels.spinsLeft;
    ++wheels.spins;
    const LuckDrawTables::Table& table = wheelTables().battleTurnable;
    const int won = drawPrize(player.world.chance, wheels.sportsBoard, table).packageId;
    const int gems = giveWon(player, toRewards(table.at(won)));
    player.send(GC_ROTARYING_TABLE{.turnToday = wheels.spins, .awardId = won, .backgems = gems});
}

void addSpins(Player& player, const CG_RESET_ROTARY_TABLE_CD&) {
    StoredWheels& wheels = wheelsOf(player);
    if (wheels.offers >= OffersADay) return player.send(GC_RESET_ROTARY_TABLE_CD{.errMsg = "NoSpinsLeft"});
    ++wheels.offers;
    wheels.spinsLeft += SpinsADay;
    player.send(GC_RESET_ROTARY_TABLE_CD{.turnToday = wheels.spins, .refreshToday = wheels.offers});
}

} // namespace

bool hasFreeDraw(const Account& account) {
    const StoredWheels& wheels = account.wheels;
    return isOver(account, wheels.day, dateFromFive) || (wheels.draws < DrawsADay && restOf(wheels) == 0);
}

void closeDayOfWheels(Player& player) {
    StoredWheels& wheels = player.account.wheels;
    if (!isOver(player.account, wheels.day, dateFromFive)) return;
    record::Mail mail{.title = "WheelMailTitle", .content = "WheelMail"};
    for (size_t i = 0; i < wheels.boxes.size(); ++i) {
        if (wheels.draws < BoxMarks[i] || std::exchange(wheels.boxes[i].received, 1)) continue;
        const Rewards gift = toRewards(wheelTables().gift.at(wheels.boxes[i].boxId));
        enclose(mail, {gift.itemId, gift.itemType, gift.count});
    }
    if (!mail.items.empty()) writeMail(player, std::move(mail));
}

void forgetLostPrizes(StoredWheels& wheels) {
    const LuckDrawTables& known = wheelTables();
    const auto holds = [](const LuckDrawTables::Table& table, const WheelPrizes& board) {
        return std::ranges::all_of(board, [&](const auto& prize) { return table.contains(prize.packageId); });
    };
    bool isKnown = holds(known.award, wheels.board) && holds(known.battleTurnable, wheels.sportsBoard);
    for (record::TurnTableBox& box : wheels.boxes) {
        if (known.gift.contains(box.boxId)) continue;
        box.received = 1;
        isKnown = false;
    }
    if (!isKnown) wheels.day = 0;
}

void answerWheels(World& world) {
    world.on<CG_GET_TURNTABLE_INFO>(showWheel);
    world.on<CG_TURNING_TABLE>(turnWheel);
    world.on<CG_TABLE_REWARD_BY_ADV>(triplePrize);
    world.on<CG_REFRESH_TABLE>(exchangeBoard);
    world.on<CG_RESET_TURN_TABLE_CD>(endCoolDown);
    world.on<CG_GET_TABLE_BOX_REWARD>(openGift);
    world.on<CG_EXCHANGE_WEAPON_PIECE>(exchangeFragments);
    world.on<CG_GET_ROTARYTABLE_INFO>(showSportsWheel);
    world.on<CG_ROTARYING_TABLE>(turnSportsWheel);
    world.on<CG_RESET_ROTARY_TABLE_CD>(addSpins);
}

} // namespace server
