// Heartbeats, login, registration and reconnection. Platforms' tokens are taken on trust: there is nobody to ask.
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/dungeon/Loot.h"
#include "server/rules/Guns.h"
#include "server/rules/Matches.h"
#include "server/rules/NewDay.h"
#include "server/rules/Payments.h"
#include "server/rules/Power.h"
#include "server/rules/Tables.h"
#include "server/rules/Wheels.h"
#include "server/rules/WrongClock.h"

namespace server {
namespace {

constexpr int PhoneLogin = 2;
constexpr int BindNotAsked = 0;
constexpr int Bind = 1;

// The player's id on the platform; empty for a visitor.
template <class Request>
std::string platformIdOf(const Request& request) {
    if (request.channel.empty() || request.channel == "visitor") return {};
    if (request.sdklogintype != PhoneLogin) return request.boundId;
    return request.sdkdata.empty() ? request.sdkToken : request.sdkdata;
}

// Pays for an unfinished tutorial run: the village shows what it earned. For any other run the client itself asks for
// this as it enters.
void settleTraining(Player& player) {
    const record::StoredLoot paid = payLoot(player);
    std::vector<record::Reward>& prizes = player.account.camp.prizes;
    if (paid.gold > 0) prizes.push_back({ItemType::GOLD, ItemType::GOLD, paid.gold});
    for (const int equipId : paid.equipIds) prizes.push_back({equipId, ItemType::EQUIP, 1});
}

void admit(World& world, Peer peer, Account& account) {
    if (!account.frozenUntil.empty()) return world.send(peer, GC_ACCOUNT_ERR{account.frozenUntil});
    followClock(account, account.clock.seen, Clock::nowSeconds());
    updateForce(account);
    Player& player = world.logIn(peer, account);
    account.info.luckyFreeTimes = hasFreeDraw(account);
    account.range.paidLevels = 0; // only asked for again within the same session
    updateCards(account);
    // A run that is still going is rejoined, not settled.
    const bool isRunning = world.matches().runOf(player) != nullptr;
    if (!isRunning && account.unfinishedRun.raidsId == TutorialDungeon) settleTraining(player);
    const record::StoredLoot run = isRunning ? record::StoredLoot{} : account.unfinishedRun;
    noteProgress(player);
    GC_REQUEST_LOGIN reply{.token = player.token,
                           .isValidate = account.age > 0,
                           .idValFailCount = account.failedIdentityChecks,
                           .todayLeftTime = Clock::nowMs(),
                           .pvpOpenTime = "00:00_24:00",
                           .age = account.age,
                           .newGuide = account.newGuide,
                           .isBounded = !account.bindings.empty(),
                           .newFeedBack = std::ranges::count(account.questions, 0, &record::StoredQuestion::readed) > 0,
                           .sexUpdate = account.sexChanged,
                           .raidsId = run.raidsId,
                           .levelId = run.levelId,
                           .matchTimes = account.matchTimes,
                           .raidsInfos = account.raidsInfos,
                           .userInfo = account.info,
                           .bound_ly = account.partnerAppId != 0};
    std::copy_if(account.equips.begin(), account.equips.end(), std::back_inserter(reply.userInfo.ownedEquips),
                 [](const record::UserOwnEquip& equip) { return equip.used; });
    player.send(reply);
    Guns::show(player);
    beginDay(player);
}

void logInByLocalToken(World& world, Peer peer, const std::string& token) {
    Account* account = world.accounts.findIf([&](const Account& known) { return known.localToken == token; });
    if (!account) return world.send(peer, GC_SDKLOGIN_FAIL{"2"});
    admit(world, peer, *account);
}

// Suggestions for a newcomer.
std::vector<std::string> freeNames(Accounts& accounts) {
    std::vector<std::string> names{"Linden", "Flint", "Heron", "Rowan", "Briar", "Tobin"};
    std::erase_if(names, [&](const std::string& name) { return !accounts.refusalOfName(name).empty(); });
    return names;
}

void logIn(World& world, Peer peer, const CG_REQUEST_LOGIN& request) {
    const bool byPhone = request.sdklogintype == PhoneLogin;
    if (byPhone && !request.sdkLocalToken.empty()) return logInByLocalToken(world, peer, request.sdkLocalToken);
    const std::string platformId = platformIdOf(request);
    if (byPhone && platformId.empty()) return world.send(peer, GC_SDKLOGIN_FAIL{"1"});

    Account* visitor = world.accounts.ofDevice(request.deviceId);
    Account* known = platformId.empty() ? visitor : world.accounts.boundTo(request.channel, platformId);
    if (known) return admit(world, peer, *known);
    if (visitor && visitor->bindings.empty()) {
        if (request.isBound == BindNotAsked) return world.send(peer, GC_NEED_BOUND{});
        if (request.isBound == Bind) {
            visitor->bindings.push_back({request.channel, platformId});
            return admit(world, peer, *visitor);
        }
    }
    world.send(peer, GC_NEED_REGISTER{freeNames(world.accounts)});
}

void signUp(World& world, Peer peer, const CG_REGISTER& request) {
    const std::string platformId = platformIdOf(request);
    Account* visitor = world.accounts.ofDevice(request.deviceId);
    Account* account = platformId.empty() ? visitor : world.accounts.boundTo(request.channel, platformId);
    if (!account) {
        std::string refusal = request.nickname.empty() ? "" : world.accounts.refusalOfName(request.nickname);
        if (platformId.empty() && request.deviceId.empty()) refusal = "InvalidRequest";
        if (!refusal.empty()) return world.send(peer, GC_REGISTER_ERR{refusal});

        account = &world.accounts.create();
        if (!visitor) account->deviceId = request.deviceId;
        if (!platformId.empty()) account->bindings.push_back({request.channel, platformId});
        if (!request.nickname.empty()) account->info.nickName = request.nickname;
        account->info.sex = request.sex == 1 ? 1 : 2;
        account->info.city = request.city;
    }
    const bool byOpenId = !platformId.empty() && request.sdklogintype != PhoneLogin;
    world.send(peer, GC_REGISTER_SUCCESS{byOpenId ? platformId : request.deviceId});
    admit(world, peer, *account);
}

void reconnect(World& world, Peer peer, const CG_RECONNECT& request) {
    for (Player* player : world.players()) {
        if (player->token != request.token) continue;
        world.resume(peer, *player);
        return player->send(GC_RECONNECT{1});
    }
    world.send(peer, GC_RECONNECT{0});
}

} // namespace

void answerLogin(World& world) {
    world.ignore<CG_LOOKING_CLIENT>();
    world.onAnyLink<CG_HEARTBEAT_TCP>([&](Peer peer, auto&) { world.send(peer, GC_HEARTBEAT_TCP{Clock::nowMs()}); });
    world.onAnyLink<CG_HEARTBEAT_UDP>([&](Peer peer, auto&) { world.send(peer, GC_HEARTBEAT{1}); });
    world.onAnyLink<CG_REQUEST_LOGIN>([&](Peer peer, auto& request) { logIn(world, peer, request); });
    world.onAnyLink<CG_REGISTER>([&](Peer peer, auto& request) { signUp(world, peer, request); });
    world.onAnyLink<CG_RECONNECT>([&](Peer peer, auto& request) { reconnect(world, peer, request); });
    world.on<CG_LOGOUT>([&](Player& player, auto&) {
        player.send(GC_LOGOUT{});
        world.endSession(player);
    });
}

} // namespace server
