// The icons of a dungeon brawler's buffs, over the head in rows of three that grow upwards: small ones over a monster,
// larger ones over a hero.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerBuff;
class BuffBarIcon;

class BuffBarElement : public BaseElement {
public:
    BuffBarElement() : BuffBarElement("BuffBarElement", {.height = 42, .space = 26}) {}

    void OnUpdate(float tick, float dt) override;
    void AddBuff(const std::shared_ptr<BrawlerBuff>& buff);
    void RemoveBuff(const BrawlerBuff& buff);

protected:
    struct Layout {
        float height;           // over the head, clear of the name
        float space;            // between the middles of two icons
        bool isCentred = false; // false: every row begins at the left
    };

    BuffBarElement(std::string_view key, const Layout& layout) : BaseElement(key), _layout(layout) {}

    void AddElementCompoent(component::Element& elementC) override;

private:
    void _LayOut();

    Layout _layout;
    std::shared_ptr<Node> _root;
    std::vector<std::shared_ptr<BuffBarIcon>> _icons;
};

class SkillBarElement : public BuffBarElement {
public:
    SkillBarElement() : BuffBarElement("SkillBarElement", {.height = 40, .space = 34, .isCentred = true}) {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};
