// The square that shows an owned piece of equipment: in the bag, on the worn places and at the head of a panel. Its
// marks follow the piece, and a tap does what the mode is for.
//
//     const auto icon = addChild(EquipmentIcon::Create(), at);
//     icon->SetMode(EquipDefined::ViewMode::Using);
//     icon->SetData(equip);
#pragma once

#include "engine/Node.h"
#include "game/ui/equipment/data/EquipDefined.h"

class Sprite;
class UIButton;

class EquipmentIcon : public Node {
public:
    using ViewMode = EquipDefined::ViewMode;
    static constexpr float Side = 84;

    static std::shared_ptr<EquipmentIcon> Create() { return std::make_shared<EquipmentIcon>(); }
    // The picture for a place where nothing is worn. Places count from 1, the head.
    static std::shared_ptr<Node> CreateEmptyPlace(int location, float side);

    EquipmentIcon();

    // Without `isBind`, the icon doesn't follow later changes of the piece.
    void SetData(std::shared_ptr<EquipData> data, bool isBind = true);
    // The mode is `Free` until it is set. Set it before `SetData`, which adds the marks for the mode.
    void SetMode(ViewMode type);
    // The list that holds the icon: dragging it isn't a tap.
    void SetTouchParent(Node& list);
    // From now on it takes no touch.
    void Disable();
    void RemoveGreenUp();

private:
    void bind();
    // Worn pieces and other players' pieces aren't marked as new or better.
    bool showsState() const { return _mode != ViewMode::Using && _mode != ViewMode::See; }
    void _UpdateLevel();
    void _UpdateLock(bool locked);
    void _UpdateUsed(bool used);
    void _UpdateNew(bool isNew);
    void _UpdateUp();
    void _UpdateResolve(bool ticked);

    bool opensWhenHeld() const { return _mode == ViewMode::Damage || _mode == ViewMode::Upgrade; }
    void _OnBegan();
    void _OnClick();
    void _ShowDetail(bool isOperable);
    void _ShowOther();

    std::shared_ptr<EquipData> _data;
    ViewMode _mode = ViewMode::Free;
    std::shared_ptr<Sprite> _quality;
    std::shared_ptr<Sprite> _picture;
    std::shared_ptr<Node> _selected;
    std::shared_ptr<UIButton> _button;
    // Marks; null while they don't show.
    std::shared_ptr<Node> _stage, _level, _lock, _used, _new, _up, _resolve;
    std::vector<Connection> _links;
    ActionId _holding{};
    bool _isShowDetail = false; // opened by the present touch
};
