// An activity box: it shakes while it can be claimed, and tells what it holds while it is touched. Placed by its
// center.
#pragma once

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Node.h"

class Sprite;

class TaskBoxNode : public Node {
public:
    enum STATE { NOT, OK, OVER };

    // Without a box the node is empty.
    explicit TaskBoxNode(const record::ActiveBox* box);

    int boxId() const { return _box.id; }
    void setState(int state);

private:
    void showPopup();
    void hidePopup();
    void claim();

    record::ActiveBox _box;
    std::string _picture; // the frame's name without its ending, which says whether the box is open
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<Sprite> _tip;
    std::shared_ptr<Node> _popup;
};
