// The season pass: what each level gives, and how far the player has come.
//
//     const auto season = std::make_shared<SeasonMainLayer>();
//     season->setContentOffsetByLevel(UserInfo::getSeasonLevel());
//     G_ViewManager::Push(season);
#pragma once

#include "game/ui/main/StackView.h"

class ScrollView;

class SeasonMainLayer : public StackView {
public:
    SeasonMainLayer();

    // Scrolls to that level, or does so as soon as the list has arrived.
    void setContentOffsetByLevel(int level);

private:
    void build();
    void addHead(const Rect& body);
    void addLevels(const Rect& body);

    int _level;
    std::shared_ptr<Node> _content;
    std::shared_ptr<ScrollView> _levels;
    std::vector<std::shared_ptr<Node>> _columns;
};
