// One brawler of a dungeon or of the hub on the map: the player's hero, another player or a monster. It turns server
// data and input into states, on which its elements act. Its maker adds further components, calls InitData and
// SetBodyInfo, fills the slot, and puts it on the prefab root.
#pragma once

#include "game/prefab/brawler/BaseBrawlerPrefab.h"
#include "game/prefab/brawler/data/BrawlerData.h"

class BrawlerPrefab : public BaseBrawlerPrefab {
public:
    static std::shared_ptr<BrawlerPrefab> Create() { return std::make_shared<BrawlerPrefab>(); }
    BrawlerPrefab();

    void InitData(const BrawlerSource& info);
    // A newer record of the same brawler.
    void SynData(const BrawlerSource& info);
    // Exists once InitData has run.
    BrawlerData& Data() const { return *_brawlerC->data; }
    void SetBodyInfo(std::optional<::BodyInfo> info) { Data().SetBodyInfo(info); }
    const std::optional<::BodyInfo>& BodyInfo() const { return Data().BodyInfo(); }

    // The node follows at the next update.
    void ResetPoint(float x, float y) { Point().Set({x, y}); }
    void OnRefreshZ() { _refreshZ = true; }

    void PushTempState(AllStateIndex state, bool force = false) { Data().PushTempState(state, force); }
    void CleanState(AllStateIndex state) { Data().CleanState(state); }
    void CleanAllState() { Data().CleanAllState(); }

    // PlayInit: the player arrives in a room and may move. PlayFadeOut: the player leaves it and stands still.
    void PlayInit();
    void PlayFadeOut();
    void EnableFollow();

    // Attacks, unless the interval since the last attack still runs.
    void Shoot();
    void OnReceiveShoot() { PushTempState(AllStateIndex::Attack, true); }
    void ReleaseAbilities(const GC_PLAYER_SHOOT& data) { Data().ReleaseAbilities(data); }
    void ReleaseSkill(Vec2 target) { Data().ReleaseSkill(target); }
    void Dance(int id) { Data().PlayDance(id); }
    void Injured(int subHp, int curHp);
    // The prefab stays until its skin has played the death.
    void OnDead();

    void PlayDeadMusic() const;
    void PlayInjuredMusic() const;

    void OnUpdate(float tick, float dt) override;

private:
    void _DisableFollow();
    void _UpdateMove();
    void _Place();
};
