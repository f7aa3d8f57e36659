// Lists the properties of the hero and all worn pieces together, over the panel of the worn pieces.
#pragma once

#include "game/ui/equipment/PropertyRows.h"

class EquipmentAllProps : public Node {
public:
    static std::shared_ptr<EquipmentAllProps> Create(const std::vector<std::shared_ptr<EquipData>>& wearArray,
                                                     const EquipDefined::PropertyList& heroProps,
                                                     const EquipDefined::PropertyList& titleProps = {}) {
        return std::make_shared<EquipmentAllProps>(EquipDefined::AllProps(wearArray, heroProps, titleProps));
    }

    explicit EquipmentAllProps(const EquipDefined::Totals& totals);

private:
    // `y` is the title's height in the panel. The entries stand below it in two columns.
    void _AddSection(int type, const EquipDefined::PropertyList& props, float y);
};
