// One weapon in the grid of the weapons page. A tap asks for its details, whether the player owns it or not. It follows
// its view model while it is on the screen; the grid uses it again for other weapons.
#pragma once

#include "engine/Node.h"

class RankEmblem;
class Sprite;
class UIButton;
class UILanguageLabel;
class WeaponCellVM;
class WeaponCupsBar;
class WeaponLevel;
class WeaponPowerBar;
struct WeaponCellInfo;

class WeaponCell : public Node {
public:
    static constexpr Size CellSize{347, 327};

    static std::shared_ptr<WeaponCell> Create() { return std::make_shared<WeaponCell>(); }

    WeaponCell();

    void SetVM(std::shared_ptr<WeaponCellVM> vm);
    // Dragging this list doesn't count as a tap on the cell.
    void setTouchParent(Weak<Node> list);

protected:
    void onEnter() override;
    void onExit() override;

private:
    void _AddPicture();
    void _AddOwnedLayer();
    void _AddLockedLayer();
    void _AddNewTag();
    void _Follow();
    void UpdateInfo(const WeaponCellInfo& info);
    void _ShowOwned(const WeaponCellInfo& info);
    void OnUseSkin(int skinId);
    void _OnClick();

    std::shared_ptr<WeaponCellVM> _vm;
    Connections _links;
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<Node> _face;
    std::shared_ptr<Node> _glow;
    std::shared_ptr<Node> _plate;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<Sprite> _picture;
    std::shared_ptr<Node> _owned;
    std::shared_ptr<WeaponCupsBar> _cups;
    std::shared_ptr<RankEmblem> _emblem;
    std::shared_ptr<WeaponLevel> _level;
    std::shared_ptr<WeaponPowerBar> _power;
    std::shared_ptr<Node> _topLevel;
    std::shared_ptr<Node> _locked;
    std::shared_ptr<UILanguageLabel> _hint;
    std::shared_ptr<Node> _new;
};
