#include "app/layer/weapon/vm/WeaponSkinListVM.h"

#include "app/events/WeaponEvents.h"
#include "app/manager/EventManager.h"
#include "game/tables/WeaponRows.h"

WeaponSkinListVM::WeaponSkinListVM(std::shared_ptr<WeaponRow> source) : _source(std::move(source)) {
    for (const WeaponSkinRow& skin : _source->skinList) _list.push(std::make_shared<WeaponSkinVM>(*_source, skin));
    _list.sort([](const Skin& a, const Skin& b) { return a->SortId() > b->SortId(); });
}

void WeaponSkinListVM::BuySkin(int skinId) {
    const Skin skin = GetSkin(skinId);
    if (!skin) return;
    skin->BuySkin();
    EventManager::dispatchEvent(EventKeys::BuySkinSucess{skinId});
}

void WeaponSkinListVM::UpdateLevel(int level) {
    for (const Skin& skin : _list) skin->UpdateLevel(level);
}

bool WeaponSkinListVM::IsOwnedWeapon() const { return _source->level > 0; }

WeaponSkinListVM::Skin WeaponSkinListVM::GetSkin(int id) const {
    const int index = _list.findIndex([id](const Skin& skin) { return skin->SkinId() == id; });
    return index ? _list.at(index) : nullptr;
}
