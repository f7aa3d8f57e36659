#include "app/layer/skin/SkinSkillsBar.h"
#include "app/layer/skin/SkinTypeGroup.h"
#include "app/layer/skin/data/SkinSkillsManage.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "tests/support/ClientTest.h"

namespace {

using SkinViewsTest = ClientTest;

TEST_F(SkinViewsTest, TheCatalogueKeepsTheFirstListOfAHeroAndLeavesOutWhatIsNoSkill) {
    SkinSkillsManage skills;
    skills.init({{.itemId = 1, .skills = "1003,1001,,x,1002,"}, {.itemId = 1, .skills = "5"}, {.itemId = 2}});
    std::vector<int> ids;
    for (const SkinSkill& skill : skills.getSkillsById(1)->getList()) ids.push_back(skill.getId());
    EXPECT_EQ(ids, (std::vector{1003, 1001, 1002}));
    EXPECT_TRUE(skills.getSkillsById(2)->getList().empty());
    EXPECT_EQ(skills.getSkillsById(3), nullptr);
}

TEST_F(SkinViewsTest, ATappedSkillIsExplainedForAWhile) {
    const auto bar = scene().addChild(std::make_shared<SkinSkillsBar>(), Director::center());
    bar->setData(SkinSkillsList({.itemId = 1, .skills = "100001"}));
    tap("#skin_skill_100001.png");
    EXPECT_TRUE(shown("Pip"));
    wait(4);
    EXPECT_FALSE(shown("Pip"));
}

TEST_F(SkinViewsTest, TheTabsTellTheKindThatTheyStandFor) {
    const auto tabs = scene().addChild(std::make_shared<SkinTypeGroup>(), Director::center());
    EXPECT_EQ(tabs->chosen(), 1);
    int chosen = 0;
    tabs->registerEventHandler([&](int index) { chosen = index; });
    tap("type_parachute");
    EXPECT_EQ(chosen, static_cast<int>(SkinDefinition::SkinTypes::Parachute));
}

} // namespace
