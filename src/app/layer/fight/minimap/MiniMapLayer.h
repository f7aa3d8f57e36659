// The small map of the first generation's match: the players, air drops, bounties and the event's boss. Gas and bombs
// have their own layers on it. Create it once the field is loaded, because it needs the map's size.
#pragma once

#include <map>

#include "app/layer/BaseLayer.h"

class Sprite;
struct ADD_AIRDROP_TIP;
struct ADD_ALERT_SIGNAL;
struct ADD_CHICKEN_AREA;
struct GC_REWARD;

namespace classic {

class Player;

class MiniMapLayer : public BaseLayer {
public:
    MiniMapLayer();
    ~MiniMapLayer() override;

protected:
    void onEnterTransitionFinish() override;
    void update(float dt) override;

private:
    struct Sign {
        std::shared_ptr<Sprite> sprite;
        bool isDead = false;
        bool isFlashing = false;
    };

    std::shared_ptr<Sprite> addSign(std::string_view picture);
    void addSigns();
    void listen();
    void updateWatched();
    void updateSign(const Player* player, Sign& sign);
    void place(Sprite& sign, Vec2 point, float radian) const;
    void receiveAlertSignal(const ADD_ALERT_SIGNAL& alert);
    void receivePartnerAttacked(int64_t userId);
    void receiveAirdropTip(const ADD_AIRDROP_TIP& box);
    void receiveReward(const GC_REWARD& bounty);
    void receiveChickenArea(const ADD_CHICKEN_AREA& area);
    void removeSign(int64_t userId);

    float _ratio = 0; // minimap points for each map point
    std::shared_ptr<Node> _map;
    std::map<int64_t, Sign> _signs;                 // by user id
    std::shared_ptr<Sprite> _watched;               // the player whom the camera follows in a solo match
    std::map<int, std::shared_ptr<Node>> _airdrops; // by item key
    std::shared_ptr<Node> _planes;
    std::shared_ptr<Node> _chickenArea;
    std::shared_ptr<Node> _signals; // may extend beyond the map
};

} // namespace classic
