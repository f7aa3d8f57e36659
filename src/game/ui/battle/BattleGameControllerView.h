// The controls of a battle: the sticks and buttons that the player needs in each phase. This view turns the readings of
// the sticks into the movement and attacks of the brawler that the player steers.
#pragma once

#include "game/ui/ViewContext.h"

class AttackJoystick;
class BattleGamePickupGun;
class MoveJoystick;
class UIBMLabel;
class UIButton;
struct BattleStateChange;
struct GameBrawlerState;
namespace controller {
struct Attack;
struct MoveStickUpdate;
} // namespace controller

class BattleGameControllerView : public ViewContext {
public:
    // A control's place as a share of the screen's width, and in points from the bottom.
    static constexpr Vec2 AttackPlace{0.887f, 136}, HelpPlace = AttackPlace, JumpPlace{0.835f, 205};
    static constexpr Vec2 ReloadPlace{0.955f, 430}, SaucepanPlace{0.94f, 310};
    static constexpr Vec2 BlinkPlace{0.752f, 82}, MedikitPlace{0.677f, 82};
    static constexpr Vec2 PickupPlace{0.812f, 450}, ChatPlace{0.955f, 530};
    // The screen point of such a place. On a narrow screen the controls on the right keep apart, so that none overlap.
    static Vec2 At(Vec2 place);

    BattleGameControllerView() : ViewContext("BattleGameControllerView") {}

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AddControls();
    void _AddHelp();
    void _AddChat();
    void _AddClickHint(Node& button);
    void _Listen();

    void OnFMessage_Enable(bool enable);
    void OnFMessage_MoveStickUpdate(const controller::MoveStickUpdate& message);
    void OnFMessage_Attack(const controller::Attack& message);
    void _OnStateChange(const BattleStateChange& event);
    void _OnBrawlerState(const GameBrawlerState& event);
    void _OnLanded();
    void _OnDying(bool dying);
    void _OnClickJump();
    void _OnClickHelp();
    static void _ReleaseAttack();

    Weak<MoveJoystick> _move;
    Weak<AttackJoystick> _attack;
    Weak<UIButton> _jump;
    Weak<Node> _pickup;    // shows and hides its content itself
    Weak<UIButton> _emote; // in a solo match only
    Weak<UIButton> _help;
    Weak<UIBMLabel> _helpLabel;
    Weak<Node> _clickHint;
};
