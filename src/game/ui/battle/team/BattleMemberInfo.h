// The round head of a team member: a ring of health, and, while the member is down, one of stamina with a call for
// help.
#pragma once

#include "engine/Node.h"
#include "game/battle/BattleTeamModule.h"
#include "game/esc/Ref.h"

class BattleBrawlerPrefab;
class ProgressRing;
class Sprite;
class UIBMLabel;
struct BattleHp;
namespace component {
struct StateSender;
}

class BattleMemberInfo : public Node {
public:
    static std::shared_ptr<BattleMemberInfo> Create(const BattleTeamModule::Member& member) {
        return std::make_shared<BattleMemberInfo>(member);
    }

    explicit BattleMemberInfo(const BattleTeamModule::Member& member);

    // Follows this brawler instead of the one before. Null changes nothing.
    void BindData(const BattleBrawlerPrefab* brawler);
    // Shows full health when the players board the plane, except for a player who has left.
    void Reset();
    // Each of these also tells the player, once.
    void OnLeave();
    void ShowLink(bool isOnline);

private:
    void _AddPieces(const BattleTeamModule::Member& member);
    void _OnHp(int hp, int max);
    void _OnStamina(int stamina);
    void _CheckDead();
    void _StartHelp();
    void _StopHelp();

    int64_t _userId;
    std::string _nickname;
    bool _isLeave = false;
    Ref<component::StateSender> _stateC;
    Ref<BattleHp> _battleHpC;
    Connections _links; // to the brawler's values
    std::shared_ptr<ProgressRing> _health;
    std::shared_ptr<ProgressRing> _stamina;
    std::shared_ptr<Sprite> _hero;
    std::shared_ptr<Node> _dead;
    std::shared_ptr<Node> _help;
    std::shared_ptr<Node> _offline;
    std::shared_ptr<Node> _levelRoot;
    std::shared_ptr<UIBMLabel> _level;
};
