// The equipment page's third left panel: the mill that grinds the pieces ticked in the bag to dust. Its switches tick
// all pieces of a quality.
#pragma once

#include <array>

#include "engine/Node.h"

class Sprite;
class UIButton;
class UINumbericalLabel;

class EquipmentResolve : public Node {
public:
    static constexpr Size PanelSize{515, 591};

    static std::shared_ptr<EquipmentResolve> Create() { return std::make_shared<EquipmentResolve>(); }

    EquipmentResolve();

private:
    struct Toggle {
        int quality = 0;
        bool on = false;
        std::shared_ptr<Node> light;
    };

    void _AddMill();
    void _AddToggles();
    void _MoveBits(float dt);
    void _ShowHeat(bool hot);
    void _OnClickSelect(Toggle& toggle);
    void _Switch(Toggle& toggle, bool on);
    void _UpdateResolveCount(int count);
    void _OnClick();
    void _RunResolve();
    void _Rest();

    std::array<std::shared_ptr<Sprite>, 2> _bits; // the first leads
    std::vector<std::shared_ptr<Node>> _lights;
    std::vector<Toggle> _toggles;
    std::shared_ptr<UINumbericalLabel> _ore;
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<UIButton> _blocker; // while the mill is at work
    ActionId _sending{};
    float _speed = 0;
};
