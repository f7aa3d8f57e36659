// A button of the first generation's match that holds a prop. A grenade is aimed by dragging; a tap uses a shield or a
// disguise, or sets off a remote mine that has been laid.
#pragma once

#include "app/model/player/PlayerGear.h"
#include "engine/Node.h"

class JoystickCDTimer;
class SlotCaption;
class Sprite;
class UIButton;
class UILanguageLabel;

namespace classic {

class CancelZone;

class JoystickButton : public Node {
public:
    explicit JoystickButton(Key key);

    // The switch, or its key, opens the list of props, and the key closes it again.
    void setBtnCallback(std::function<void()> callback, Key key);
    void setBtnVisible(bool visible);
    void setJoystickCencel(CancelZone* zone) { _cancel = zone; }
    // Null empties the button.
    void setProp(const GearItem* prop);
    void showCD(int id);
    // With a `useType` of 1 the button sets off a mine.
    void mineUser(int useType);
    bool isMine() const { return _isMine; }
    // A blocked button takes no touch; blocking also drops an aim.
    void setBlocked(bool blocked);
    // Presses or releases the button without a touch, as its key does.
    void Hold(bool held);
    void cancel();

private:
    bool activeTouch(const Touch& touch);
    void moveTouch(const Touch& touch);
    void deactiveTouch(const Touch& touch);
    void followPointer();
    float dragRadius() const;
    // `ratio` is a share of the prop's range; `location` may lie over the cancel zone.
    void drag(Vec2 direction, float ratio, Vec2 location);
    void hideDrag();
    void explain(int id);
    bool isTapKind() const;
    void onMineWarn();
    void showCDEffect();

    std::shared_ptr<Sprite> _prop;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<Node> _mineBtn;
    std::shared_ptr<JoystickCDTimer> _cdTimer;
    std::shared_ptr<UILanguageLabel> _numberLabel;
    std::shared_ptr<UIButton> _btn;
    std::shared_ptr<Node> _bg;
    std::shared_ptr<Node> _knob;
    std::shared_ptr<SlotCaption> _caption;
    Weak<Node> _effectWarn;
    Weak<CancelZone> _cancel;
    std::optional<GearItem> _propData;
    bool _isMine = false;
    bool _isBlocked = false;

    // --- The drag at hand.

    std::optional<Vec2> _beginPos; // in local coordinates
    bool _isKeyHeld = false;
    bool _isMinMove = false;
    bool _isAutoAim = false;
};

} // namespace classic
