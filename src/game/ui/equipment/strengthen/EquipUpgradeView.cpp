#include "game/ui/equipment/strengthen/EquipUpgradeView.h"

#include "engine/Sprite.h"

EquipUpgradeView::EquipUpgradeView() { addChild(Sprite::create("bg/equip_upgrade_bg.png"), Vec2{0, 175}); }

void EquipUpgradeView::SelectEquip(const EquipmentStrengthenSelect&) {}
