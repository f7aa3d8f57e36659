// The map of growth tasks: the account's levels along a road, four to a page, and under it what the selected level asks
// for and gives.
#pragma once

#include <map>

#include "app/layer/BaseLayer.h"

class LevelItemNode;
class ScrollView;
struct LevelPromotion;

class LevelTaskLayer : public BaseLayer {
public:
    LevelTaskLayer();

private:
    void buildMap();
    std::shared_ptr<Node> createPage(size_t page);
    void addClaimShortcut();
    void updateLevelData();
    void updateShortcut();
    void scrollToLevel(int level);
    void selectLevel(int level);
    void showLevel(const LevelPromotion& entry);

    std::shared_ptr<ScrollView> _map;
    std::map<int, std::shared_ptr<LevelItemNode>> _nodes;
    std::shared_ptr<Node> _bottom;
    std::shared_ptr<Node> _boxes;
    std::shared_ptr<Node> _shortcut;
    int _selected = 0;   // 0: none
    int _claimLevel = 0; // the level that the shortcut leads to
};
