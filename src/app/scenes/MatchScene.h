// The common base of the scenes in which a match of the first generation is played or watched: the map with its bodies,
// the notices, and how a resynchronization is applied. The maps must be loaded before.
#pragma once

#include <array>

#include "app/scenes/BaseScene.h"

struct GC_EVENT_BOSS_NOTIFY;
struct GC_PLAYER_FALLING_DOWN;
struct GC_RESPAWN;
struct GC_SYN_GAS;
struct GC_SYN_ITEMS;
struct GC_SYN_PLAYER;
struct SHOW_NOAUTOAIM;

namespace classic {

class GameWorld;
class MapLayer;
class MiniMapLayer;
class Player;

class MatchScene : public BaseScene {
public:
    // The sprite sheets of the scene and its layers.
    static std::vector<std::string> sheets();

    MatchScene();
    ~MatchScene() override;

    // Darkens what surrounds the house in which the followed player stands.
    void addShieldLayer();

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

    // Rebuilds the walls and rivers of the present map.
    void AddCollision();
    void addMiniMap();
    // Applies the server's record to a player, whatever state he was in and whatever messages were lost: to the figure
    // with its body, and to every display. Jump, landing, revival and resynchronization all end here. Null for a dead
    // player who was never seen here, unless he is the local player or a partner. `godTime` protects a revived player,
    // in milliseconds.
    virtual Player* synPlayer(const record::PlayerCombatInfo& info, int64_t godTime = 0);
    // Like `synPlayer`, for a message that the server counts as one change, whatever it changes here.
    Player* receiveNews(const record::PlayerCombatInfo& info, int64_t godTime = 0);
    // These return null for known news: a message may come twice, or after a resynchronization that told more.
    Player* receiveArrival(const record::PlayerCombatInfo& info);
    Player* receiveFallingDown(const GC_PLAYER_FALLING_DOWN& landing);
    Player* receiveRespawn(const GC_RESPAWN& respawn);
    // A player in the airplane has no figure, but a resynchronization lists him all the same.
    static bool isAboard(const record::PlayerCombatInfo& info);
    static void synAboard(const GC_SYN_PLAYER& sync);
    // Every ten seconds, tells the server what was counted here, so that it sends what was missed. After a minute
    // without changes, asks whether the match still runs; after two, a player's link counts as lost. True when the
    // server was told.
    bool keepInStep();
    // Nothing more is expected of the match.
    virtual bool isOver() const;
    // False for a spectator, whom the battle server needn't know.
    virtual bool isPlaying() const { return true; }
    void startWorld();
    // Back to the first generation's lobby.
    void replaceMainScene() override;
    void receiveLeaveRoom(bool success);
    // Shows the last page of the result, once. False if no result is stored.
    bool showResultPage();
    // Removes the blinding effects, so that none from the waiting area lasts into the fight.
    void clearBlindness();

    std::shared_ptr<MapLayer> _mapLayer;
    std::shared_ptr<MiniMapLayer> _miniMapLayer;
    std::shared_ptr<GameWorld> _gameWorld;

private:
    void addLight();
    void checkQuiet();
    void receiveSynItems(const GC_SYN_ITEMS& items);
    void receiveSynGas(const GC_SYN_GAS& gas);
    void receiveEventBoss(const GC_EVENT_BOSS_NOTIFY& area);
    void showBlindness(const SHOW_NOAUTOAIM& effect);
    void showFlash(float time);
    void showSplashes();

    std::shared_ptr<Node> _collisionRoot; // everything of the physics world, in map points
    std::shared_ptr<Node> _noAutoAimNode;
    Weak<Node> _flashBg;
    Weak<Node> _flashCenter;
    double _digestTime = 0;
    std::array<int, 5> _counts{};
    int _quietDigests = 0;
};

} // namespace classic
