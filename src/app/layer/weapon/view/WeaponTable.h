// The grid of all weapons, three side by side; it follows the list. Placed by its lower-left corner.
#pragma once

#include <memory>

#include "varogame/BindTableView.h"

class WeaponCell;
class WeaponCellListVM;
class WeaponCellVM;

class WeaponTable : public Node {
public:
    static constexpr float Height = 648;
    static constexpr float RowWidth = 1101;

    static std::shared_ptr<WeaponTable> Create(float width) { return std::make_shared<WeaponTable>(width); }

    explicit WeaponTable(float width);

    void SetVM(const WeaponCellListVM& vm);

private:
    std::shared_ptr<BindTableView<std::shared_ptr<WeaponCellVM>, WeaponCell>> _table;
};
