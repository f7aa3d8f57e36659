// The icons of a player's buffs, each with a description while it is pressed or pointed at: first the hero's abilities,
// then the gun's, then the rest. Used both in the player's own match and while watching another.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Node.h"

class RichLabel;
struct ADD_BUFF_ICON;

namespace classic {

class BuffStrip : public Node {
public:
    BuffStrip();

    // Replaces a buff with the same `buffId`.
    void add(const ADD_BUFF_ICON& buff);
    void remove(int buffId);
    void clear();
    void hideDescription() { _buffDesc->setVisible(false); }

private:
    struct Icon {
        std::shared_ptr<Node> button;
        int buffId = 0;
        bool isRole = false;
        std::string description;
    };

    std::shared_ptr<Node> addIcon(const ADD_BUFF_ICON& buff, const std::string& frame);
    void updateBuffIconPosition();
    void showDescription(const std::string& text);
    void forgetDescription();
    void followPointer();

    std::vector<Icon> _buffIcons;
    std::optional<int> _pointedAt; // the `buffId`
    std::shared_ptr<Node> _buffDesc;
    std::shared_ptr<RichLabel> _buffText;
};

} // namespace classic
