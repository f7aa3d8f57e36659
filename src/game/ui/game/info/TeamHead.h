// A player's portrait, name and hit points, and the endurance left to a player who is down. It also shows that the
// player is offline or has left, and announces it once.
#pragma once

#include "engine/Node.h"

class BrawlerData;
class ProgressBar;
class Sprite;
class UILanguageLabel;

class TeamHead : public Node {
public:
    explicit TeamHead(BrawlerData& player);

    void OnLeave();
    // The local player stands in the door and waits for this partner.
    void OnAwaited();

private:
    void _FollowLink(BrawlerData& player);

    Connections _links; // to the player's values
    std::string _player;
    std::shared_ptr<Sprite> _portrait;
    std::shared_ptr<ProgressBar> _health;
    std::shared_ptr<ProgressBar> _endurance;
    std::shared_ptr<UILanguageLabel> _away;
    bool _isOffline = false;
    bool _hasLeft = false;
};
