// The right half of the equipment page: the pieces that the present tab is about, and how full the bag is.
#pragma once

#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/BindTableView.h"

class EquipmentIcon;
class UILanguageLabel;

class EquipmentTable : public Node {
public:
    static constexpr Size PanelSize{594, 591};

    static std::shared_ptr<EquipmentTable> Create() { return std::make_shared<EquipmentTable>(); }

    EquipmentTable();

    // Also rebuilds the module's list for that mode.
    void SetMode(EquipDefined::ViewMode mode);
    void Reload();

private:
    void _AddCapacity();
    void _UpdateCapacity();
    void _ShowIfEmpty(const EquipModule::Equips& list);
    void _OnClickPlus();

    EquipDefined::ViewMode _viewMode = EquipDefined::ViewMode::Free;
    std::shared_ptr<BindTableView<EquipModule::Equip, EquipmentIcon>> _tableView;
    std::shared_ptr<Node> _capacity;
    std::shared_ptr<UILanguageLabel> _count;
    std::shared_ptr<UILanguageLabel> _empty;
    Connection _listChanges;
};
