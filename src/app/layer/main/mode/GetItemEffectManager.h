// Creates the card that presents a single new item, for screens that don't show a whole list.
//
//     if (const auto card = GetItemEffectManager::createGetLayer({.type = OpenBoxDefined::ConverItemType(itemType),
//                                                                 .id = id, .count = count}))
//         scene.addChild(card, Director::center());
#pragma once

#include <memory>

#include "app/layer/box/OpenBoxDefined.h"

class BaseOpenBox;

namespace GetItemEffectManager {

struct Data {
    OpenBoxDefined::ItemTypes type = OpenBoxDefined::ItemTypes::None;
    int id = 0;
    int count = 0;
    int itemForId = 0; // the weapon that receives energy
};

// Null for a kind that these screens don't sell.
std::shared_ptr<BaseOpenBox> createGetLayer(const Data& data);

} // namespace GetItemEffectManager
