// The details of one weapon: its booth with the skins' stage, and its property box, which leads to the upgrade view.
#pragma once

#include "game/ui/main/StackView.h"

class WeaponBooth;
class WeaponPropBox;
class WeaponPropVM;
class WeaponSkinList;

class WeaponDetailsView : public StackView {
public:
    // Opens the weapon's details on top of the view stack. False for an unknown id.
    static bool showRunningScene(int weaponId);

    WeaponDetailsView();

    void SetVM(std::shared_ptr<WeaponPropVM> vm);

protected:
    void onExit() override;

private:
    void _OpenUpgrade();

    std::shared_ptr<WeaponPropVM> _vm;
    std::shared_ptr<WeaponBooth> _booth;
    std::shared_ptr<WeaponPropBox> _props;
    std::shared_ptr<WeaponSkinList> _skins;
};
