// One cell of the reward dialog: the item's icon on its quality's frame, with its name and the amount below.
#pragma once

#include "engine/Node.h"

class BitmapLabel;
class Label;
class Sprite;

struct RewardEntry {
    int itemType = 0; // an ItemType
    int id = 0;       // within its type; not read for currencies
    int count = 0;
    int multiple = 1; // the amount shown is count x multiple
};

class RewardItem : public Node {
public:
    static constexpr float Side = 112;

    static std::shared_ptr<RewardItem> Create();
    // Enhancement dust on its own, centered on the node's origin.
    static std::shared_ptr<Node> CreateOreIcon(int count);

    RewardItem();

    // May be called again with another entry.
    void SetData(const RewardEntry& entry);

private:
    std::shared_ptr<Sprite> _bg;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<Label> _nameLabel;
    std::shared_ptr<BitmapLabel> _label;
};
