#include "game/esc/BaseElement.h"

#include "engine/Actions.h"

BaseElement::~BaseElement() {
    Unlist();
    if (_elementC) _elementC->prefab = nullptr;
}

void BaseElement::Attach(component::Element& elementC) {
    _stack = 1;
    _elementC = &elementC;
    _owner = &elementC.slot->root->Entity();
    elementC.prefab = this;
    EntityManager::AddComponent(Entity(), elementC);
    AddElementCompoent(elementC);
}

void BaseElement::RunFadeTo(float duration, int opacity) { runAction(Actions::fadeTo(duration, opacity)); }

void BaseElement::End() {
    Unlist();
    BasePrefab::End();
}

void BaseElement::Unlist() {
    if (_elementC) _elementC->slot->Unlist(*_elementC);
}
