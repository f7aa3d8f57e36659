// The tutorial battle: a match of the first generation against a trainer, in six steps, without a battle server. It
// ends with a search for a real match, as does skipping it. `GameManager::preloadGuideMap` comes first.
#pragma once

#include "app/scenes/BaseScene.h"
#include "app/scenes/guide/GameGuideDefined.h"

class GameGuideNPC;
struct CG_PICK_UP_ITEM;
struct GC_CHANGE_HP;
struct GC_SWITCH_TO_BATTLE_GROUND;
struct GGS_ADD_HAND;
struct GGS_ADD_MOVE_TARGET;
struct GGS_ADD_PLAYER;
struct GGS_ADD_WAY_PATH;

namespace classic {

class FightInfoLayer;
class GameWorld;
class MapLayer;
class MatchingBanner;
class RockerLayer;

class GameGuideScene : public BaseScene {
public:
    static std::shared_ptr<GameGuideScene> Create() { return std::make_shared<GameGuideScene>(); }

    GameGuideScene();
    ~GameGuideScene() override;

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;
    void update(float dt) override;

private:
    void addWalls();
    void listen();

    // --- What a step is made of.

    void openPage();
    void _OnStart();
    void _ReceiveAddPlayer(const GGS_ADD_PLAYER& player);
    void _ReceiveAddMoveTarget(const GGS_ADD_MOVE_TARGET& target);
    void _ReceiveAddWayPath(const GGS_ADD_WAY_PATH& path);
    void _ReceiveAddHand(const GGS_ADD_HAND& hand);
    Vec2 placeOf(GameGuideDefined::HandTypes control) const;
    void RemoveHand();

    // --- What completes it.

    void _UpdateMoveTarget();
    void _UpdateShooting();
    void _UpdateClip();
    void _UpdateHealthy(const GC_CHANGE_HP& change);
    void _UpdateFlash();
    void _UpdateEquipItems(const CG_PICK_UP_ITEM& request);
    void complete();
    void nextStep();

    // --- The way out.

    void searchMatch();
    void leaveWithoutMatch();
    void _ReceiveSwitchToBattle(const GC_SWITCH_TO_BATTLE_GROUND& match);

    std::shared_ptr<MapLayer> _mapLayer;
    std::shared_ptr<FightInfoLayer> _fight;
    std::shared_ptr<RockerLayer> _rocker;
    std::shared_ptr<Node> _collisionRoot; // in map points
    std::shared_ptr<GameWorld> _gameWorld;
    std::shared_ptr<GameGuideNPC> _tips;

    Weak<Node> _target;
    Rect _targetArea;
    Weak<Node> _wayPath;
    Weak<Node> _hand;
    Weak<MatchingBanner> _search;
    bool _isFinish = false; // the step is done, and the next page is on its way
    bool _finishClip = false;
    bool _isLeaving = false; // for the lobby, without a match
};

} // namespace classic
