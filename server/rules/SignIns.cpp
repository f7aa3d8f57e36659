// The sign-ins: newcomers get a gift for each of their first seven days of play, everybody one for each weekday.
#include "server/rules/SignIns.h"

#include "app/layer/promotion/SignDayState.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/newSign/NewSignMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Backpack.h"
#include "server/rules/Dates.h"
#include "server/rules/Promotions.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

constexpr int SignInDays = 7;

struct SignInGift {
    int itemType;
    int count;
    int id = 0; // currencies have none
};
constexpr SignInGift NewcomerGifts[SignInDays] = {{ItemType::ORE, 60},   {ItemType::GEM, 10},   {ItemType::GOLD, 500},
                                                  {ItemType::ORE, 100},  {ItemType::GOLD, 800}, {ItemType::GEM, 20},
                                                  {ItemType::HERO, 1, 3}};
constexpr SignInGift WeeklyGifts[SignInDays] = {{ItemType::GOLD, 100}, {ItemType::GOLD, 150}, {ItemType::GEM, 5},
                                                {ItemType::GOLD, 200}, {ItemType::GOLD, 250}, {ItemType::GEM, 8},
                                                {ItemType::GOLD, 400}};

const SignInGift& giftOf(SignInEvent event, int day) {
    return (event == NewcomerEvent ? NewcomerGifts : WeeklyGifts)[day - 1];
}

std::vector<int>& claimedDays(Account& account, SignInEvent event) {
    record::StoredSignIns& signIns = account.signIns;
    if (event == NewcomerEvent) return signIns.newcomerDays;
    if (!isOver(account, signIns.week, signIns.otherWeek, weekOf)) return signIns.weekDays;
    std::swap(signIns.week, signIns.otherWeek);
    std::swap(signIns.weekDays, signIns.otherWeekDays);
    const int present = weekOf();
    if (std::exchange(signIns.week, present) != present) signIns.weekDays.clear();
    return signIns.weekDays;
}

int stateOf(Account& account, SignInEvent event, int day) {
    const record::StoredSignIns& signIns = account.signIns;
    const std::vector<int>& claimed = claimedDays(account, event);
    const bool isClaimed = std::ranges::count(claimed, day) > 0;
    const int today = event == NewcomerEvent ? signIns.daysPlayed : weekdayNow();
    if (day > today) return SignDayState::NotDue;
    if (event == WeeklyEvent && day == today && signIns.weekGiftDay)
        return isOver(account, signIns.weekGiftDay, dateOf) ? SignDayState::Claimable : SignDayState::Received;
    if (isClaimed) return SignDayState::Received;
    if (event == NewcomerEvent || day == today) return SignDayState::Claimable;
    // Nobody can have missed a day before the first day of play.
    const int firstDay = periodOf(account, signIns.firstDay, dayNumber);
    return dayNumber() - (today - day) < firstDay ? SignDayState::NotDue : SignDayState::Missed;
}

record::EventReward entryOf(const Player& player, SignInEvent event, int day) {
    const SignInGift& gift = giftOf(event, day);
    const int id = gift.itemType == ItemType::HERO ? RoleIds + gift.id : gift.itemType;
    const record::Reward shown = usefulTo(player, {.id = id, .itemType = gift.itemType, .count = gift.count});
    return {stateOf(player.account, event, day), {{.id = shown.id, .count = shown.count, .itemType = shown.itemType}}};
}

std::vector<record::EventReward> entriesOf(const Player& player, SignInEvent event) {
    std::vector<record::EventReward> days;
    for (int day = 1; day <= SignInDays; ++day) days.push_back(entryOf(player, event, day));
    return days;
}

// 0: nothing can be claimed now.
int firstClaimable(Account& account, SignInEvent event) {
    for (int day = 1; day <= SignInDays; ++day) {
        if (stateOf(account, event, day) == SignDayState::Claimable) return day;
    }
    return 0;
}

std::string refusalOf(int state) {
    if (state == SignDayState::Received) return "AlreadyClaimed";
    return state == SignDayState::Missed ? "DayMissed" : "NotYet";
}

// The answer to a claim.
GC_GET_REWARD pay(Player& player, SignInEvent event, int day) {
    if (day < 1 || day > SignInDays) return refuseReward(player, "AlreadyClaimed");
    const int state = stateOf(player.account, event, day);
    if (state != SignDayState::Claimable) return refuseReward(player, refusalOf(state));
    claimedDays(player.account, event).push_back(day);
    if (event == WeeklyEvent) player.account.signIns.weekGiftDay = dateOf();
    const SignInGift& gift = giftOf(event, day);
    return payReward(player, {{.id = gift.id, .itemType = gift.itemType, .count = gift.count}});
}

// Day 0 means the first day that can be claimed, which for the weekly gifts is today.
void claim(Player& player, SignInEvent event, int day) {
    if (day == 0) day = firstClaimable(player.account, event);
    player.send(pay(player, event, day));
    if (day < 1 || day > SignInDays) return;
    player.send(GC_ROOKIE_STATE{event, day, entryOf(player, event, day)});
    sendPromotions(player);
}

// The newcomers' days again, for a client that asks for them as a run of days.
std::vector<record::NewSignListInfo> runOfDays(Account& account) {
    std::vector<record::NewSignListInfo> days;
    for (int day = 1; day <= SignInDays; ++day)
        days.push_back({.days = day, .status = stateOf(account, NewcomerEvent, day), .currtimes = 1});
    return days;
}

std::string refusalOfRun(const Account& account) {
    return isSignInOver(account, NewcomerEvent) ? "OnlyForNewcomers" : "";
}

void showRun(Player& player, const CG_GET_NEWSIGN_INFO&) {
    player.send(GC_GET_NEWSIGN_INFO{refusalOfRun(player.account), std::to_string(Clock::nowSeconds()),
                                    runOfDays(player.account)});
}

void claimOfRun(Player& player, const CG_NEWSIGN_INFO& request) {
    GC_NEWSIGN_INFO reply{refusalOfRun(player.account), std::to_string(Clock::nowSeconds())};
    if (reply.errMsg.empty()) {
        const GC_GET_REWARD paid = pay(player, NewcomerEvent, request.days);
        reply.errMsg = paid.msg;
        for (const record::Reward& reward : paid.rewards)
            reply.getRewards.push_back({reward.itemType, reward.id, reward.count});
    }
    reply.newsignlist = runOfDays(player.account);
    player.send(reply);
    sendPromotions(player);
}

// The days of each event that has something to claim now.
void offerSignIns(Player& player) {
    Account& account = player.account;
    if (firstClaimable(account, NewcomerEvent)) player.send(GC_ROOKIE_EVENT{0, entriesOf(player, NewcomerEvent)});
    if (firstClaimable(account, WeeklyEvent)) player.send(GC_PERDAY_EVENT{0, entriesOf(player, WeeklyEvent)});
}

} // namespace

void countDayOfPlay(Account& account) {
    if (!beginsAnew(account, account.signIns.lastDay, dateOf)) return;
    if (account.signIns.daysPlayed++ == 0) account.signIns.firstDay = dayNumber();
}

bool canSignIn(Account& account, SignInEvent event) { return firstClaimable(account, event) > 0; }
bool isSignInOver(const Account& account, SignInEvent event) {
    return event == NewcomerEvent && account.signIns.newcomerDays.size() >= SignInDays;
}

void answerSignIns(World& world) {
    // Only the first generation's lobby asks for these, each time it is entered.
    world.on<CG_GET_USER_ADDITION>([](Player& player, auto&) {
        tellBoosts(player);
        offerSignIns(player);
    });
    world.on<CG_ASK_ROOKIE_EVENT>([](Player& player, auto& request) {
        if (isSignInOver(player.account, NewcomerEvent)) return player.send(GC_NO_ROOKIE_EVENT{});
        player.send(GC_ROOKIE_EVENT{request.force, entriesOf(player, NewcomerEvent)});
    });
    world.on<CG_ASK_PERDAY_EVENT>([](Player& player, auto& request) {
        player.send(GC_PERDAY_EVENT{request.force, entriesOf(player, WeeklyEvent)});
    });
    world.on<CG_GET_NEWSIGN_INFO>(showRun);
    world.on<CG_NEWSIGN_INFO>(claimOfRun);
    world.on<CG_GET_ROOKIE_REWARD>([](Player& player, auto&) { claim(player, NewcomerEvent, 0); });
    world.on<CG_GET_ONE_ROOKIE_REWARD>(
        [](Player& player, auto& request) { claim(player, NewcomerEvent, request.day); });
    world.on<CG_GET_PERDAY_REWARD>([](Player& player, auto& request) { claim(player, WeeklyEvent, request.day); });
}

} // namespace server
