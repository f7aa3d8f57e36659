// The profile's boards of what a player owns: a count, and a row of pictures to scroll sideways.
#pragma once

#include "varogame/BindTableView.h"
#include "varogame/LocalText.h"

class Label;
class Sprite;

struct OwnedItem {
    int itemId = 0;
    int level = 0;
};

class OwnedBoard : public Node {
public:
    static constexpr Size ViewSize{610, 110};
    static constexpr Size BoardSize{640, 178};

protected:
    OwnedBoard(const LocalText& title, std::vector<OwnedItem> list);

    std::shared_ptr<Node> addTable(Size cellSize, BindTableView<OwnedItem>::Create create,
                                   BindTableView<OwnedItem>::Refresh refresh);

private:
    BindArray<OwnedItem> _items;
};

// `itemId` names the picture: it is the id of the gun or of its skin.
class OwnGunsTableViewBoard : public OwnedBoard {
public:
    explicit OwnGunsTableViewBoard(std::vector<OwnedItem> list);
};

// `itemId` is the hero's number, from 1.
class OwnSkinsTableViewBoard : public OwnedBoard {
public:
    explicit OwnSkinsTableViewBoard(std::vector<OwnedItem> list);
};
