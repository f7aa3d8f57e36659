// The return of players who have died in a dungeon: the seconds until then, and the offers to pay for an immediate
// return.
#pragma once

#include <map>

#include "app/layer/fight/info/FightInfoPart.h"

struct GC_RESPAWN;

namespace classic {

struct RespawnOffer {
    int maxReLives = 0;
    int useReLives = 0;
    int costGems = 0;
};

class FightInfoRevival : public FightInfoPart {
public:
    FightInfoRevival();

    void ShowRespawnTips(const RespawnOffer& offer);

private:
    void receivePartnerDead(int64_t userId);
    void receiveRespawn(const GC_RESPAWN& respawn);
    void removeTips(int64_t userId);
    void showTips();
    void CreateRespawnTips(int64_t userId);
    std::shared_ptr<Node> CreateBuyRespawnButton(int left);
    void _OnClickBuyRespawn();

    std::map<int64_t, Weak<Node>> _tips; // by the dead player's id
    Weak<Node> _offer;
    Weak<Node> _packs;
    int _costGems = 0;
    bool _isOver = false;
};

} // namespace classic
