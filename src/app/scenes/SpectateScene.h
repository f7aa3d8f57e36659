// A match of other players, watched through one of them until it ends.
#pragma once

#include "app/scenes/MatchScene.h"

struct GC_RESPAWN;
struct GC_SYN_EQUIP;
struct GC_SYN_PLAYER;

namespace classic {

class SpectateFightLayer;

class SpectateScene : public MatchScene {
public:
    // The match manager must know the match and whom to watch by now.
    static std::shared_ptr<SpectateScene> Create() { return std::make_shared<SpectateScene>(); }

    SpectateScene();
    ~SpectateScene() override;

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;
    void update(float dt) override;
    bool isOver() const override { return _isVisitOver; }
    bool isPlaying() const override { return false; }

private:
    void UpdateSyncItemState();
    void zoomToFaller();
    void askForEquipment();

    void receiveJump(const record::PlayerCombatInfo& info);
    void receiveSynPlayer(const GC_SYN_PLAYER& sync);
    // False when the watched player is dead and another one must be found.
    bool synWatched(const record::PlayerCombatInfo& info);
    void receiveSynEquip(const GC_SYN_EQUIP& sync);
    void watchRespawned(const GC_RESPAWN& respawn);
    void receiveVisitOver();

    std::shared_ptr<SpectateFightLayer> _fightLayer;
    double _syncItemTime = 0;
    bool _isVisitOver = false;
};

} // namespace classic
