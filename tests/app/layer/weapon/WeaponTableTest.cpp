#include "app/i18n/i18n.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/data/DataTables.h"
#include "app/utility/TextTools.h"
#include "game/tables/GunTraits.h"
#include "tests/support/ClientTest.h"

namespace {

// The real weapon table, as the weapon pages show it.
class WeaponTableTest : public ClientTest {
protected:
    WeaponTableTest() {
        LoadWeapon();
        for (const auto& [id, weapon] : DataManager::weaponTable()) {
            levels.insert(levels.end(), weapon->weaponLevels.begin(), weapon->weaponLevels.end());
        }
    }

    std::vector<WeaponLevelRow> levels;
};

TEST_F(WeaponTableTest, EachTraitDoesWhatItsTextPromises) {
    for (const WeaponLevelRow& level : levels) {
        ASSERT_FALSE(level.buffs.empty());
        for (const int id : idsIn(level.buffs)) {
            const ItemTextInfo text = i18n::getBuffInfo(id, false);
            EXPECT_FALSE(text.name.empty()) << id;
            const std::vector<GunTrait> traits = GunTraits::in(std::to_string(id));
            ASSERT_EQ(traits.size(), 1u) << id;
            std::string figures = fmt::format("<{:g}", traits[0].value);
            if (traits[0].seconds > 0) figures += fmt::format(",{:g}", traits[0].seconds);
            EXPECT_TRUE(text.description.ends_with(figures + ">")) << text.description << " " << figures;
        }
    }
}

TEST_F(WeaponTableTest, ALongerBarMeansMore) {
    const auto expectSameOrder = [&](int WeaponLevelRow::*bar, auto valueOf) {
        std::ranges::sort(levels, {}, valueOf);
        EXPECT_TRUE(std::ranges::is_sorted(levels, {}, bar));
    };
    std::erase_if(levels, [](const WeaponLevelRow& level) { return level.itemType == "knife"; });
    expectSameOrder(&WeaponLevelRow::showCD, [](const WeaponLevelRow& level) { return -level.powerCD; });
    // A mortar throws half as far as its row says.
    std::erase_if(levels, [](const WeaponLevelRow& level) { return level.explosion > 100; });
    expectSameOrder(&WeaponLevelRow::showRange, [](const WeaponLevelRow& level) { return level.range; });
}

} // namespace
