// What a player changes about the account: bindings, the identity check, name, sex, signature and guide progress.
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/userBound/UserBoundMessages.h"
#include "engine/text/Utf8.h"
#include "game/Enums.h"
#include "server/rules/Dates.h"
#include "server/rules/Payments.h"
#include "server/rules/Regulars.h"
#include "server/rules/Rewards.h"
#include "server/rules/Season.h"
#include "server/rules/Tables.h"
#include "server/rules/Wheels.h"

namespace server {
namespace {

constexpr int AdultAge = 18;
constexpr size_t MaxSignatureLength = 60;
constexpr int IdentityReward = 1; // as a `boxType`

// Replaces the account's binding to that channel. Returns the reason if it is refused.
std::string bind(Player& player, const std::string& channel, const std::string& boundId) {
    if (channel.empty() || boundId.empty()) return "InvalidRequest";
    const Account* owner = player.world.accounts.boundTo(channel, boundId);
    if (owner && owner != &player.account) return "BoundElsewhere";
    std::erase_if(player.account.bindings, [&](const auto& bound) { return bound.channel == channel; });
    player.account.bindings.push_back({channel, boundId});
    return {};
}

std::string rebind(Player& player, const CG_SET_USER_BOUNDID& request) {
    if (player.world.accounts.boundTo(request.oldChannel, request.oldBoundId) != &player.account)
        return "InvalidRequest";
    const std::string refusal = bind(player, request.newChannel, request.newBoundId);
    if (refusal.empty() && request.oldChannel != request.newChannel)
        std::erase_if(player.account.bindings, [&](const auto& bound) { return bound.channel == request.oldChannel; });
    return refusal;
}

std::string moveToDevice(Player& player, const CG_SET_USER_DEVICEID& request) {
    if (request.oldDeviceID != player.account.deviceId || request.newDeviceID.empty()) return "InvalidRequest";
    if (player.world.accounts.ofDevice(request.newDeviceID)) return "BoundElsewhere";
    player.account.deviceId = request.newDeviceID;
    return {};
}

std::string bindPartnerApp(Player& player, int64_t id) {
    if (id <= 0) return "InvalidRequest";
    const Account* owner =
        player.world.accounts.findIf([id](const Account& other) { return other.partnerAppId == id; });
    if (owner && owner != &player.account) return "BoundElsewhere";
    player.account.partnerAppId = id;
    return {};
}

// The number has 17 digits and a check character; the date of birth follows the first six.
std::optional<int> ageOf(const std::string& number) {
    if (number.size() != 18 || number.find_first_not_of("0123456789") < 17) return std::nullopt;
    int sum = 0;
    for (int i = 0; i < 17; ++i) sum = (sum + number[i] - '0') * 2 % 11;
    if (std::toupper(static_cast<uint8_t>(number[17])) != "10X98765432"[sum]) return std::nullopt;
    const int today = dateOf();
    return (today - std::stoi(number.substr(6, 8))) / 10000;
}

void checkIdentity(Player& player, const CG_IDCARD_VALIDATE& request) {
    Account& account = player.account;
    const std::optional<int> age = request.realName.empty() ? std::nullopt : ageOf(request.idCard);
    if (!age || *age < AdultAge) {
        ++account.failedIdentityChecks;
        return player.send(GC_IDCARD_VALIDATE{0, age.value_or(0), age ? "UnderAge" : "WrongIdentity"});
    }
    const bool first = std::exchange(account.age, *age) == 0;
    player.send(GC_IDCARD_VALIDATE{1, *age});
    if (!first) return;
    GC_GET_REWARD paid = payReward(player, {{ItemType::GOLD, ItemType::GOLD, tables().validateGold}});
    paid.boxType = IdentityReward;
    player.send(paid);
}

// A client that asks for what it already has must have missed the answer: this succeeds, and costs nothing.

void rename(Player& player, const CG_RESET_ROLE_NAME& request) {
    record::UserInfo& info = player.account.info;
    if (request.newName == info.nickName) return player.send(GC_RESET_ROLE_NAME{1, "", info.gold});
    std::string refusal = player.world.accounts.refusalOfName(request.newName);
    if (refusal.empty() && info.gold < RenamePrice) refusal = "NotEnoughGold";
    if (refusal.empty()) {
        info.gold -= RenamePrice;
        info.nickName = request.newName;
    }
    player.send(GC_RESET_ROLE_NAME{refusal.empty(), refusal, info.gold});
    if (refusal.empty()) player.world.showAnew(player);
}

void changeSex(Player& player, const CG_RESET_SEX& request) {
    const bool isBoy = player.account.info.sex == 1;
    if (isBoy == (request.sex == 1)) return player.send(GC_RESET_SEX{1, request.sex});
    if (std::exchange(player.account.sexChanged, 1)) return player.send(GC_RESET_SEX{0, 0, "SexChangedBefore"});
    player.account.info.sex = request.sex == 1 ? 1 : 2;
    player.send(GC_RESET_SEX{1, request.sex});
    player.world.showAnew(player);
}

void changeSignature(Player& player, const CG_RESET_SIGNATURE& request) {
    if (Utf8::length(request.signature) > MaxSignatureLength) return player.send(GC_RESET_SIGNATURE{0, "TextTooLong"});
    if (holdsBlockedWord(request.signature)) return player.send(GC_RESET_SIGNATURE{0, "BlockedWord"});
    player.account.info.signature = request.signature;
    player.send(GC_RESET_SIGNATURE{1});
}

// What anybody may see of an account. Purse and purchases are nobody else's business.
record::UserInfo publicCard(const Account& account) {
    const record::UserInfo& info = account.info;
    record::UserInfo card{.userId = info.userId,
                          .nickName = info.nickName,
                          .photo = info.photo,
                          .signature = info.signature,
                          .sex = info.sex,
                          .level = info.level,
                          .cups = info.cups,
                          .equipWeaponId = info.equipWeaponId,
                          .equipWeaponLevel = info.equipWeaponLevel,
                          .equipSkinId = info.equipSkinId,
                          .city = info.city,
                          .ownedWeapons = info.ownedWeapons,
                          .ownedHeros = info.ownedHeros,
                          .maxRaidsId = info.maxRaidsId,
                          .maxRaidsLv = info.maxRaidsLv,
                          .force = info.force,
                          .useTitleId = info.useTitleId,
                          .KillMax = info.KillMax,
                          .TotalKill = info.TotalKill};
    std::copy_if(account.equips.begin(), account.equips.end(), std::back_inserter(card.ownedEquips),
                 [](const record::UserOwnEquip& equip) { return equip.used; });
    return card;
}

// The answer to an unknown id is an empty card.
void showCard(Player& player, const CG_GET_USER_INFO& request) {
    enum Identity { Self, Friend, Stranger };
    const Account* account = player.world.accounts.find(request.userId);
    const auto& friends = player.account.friends;
    const bool isFriend = std::find(friends.begin(), friends.end(), request.userId) != friends.end();
    GC_USER_INFO reply;
    reply.user = account ? publicCard(*account) : cardOfRegular(request.userId).value_or(record::UserInfo{});
    reply.user.identity = account == &player.account ? Self : isFriend ? Friend : Stranger;
    // No other request tells the client these.
    if (account == &player.account) {
        showSeason(player);
        updateCards(player.account);
        reply.user.vipLevel = account->info.vipLevel;
        reply.user.totalPay = account->info.totalPay;
        reply.user.monthLimit = account->info.monthLimit;
        reply.user.weekLimit = account->info.weekLimit;
        reply.user.exp = account->info.exp;
        reply.user.maxExp = account->info.maxExp;
        reply.user.fungible = account->info.fungible;
        reply.user.relivePot = account->info.relivePot;
        reply.user.luckyFreeTimes = hasFreeDraw(*account);
    }
    player.send(reply);
}

} // namespace

void answerProfile(World& world) {
    world.on<CG_GET_USER_INFO>(showCard);
    world.on<CG_GET_PLAYER_INFO>([](Player& player, auto&) {
        player.send(GC_PLAYER_INFO{player.account.info.gold, player.account.info.gems});
    });
    world.on<CG_ACCOUNT_BOUND>([](Player& player, auto& request) {
        const std::string refusal = bind(player, request.channel, request.boundId);
        player.send(GC_ACCOUNT_BOUND_RESULT{refusal.empty(), refusal});
    });
    world.on<CG_ADD_USER_BOUNDID>([](Player& player, auto& request) {
        player.send(GC_ADD_USER_BOUNDID{bind(player, request.Channel, request.BoundId)});
    });
    world.on<CG_SET_USER_BOUNDID>(
        [](Player& player, auto& request) { player.send(GC_SET_USER_BOUNDID{rebind(player, request)}); });
    world.on<CG_SET_USER_DEVICEID>(
        [](Player& player, auto& request) { player.send(GC_SET_USER_DEVICEID{moveToDevice(player, request)}); });
    world.on<CG_USER_BOUND_LEYUAN>(
        [](Player& player, auto& request) { player.send(GC_USER_BOUND_LEYUAN{bindPartnerApp(player, request.pid)}); });
    world.on<CG_IDCARD_VALIDATE>(checkIdentity);
    world.on<CG_RESET_ROLE_NAME>(rename);
    world.on<CG_RESET_SEX>(changeSex);
    world.on<CG_RESET_SIGNATURE>(changeSignature);
    world.on<CG_UPDATE_NEW_GUIDE>([](Player& player, auto& request) {
        player.account.newGuide = request.newGuide;
        player.send(GC_UPDATE_NEW_GUIDE{});
    });
    world.on<CG_GET_MATCH_TIMES>(
        [](Player& player, auto&) { player.send(GC_GET_MATCH_TIMES{player.account.matchTimes}); });
}

} // namespace server
