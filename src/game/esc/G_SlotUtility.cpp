#include "game/esc/G_SlotUtility.h"

#include "engine/Log.h"
#include "game/esc/ElementFactory.h"

using component::Element;
using component::Slot;

namespace G_SlotUtility {

Element* GetElementComponent(Slot& slotC, G_ELEMENT_TYPES type, std::optional<int64_t> id) {
    if (!slotC.Declares(type)) {
        logInfo("[SlotUtility] GetElementComponent() fail! ({} not defined element type: {})",
                slotC.root ? slotC.root->Key() : "nil", static_cast<int>(type));
        return nullptr;
    }
    Element* found = nullptr;
    slotC.Each(type, [&](Element& elementC) {
        if (!found && (!id || elementC.data.Id() == id)) found = &elementC;
    });
    return found;
}

Element* GetElementCByElement(const Element& elementC, G_ELEMENT_TYPES type, std::optional<int64_t> id) {
    return elementC.slot ? GetElementComponent(*elementC.slot, type, id) : nullptr;
}

Entity* GetSlotEntity(const Element& elementC) { return elementC.slot ? elementC.slot->Entity() : nullptr; }

Element* AddElement(const ElementData& data, Slot& slotC) { return ElementFactory::AddElementByData(data, slotC); }

void AddAllElementByData(const ElementArray& elementArray, Slot& slotC) {
    ElementFactory::AddElementArrayByData(elementArray, slotC);
}

bool RemoveElement(Element& elementC) {
    if (!elementC.slot || !elementC.slot->Unlist(elementC)) {
        logInfo("G_SlotUtility.RemoveElement(elementC) error! (not find Id: )");
        return false;
    }
    elementC.prefab->Destroy();
    return true;
}

void RemoveElementArray(Slot& slotC, G_ELEMENT_TYPES type) { slotC.Each(type, RemoveElement); }

void DestorySlot(Slot& slotC) {
    slotC.root = nullptr;
    slotC.Each(RemoveElement);
    slotC.ForgetTypes();
}

void EachUpdate(Slot& slotC, float tick, float dt) {
    slotC.Each([=](Element& elementC) {
        if (!elementC.sleeping) elementC.prefab->OnUpdate(tick, dt);
    });
}

void EachPrefabState(Slot& slotC, AllStateIndex state, bool enable) {
    slotC.Each([=](Element& elementC) {
        if (elementC.stateUpdate) elementC.prefab->OnUpdateState(state, enable);
    });
}

void EachStart(Slot& slotC) {
    slotC.Each([](Element& elementC) { elementC.prefab->Start(); });
}

void SetOpacity(Slot& slotC, int opacity) {
    slotC.opacity = opacity;
    slotC.Each([=](Element& elementC) { elementC.prefab->SetOpacity(opacity); });
}

void RunFadeTo(Slot& slotC, float duration, int opacity) {
    slotC.opacity = opacity;
    slotC.Each([=](Element& elementC) { elementC.prefab->RunFadeTo(duration, opacity); });
}

void StopFadeTo(Slot& slotC) {
    slotC.Each([](Element& elementC) { elementC.prefab->StopFadeTo(); });
}

} // namespace G_SlotUtility
