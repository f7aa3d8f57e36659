// The skins of one weapon on a small stage that the player turns by its arrows or by swiping. The button under it is
// about the skin in front: use it, buy it, or see which level unlocks it. Its origin is the front pedestal's middle.
#pragma once

#include <span>
#include <vector>

#include "app/layer/weapon/view/WeaponSkin.h"

class IconButton;
class UIButton;
class WeaponSkinListVM;

class WeaponSkinList : public Node {
public:
    static std::shared_ptr<WeaponSkinList> Create() { return std::make_shared<WeaponSkinList>(); }

    WeaponSkinList();

    // Call it once for each stage. Shows four skins at most.
    void SetVM(const WeaponSkinListVM& vm);
    // Turns until that skin is in front; a skin that isn't there changes nothing.
    void GoSkin(int skinId);

private:
    void _AddArrows();
    void _AddMenu();
    void _AddTouchArea();
    void _Turn(int direction);
    void _Move();
    void _OnMoveEnd();
    void _MoveToSkin(int skinId);
    void _RefreshIfShown(int skinId);
    void _UpdateMenu(const WeaponSkinInfo& info);
    void _OnClickBuy();

    std::vector<std::shared_ptr<WeaponSkin>> _items;
    std::span<const WeaponSkinSlot> _layout;
    int _start = 0;     // turns to the right, modulo the number of skins
    int _showIndex = 0; // of the skin in front
    int _goSkinId = 0;
    bool _runing = false;
    std::shared_ptr<Node> _stage;
    std::shared_ptr<Node> _arrows;
    std::shared_ptr<Node> _menu;
    std::shared_ptr<UIButton> _use;
    std::shared_ptr<UIButton> _using;
    std::shared_ptr<UIButton> _lock;
    std::shared_ptr<IconButton> _buy;
};
