#include "server/rules/Accounts.h"

#include "app/messages_cn/MessageJson.h"
#include "engine/Files.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/text/Utf8.h"
#include "game/tables/RankDefined.h"
#include "server/rules/Boards.h"
#include "server/rules/Camp.h"
#include "server/rules/Mail.h"
#include "server/rules/Regulars.h"
#include "server/rules/Tables.h"
#include "server/rules/Terms.h"
#include "server/rules/Wheels.h"

namespace server {
namespace {

constexpr int64_t FirstUserId = 100001;
constexpr int FirstGun = 10024;
constexpr size_t LongestName = 16;
constexpr const char* FirstGuide =
    R"({"mainGuideStep":99999,"isFreeRevive":1,"isFreeFourDouble":1,"isFreeRemoveCD":1,"isTipRevivePotion":1,)"
    R"("isFreeThreeDouble":1,"isFirstPve":0,"isFirstPveEnd":0,"isFirstPvpEnd":0})";

record::UserInfo newcomer(int64_t userId) {
    record::UserInfo info{.userId = userId,
                          .gold = 1000,
                          .gems = 30,
                          .photo = "1",
                          .sex = 1,
                          .level = 1,
                          .maxExp = 150,
                          .equipWeaponId = FirstGun,
                          .equipWeaponLevel = 1,
                          .equipSkinId = RoleIds + 1,
                          .isNewPlayer = 1,
                          .maxRaidsId = FirstDungeon,
                          .force = tables().hero(FirstGun, 1).force,
                          .relivePot = 2,
                          .aimRaidsId = FirstDungeon,
                          .rewardsId = tables().dungeons.at(FirstDungeon).awards.front()};
    for (const auto& [gun, levels] : tables().heroes) {
        const int first = gun == FirstGun;
        info.ownedWeapons.push_back({.weaponId = gun, .isOwn = first, .level = 1, .state = first});
    }
    for (const auto& [hero, skills] : tables().heroSkills) {
        info.ownedHeros.push_back(
            {.heroId = hero, .isOwn = Camp::ownsFromTheStart(hero), .level = 1, .state = hero == 1});
    }
    return info;
}

template <class Owned>
const Owned& inUse(const std::vector<Owned>& list) {
    const auto found = std::find_if(list.begin(), list.end(), [](const Owned& owned) { return owned.state == 1; });
    return found == list.end() ? list.front() : *found;
}

Account freshAccount(int64_t userId) {
    return {.info = newcomer(userId), .newGuide = FirstGuide, .bagSize = 60, .camp = Camp::starter()};
}

// Returns whether the thing in use is gone and another has taken its place.
template <class Owned>
bool fit(std::vector<Owned>& owned, std::vector<Owned> known, int Owned::*id) {
    const int first = inUse(known).*id;
    for (Owned& one : known) {
        one.state = 0;
        if (const Owned* stored = findIn(owned, one.*id, id)) one = *stored;
    }
    owned = std::move(known);
    if (std::ranges::count(owned, 1, &Owned::state) > 0) return false;
    Owned& chosen = *findIn(owned, first, id);
    chosen.isOwn = chosen.state = 1;
    return true;
}

// The tables may have changed since the account was stored. This fits the account to them, so that the rules can look
// up every id in it.
void fitToTables(Account& account) {
    record::UserInfo& info = account.info;
    const record::UserInfo known = newcomer(info.userId);
    if (fit(info.ownedWeapons, known.ownedWeapons, &record::UserOwnWeapon::weaponId)) {
        info.equipWeaponId = weaponOf(account).weaponId;
        info.equipWeaponLevel = weaponOf(account).level;
    }
    if (fit(info.ownedHeros, known.ownedHeros, &record::UserOwnHero::heroId)) {
        info.photo = std::to_string(heroOf(account).heroId);
        info.equipSkinId = RoleIds + heroOf(account).heroId;
    }
    std::erase_if(account.equips, [](const auto& equip) { return !tables().equips.GetEquip(equip.equipId); });
    std::erase_if(account.guns, [](const auto& gun) { return !tables().weapons.contains(gun.id); });
    forgetLostPrizes(account.wheels);
}

// An older file holds one term for all purchases of a thing, such as from "weekSince" to "weekUntil".
void readOlderTerms(Account& account, const Json& entry) {
    const auto readTerm = [](Terms& terms, const Json& record, const std::string& since, const std::string& until) {
        if (record.has(until)) terms = {{record[since].asLong(), record[until].asLong()}};
    };
    const Json &sales = entry["sales"], &backpack = entry["backpack"];
    readTerm(account.sales.monthCard, sales, "monthSince", "monthUntil");
    readTerm(account.sales.weekCard, sales, "weekSince", "weekUntil");
    readTerm(account.backpack.doubleExp, backpack, "doubleExpSince", "doubleExpUntil");
    readTerm(account.backpack.doubleGold, backpack, "doubleGoldSince", "doubleGoldUntil");
    for (size_t index = 0; index < account.backpack.trials.size(); ++index)
        readTerm(account.backpack.trials[index].terms, backpack["trials"][index], "since", "until");
}

// An older file doesn't note the day of a score, nor that a place by power is to be rewarded: this adds both. Under the
// challenge's `rankType` it holds numbers of dungeons, which no wave could beat: these are removed.
void readOlderScores(record::StoredBoards& boards, const Json& entry) {
    constexpr int FirstOfDungeons = 10000;
    std::erase_if(boards.scores, [](const record::StoredScore& score) {
        return score.rankType == ClassicChallenge && score.count >= FirstOfDungeons;
    });
    if (boards.scores.empty() || entry["scores"][0].has("day")) return;
    boards.scores.push_back({.rankType = RankTypes::Power});
    for (record::StoredScore& score : boards.scores) score.day = boards.day;
}

// Older versions, which stored no rewarded days, sold about four times as much for the shooting range's tickets.
void readOlderTickets(record::StoredRange& range, const Json& entry) {
    if (entry["boards"].has("rewardedDays")) return;
    for (int64_t* tickets : {&range.points, &range.silver, &range.gold}) *tickets *= 4;
}

// Spaces of any width, and characters that show nothing.
bool isBlank(char32_t c) {
    return c <= ' ' || (c >= 0x7F && c <= 0xA0) || c == 0xAD || (c >= 0x2000 && c <= 0x200F) ||
           (c >= 0x2028 && c <= 0x202F) || (c >= 0x205F && c <= 0x206F) || c == 0x3000 || c == 0xFEFF;
}

} // namespace

bool isBot(const Account& account) { return account.deviceId.starts_with(BotDevice); }

Accounts::Accounts(std::string file) : _file(std::move(file)) {
    std::error_code error;
    if (_file.empty() || std::filesystem::status(_file, error).type() == std::filesystem::file_type::not_found) return;
    const auto text = Files::read(_file);
    if (!text) {
        logError("[Accounts] {} can't be read", _file);
        _areRead = false;
        return;
    }
    const Json list = Json::parse(*text).value_or(Json());
    bool isDamaged = !list.isArray();
    for (const Json& entry : list.items()) {
        Account account = MessageJson::fromJson<Account>(entry);
        const record::UserInfo& info = account.info;
        readOlderTerms(account, entry);
        readOlderScores(account.boards, entry["boards"]);
        readOlderTickets(account.range, entry);
        if (account.camp.parachutes.empty()) account.camp = Camp::starter();
        if (info.userId > 0 && !info.ownedWeapons.empty() && !info.ownedHeros.empty()) {
            fitToTables(account);
            _accounts[info.userId] = account;
        } else {
            isDamaged = true;
        }
    }
    _saved = *text;
    if (!isDamaged) return;
    // The next save leaves out every entry that can't be read.
    const std::string copy = Files::freeName(_file + ".damaged");
    _areRead = Files::write(copy, *text);
    logError("[Accounts] {} is damaged; {} {} a copy", _file, copy, _areRead ? "is" : "can't be written as");
}

Accounts::~Accounts() { save(); }

Account& Accounts::create() {
    const int64_t userId = _accounts.empty() ? FirstUserId : std::max(FirstUserId, _accounts.rbegin()->first + 1);
    Account account = freshAccount(userId);
    int64_t number = userId - FirstUserId;
    do account.info.nickName = fmt::format("Ranger{}", ++number);
    while (!refusalOfName(account.info.nickName).empty());
    writeWelcome(account);
    return _accounts[userId] = std::move(account);
}

Account& Accounts::resident(int64_t userId, const std::string& name) {
    const auto [found, isNew] = _accounts.try_emplace(userId);
    Account& account = found->second;
    if (isNew) account = freshAccount(userId);
    // An older file may hold another name.
    account.info.nickName = name;
    account.deviceId = std::string(BotDevice) + name;
    return account;
}

Account* Accounts::find(int64_t userId) { return findIn(_accounts, userId); }

Account* Accounts::findIf(const std::function<bool(const Account&)>& matches) {
    for (auto& [userId, account] : _accounts) {
        if (matches(account)) return &account;
    }
    return nullptr;
}

Account* Accounts::ofDevice(const std::string& deviceId) {
    return findIf([&](const Account& account) { return !deviceId.empty() && account.deviceId == deviceId; });
}

Account* Accounts::boundTo(const std::string& channel, const std::string& boundId) {
    return findIf([&](const Account& account) {
        return std::any_of(account.bindings.begin(), account.bindings.end(),
                           [&](const auto& bound) { return bound.channel == channel && bound.boundId == boundId; });
    });
}

std::string Accounts::refusalOfName(const std::string& name) {
    if (std::ranges::all_of(Utf8::decode(name), isBlank)) return "NameCannotBeNull";
    if (Utf8::length(name) > LongestName) return "NameLength";
    // "#" separates the parts of a bullet comment.
    const bool readable =
        Utf8::isValid(name) && std::none_of(name.begin(), name.end(), [](uint8_t c) { return c < ' ' || c == '#'; });
    if (!readable || holdsBlockedWord(name)) return "BlockedWord";
    const bool isTaken =
        isRegularsName(name) || findIf([&](const Account& account) { return account.info.nickName == name; });
    return isTaken ? "NameTaken" : "";
}

bool Accounts::save() {
    if (_file.empty() || _accounts.empty()) return true;
    if (!_areRead) return false;
    Json list = Json::array();
    for (const auto& [userId, account] : _accounts) list.push(MessageJson::toJson(account, MessageJson::Secrets::Kept));
    std::string text = list.dump(1);
    if (text == _saved) return true;
    if (!Files::write(_file, text)) return false;
    _saved = std::move(text);
    return true;
}

const record::UserOwnWeapon& weaponOf(const Account& account) { return inUse(account.info.ownedWeapons); }

const record::UserOwnHero& heroOf(const Account& account) { return inUse(account.info.ownedHeros); }

int toInt(int64_t balance) {
    return static_cast<int>(std::clamp<int64_t>(balance, 0, std::numeric_limits<int>::max()));
}

bool holdsBlockedWord(std::string text) {
    for (char& c : text) c = static_cast<char>(std::tolower(static_cast<uint8_t>(c)));
    return text.find("admin") != text.npos || text.find("idiot") != text.npos;
}

} // namespace server
