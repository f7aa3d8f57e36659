// The name of who is watched, between the buttons to the one before and the next. Keys Q and E press them.
#pragma once

#include "engine/Input.h"
#include "engine/Node.h"

class UILanguageLabel;

namespace classic {

class ObserveBar : public Node {
public:
    // `onSwitch` follows the change of the watched player.
    explicit ObserveBar(std::function<void()> onSwitch = {});

    void setNickname(const std::string& nickname);
    // Without anybody to switch to, the name stands alone.
    void showSwitches(bool visible);

private:
    void addSwitch(std::string_view picture, float x, Key key, void (*change)());

    std::function<void()> _onSwitch;
    std::shared_ptr<Node> _ground;
    std::shared_ptr<UILanguageLabel> _name;
};

} // namespace classic
