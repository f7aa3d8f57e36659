// The buttons round the battle's attack stick: reload, pan, blink, bandage and props. They appear and disappear by
// themselves with the phases of the battle; the control layer only holds them.
#pragma once

#include "engine/Node.h"

class BattlePropMenu;
class BlinkingButton;
class LoadBulletButton;
class MedikitButton;
class SaucepanButton;
struct BattlePickupItem;
struct BattleStateChange;
struct GameBrawlerState;

class BattleActionButtons : public Node {
public:
    static std::shared_ptr<BattleActionButtons> Create();

    BattleActionButtons();

private:
    void _Listen();
    void _OnStateChange(const BattleStateChange& event);
    void _CheckLanded();
    void _OnLanded();
    void _OnBrawlerState(const GameBrawlerState& event);
    void _OnPickupItem(const BattlePickupItem& event);
    void _Show();
    void _Hide();
    void _ShowPan();

    std::shared_ptr<LoadBulletButton> _reload;
    std::shared_ptr<SaucepanButton> _pan;
    std::shared_ptr<BlinkingButton> _blink;
    std::shared_ptr<MedikitButton> _medikit;
    std::shared_ptr<BattlePropMenu> _props;
};
