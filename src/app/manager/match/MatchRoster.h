// The players of the first generation's match, and whom the camera follows. Called as functions of `GameManager`.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/messages_cn/MatchRecords.h"
#include "engine/Geometry.h"
#include "engine/Weak.h"

class Node;

namespace classic {

class MapLayer;
class Player;

class MatchRoster {
public:
    using Players = std::map<int64_t, Weak<Player>>;

    // --- The mode, from the server's game type: 3 or -1 "solo", 4 "cp", 5 "DUNGEON_SOLO", 6 "DUNGEON_DUO".

    static void setGameMode(int gameType);
    static const std::string& getGameMode();
    static bool IsDungeon();
    static bool IsDungeonSolo();
    static bool IsDungeonDouble();
    static bool IsBrawlSolo();
    static bool IsBrawlDouble();
    static bool isSingleMode();

    // `IsGameStart` is true once the fight has begun, false while the players wait for it, and empty before that.
    static void GameStart();
    static void GameAwait();
    static std::optional<bool> IsGameStart();

    // --- The players.

    // A record with the user's own id makes the local player. Returns an existing player as is; null without a map.
    static Player* addPlayer(const record::PlayerCombatInfo& info, MapLayer* mapLayer);
    // `godTime` in milliseconds; the new body goes into `scene`.
    static void Respawn(const record::PlayerCombatInfo& info, int64_t godTime, Node& scene);
    // `isChange`: the server counts this as a change of the players, and so does the digest.
    static void removePlayer(int64_t userId, bool isChange = true);
    static void playerDead(int64_t userId, int64_t killerUserId = 0);
    static void cleanPlayer();
    static void cleanPartner();

    // Players in the airplane have no figure, but count as alive.
    static void setAboard(std::set<int64_t> userIds);

    // The list may contain players who are gone.
    static const Players& getPlayers();
    // Null if there is no player with that id.
    static Player* getPlayer(int64_t userId);
    static int getAliveNumber();
    static bool IsLeftPartner();

    // The local player, and the player whom the camera follows. Both are found anew every frame, and may be null.
    static void findControlPlayer();
    static Player* getControlPlayer();
    static void findDisplayPlayer();
    static Player* getDisplayPlayer();

    // --- Watching others, once the local player is out.

    static void setObserving(bool observing);
    static bool isObserving();
    static void setNextObserve();
    static void setPrevObserve();
    static void setKillerObserve(int64_t userId);
    static void exitObserve();
    static void setObserveUserId(int64_t userId);
    static int64_t getObserveUserId();

    // --- Partners, from the match's start.

    static void setPartnersInfo(const std::vector<record::PartnerInfo>& list);
    static const std::map<int64_t, record::PartnerInfo>& getPartnersInfo();
    static const record::PartnerInfo* getPartnerInfo(int64_t userId);
    static std::vector<Player*> getPartnerArray();
    static bool isPartner(int64_t userId);

    // --- Watching a match of others.

    static void setSpectateing(bool spectating);
    static bool IsSpectateing();
    static void SetSpectateUserId(int64_t userId);
    static int64_t GetSpectateUserId();
    static void SetSpectateName(std::string name);
    static const std::string& GetSpectateName();
    static void FindSpectatePlayer();

    // --- Who is near whom.

    // The target of the local player's automatic shot or throw; empty if no enemy is in range.
    static std::optional<Vec2> getAutoAimPoint(float range);
    static std::optional<Vec2> getAutoThrowPoint(float range);
    // How loud the player's sounds are to the player whom the camera follows, from 0 to 1.
    static float getIsCanMusic(const Player& player);

protected:
    // Stops following anybody. Without `toFight`, for the lobby, it also forgets all players.
    static void resetRoster(bool toFight);
};

} // namespace classic
