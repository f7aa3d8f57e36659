#include "app/i18n/i18n.h"

#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "tests/support/StageTest.h"

namespace {

// With small tables in front of the packaged ones, as an update would put them.
class i18nTest : public StageTest {
protected:
    i18nTest() {
        table(
            "local",
            R"({"pair": "{1} and {2} and {1}", "named": "{{who}} {3}", "gold": "Gold", "blank": "", "count": "{1} {1:ticket|tickets}", "hello": "Hi @nickname!"})");
        table("buff", R"({"1_d": "{1}% for {2}s<30,5>dropped"})");
        table("role", R"({"1_name": "Pip", "3_name": "Ivy", "100001_name": "Pip", "100001_d": "Quick"})");
        table("prop", R"({"1_n": "Gems", "100001_n": "Card"})");
        table("lucky", R"({"100001_n": "Prize"})");
        table("gun", "{broken");
        Files::addSearchPath(_sandbox.folder(), true);
    }

    static void table(std::string_view name, std::string_view texts) {
        Files::write(fmt::format("i18n/en/{}.json", name), fmt::format(R"({{"text": {}}})", texts));
    }
};

TEST_F(i18nTest, KeysBecomeTextsWithTheirValues) {
    for (const auto& [key, text] : {std::pair{"pair|gold|7", "Gold and 7 and Gold"},
                                    {"pair||7|8", " and 7 and "},
                                    {"pair|a", "a and {2} and a"},
                                    {"unknown|1", "unknown"},
                                    {"blank", "blank"},
                                    {"已准备", "已准备"},
                                    {"", ""}}) {
        EXPECT_EQ(i18n::text(key), text);
    }
    EXPECT_EQ(i18n::text("pair", {"{2}|gold", 1.5}), "{2}|gold and 1.5 and {2}|gold");
    EXPECT_EQ(i18n::text("named", {TextOption("who", "Ann")}), "{Ann} {3}");
    EXPECT_EQ(i18n::text("count", {1}), "1 ticket");
    EXPECT_EQ(i18n::text("count", {21}), "21 tickets");
    EXPECT_EQ(LocalText("pair", {1, 2}).resolve(), "1 and 2 and 1");
}

TEST_F(i18nTest, NicknameIsFilledOnceKnown) {
    EXPECT_EQ(i18n::text("hello"), "Hi @nickname!");
    UserInfo::setUserName("@nickname2");
    EXPECT_EQ(i18n::text("hello"), "Hi @nickname2!");
}

TEST_F(i18nTest, BuffDescriptionCarriesItsOwnValues) {
    EXPECT_EQ(i18n::getBuffInfo(1).description, "30% for 5s");
    EXPECT_EQ(i18n::getBuffInfo(1, false).description, "{1}% for {2}s<30,5>dropped");
}

TEST_F(i18nTest, RewardSearchNamesHeroesButNotGemsAsOne) {
    EXPECT_EQ(i18n::getItemRoleWeaponInfo(100001)->description, "Quick");
    EXPECT_EQ(i18n::getItemRoleWeaponInfo(1)->name, "Gems");
    EXPECT_EQ(i18n::getLuckyPrizeInfo(3)->name, "Ivy");
    EXPECT_EQ(i18n::getLuckyPrizeInfo(100001)->description, "");
    EXPECT_FALSE(i18n::getItemRoleWeaponInfo(77));
}

TEST_F(i18nTest, WhatIsMissingHasItsFallback) {
    EXPECT_EQ(i18n::GunInfo(10024).name, "");
    EXPECT_EQ(i18n::serverText("E42"), "E42");
    EXPECT_EQ(i18n::getItemName(2, 1), "none");
    EXPECT_EQ(i18n::getSpriteName("#ui_exit.png"), "#ui_exit_en.png");
}

} // namespace
