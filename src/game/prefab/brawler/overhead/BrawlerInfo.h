// The names of players on the hub, and a plain version for battles. The local player's is green.
#pragma once

#include "game/esc/BaseElement.h"

class Label;

class InfoLabel : public BaseElement {
public:
    void SetName(std::string_view text);
    void SetSelf();
    void SetNormal();
    void SetBuddy();

protected:
    using BaseElement::BaseElement;

    void _AddName(std::string_view text, float y);

    std::shared_ptr<Label> _name;
};

// The name on the hub, with the player's title above it, and a gender mark for everybody but the local player.
class BrawlerInfo : public InfoLabel {
public:
    BrawlerInfo() : InfoLabel("BrawlerInfo") {}

    // Replaces the one shown; 0 is none.
    void ShowTitle(int id);

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _AddSex(int sex);
    void _UpdateHero(int heroId);

    Weak<Node> _title;
};

class BrawlerBattleInfo : public InfoLabel {
public:
    BrawlerBattleInfo() : InfoLabel("BrawlerBattleInfo") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
};
