// The first generation's match: the waiting area, the flight and the jump, the fight, and the results.
#pragma once

#include "app/scenes/MatchScene.h"

struct GC_ADD_ROLE;
struct GC_GAME_OVER;
struct GC_KILL_PLAYER;
struct GC_PLANE_POSITION;
struct GC_START_BATTLE;
struct GC_SYN_EQUIP;
struct GC_SYN_PLAYER;

namespace classic {

class BattleResultLayer;
class FightInfoLayer;
class RockerLayer;
class SpectateFightLayer;

class GameScene : public MatchScene {
public:
    // The match manager must know room, map, mode and the player's record by now.
    static std::shared_ptr<GameScene> Create() { return std::make_shared<GameScene>(); }

    GameScene();
    ~GameScene() override;

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;
    void update(float dt) override;
    bool isOver() const override;

private:
    // Adapts every layer to the scene state and the local player's height. `flight` is given when the fight begins.
    void setLayerState(const GC_PLANE_POSITION* flight = nullptr);
    void setFightState(const GC_PLANE_POSITION* flight);
    void addSfPlayer();
    void addChatButton();
    void updateJumpButton();
    void removeJumpButton();
    void UpdateSyncItemState();

    void receiveStartBattle(const GC_START_BATTLE& start);
    void receiveJump(const record::PlayerCombatInfo& info);
    void receiveAddRole(const GC_ADD_ROLE& roles);
    void receiveKill(const GC_KILL_PLAYER& kill);
    void receiveSynPlayer(const GC_SYN_PLAYER& sync);
    Player* synPlayer(const record::PlayerCombatInfo& info, int64_t godTime = 0) override;
    // Shows controls and displays when the local player has left the airplane, landed, or come back to life.
    void showOwnState(const Player& self);
    void offerRevival(const record::PlayerCombatInfo& info);
    void receiveSynEquip(const GC_SYN_EQUIP& sync);
    void receiveDisconnect();

    void receiveGameOver(const GC_GAME_OVER& result);
    void checkShowBattleResult(const GC_GAME_OVER& result);
    void showBattleResult();
    void exitObserveCallback();
    void awaitResult();
    void enterObserve();

    std::shared_ptr<RockerLayer> _rockerLayer;
    std::shared_ptr<FightInfoLayer> _fightInfoLayer;
    std::shared_ptr<Node> _chatRoot;
    Weak<Node> _chatRedDot;
    Weak<Node> _jumpBtn;
    Weak<BattleResultLayer> _battleLayer;
    Weak<SpectateFightLayer> _watchLayer;
    bool _hasOpenedBattleLayer = false;
    bool _isClosedBattleLayer = false;
    bool _isResultShown = false;
};

} // namespace classic
