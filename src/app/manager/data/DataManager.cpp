#include "app/manager/data/DataManager.h"

#include "app/events/ShopEvents.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataTables.h"
#include "app/manager/data/FriendRecords.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/manager/data/SceneResources.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "host/DeepLinks.h"
#include "host/Host.h"

namespace DataManager {
namespace {

struct State {
    std::optional<GC_ADD_PLAYER_SCENE> players;
    std::optional<GC_ACCEPT_FRIEND_INFO> team;
    int64_t serverTime = 0;
    std::optional<FirstPayInfo> firstPay;
    std::vector<std::string> nameList;
    GC_ROLE_LIST roles;
    PromotionStores promotions;

    std::vector<FriendData> friends;
    bool friendsDirty = false;
    std::optional<FriendRequests> friendRequests;

    int battleType = 0;
    int gameModelType = 1;
    GameModeData gameMode;
    std::vector<TeamMember> teamMembers;
    std::vector<record::MapItemCreateEntity> mapItems;
    std::optional<GC_GAME_OVER> result;
    std::optional<GC_KILL_PLAYER> death;
    std::string killerName;
    int deadDamage = 0;

    BoxInfo boxInfo;
    bool fragmentPoolTips = true;
    bool inviteRedClosed = false;
    std::optional<SkinTagInfo> skinTag;
    bool showShopTag = false;
    float volume = 1;
    std::map<int, int64_t> activityEndTimes;
    std::optional<std::string> location;
};
State& state() { return Modules::get<State>(); }

template <class T>
const T* held(const std::optional<T>& value) {
    return value ? &*value : nullptr;
}

} // namespace

void init() {
    state().promotions = {};
    RegisterDeepLinkHandler();
    initResources();
    initGameModeData();
}

void cleanAccountData() {
    cleanShopDataTable();
    state().promotions.promotionData.clear();
    state().friends.clear();
    state().mapItems.clear();
}

void RegisterDeepLinkHandler() {
    if (!Platform::isIos()) return;
    // The query is left out: it can hold codes.
    Host::deepLinks().setDeepLinkHandler(
        [](const std::string& url) { logInfo("[DataManager] url: {}", url.substr(0, url.find('?'))); });
}

bool SetPlayersCacheData(const GC_ADD_PLAYER_SCENE& data) {
    // A complete list replaces what is left from an earlier visit or a lost link.
    if (!state().players || data.isAll == 1) state().players = GC_ADD_PLAYER_SCENE{.isAll = 1};
    auto& players = state().players->players;
    const auto isCached = [&players](int64_t userId) {
        return std::any_of(players.begin(), players.end(),
                           [userId](const auto& player) { return player.userId == userId; });
    };
    for (const record::PlayerSceneInfo& player : data.players) {
        if (!isCached(player.userId)) players.push_back(player);
    }
    return isCached(UserInfo::getUserId());
}

void moveCachedPlayer(const GC_SCENE_MOVE& step) {
    if (!state().players) return;
    if (auto* player = findIn(state().players->players, step.userId, &record::PlayerSceneInfo::userId)) {
        player->x = step.x;
        player->y = step.y;
    }
}

void removeCachedPlayer(const GC_PLAYER_LEAVE_SCENE& gone) {
    if (!state().players || gone.userId == UserInfo::getUserId()) return;
    std::erase_if(state().players->players, [&](const auto& player) { return player.userId == gone.userId; });
}

const GC_ADD_PLAYER_SCENE* PlayersCacheData() { return held(state().players); }
void CleanPlayersCacheData() { state().players.reset(); }

void SetTeamCacheData(const GC_ACCEPT_FRIEND_INFO& team) { state().team = team; }
const GC_ACCEPT_FRIEND_INFO* TeamCacheData() { return held(state().team); }

void SetServerTime(int64_t time) { state().serverTime = time; }
int64_t GetServerTime() { return state().serverTime; }

void SetFirstPayViewInfo(const GC_GET_FIRSTEXCHANGE_INFO& offer) {
    const double left = Json(offer.showtime).toNumber().value_or(0) - Json(offer.servertime).toNumber().value_or(0);
    // `asLong` returns 0 for a number that no integer can hold.
    state().firstPay = {offer.fristexchangelist, offer.isnewplayer, offer.isexchange, offer.servertime,
                        Json(std::floor(left)).asLong()};
}

const FirstPayInfo* GetFirstPayViewInfo() { return held(state().firstPay); }

void SetFirstExchangeNameList(std::vector<std::string> names) { state().nameList = std::move(names); }
const std::vector<std::string>& GetFirstExchangeNameList() { return state().nameList; }

GC_ROLE_LIST& roleList() { return state().roles; }
PromotionStores& promotions() { return state().promotions; }

void SetFriendListInfo(const std::vector<record::Friend>& friendList) {
    std::vector<FriendData> friends;
    for (const record::Friend& entry : friendList) {
        friends.push_back({entry});
        if (const FriendData* known = getFriendDataById(entry.friendId))
            friends.back().cutdownTime = known->cutdownTime;
    }
    state().friends = std::move(friends);
}

std::vector<FriendData>& GetFriendListInfo() { return state().friends; }
void setFriendsDataDirty() { state().friendsDirty = true; }

std::vector<FriendData>& getOrderFriendsData() {
    std::vector<FriendData>& friends = state().friends;
    if (std::exchange(state().friendsDirty, false)) {
        std::stable_sort(friends.begin(), friends.end(), [](const FriendData& a, const FriendData& b) {
            return std::tie(a.state, a.friendName) < std::tie(b.state, b.friendName);
        });
    }
    return friends;
}

FriendData* getFriendDataById(int64_t userId) {
    for (FriendData& entry : state().friends) {
        if (entry.friendId == userId) return &entry;
    }
    return nullptr;
}

bool CheckFriendByID(int64_t ID) {
    const auto& friends = FriendsDataManager::getInstance().getFriendsDataArray();
    return friends.findIndex([ID](const auto& cell) { return cell->getId() == ID; }) != 0;
}

FriendRequests& addFriendsData() {
    if (!state().friendRequests) state().friendRequests = GameInfo::getLocalAddFriendsData();
    return *state().friendRequests;
}

void setBattleType(int gameType) { state().battleType = gameType; }
int getBattleType() { return state().battleType; }

void setGameModelType(int type) { state().gameModelType = type; }
int getGameModelType() { return state().gameModelType; }

void initGameModeData() { state().gameMode = {}; }
GameModeData& gameModeData() { return state().gameMode; }

void initTeamMembersInfo() {
    if (!state().teamMembers.empty()) return;
    state().teamMembers.push_back({.userId = UserInfo::getUserId(),
                                   .name = UserInfo::getUserName(),
                                   .skin = UserInfo::getEquipSkin(),
                                   .weaponId = UserInfo::getEquipWeaponId(),
                                   .weaponLevel = UserInfo::getEquipWeaponLevel()});
}

std::vector<TeamMember>& teamMembersInfo() { return state().teamMembers; }

void setMapItemData(const std::vector<record::MapItemCreateEntity>& itemData) { state().mapItems = itemData; }
const std::vector<record::MapItemCreateEntity>& getMapItemData() { return state().mapItems; }

void setResultData(const GC_GAME_OVER& result) { state().result = result; }
const GC_GAME_OVER* getResultData() { return held(state().result); }

void setDeadData(const GC_KILL_PLAYER& death, std::string killerName) {
    state().death = death;
    state().killerName = std::move(killerName);
}
const GC_KILL_PLAYER* getDeadData() { return held(state().death); }
const std::string& getKillerName() { return state().killerName; }

void setDeadDamage(int damage) { state().deadDamage = std::abs(damage); }
int getDeadDamage() { return state().deadDamage; }

void cleanResultData() {
    state().result.reset();
    state().death.reset();
    state().killerName.clear();
    state().deadDamage = 0;
}

void setBoxInfo(const BoxInfo& info) { state().boxInfo = info; }
const BoxInfo& getBoxInfo() { return state().boxInfo; }

void addBoxDoublePieceCount(int count) {
    state().boxInfo.doublePatchNum += count;
    EventManager::dispatchEvent(UPDATE_SHOP_DOUBLE_PIECE{});
}

bool AutoShowFragmentPoolTips() { return state().fragmentPoolTips; }
void OffAutoShowFragmentPoolTips() { state().fragmentPoolTips = false; }

bool isForceCloseInviteRed() { return state().inviteRedClosed; }
void forceCloseInviteRed() { state().inviteRedClosed = true; }

void setSkinLayerTagInfo(int index, int id) { state().skinTag = {.id = id, .index = index}; }
const SkinTagInfo* getSkinLayerTagInfo() { return held(state().skinTag); }
void removeSkinLyaerTagInfo() { state().skinTag.reset(); }

bool& showShopTag() { return state().showShopTag; }

void SetVolume(float volume) { state().volume = volume; }
float GetVolume() { return state().volume; }

void setActivityEndTime(int id, int64_t time) { state().activityEndTimes[id] = time; }
int64_t getActivityEndTime(int id) { return state().activityEndTimes[id]; }

void setLocation(std::string location) { state().location = std::move(location); }
const std::optional<std::string>& getLocation() { return state().location; }

} // namespace DataManager
