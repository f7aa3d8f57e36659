// A card with one of four hints for a dungeon, and arrows that point at what the hint is about.
#pragma once

#include "engine/Node.h"

class GuideGameTipNode : public Node {
public:
    enum Type { NextFloor = 1, AfterSkill, Growth, Shoot };

    static std::shared_ptr<GuideGameTipNode> Create(int type);

    explicit GuideGameTipNode(int type);

private:
    void Addbg();
    void AddIcon();
    void TipText();
    void Addarrow();

    int _type;
};
