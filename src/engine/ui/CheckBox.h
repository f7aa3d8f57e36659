// A box that a tap ticks and unticks.
#pragma once

#include "engine/ui/Control.h"

class CheckBox : public Control {
public:
    struct Params {
        std::string box;  // the picture that always shows
        std::string tick; // the picture over it while ticked
        bool selected = false;
        std::function<void(bool selected)> onChanged; // by the player only
    };

    static std::shared_ptr<CheckBox> create(Params params);

    explicit CheckBox(Params params);

    void setSelected(bool selected) { _tick->setVisible(selected); }
    bool isSelected() const { return _tick->isVisible(); }

protected:
    void touchUp(const Touch& touch, Release release) override;

private:
    std::shared_ptr<Node> _tick;
    std::function<void(bool)> _onChanged;
};
