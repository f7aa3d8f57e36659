#include "app/layer/weapon/vm/WeaponCellListVM.h"

namespace {
constexpr int FryingPan = 10001;
}

WeaponCellListVM::WeaponCellListVM(const std::map<int, std::shared_ptr<WeaponRow>>& source) : WeaponCellListVM() {
    for (const auto& [id, weapon] : source) {
        if (id != FryingPan) _list.push(std::make_shared<WeaponCellVM>(weapon));
    }
    Sort();
}

void WeaponCellListVM::SetWeaponPower(int id, int power) {
    if (const Cell cell = GetWeapon(id)) cell->SetWeaponPower(power);
}

void WeaponCellListVM::UpdateCupsInfo(int id) {
    if (const Cell cell = GetWeapon(id)) cell->UpdateCupsInfo();
}

void WeaponCellListVM::Upgrade(int id, int level) {
    if (const Cell cell = GetWeapon(id)) cell->Upgrade(level);
}

void WeaponCellListVM::UseSkin(int weapon, int skin) {
    if (const Cell cell = GetWeapon(weapon)) cell->UseSkin(skin);
}

void WeaponCellListVM::Sort() {
    _list.sort([](const Cell& a, const Cell& b) { return a->SortId() > b->SortId(); });
    for (int i = 1; i <= _list.length(); ++i) {
        _list.at(i)->SetLast(_list.has(i - 1) ? _list.at(i - 1) : nullptr);
        _list.at(i)->SetNext(_list.has(i + 1) ? _list.at(i + 1) : nullptr);
    }
}

WeaponCellListVM::Cell WeaponCellListVM::GetWeapon(int id) const {
    const int index = _list.findIndex([id](const Cell& cell) { return cell->Id() == id; });
    return index ? _list.at(index) : nullptr;
}

int WeaponCellListVM::UpgradeWeaponCount() const {
    return std::ranges::count_if(_list, [](const Cell& cell) {
        const WeaponCellInfo& info = cell->Info();
        return info.level > 0 && !info.isMax && info.nowPower >= info.upgradePower;
    });
}

int WeaponCellListVM::NewWeaponCount() const {
    return std::ranges::count_if(_list, [](const Cell& cell) { return cell->IsNew(); });
}

int WeaponCellListVM::OwnedCount() const {
    return std::ranges::count_if(_list, [](const Cell& cell) { return cell->Info().level > 0; });
}
