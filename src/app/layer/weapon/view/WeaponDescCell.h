// A weapon on the older weapons page: its picture and level, and a plate with its name. A weapon that the player lacks
// is shaded, and a locked one says which account level unlocks it.
#pragma once

#include "varogame/UIButton.h"

struct WeaponRow;

class WeaponDescCell : public UIButton {
public:
    static constexpr Size CellSize{180, 190};

    WeaponDescCell(const WeaponRow& weapon, TapHandler onTap);

    void setEquipped(bool isEquipped) { _mark->setVisible(isEquipped); }
    void setLevel(int level);

private:
    void addMark(Node& face);
    void addLock(Node& face, bool isOpen);

    int _weaponId;
    std::shared_ptr<Node> _mark;
    std::shared_ptr<Node> _lock;
    std::shared_ptr<UILanguageLabel> _level;
    std::shared_ptr<UILanguageLabel> _name;
};
