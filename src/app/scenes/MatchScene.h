// What the scene in which the first generation's match is played and the one in which it is watched have in common:
// the map with its bodies, the notices, and how a resynchronisation is applied. Maps must be loaded before.
#pragma once

#include "app/scenes/BaseScene.h"

struct GC_EVENT_BOSS_NOTIFY;
struct GC_SYN_GAS;
struct GC_SYN_ITEMS;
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

    // Holds everything of the physics world, in map points.
    Node& bodyRoot() const { return *_collisionRoot; }
    // Rebuilds the walls and rivers of the present map.
    void AddCollision();
    void addMiniMap();
    // Takes the player from the match, or adds him, with his body.
    Player* addToMatch(const record::PlayerCombatInfo& info);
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
    void receiveSynItems(const GC_SYN_ITEMS& items);
    void receiveSynGas(const GC_SYN_GAS& gas);
    void receiveEventBoss(const GC_EVENT_BOSS_NOTIFY& area);
    void showBlindness(const SHOW_NOAUTOAIM& effect);
    void showFlash(float time);
    void showSplashes();

    std::shared_ptr<Node> _collisionRoot;
    std::shared_ptr<Node> _noAutoAimNode;
    Weak<Node> _flashBg;
    Weak<Node> _flashCenter;
};

} // namespace classic
