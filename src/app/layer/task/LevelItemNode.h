// A level on the map of growth tasks. Placed by its center.
#pragma once

#include "varogame/UIButton.h"

class Sprite;
struct LevelPromotion;

class LevelItemNode : public UIButton {
public:
    enum STATE { NOT_REACHED = 1, IN_PROGRESS, CLAIMABLE, OVER };
    static STATE stateOf(const LevelPromotion& entry);

    // `callback` is called on a tap, unless the level hasn't been reached.
    LevelItemNode(const LevelPromotion& entry, std::function<void(LevelItemNode&)> callback);

    int level() const { return _level; }
    STATE getState() const { return _state; }
    void setState(STATE state);
    // The look of the selected level, or the normal one.
    void setTouchState(bool isSelected);

protected:
    bool showsSecondFace() const override { return _isSelected || isPressed(); }

private:
    const int _level;
    STATE _state = OVER;
    bool _isSelected = false;
    std::shared_ptr<Sprite> _marker;
};
