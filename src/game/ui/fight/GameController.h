// The controls of a dungeon run: both sticks, the skill button and, in a team, the rescue button. The game view adds it
// at the screen's bottom-left corner, below whatever else takes touches; the local player may have no brawler yet.
#pragma once

#include "engine/Node.h"

class AttackJoystick;
class MoveJoystick;
class SkillButton;
class TherapyButton;
struct GameBrawlerState;
namespace controller {
struct Attack;
struct Enable;
} // namespace controller

class GameController : public Node {
public:
    static std::shared_ptr<GameController> Create();

    GameController();

private:
    void OnFMessage_Enable(const controller::Enable& message);
    void OnFMessage_Attack(const controller::Attack& message);
    void _OnRefresh();
    void _OnBrawlerState(const GameBrawlerState& event);
    void _OnDying(bool dying);
    void _OnDead(bool dead);
    void _OnShowHand(bool shown);
    void showSticks();
    void hideSticks();

    std::shared_ptr<MoveJoystick> _move;
    std::shared_ptr<AttackJoystick> _attack;
    std::shared_ptr<SkillButton> _skill;
    std::shared_ptr<TherapyButton> _therapy; // null for a player who is alone
};
