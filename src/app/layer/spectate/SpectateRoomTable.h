// The matches that can be watched, side by side.
#pragma once

#include "app/layer/spectate/SpectateRoomCell.h"
#include "varogame/BindTableView.h"

namespace classic {

class SpectateRoomTable : public BindTableView<SpectateRoomData, SpectateRoomCell> {
public:
    static constexpr Size ViewSize{854, 387};

    static std::shared_ptr<SpectateRoomTable> Create(const BindArray<SpectateRoomData>& list) {
        return std::make_shared<SpectateRoomTable>(list);
    }

    explicit SpectateRoomTable(const BindArray<SpectateRoomData>& list)
        : BindTableView({.viewSize = ViewSize,
                         .cellSize = SpectateRoomCell::CellSize,
                         .direction = Direction::Horizontal,
                         .space = 10}) {
        init(list, &SpectateRoomCell::Create,
             [](SpectateRoomCell& cell, const SpectateRoomData& room, CellPlace) { cell.SetData(room); });
    }
};

} // namespace classic
