// The settlement of a dungeon run that ended outside the dungeon: how far the player came and what was picked up.
#pragma once

#include <vector>

#include "app/messages_cn/RewardRecords.h"
#include "game/ui/dialog/Dialog.h"

class MainOverView : public Dialog {
public:
    struct Player {
        std::vector<int> equipIds;
        std::vector<record::PveOverPlayerInfoWeaponInfo> weaponInfos;
        int gold = 0;
    };
    struct Data {
        std::vector<Player> players; // the first is the one shown
        int rank = 0;                // the level reached
        int raidsId = 0;
    };

    static std::shared_ptr<MainOverView> Create(const Data& data) { return std::make_shared<MainOverView>(data); }
    explicit MainOverView(const Data& data);

private:
    void _AddLoot(const Player& player);
};
