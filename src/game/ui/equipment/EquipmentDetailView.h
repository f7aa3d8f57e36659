// Shows a piece's details over the equipment page, beside those of the piece that it would replace.
#pragma once

#include "game/ui/ViewContext.h"

class EquipData;
class EquipmentDetail;

struct EquipmentDetailArgs {
    std::shared_ptr<EquipData> data;
    Vec2 from; // the screen point that the panel flies out of
    bool isOperable = true;
    bool isCompare = false;
};

class EquipmentDetailView : public ViewContext {
public:
    EquipmentDetailView() : ViewContext("EquipmentDetailView") {}

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _Show(const std::shared_ptr<EquipmentDetail>& panel, Vec2 from, Vec2 to);
    void _ShowCompared(const EquipmentDetailArgs& args);
};
