#include "game/prefab/buff/BuffRootElement.h"

#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuffArray.h"
#include "game/prefab/brawler/data/BrawlerData.h"

void BuffRootElement::AddElementCompoent(component::Element& /*elementC*/) {
    _brawlerData = Owner().Get<component::Brawler>()->data;
    keep(_brawlerData->BuffArray().Array().bind([this](const BrawlerBuffArray::Buffs::Change& change) {
        if (change.getType() == ContainerChangeType::Push) _OnPush(change.getNewValue());
    }));
}

void BuffRootElement::OnUpdate(float tick, float /*dt*/) { _brawlerData->BuffArray().OnUpdate(tick); }

// An effect ends itself, through a finish callback on its buff.
void BuffRootElement::_OnPush(const std::shared_ptr<BrawlerBuff>& buff) {
    if (buff->BuffId() <= element::BuffEffect::Root || !buff->Effect()) return;
    const bool stacks = buff->StackType() == BrawlerDefined::BuffStackTypes::Stack;
    G_SlotUtility::AddElement(
        element::BuffEffect{
            .id = buff->BuffId(), .buff = buff, .stack = stacks ? G_ELEMENT_STACKS::STACK : G_ELEMENT_STACKS::NONE},
        *ElementC().slot);
}
