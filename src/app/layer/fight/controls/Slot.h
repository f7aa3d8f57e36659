// A round button of the first generation's match. It holds the knife, which is aimed by dragging, or a skill that a tap
// uses.
#pragma once

#include "app/layer/fight/controls/CancelZone.h"
#include "app/layer/fight/controls/SlotContent.h"
#include "engine/Node.h"

class JoystickCDTimer;
class Sprite;
class UILanguageLabel;

namespace classic {

class Player;

class Slot : public Node {
public:
    // `shape` is one of SlotShapeType.
    Slot(std::string_view shape, SlotLocation location);

    void setTouchType(SlotTouchType type) { _touchType = type; }
    void setCancel(CancelZone* zone) { _cancel = zone; }
    void setData(const SlotContent& content);
    void clearData();
    // A blocked slot takes no touch; blocking also drops the present one.
    void setBlocked(bool blocked);
    // Presses or releases the slot without a touch, as its key does.
    void Hold(bool held);
    // Drops the press, with the attack that it has prepared.
    void hideCancel();

    void showCD();
    // The skill can be used a second time within `time` seconds.
    void showSecondCD(float time);
    void refreshCD();
    void refreshNumber(int number);
    void setDisabled();
    void setEnabled();

private:
    bool onTouchBegan(const Touch& touch);
    void onTouchMoved(const Touch& touch);
    void onTouchEnded(const Touch& touch);
    void beginDrag(Player& player);
    void endDrag(Player& player, bool isCancelled);
    void aim(Vec2 local);
    void release();
    int weaponId() const { return _data->weapon ? _data->weapon->id : _data->id; }

    SlotLocation _location;
    SlotTouchType _touchType = SlotTouchType::click;
    std::optional<SlotContent> _data;
    Weak<CancelZone> _cancel;
    std::shared_ptr<Sprite> _bg;
    std::shared_ptr<Sprite> _prop;
    std::shared_ptr<Node> _stickBg;
    std::shared_ptr<Node> _stick;
    std::shared_ptr<JoystickCDTimer> _cdTimer;
    std::shared_ptr<UILanguageLabel> _numberLabel;
    std::shared_ptr<Node> _disabledSprite;
    Weak<Node> _secondCDNode;
    int _max = 0; // how many can be carried; 0 if they aren't counted

    // --- The touch that it holds.

    std::optional<Vec2> _startPosition; // in local coordinates
    bool _isKeyHeld = false;
    bool _isNoPower = false; // the attack isn't possible; a sound says so on release
    bool _isMoved = false;
    int _sceneState = 0;
    ActionId _stateHandler = ActionId::None;
    ActionId _zoom = ActionId::None;
    bool _isBlocked = false;
    bool _isDisabled = false;
};

} // namespace classic
