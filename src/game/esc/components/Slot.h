// The two components that link an owner and its elements. G_SlotUtility has the operations on them.
#pragma once

#include <initializer_list>
#include <vector>

#include "game/esc/Component.h"
#include "game/esc/ElementData.h"

class BaseElement;
class BasePrefab;

namespace component {

struct Element;

// On the owner: a brawler, a bullet or a map item.
struct Slot : ComponentOf<G_COMPONENT_TYPES::SLOT> {
    explicit Slot(BasePrefab* root = nullptr, const std::vector<G_ELEMENT_TYPES>& types = {}) : root(root) {
        Declare(types);
    }

    // A slot takes elements of the declared types only.
    void Declare(const std::vector<G_ELEMENT_TYPES>& types);
    bool Declares(G_ELEMENT_TYPES type) const;
    void ForgetTypes() { _declared = 0; }

    // Calls `visit(Element&)` for each element in the order they were added. `visit` may add and remove elements: a
    // removed one is skipped, a new one isn't visited.
    template <class Visit>
    void Each(Visit visit) {
        const Ref<Slot> held = this;
        ++_walks;
        for (size_t i = 0, end = _listed.size(); i < end; ++i) {
            if (_listed[i]) visit(*_listed[i]);
        }
        if (--_walks == 0 && _hasHoles) CloseHoles();
    }
    template <class Visit>
    void Each(G_ELEMENT_TYPES type, Visit visit) {
        Each([&](auto& elementC) {
            if (elementC.type == type) visit(elementC);
        });
    }

    // For the element factory and the slot helpers.
    void List(Element& elementC) { _listed.push_back(&elementC); }
    bool Unlist(const Element& elementC);

    BasePrefab* root; // the owner, under which the elements hang; null once the slot is destroyed
    int opacity = 255;

protected:
    void OnOrphaned() override { root = nullptr; }

private:
    void CloseHoles();

    uint64_t _declared = 0;        // a bit for each type
    std::vector<Element*> _listed; // an element unlists itself when it ends
    int _walks = 0;
    bool _hasHoles = false;
};

// On the element's own entity, not on the owner's.
struct Element : ComponentOf<G_COMPONENT_TYPES::ELEMENT> {
    explicit Element(G_ELEMENT_TYPES type = G_ELEMENT_TYPES::None) : type(type) {}

    G_ELEMENT_TYPES type; // under which the slot lists it
    int id = 0;           // a running number over all slots
    Ref<Slot> slot;
    BaseElement* prefab = nullptr; // never null while listed
    int zoder = 0;
    bool sleeping = false;    // true: gets no OnUpdate
    bool stateUpdate = false; // true: gets OnUpdateState
    ElementData data;
};

} // namespace component
