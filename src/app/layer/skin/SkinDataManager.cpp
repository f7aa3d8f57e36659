#include "app/layer/skin/SkinDataManager.h"

#include "engine/Modules.h"

SkinDataManager& SkinDataManager::getInstance() { return Modules::get<SkinDataManager>(); }

void SkinDataManager::addSkinChipNumberByRoleId(int id, int number) {
    for (record::UserOwnWeapon& hero : _roster) {
        if (hero.weaponId == id) hero.pieceNum += number;
    }
}
