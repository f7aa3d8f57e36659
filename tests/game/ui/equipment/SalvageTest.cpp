#include "app/utility/UserInfo.h"
#include "game/ui/equipment/EquipmentResolveDialog.h"
#include "tests/game/ui/equipment/ForgeTest.h"

namespace {

class SalvageTest : public ForgeTest {
protected:
    std::string ore() const { return find("ore")->shownText(); }
    void openMill() {
        openForge();
        openTab("Salvage");
    }
    void grind() {
        tap("salvage");
        wait(1.2f);
    }
};

TEST_F(SalvageTest, SixtyFourPiecesAtATime) {
    std::vector<record::UserOwnEquip> pieces;
    for (int i = 0; i < 70; ++i) pieces.push_back(piece(std::to_string(i), WhiteHood));
    own(pieces);
    UserInfo::setUserGold(100);
    openMill();
    tap("Common");
    EXPECT_TRUE(toasted("当前分解装备数量已达上限，请分次分解"));
    EXPECT_EQ(module().ResolveSelectCount(), 64);
    wait(1);
    EXPECT_EQ(ore(), "320");

    grind();
    ASSERT_EQ(sent<CG_RESOLVE_EQUIP>().size(), 1u);
    const auto ids = sent<CG_RESOLVE_EQUIP>().front().ids;
    EXPECT_EQ(ids.size(), 64u);
    deliver(GC_RESOLVE_EQUIP{.soul = 330, .gold = 100, .ids = ids});
    wait(1);
    EXPECT_EQ(UserInfo::getOre(), 330);
    EXPECT_EQ(UserInfo::getUserGold(), 100);
    EXPECT_EQ(icons().size(), 6u);
    EXPECT_EQ(ore(), "0");
}

TEST_F(SalvageTest, ARefusalBringsTheMillToRest) {
    own({piece("a", WhiteHood)});
    openMill();
    tap(cell(1));
    grind();
    tap("salvage");
    EXPECT_EQ(sent<CG_RESOLVE_EQUIP>().size(), 1u);
    deliver(GC_RESOLVE_EQUIP{.errMsg = "EquipNotFound"});
    EXPECT_TRUE(toasted("EquipNotFound"));
    EXPECT_EQ(icons().size(), 1u);
    wait(2);
    tap(cell(1));
    grind();
    EXPECT_EQ(sent<CG_RESOLVE_EQUIP>().size(), 2u);
}

TEST_F(SalvageTest, AMillThatHasToWaitForAnEarlierSalvageComesToRest) {
    own({piece("a", WhiteHood)});
    openMill();
    tap(cell(1));
    grind();
    tap("back");
    openMill();
    tap(cell(1));
    grind();
    EXPECT_EQ(sent<CG_RESOLVE_EQUIP>().size(), 1u);
    tap(cell(1));
    EXPECT_EQ(module().ResolveSelectCount(), 0);
}

TEST_F(SalvageTest, APreciousPieceIsAskedAbout) {
    own({piece("a", WhiteHood, 1)});
    openMill();
    tap("Common");
    tap("salvage");
    wait(1.2f);
    EXPECT_TRUE(sent<CG_RESOLVE_EQUIP>().empty());
    tap("agree");
    wait(1.2f);
    EXPECT_EQ(sent<CG_RESOLVE_EQUIP>().size(), 1u);
}

TEST_F(SalvageTest, AListThatComesDuringTheQuestionLeavesTheMillAtRest) {
    own({piece("a", WhiteHood, 1)});
    openMill();
    tap("Common");
    tap("salvage");
    wait(1.2f);
    module().GetList();
    deliver(GC_GET_USER_EQUIP_LIST{.totlePage = 1, .userEquip = {piece("a", WhiteHood, 1), piece("b", WhiteHood)}});
    tap("agree");
    wait(1.2f);
    EXPECT_TRUE(sent<CG_RESOLVE_EQUIP>().empty());
    tap(cell(1));
    EXPECT_EQ(module().ResolveSelectCount(), 1);
}

TEST_F(SalvageTest, UntickingTheLastPieceSwitchesTheQualitiesOff) {
    own({piece("a", WhiteHood)});
    openMill();
    tap("Common");
    EXPECT_TRUE(shown("#equip_btn_bg_q1.png"));
    tap(cell(1));
    EXPECT_FALSE(shown("#equip_btn_bg_q1.png"));
    grind();
    EXPECT_TRUE(toasted("EquipChooseToSalvage"));
    EXPECT_TRUE(sent<CG_RESOLVE_EQUIP>().empty());
}

TEST_F(SalvageTest, OnePieceFromItsDetails) {
    own({piece("a", WhiteHood)});
    popUp(EquipmentResolveDialog::Create(module().Get("a")));
    EXPECT_TRUE(shown("+5"));
    tap("agree");
    ASSERT_EQ(sent<CG_RESOLVE_EQUIP>().size(), 1u);
    EXPECT_EQ(sent<CG_RESOLVE_EQUIP>().front().ids, std::vector<std::string>{"a"});
}

} // namespace
