// One slot of the props menu: its prop's picture, count and cool-down, the stick that uses it, and a button that
// changes to the next kind.
#pragma once

#include "engine/Node.h"
#include "game/battle/items/BattlePropsModule.h"

class BattlePropsCD;
class BattlePropsSight;
class SlotCaption;
class Sprite;
class UIBMLabel;

class BattlePropsButton : public Node {
public:
    using ChangeHandler = std::function<void(const BattlePropsModule::Prop& prop)>;

    static std::shared_ptr<BattlePropsButton> Create(Key key, Key changeKey);

    explicit BattlePropsButton(Key key, Key changeKey);

    // Null empties it.
    void SetData(const BattlePropsModule::Prop& prop);
    void Enable();
    void Disable();
    void SetCancelPos(float x, float y);
    void EnableChange();
    void DisableChange();
    void RegisterChangeEventHandler(ChangeHandler handler) { _onChange = std::move(handler); }

private:
    void _UpdateStick();
    void _ShowChange();

    BattlePropsModule::Prop _prop;
    bool _enabled = true;
    bool _canChange = false;
    ChangeHandler _onChange;
    Connection _countWatch;
    std::shared_ptr<Node> _content;
    std::shared_ptr<SlotCaption> _caption;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<UIBMLabel> _count;
    std::shared_ptr<UIBMLabel> _capacity;
    std::shared_ptr<BattlePropsCD> _cd;
    std::shared_ptr<Node> _change;
    std::shared_ptr<BattlePropsSight> _sight;
};
