// Buttons of which one is chosen at a time, and the group that lines them up. Indexes count from 1.
#pragma once

#include "engine/ui/Arrange.h"
#include "varogame/UIButton.h"

class UIRadioBoxButtonGroup;

// The second face of `initMuchNode` shows while the button is the chosen one.
class UIRadioBoxButton : public UIButton {
public:
    static std::shared_ptr<UIRadioBoxButton> create(Size size = {});

    explicit UIRadioBoxButton(Size size = {});

    // 0 outside a group.
    int getIndex() const { return _index; }
    bool isHighlighted() const { return _highlighted; }
    // The group does this for its buttons.
    void setHighlighted(bool highlighted);

protected:
    // Called when the button has become, or has stopped being, the chosen one. An override calls these too.
    virtual void _pushedAction() { showFace(); }
    virtual void _releaseAction() { showFace(); }

    void tapped() override;
    bool showsSecondFace() const override { return _highlighted; }

private:
    friend class UIRadioBoxButtonGroup;

    Weak<UIRadioBoxButtonGroup> _group;
    int _index = 0;
    bool _highlighted = false;
};

// As large as its buttons together, and placed by its center. At first none is chosen.
class UIRadioBoxButtonGroup : public Node {
public:
    using Handler = std::function<void(int index)>;

    static std::shared_ptr<UIRadioBoxButtonGroup> create();

    UIRadioBoxButtonGroup();

    // From the left, or from the top, with `space` between the buttons.
    void setLayoutParams(Direction direction, float space = 0);
    void addRadioBoxButton(std::shared_ptr<UIRadioBoxButton> button);
    const std::vector<std::shared_ptr<UIRadioBoxButton>>& getRadioButtons() const { return _buttons; }

    // Doesn't call the handler. An index without a button leaves none chosen.
    void setHighlightedByIndex(int index);
    int getHighlightedIndex() const;
    // Hears every tap on a button, after the highlight has moved there.
    void registerControlEventHandler(Handler handler) { _onChosen = std::move(handler); }

private:
    friend class UIRadioBoxButton;

    void arrange();

    Direction _direction = Direction::Horizontal;
    float _space = 0;
    std::vector<std::shared_ptr<UIRadioBoxButton>> _buttons;
    Handler _onChosen;
};
