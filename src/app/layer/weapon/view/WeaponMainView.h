// The page of all weapons: how many the player owns, and a grid that leads to the details of each.
#pragma once

#include "game/ui/main/StackView.h"

struct WEAPON_OPEN_DETAILS_VIEW;

class WeaponMainView : public StackView {
public:
    // Creates the page and puts it on top of the view stack.
    static std::shared_ptr<WeaponMainView> Create();
    // The same, with the weapon's details above the page.
    static void OpenDetailsOf(int id);

    WeaponMainView();

protected:
    void onExit() override;

private:
    void _AddHeader();
    void _AddTable();
    static void _OpenDetails(const WEAPON_OPEN_DETAILS_VIEW& event);
};
