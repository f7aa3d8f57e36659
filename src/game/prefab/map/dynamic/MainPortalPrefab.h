// A portal of the hub, to the battle mode or to the dungeons. It spins faster while the player stands in it, and acts
// once if the player stays for its countdown.
#pragma once

#include "game/prefab/map/dynamic/HubTrigger.h"

class Sprite;
namespace portal {
class ProgressBar;
}

class MainPortalPrefab : public HubTrigger {
public:
    static std::shared_ptr<MainPortalPrefab> Create(const MapTrigger& entry);

    explicit MainPortalPrefab(const MapTrigger& entry);

    // Hides the battle portal's lock while the mode is open.
    void BattleOpenTipIsVisible(bool isOpen);
    Node* Disable() override;

private:
    void _OnContactBegin() override;
    void _OnContactSeperate() override;
    void _SetActive(bool active);
    void _Spin(float timeFactor);

    std::shared_ptr<Sprite> _portal;
    std::shared_ptr<Sprite> _glow;
    std::shared_ptr<portal::ProgressBar> _progressBar;
    Weak<Node> _lockTip; // null if there is no lock, or if it is permanent
    int _contactCount = 0;
};
