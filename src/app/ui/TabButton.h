// The first generation's control buttons, and columns of them that act as tabs. On a tap a screen calls
// `cleanAllBtnChild` on the column and then `setSelectControlState` on the tapped button.
// Nothing that runs uses them: see `RadioGroup`.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/Weak.h"
#include "engine/ui/ControlButton.h"

class Label;
class Sprite;

// The frames of a tab's text; `disabled` shows while it is the chosen one.
struct TabFrames {
    std::string normal;
    std::string disabled;
};

class TabButton : public ControlButton {
public:
    using ControlButton::ControlButton;

    Weak<Sprite> textSp;
    Weak<Label> title;
    std::optional<TabFrames> selectedData;
    // A screen may set these: a highlight shown only on the chosen tab, and a label that turns white on it.
    Weak<Node> selectedBg;
    Weak<Node> label;
};

// Frame names may lack "#" and ".png". Without a size the button has the frame's.
std::shared_ptr<TabButton> creatBtn(std::string_view fileName, std::function<void()> callback = {}, Size size = {});
// For every state.
void setBtnFrame(ControlButton& btn, std::string_view frameName);
void setBtnTitle(TabButton& btn, std::string_view title);
// At these fractions of the button's size.
void setBtnNode(Node& btn, std::shared_ptr<Node> node, float x = 0.5f, float y = 0.5f);
// An empty name changes nothing.
void setControlBtnSprite(TabButton& btn, std::string_view spriteFrameName);
void setControlBtnByData(TabButton& btn, TabFrames data);

// A chosen tab can't be pressed.
void setSelectControlState(Control& btn, bool selected);
void cleanAllBtnChild(const Node& btnParent);
