#include "game/esc/BasePrefab.h"

BasePrefab::BasePrefab(std::string_view key) : _key(key), _entity(&EntityManager::CreateEntity()) {
    _entity->SetPrefab(this);
}

BasePrefab::~BasePrefab() { EntityManager::Abandon(*_entity); }

void BasePrefab::Destroy() {
    if (parent()) {
        removeFromParent();
        return;
    }
    // Never placed: its elements and their bodies still have to go.
    removeAllChildren();
    End();
}

void BasePrefab::End() {
    if (std::exchange(_ended, true)) return;
    _OnExit();
    EntityManager::Remove(*_entity);
}
