// A member of the team on the lobby's stage: the hero with the weapon in hand, the weapon's rank above it, and the name
// and the state (ready, offline, in a game) below it. Positioned by the feet.
#pragma once

#include "engine/Node.h"

class RankProgressBar;
class Skeleton;
class Sprite;
class UIButton;
class UILanguageLabel;
class WeaponLevel;
struct TeamMember;

class TeamMemberNode : public Node {
public:
    // Empty until the first update. `onTap` is called for a tap on the hero of a player in a team.
    explicit TeamMemberNode(std::function<void(int64_t userId, bool isCaptain)> onTap);

    // `isSingle`: the player is alone, so nothing of a team shows.
    void updateMemberNode(const TeamMember& data, bool isSingle);

private:
    void _ShowWeapon(const TeamMember& data, bool isOwn);
    void _ShowHero(int skin);
    void _ShowState(const TeamMember& data, bool isSingle);

    int64_t _userId = 0;
    bool _isCaptain = false;
    int _skinId = -1;
    std::shared_ptr<Skeleton> _roleSpine;
    std::shared_ptr<RankProgressBar> _cupsBar;
    std::shared_ptr<WeaponLevel> _level;
    std::shared_ptr<Sprite> _captainSignal;
    std::shared_ptr<UIButton> _roleBtn;
    std::shared_ptr<UILanguageLabel> _nameLabel;
    std::shared_ptr<Sprite> _stateNode;
    std::shared_ptr<UILanguageLabel> _stateLabel;
};
