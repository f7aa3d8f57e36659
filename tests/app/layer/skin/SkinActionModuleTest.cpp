#include "app/layer/skin/SkinActionModule.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "tests/support/ClientTest.h"

namespace {
using Ids = std::vector<int>;

class SkinActionModuleTest : public ClientTest {
protected:
    // Owns the dances from 9002 on, and has the first of them in use.
    static record::UserRoleInfo hero(int id, int owned, int used) {
        record::UserRoleInfo role{.itemId = id};
        for (int i = 0; i < owned; ++i) role.ownAnimations.push_back({.animation = 9002 + i, .isUsing = i < used});
        return role;
    }
    // The sets saved since the last call.
    std::vector<Ids> saved() {
        std::vector<Ids> sets;
        for (const auto& message : sent<CG_SAVE_ROLE_ANIMATION>()) sets.push_back(message.animations);
        clearSent();
        return sets;
    }

    SkinActionManage dances;
};

TEST_F(SkinActionModuleTest, EverySetIsFilledAndSavedInOrder) {
    dances.init({hero(100001, 8, 2), hero(100002, 4, 4), hero(100003, 4, 2)});
    EXPECT_EQ(saved(), (std::vector<Ids>{{9002, 9003, 9004, 9005, 9006, 9007}, {9002, 9003, 9004, 9005}}));
    EXPECT_EQ(dances.getRoleById(100001)->usingCount.get(), 6);
    EXPECT_EQ(dances.getRoleById(100001)->getList().at(1)->getName(), i18n::getItemInfo(9002).name);
    EXPECT_EQ(dances.getRoleById(5), nullptr);
}

TEST_F(SkinActionModuleTest, OnlyAFullSetOfOtherDancesIsSaved) {
    dances.init({hero(100001, 8, 6)});
    SkinActionHero& hero = *dances.getRoleById(100001);
    hero.own(9003);
    dances.save();
    hero.Using(9003);
    dances.save();
    hero.own(9999);
    hero.Using(9999);
    dances.save();
    EXPECT_EQ(saved(), std::vector<Ids>{}) << "incomplete, reordered, and unknown dances";
    hero.own(9003);
    hero.Using(9009);
    dances.save();
    dances.save();
    EXPECT_EQ(saved(), (std::vector<Ids>{{9009, 9007, 9006, 9005, 9004, 9002}}));
    EXPECT_FALSE(hero.isUsing(9003));
}
} // namespace
