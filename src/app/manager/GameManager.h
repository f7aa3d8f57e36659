// The first generation's match manager, with services that the whole client uses: the match clock, the draw order on
// maps, shared frame animations, the logout. Its players and maps have headers of their own.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/manager/match/DamageRecords.h"
#include "app/manager/match/MatchRoster.h"
#include "app/mapinfo/MatchMaps.h"
#include "engine/Geometry.h"

struct Animation;
enum class umSharePlatform;
struct GC_SWITCH_TO_BATTLE_GROUND;
namespace Host {
struct Authorization;
}

enum GAME_STATE { GAME_STATE_MAIN = 0, GAME_STATE_FIGHT = 1 };

// Which link the older keep-alive watches.
enum class HeartMode { tcp, udp };

class GameManager : public classic::MatchRoster, public classic::MatchMaps, public classic::DamageRecords {
public:
    // Also resets what belongs to the new state. The second generation's matches stay in GAME_STATE_MAIN.
    static void setGameState(GAME_STATE gameState);
    static GAME_STATE getGameState();
    static void setHeartMode(HeartMode mode);
    static HeartMode getHeartMode();
    // Takes over all that a match starts with: room, map, mode, partners, items, the player's record, the link's key.
    static void Battle(const GC_SWITCH_TO_BATTLE_GROUND& data);
    // 1 in the waiting area, 2 after the jump.
    static void setSceneState(int sceneState = 1);
    static int getSceneState();
    // While set, the first generation's scenes show no invitations.
    static void setBusyForInvite(bool busy);
    static bool isBusyForInvite();
    // The player streams the match; the overseas settings then offer to hide names.
    static void setLiveStream(bool live);
    static bool isLiveStream();
    static void setRoomId(int id);
    static int getRoomId();
    static void setMapId(int id);
    static int getMapId();
    static void setSpeed(float speed);
    static float getSpeed();
    // The share of a shot's cost that remains under a buff; 1 from the start of each fight.
    static void setPowerPercent(float percent);
    static float getPowerPercent();
    // The buffs on the local player; none between matches.
    static std::vector<int> getBuffIds();

    // The counters of the battle-state digest. Each is set to the value, or raised by 1 if there is none.
    static void changePlayerState(std::optional<int> value = {});
    static void changeGasState(std::optional<int> value = {});
    static void changeItemState(std::optional<int> value = {});
    static void changeEquipState(std::optional<int> value = {});
    static void changeBombZoneState(std::optional<int> value = {});
    static int getPlayerState();
    static int getGasState();
    static int getItemState();
    static int getEquipState();
    static int getBombZoneState();

    // The first generation's scenes begin each frame with this.
    static void frameBegan(float dt);
    // The same while the player watches a match of others.
    static void SpectateUpdate(float dt);
    // Advances the match clock and counts a frame.
    static void updateTime(float dt);
    // Advances the clock alone, as the second generation's scenes do.
    static void addTime(float dt);
    // Seconds.
    static double getTime();
    static int getFrame();

    // The draw order of anything that stands at the height `y` on a map.
    static int getZorder(float y);
    static constexpr int getZorderSpace() { return 16; }

    // The frames "<name>_1.png", "<name>_2.png" ..., at most 20; null with fewer than two. The first call for a name
    // fixes the interval. The pointer holds until `cleanAnimationCatch`.
    static const Animation* getAnimationByName(std::string_view name, float interval, bool fromZero = false);
    static void cleanAnimationCatch();

    // The store that distributed this copy on Android, elsewhere the platform's name.
    static std::string getChannelId();

    // Returns to the loading scene. `isActive` is 1 when the player asked for it, which also ends automatic login.
    static void logout(int isActive);

    // --- The ways of logging in. Each stores its credentials in GameInfo and sends the login request.

    static void visitorLogin(int boundIndex = 0);
    static void gameCenterLogin(const std::string& playerId);
    // Logs in with the result of `UShare::OAuth`. If no request was sent, shows a toast and returns false.
    static bool oauthLogin(const Host::Authorization& data, umSharePlatform platform);
    static void gamePhoneLogin(const std::string& playerId = {});
    // With the token that a phone login has saved.
    static void localQuickLogin();
    // These two use the stored platform id.
    static void autoQQLogin();
    static void autoWXLogin();

    // Binds the present account instead of logging in.
    static void oauthBound(const Host::Authorization& data, umSharePlatform platform);
    // The player is back from the platform's application, which may never answer; see `UShare::limitWait`.
    static void OAuthError();
    static void regToWxAndroid();
    static bool isSupportGoogleService();
    // Stores and sends nothing. A failure counts as a cancellation.
    static void googleLogin(std::function<void(const std::string& openId)> yesCallBack,
                            std::function<void()> cancelCallBack);
    static void googleLogout();

    // --- The phone. The two handlers exist on iOS only.

    static void addVolumeChangeHandler();
    static void addMicPermissionHandler();
    // The volume that leaves room for the voice chat; empty on a desktop. This only computes it.
    static std::optional<float> adjustGameVolume();
    static void hideBottomBar();

    // --- What stops the classic match's bullets, on the map of the present scene state.

    static std::vector<Rect> getBarrierArray(const Rect& rect);
    // Where the segments a-b and c-d cross, their ends included; parallel ones never do.
    static std::optional<Vec2> isLineCrossLine(Vec2 a, Vec2 b, Vec2 c, Vec2 d);
    // The crossings with the bottom, right, top and left edge, in this order.
    static std::vector<Vec2> getCollisionPoints(Vec2 point1, Vec2 point2, const Rect& rect);
    static std::optional<Vec2> getNearestCollisionPoint(Vec2 startPoint, Vec2 endPoint);
};
