// Finding, adding, removing and walking the elements of a slot. The elements that a walk calls may add and remove
// elements of the same slot, themselves included.
#pragma once

#include <optional>

#include "game/esc/BaseElement.h"

namespace G_SlotUtility {

// The first of the type, or with `id` the first whose record has that id. Null when there is none; a type that the
// slot doesn't declare is also logged.
component::Element* GetElementComponent(component::Slot& slotC, G_ELEMENT_TYPES type,
                                        std::optional<int64_t> id = std::nullopt);
// The same among the slot-mates of an element.
component::Element* GetElementCByElement(const component::Element& elementC, G_ELEMENT_TYPES type,
                                         std::optional<int64_t> id = std::nullopt);
// The element itself; null also when it is no T.
template <class T = BaseElement>
T* GetElement(component::Slot& slotC, G_ELEMENT_TYPES type, std::optional<int64_t> id = std::nullopt) {
    const component::Element* elementC = GetElementComponent(slotC, type, id);
    return elementC ? dynamic_cast<T*>(elementC->prefab) : nullptr;
}
// The entity that the element sits on.
Entity* GetSlotEntity(const component::Element& elementC);

// Null when the record stacked onto an element, or made none.
component::Element* AddElement(const ElementData& data, component::Slot& slotC);
void AddAllElementByData(const ElementArray& elementArray, component::Slot& slotC);

// Unlists and destroys. False, and a log line, when the element isn't listed.
bool RemoveElement(component::Element& elementC);
void RemoveElementArray(component::Slot& slotC, G_ELEMENT_TYPES type);
// Destroys every element; the slot takes none afterwards.
void DestorySlot(component::Slot& slotC);

void EachUpdate(component::Slot& slotC, float tick, float dt);
void EachPrefabState(component::Slot& slotC, AllStateIndex state, bool enable);
void EachStart(component::Slot& slotC);
// Both set the slot's `opacity` at once, for the elements that join later.
void SetOpacity(component::Slot& slotC, int opacity);
void RunFadeTo(component::Slot& slotC, float duration, int opacity);
void StopFadeTo(component::Slot& slotC);

} // namespace G_SlotUtility
