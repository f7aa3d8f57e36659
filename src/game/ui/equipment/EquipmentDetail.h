// The panel that describes one piece of equipment, with a menu of what can be done with it. `EquipmentDetailView` shows
// one or two of them over the equipment page; that view closes as soon as a piece shown is put on, taken off or
// salvaged.
#pragma once

#include "engine/Node.h"

class EquipData;
class UIButton;

class EquipmentDetail : public Node {
public:
    // The size of the tallest panel; a shorter one has the same upper edge. The menu stands to the right of it.
    static constexpr Size FullSize{346, 678};

    // `compareEquip` is the piece that this one would replace: the panel shows which of them is stronger.
    static std::shared_ptr<EquipmentDetail> Create(std::shared_ptr<EquipData> data,
                                                   const EquipData* compareEquip = nullptr) {
        return std::make_shared<EquipmentDetail>(std::move(data), compareEquip);
    }

    EquipmentDetail(std::shared_ptr<EquipData> data, const EquipData* compareEquip);

    // `PopUp` moves the panel from `start` to `end`.
    void setPoints(Vec2 start, Vec2 end);
    void PopUp();
    // Hides menu and lock, for a player who may only look.
    void HideMenu();

private:
    void _AddHeader(const EquipData* compareEquip);
    void _AddContents(const EquipData* compareEquip);
    void _AddMenu();
    void _AddLock();
    void _UpdateLock(bool locked);
    void _Follow();

    void _OnClickWear(UIButton& button);
    void _OnClickStrengthen();
    void _OnClickSteel();
    void _OnClickResolve();

    std::shared_ptr<EquipData> _data;
    std::shared_ptr<Node> _menu;
    std::shared_ptr<UIButton> _lock;
    Vec2 _end;
};
