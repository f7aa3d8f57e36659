// The fixture for the equipment page: a player with the given pieces, and the test as the server.
#pragma once

#include "app/messages_cn/equip/EquipMessages.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "tests/support/ClientTest.h"

class EquipmentIcon;

class ForgeTest : public ClientTest {
protected:
    static constexpr int WhiteHood = 10011011; // head, without a suit, up to level 3
    static constexpr int GreenHood = 10011012; // of the rangers' suit
    static constexpr int RedHood = 10011015;
    static constexpr int GreenHelm = 10012012; // of the guardians' suit
    static constexpr int GreenJerkin = 10021012;

    ForgeTest();

    static record::UserOwnEquip piece(std::string id, int equipId, int level = 0);
    static record::UserOwnEquip worn(std::string id, int equipId, int level = 0);

    void own(const std::vector<record::UserOwnEquip>& pieces);
    // Goes to the page and waits until it can be used.
    void openForge();
    void openTab(std::string_view name);
    EquipModule& module() const;
    EquipData& equip(std::string_view id) const { return *module().Get(id); }
    // The icon shown in a cell of the bag; cells count from 1.
    const Node& cell(int index) const;
    std::vector<const EquipmentIcon*> icons() const;
};
