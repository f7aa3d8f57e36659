// Every dungeon brawler has this element. It counts the buffs down, and adds the effect element of each buff that is
// pushed.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerBuff;
class BrawlerData;

class BuffRootElement : public BaseElement {
public:
    BuffRootElement() : BaseElement("BuffRootElement") {}

    void OnUpdate(float tick, float dt) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnPush(const std::shared_ptr<BrawlerBuff>& buff);

    std::shared_ptr<BrawlerData> _brawlerData;
};
