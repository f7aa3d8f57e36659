// The camp's showcase: the selected entry, large and moving.
#pragma once

#include "engine/Node.h"

struct BattleCaItemData;

class GoodsDisplayNode : public Node {
public:
    static std::shared_ptr<GoodsDisplayNode> Create() { return std::make_shared<GoodsDisplayNode>(); }

    // Null shows nothing. An item that is shown already goes on undisturbed.
    void UpdateSping(const BattleCaItemData* item);

    void AddHeroSpine(int id);
    void AddSkydiving(int id);
    void AddGoods(int id);
    void AddFlag(int id);
    void AddWeaponsPiece(int id);

private:
    void clear();
    void addPicture(std::shared_ptr<Node> picture, float scale);

    int _shownId = 0;
};
