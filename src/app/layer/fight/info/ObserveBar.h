// The name of the watched player, between the buttons to the previous and the next one. Keys Q and E press them.
#pragma once

#include "engine/Input.h"
#include "engine/Node.h"

class UILanguageLabel;

namespace classic {

class ObserveBar : public Node {
public:
    // `onSwitch` is called after the watched player has changed.
    explicit ObserveBar(std::function<void()> onSwitch = {});

    void setNickname(const std::string& nickname);
    // To be hidden if there is nobody to switch to; the name then stands alone.
    void showSwitches(bool visible);

private:
    void addSwitch(std::string_view picture, float x, Key key, void (*change)());

    std::function<void()> _onSwitch;
    std::shared_ptr<Node> _ground;
    std::shared_ptr<UILanguageLabel> _name;
};

} // namespace classic
