// Stores what outlives a screen: what the login and the lobby received, the outcome of a classic match, and flags of
// this run. Its static tables are in DataTables.h, its resource lists in SceneResources.h. A returned pointer is null
// while nothing is stored.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct FirstPayInfo; // LobbyRecords.h, as are the next five
struct GameModeData;
struct TeamMember;
struct BoxInfo;
struct PromotionStores;
struct SkinTagInfo;
struct FriendData; // FriendRecords.h
struct FriendRequests;
struct GC_ACCEPT_FRIEND_INFO;
struct GC_ADD_PLAYER_SCENE;
struct GC_PLAYER_LEAVE_SCENE;
struct GC_SCENE_MOVE;
struct GC_GAME_OVER;
struct GC_GET_FIRSTEXCHANGE_INFO;
struct GC_KILL_PLAYER;
struct GC_ROLE_LIST;
namespace record {
struct Friend;
struct MapItemCreateEntity;
} // namespace record

namespace DataManager {

// Once after every reset of the modules.
void init();
// Call before a login, so that no data of the previous account remains.
void cleanAccountData();
void RegisterDeepLinkHandler();

// --- What the server sent before the screens that need it exist.
// Collects the lobby's players: the first record of each since the last complete list. True once it has the player.
bool SetPlayersCacheData(const GC_ADD_PLAYER_SCENE& data);
// Other players walk on and leave in the meantime.
void moveCachedPlayer(const GC_SCENE_MOVE& step);
void removeCachedPlayer(const GC_PLAYER_LEAVE_SCENE& gone);
const GC_ADD_PLAYER_SCENE* PlayersCacheData();
void CleanPlayersCacheData();
void SetTeamCacheData(const GC_ACCEPT_FRIEND_INFO& team);
const GC_ACCEPT_FRIEND_INFO* TeamCacheData();
// The login reply's `todayLeftTime`.
void SetServerTime(int64_t time);
int64_t GetServerTime();
void SetFirstPayViewInfo(const GC_GET_FIRSTEXCHANGE_INFO& offer);
const FirstPayInfo* GetFirstPayViewInfo();
void SetFirstExchangeNameList(std::vector<std::string> names);
const std::vector<std::string>& GetFirstExchangeNameList();
// The owned roles, parachutes and flags; screens store the message here.
GC_ROLE_LIST& roleList();
PromotionStores& promotions();

// --- Friends.
// Updates the list in place. A friend who stays in it keeps the time of the last invitation.
void SetFriendListInfo(const std::vector<record::Friend>& friendList);
std::vector<FriendData>& GetFriendListInfo();
// Makes the next `getOrderFriendsData` sort the list: by state, then by name.
void setFriendsDataDirty();
std::vector<FriendData>& getOrderFriendsData();
FriendData* getFriendDataById(int64_t userId);
inline bool isFriend(int64_t userId) { return getFriendDataById(userId) != nullptr; }
// Looks in the friends screens' own list.
bool CheckFriendByID(int64_t ID);
// Read from the state file at first use; `GameInfo::setLocalAddFriendsData` saves a change.
FriendRequests& addFriendsData();

// --- Matches.
// The game type of the running or last match; 0 before the first.
void setBattleType(int gameType);
int getBattleType();
// 1 competitive, 2 challenge.
void setGameModelType(int type);
int getGameModelType();
void initGameModeData();
GameModeData& gameModeData();
// Gives an empty team the player's own entry.
void initTeamMembersInfo();
std::vector<TeamMember>& teamMembersInfo();
void setMapItemData(const std::vector<record::MapItemCreateEntity>& itemData);
const std::vector<record::MapItemCreateEntity>& getMapItemData();

void setResultData(const GC_GAME_OVER& result);
const GC_GAME_OVER* getResultData();
inline bool isGameOver() { return getResultData() != nullptr; }
// The killer may be gone before the result is read, so the name is kept.
void setDeadData(const GC_KILL_PLAYER& death, std::string killerName = {});
const GC_KILL_PLAYER* getDeadData();
const std::string& getKillerName();
// Stored without its sign.
void setDeadDamage(int damage);
int getDeadDamage();
void cleanResultData();

// --- Boxes, flags and marks.
void setBoxInfo(const BoxInfo& info);
const BoxInfo& getBoxInfo();
// Dispatches UPDATE_SHOP_DOUBLE_PIECE.
void addBoxDoublePieceCount(int count);
bool AutoShowFragmentPoolTips();
void OffAutoShowFragmentPoolTips();
bool isForceCloseInviteRed();
void forceCloseInviteRed();
// The tab that the skin screen is to open on.
void setSkinLayerTagInfo(int index, int id);
const SkinTagInfo* getSkinLayerTagInfo();
void removeSkinLyaerTagInfo();
// Whether the shop is to open on its gems.
bool& showShopTag();
// The factor for sound while a voice room is in use.
void SetVolume(float volume);
float GetVolume();
// Milliseconds; 0 for an activity without one.
void setActivityEndTime(int id, int64_t time);
int64_t getActivityEndTime(int id);
void setLocation(std::string location);
const std::optional<std::string>& getLocation();

} // namespace DataManager
