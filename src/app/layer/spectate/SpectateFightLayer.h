// The display while the player watches somebody else in the first generation's match: the watched player's gear, how
// many players are left, and the buttons that switch to another one. It fills the screen from its lower-left corner.
#pragma once

#include "app/layer/BaseLayer.h"

struct GC_EQUIP_ITEM;
struct GC_KILL_PLAYER;
struct GC_SYN_EQUIP;

namespace classic {

class EquipBar;
class Player;
class SpectateMenu;
class SpectateRespawnDialog;
class SpectateSportInfo;

class SpectateFightLayer : public BaseLayer {
public:
    // The match's mode must be known.
    static std::shared_ptr<SpectateFightLayer> Create() { return std::make_shared<SpectateFightLayer>(); }

    SpectateFightLayer();
    ~SpectateFightLayer() override;

    // `player` is null while nobody is watched.
    void OnUpdate(float dt, const Player* player);
    void _OnReceivePlayerDead(const GC_KILL_PLAYER& death);
    // The number of players alive that is shown; empty in a challenge.
    std::optional<int> LeftNumber() const;

private:
    void receiveViewPlayer();
    void receiveEquipItem(const GC_EQUIP_ITEM& equip);
    void receiveSynEquip(const GC_SYN_EQUIP& sync);
    void exit();

    std::shared_ptr<EquipBar> _equips;
    std::shared_ptr<SpectateSportInfo> _sportInfo;
    std::shared_ptr<SpectateMenu> _menu;
    Weak<SpectateRespawnDialog> _respawnDialog;
};

} // namespace classic
