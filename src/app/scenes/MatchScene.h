// What the scene in which the first generation's match is played and the one in which it is watched have in common:
// the map with its bodies, the notices, and how a resynchronisation is applied. Maps must be loaded before.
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
    // What it and its layers are drawn from.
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
    // Brings a player into the state of the server's record, whatever state he was in, and whatever he missed on the
    // way: the figure with its body, and every display. Jump, landing, revival and resynchronisation all end here. Null
    // for the dead who were never seen here, unless they may come back. `godTime` protects who comes back, in
    // milliseconds.
    virtual Player* synPlayer(const record::PlayerCombatInfo& info, int64_t godTime = 0);
    // The same for news that the server counts once, whatever it changes here.
    Player* receiveNews(const record::PlayerCombatInfo& info, int64_t godTime = 0);
    // These are null for what is known already: a message may come twice, or after a resynchronisation that told more.
    Player* receiveArrival(const record::PlayerCombatInfo& info);
    Player* receiveFallingDown(const GC_PLAYER_FALLING_DOWN& landing);
    Player* receiveRespawn(const GC_RESPAWN& respawn);
    // Who is in the aeroplane has no figure. A resynchronisation names him all the same.
    static bool isAboard(const record::PlayerCombatInfo& info);
    static void synAboard(const GC_SYN_PLAYER& sync);
    // The server hears every ten seconds what was counted here, and tells what was missed; one that says nothing any
    // more is asked, and in the end a player gives it up. True when it was told.
    bool keepInStep();
    // Nothing more is expected of the match.
    virtual bool isOver() const;
    // Who only watches needn't be known to the battle server.
    virtual bool isPlaying() const { return true; }
    void startWorld();
    // Back to the first generation's lobby.
    void replaceMainScene() override;
    void receiveLeaveRoom(bool success);
    // The result's last page, once; it needs a stored result.
    bool showResultPage();
    // Effects of blinding from the waiting area don't reach the fight.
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
