// The roster of dungeon heroes, as the login reply tells it.
#pragma once

#include <vector>

#include "app/messages_cn/AccountRecords.h"

class SkinDataManager {
public:
    static SkinDataManager& getInstance();

    void initData(std::vector<record::UserOwnWeapon> ownedWeapons) { _roster = std::move(ownedWeapons); }
    // Owned or not.
    const std::vector<record::UserOwnWeapon>& roster() const { return _roster; }
    // The count may be negative.
    void addSkinChipNumberByRoleId(int id, int number);

private:
    std::vector<record::UserOwnWeapon> _roster;
};
