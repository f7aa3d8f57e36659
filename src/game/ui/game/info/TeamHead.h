// A player's portrait, name and hit points; for one who is down, the endurance that is left. It also tells, and says
// once, that the player is offline or has left.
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
    // The other player stands in the door and can't go on alone.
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
