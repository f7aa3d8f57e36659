// What the player reads during the first generation's match: counters, clip, equipment, partners, announcements.
#pragma once

#include "app/layer/BaseLayer.h"

struct GC_ADD_ROLE;

namespace classic {

class FightInfoLayer : public BaseLayer {
public:
    FightInfoLayer();
    ~FightInfoLayer() override;

    // The waiting area, the jump, the ground.
    void setPrepare();
    void setJump();
    void setFight();
    // The fight has begun; `setJump` or `setFight` follows.
    void GameStart();
    void OnUpdate(float dt, float mapScale);

    // A dungeon's wave; how many have come.
    void UpdateDungeonInfo(const GC_ADD_ROLE& wave);
    int GetMonsterTimes() const;

    struct RespawnOffer {
        int maxReLives = 0;
        int useReLives = 0;
        int costGems = 0;
    };
    void ShowRespawnTips(const RespawnOffer& offer);

    void changeObserveInfo();
    void exitObserveCallback();
};

} // namespace classic
