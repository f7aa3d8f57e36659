// The screen on which the player aims the blink, and guns that fire on release. It stays for the whole battle.
#pragma once

#include "game/ui/ViewContext.h"

class BattleDragRangeSight;
class BattleGunRangeSight;
struct BattleStateChange;
struct GameBrawlerState;

class BattlDragRangeView : public ViewContext {
public:
    // How far a blink goes, on the map.
    static constexpr float FlashDistance = 400;

    static std::shared_ptr<BattlDragRangeView> Create();

    BattlDragRangeView();

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AddFlashPictures();
    void _AddFlashStick();
    void _OnUpdate(float dt) override;
    void _OnStateChange(const BattleStateChange& event);
    void _OnBrawlerState(const GameBrawlerState& event);
    void _Reset();

    Weak<Node> _flash;
    Weak<Node> _arrow;
    Weak<Node> _circle;
    Weak<BattleDragRangeSight> _stick;
    Weak<BattleGunRangeSight> _gunSight;
};
