// Turns element data into elements in a slot. The tables of elements/ say which class a record makes; callers go
// through G_SlotUtility.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/esc/BaseElement.h"

struct ElementRow {
    static constexpr std::nullopt_t AnyKind = std::nullopt;

    G_ELEMENT_TYPES type;
    // The record's SubKind. A row for that very kind wins over one for any.
    std::optional<int> subKind;
    int zoder;
    // May give null, to refuse the record.
    std::shared_ptr<BaseElement> (*create)(const ElementData& data);
};

// For a row's `create`: MakeElement<T> constructs a T from nothing, MakeElement<T, R> from the record.
template <class T>
std::shared_ptr<BaseElement> MakeElement(const ElementData&) {
    return std::make_shared<T>();
}
template <class T, ElementRecord R>
std::shared_ptr<BaseElement> MakeElement(const ElementData& data) {
    return std::make_shared<T>(*data.As<R>());
}

namespace ElementFactory {

struct Made {
    std::shared_ptr<BaseElement> element; // null when the sub-kind has no class
    Ref<component::Element> elementC;     // null when the type makes no elements at all
};

Made CreateElement(const ElementData& data);
// False, and a log line, when there is no element or the slot doesn't declare its type.
bool AddElementToSlot(const std::shared_ptr<BaseElement>& element, component::Element& elementC,
                      component::Slot& slotC);
// Null when the record stacked onto an element, or made none.
component::Element* AddElementByData(const ElementData& data, component::Slot& slotC);
// A record that fails doesn't stop the others.
void AddElementArrayByData(const ElementArray& elementArray, component::Slot& slotC);

// Adds to the tables, in place of rows of the same type and sub-kind, until the modules are reset.
void AddRows(const std::vector<ElementRow>& rows);

// The tables.
std::vector<ElementRow> BrawlerRows();
std::vector<ElementRow> LauncherRows();
std::vector<ElementRow> BulletRows();

} // namespace ElementFactory
