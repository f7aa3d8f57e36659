// One of the dungeon wheel's three gift boxes: it shows its reward, glows once the day's draws have opened it, and is
// claimed by a tap.
#pragma once

#include "app/layer/luckdraw/data/LuckBoxData.h"
#include "engine/Node.h"

class Sprite;
class UIButton;

class LuckDrawBox : public Node {
public:
    // `index` counts from 1. `data` must outlive the box.
    LuckDrawBox(int index, const LuckBoxData& data);

    // Shows what the box holds and when it opens, on a panel above it.
    std::shared_ptr<Node> showDesc();

private:
    enum class State { Locked = 1, Claimable, Opened };

    void updateState();
    void changeState(State state);
    void claim() const;

    int _index;
    const LuckBoxData& _data;
    State _state = State::Locked;
    std::shared_ptr<Node> _glow, _sparkle;
    std::shared_ptr<UIButton> _icon;
    std::shared_ptr<Sprite> _claimed;
};
