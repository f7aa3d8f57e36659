// Shows what a purchase, a box or a wheel has brought.
//
//     Popup::Enqueue(ShowGetCommodity::Create({{.id = row.itemId, .itemType = row.itemType, .count = row.count}}));
#pragma once

#include "game/ui/dialog/Dialog.h"

struct Commodity {
    int id = 0;
    int itemType = 0; // an ItemType
    int count = 0;
    int exchange = 0; // gems given in the place of an item that the player owns
};

class ShowGetCommodity : public Dialog {
public:
    static std::shared_ptr<ShowGetCommodity> Create(const std::vector<Commodity>& items) {
        return std::make_shared<ShowGetCommodity>(items);
    }
    explicit ShowGetCommodity(const std::vector<Commodity>& items);

private:
    void _OnClickSpace() override { OnClose(); }
};
