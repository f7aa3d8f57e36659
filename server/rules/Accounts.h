// The players' accounts, kept in one JSON file between starts. A feature that has to remember something adds a field.
#pragma once

#include <functional>
#include <map>

#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/RewardRecords.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "server/rules/StoredPromotions.h"
#include "server/rules/StoredRange.h"
#include "server/rules/StoredRoad.h"
#include "server/rules/StoredSales.h"
#include "server/rules/StoredTerm.h"

RECORD(StoredBinding, (String, channel), (Secret, boundId))
// What a dungeon run has earned but not yet paid out. `levelId` is 0 if there is none.
RECORD(StoredLoot, (Int, raidsId), (Int, levelId), (Int, clearedLevels), (Int, gold), (LIST(Int), equipIds),
       (LIST(PveOverPlayerInfoWeaponInfo), pieces), (Int, kills))
// A gun of the first generation. Without such an entry the weapon table's values count. `skin` 0: the plain look.
RECORD(StoredGun, (Int, id), (Int, level), (Int, energy), (Int, skin), (LIST(Int), boughtSkins), (Int, cupsWon))
// The dances that a hero has in use.
RECORD(StoredDances, (Int, roleId), (LIST(Int), animations))
// `prizes`: owned already, but not shown to the player yet.
RECORD(StoredCamp, (Int, usingParachute), (Int, usingFlag), (LIST(Int), parachutes), (LIST(UserOwnFlags), flags),
       (LIST(UserOwnBagItem), props), (LIST(Int), dances), (LIST(StoredDances), danceSets), (LIST(Reward), prizes))
// A player's score in one period of a leaderboard. `partner` 0: alone. `day`: the last day with a match that counted.
RECORD(StoredScore, (Int, rankType), (Int, raidsId), (Long, partner), (Int, period), (Long, count), (Int, day))
// `day`: the last day on which the player was online. Its places are rewarded once it is over, unless that was done
// already while the clock was ahead. `rewardedDays`: the last rewarded day, by `rankType`.
RECORD(StoredBoards, (Int, day), (LIST(StoredScore), scores), (LIST(Int), rewardedDays))
// Extra properties that the player has paid for but not yet saved on the piece of equipment `id`.
RECORD(StoredReroll, (String, id), (LIST(String), addAtt_new))
// A player's question to the staff. The messages are the whole talk, the question first; `readed` 0: an answer waits.
RECORD(StoredQuestion, (Int, id), (String, theme), (Int, feedbackType), (Int, readed), (LIST(FeedBack), messages))
RECORD(StoredItem, (Int, id), (Int, count))
RECORD(StoredTrial, (Int, weaponId), (LIST(StoredTerm), terms))
// `welcomed`: the newcomer's things have been put in.
RECORD(StoredBackpack, (Byte, welcomed), (LIST(StoredItem), items), (LIST(StoredTrial), trials),
       (LIST(StoredTerm), doubleExp), (LIST(StoredTerm), doubleGold))
// Deeds are counted by kind. `claimed` holds the ids of tasks and of activity boxes.
RECORD(StoredTasks, (Int, day), (Int, week), (Int, dayActive), (Int, weekActive), (LIST(Int), deeds),
       (LIST(Int), deedsToday), (LIST(Int), claimed))
// The points of a week that isn't the present one, and the boxes that they have opened.
RECORD(StoredWeek, (Int, week), (Int, active), (LIST(Int), claimed))
// Friends' lines that the client hasn't acknowledged: first the `sent` lines of the batch `index`, then the others.
RECORD(StoredChat, (Long, index), (Int, sent), (LIST(FriendChat), lines))
// The gifts of `newcomerDays` and `weekDays` have been claimed, the latter in `week`, the last one on `weekGiftDay`.
// `firstDay` is the `dayNumber` of the first day of play. `otherWeek` is another week than the present one.
RECORD(StoredSignIns, (Int, daysPlayed), (Int, lastDay), (LIST(Int), newcomerDays), (Int, week), (LIST(Int), weekDays),
       (Int, firstDay), (Int, weekGiftDay), (Int, otherWeek), (LIST(Int), otherWeekDays))
// Both lucky wheels as they were on `day`, such as 20261231. The last dungeon prize can be tripled while `lastPrize` is
// set; its id then moves to `tripled`. `won` is what the prize gave. Fragments can be exchanged for another gun's;
// `guns` are the guns that they were for before.
RECORD(StoredWheels, (Int, day), (Int, draws), (Int, exchanges), (Seconds, drawnAt), (Until, readyAt), (Int, luck),
       (LIST(TurnTableReward), board), (LIST(TurnTableBox), boxes), (Int, lastPrize), (Int, tripled), (Rewards, won),
       (LIST(Int), guns), (Int, spins), (Int, spinsLeft), (Int, offers), (LIST(TurnTableReward), sportsBoard),
       (Int, thaws))
// `bought`: how much of each offer; of the deals, only today's. `deals`: the goods in today's deals.
RECORD(StoredShop, (Int, day), (LIST(StoredItem), bought), (LIST(Int), deals))
// `seen`: when the player was last online. `back`: the moment to which the clock was last set back. `ahead`: by how
// many seconds it was set back in all, counting only the times when it was more than a day.
RECORD(StoredClock, (Long, seen), (Long, back), (Long, ahead))
RECORD(StoredAccount, (UserInfo, info), (Secret, deviceId), (LIST(StoredBinding), bindings), (Secret, localToken),
       (Long, partnerAppId), (String, frozenUntil), (Int, age), (Int, failedIdentityChecks), (Byte, sexChanged),
       (String, newGuide), (Int, matchTimes), (LIST(RaidsInfo), raidsInfos), (StoredLoot, unfinishedRun),
       (LIST(UserOwnEquip), equips), (Int, equipsMade), (Int, bagSize), (Int, ore), (LIST(StoredReroll), rerolls),
       (LIST(StoredGun), guns), (Int, gunInHand), (Byte, choseWeapon), (StoredCamp, camp), (StoredWheels, wheels),
       (LIST(Mail), mails), (Int, mailsWritten), (LIST(Int), usedGiftCodes), (LIST(StoredQuestion), questions),
       (StoredBoards, boards), (LIST(SeasonScoreInfo), seasonScores), (LIST(BattleLogInfo), battleLogs),
       (StoredBackpack, backpack), (StoredTasks, tasks), (LIST(Long), friends), (LIST(Long), friendRequests),
       (StoredChat, chat), (StoredSignIns, signIns), (StoredRange, range), (StoredSales, sales), (StoredSeason, season),
       (StoredShop, shop), (StoredPromotions, promotions), (StoredBoxes, boxes), (StoredTrophyRoad, road),
       (StoredSharing, sharing), (StoredClock, clock), (StoredSeason, otherSeason), (StoredWeek, otherWeek))

namespace server {

using Account = record::StoredAccount;

// How a computer player's device id begins.
constexpr std::string_view BotDevice = "bot-";
bool isBot(const Account& account);

class Accounts {
public:
    // With an empty `file` nothing is saved.
    explicit Accounts(std::string file);
    Accounts(const Accounts&) = delete;
    ~Accounts();

    // A newcomer's account, with a unique name. References to accounts stay valid.
    Account& create();
    // The account of a computer player who lives in the hub.
    Account& resident(int64_t userId, const std::string& name);
    const std::map<int64_t, Account>& all() const { return _accounts; }
    Account* find(int64_t userId);
    Account* findIf(const std::function<bool(const Account&)>& matches);
    Account* ofDevice(const std::string& deviceId);
    Account* boundTo(const std::string& channel, const std::string& boundId);
    // Why nobody can be given this name, as a text key; empty when it is free.
    std::string refusalOfName(const std::string& name);

    // False when there is a file that can't be read. The file is left alone: nothing is saved.
    bool areRead() const { return _areRead; }
    // Writes the file if anything has changed; false if it can't be written.
    bool save();

private:
    std::string _file;
    std::string _saved;
    bool _areRead = true;
    std::map<int64_t, Account> _accounts;
};

// The gun in use, which stands for the dungeon hero, and the look in use.
const record::UserOwnWeapon& weaponOf(const Account& account);
const record::UserOwnHero& heroOf(const Account& account);
bool holdsBlockedWord(std::string text);
// Limits a balance to what an `Int` field can hold.
int toInt(int64_t balance);

} // namespace server
