// The first generation's match manager, and the services of it that the whole client uses: the match clock, the draw
// order on maps, shared frame animations, the logout.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Animation;

enum GAME_STATE { GAME_STATE_MAIN = 0, GAME_STATE_FIGHT = 1 };

// Which link the older keep-alive watches.
enum class HeartMode { tcp, udp };

class GameManager {
public:
    // Also resets what belongs to the new state. The second generation's matches stay in GAME_STATE_MAIN.
    static void setGameState(GAME_STATE gameState);
    static GAME_STATE getGameState();
    static void setHeartMode(HeartMode mode);
    static HeartMode getHeartMode();
    // 1 in the waiting area, 2 after the jump.
    static void setSceneState(int sceneState = 1);
    static int getSceneState();
    // While set, the first generation's scenes show no invitations.
    static void setBusyForInvite(bool busy);
    static bool isBusyForInvite();
    static void setRoomId(int id);
    static int getRoomId();
    static void setMapId(int id);
    static int getMapId();
    static void setSpeed(float speed);
    static float getSpeed();
    // The buffs on the own player; none between matches.
    static void setBuffIds(std::vector<int> ids);
    static const std::vector<int>& getBuffIds();

    // The counters of the battle-state digest: set to the value, or without one raised by 1.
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
    // Advances the match clock and counts a frame.
    static void updateTime(float dt);
    // Advances the clock alone, as the second generation's scenes do.
    static void addTime(float dt);
    // Seconds.
    static double getTime();
    static int getFrame();

    // The draw order of what stands at the height `y` of a map.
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
};
