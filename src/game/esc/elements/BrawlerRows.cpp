// The classes of what a brawler wears: skins, bars, names, bubbles.
#include "game/esc/ElementFactory.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/body/BrawlerTriggerBody.h"

std::vector<ElementRow> ElementFactory::BrawlerRows() {
    using Type = G_ELEMENT_TYPES;
    return {
        {Type::TriggerBody, ElementRow::AnyKind, 0, MakeElement<BrawlerTriggerBody>},
    };
}
