// The name over a player on the hub: green for the own brawler, with a gender mark for everybody else.
#pragma once

#include "game/esc/BaseElement.h"

class Label;

class BrawlerInfo : public BaseElement {
public:
    BrawlerInfo() : BaseElement("BrawlerInfo") {}

    void SetName(std::string_view text);

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _AddSex(int sex);
    void _UpdateHero(int heroId);

    std::shared_ptr<Label> _name;
};
