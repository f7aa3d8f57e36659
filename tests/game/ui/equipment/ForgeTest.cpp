#include "tests/game/ui/equipment/ForgeTest.h"

#include "app/utility/UserInfo.h"
#include "game/ui/equipment/EquipmentIcon.h"
#include "game/ui/equipment/EquipmentTable.h"
#include "varogame/Globe.h"

record::UserOwnEquip ForgeTest::piece(std::string id, int equipId, int level) {
    record::UserOwnEquip record;
    record.id = std::move(id);
    record.equipId = equipId;
    record.level = level;
    record.baseAtt = 111;
    return record;
}

record::UserOwnEquip ForgeTest::worn(std::string id, int equipId, int level) {
    record::UserOwnEquip record = piece(std::move(id), equipId, level);
    record.used = 1;
    return record;
}

ForgeTest::ForgeTest() { UserInfo::setmatchTimes(10); }

void ForgeTest::own(const std::vector<record::UserOwnEquip>& pieces) {
    Globe::set(EquipModule::Create());
    deliver(GC_GET_USER_EQUIP_LIST{.gridNum = 100, .totlePage = 1, .userEquip = pieces});
}

void ForgeTest::openForge() {
    goTo("EquipmentMainView");
    ASSERT_TRUE(waitUntil([this] { return shown("DetailedStats"); }));
    wait(0.3f);
}

void ForgeTest::openTab(std::string_view name) {
    tap(name);
    frames(2);
}

EquipModule& ForgeTest::module() const { return *Globe::get<EquipModule>(); }

std::vector<const EquipmentIcon*> ForgeTest::icons() const {
    std::vector<const EquipmentIcon*> found;
    const Node* bag = find("bag");
    for (const Node* node : nodes()) {
        const auto* icon = dynamic_cast<const EquipmentIcon*>(node);
        if (icon && bag && icon->isBelow(*bag) && icon->isVisibleAll()) found.push_back(icon);
    }
    return found;
}

const Node& ForgeTest::cell(int index) const {
    const auto* bag = dynamic_cast<BindTableView<EquipModule::Equip, EquipmentIcon>*>(find("bag"));
    return *bag->cellAt(index - 1);
}
