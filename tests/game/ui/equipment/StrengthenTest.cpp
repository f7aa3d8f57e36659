// The forge: strengthening, raising a quality and re-rolling, with the test as the server.
#include "app/events/InventoryEvents.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/equipment/steel/EquipSteelView.h"
#include "game/ui/equipment/strengthen/EquipUpgradeView.h"
#include "tests/support/ClientTest.h"
#include "varogame/Globe.h"

namespace {

constexpr int Helmet = 10011010; // plus the quality; plus 10 for the second stage
constexpr int HelmetProp = 110;
constexpr float AnimationTime = 1.6f;

record::UserOwnEquip helmet(int quality, int level, std::vector<int32_t> addAtt = {}) {
    record::UserOwnEquip piece{.id = "helmet", .equipId = Helmet + quality, .level = level};
    piece.baseAtt = HelmetProp + quality;
    piece.addAtt = std::move(addAtt);
    for (int gained = 3; gained <= std::min(12, level); gained += 3) piece.levelAtt.push_back(gained);
    return piece;
}

class StrengthenTest : public ClientTest {
protected:
    StrengthenTest() {
        UserInfo::setUserGold(50'000);
        UserInfo::setUserGem(100);
    }

    void own(const record::UserOwnEquip& piece, int dust = 50'000) {
        Globe::set(EquipModule::Create());
        deliver(GC_GET_USER_EQUIP_LIST{.soul = dust, .totlePage = 1, .userEquip = {piece}});
        module().StrengthenArray();
        module().SteelArray();
    }
    static EquipModule& module() { return *Globe::get<EquipModule>(); }
    static EquipData& piece() { return *module().All().at(1); }

    void openForge(const record::UserOwnEquip& own_) {
        if (_view) _view->removeFromParent();
        own(own_);
        _view = show(EquipUpgradeView::Create(), {.at = Director::center()});
        _view->SelectEquip({&piece()});
    }
    void openRefining(std::vector<int32_t> addAtt) {
        if (_view) _view->removeFromParent();
        record::UserOwnEquip purple = helmet(3, 4, std::move(addAtt));
        purple.equipId += 10;
        own(purple);
        module().OpenSteelTips();
        _steel = show(EquipSteelView::Create(), {.at = Director::center()});
    }

    std::shared_ptr<EquipUpgradeView> _view;
    std::shared_ptr<EquipSteelView> _steel;
};

TEST_F(StrengthenTest, EachStateOfAPieceHasItsStep) {
    struct Case {
        record::UserOwnEquip piece;
        std::string_view step;
        std::vector<std::string_view> texts;
    };
    const Case cases[] = {
        {helmet(3, 4), "Enhance", {"Cost:"}},
        {helmet(3, 5), "Enhance", {"nextenhancement"}},
        {helmet(3, 8, {101}), "SEnhancement", {"Cost:"}},
        {helmet(3, 8, {101, 103, 104, 106}), "enhancementMax", {}},
        {helmet(5, 15), "enhancementMax", {}},
    };
    for (const auto& [piece, step, texts] : cases) {
        SCOPED_TRACE(fmt::format("{} at level {}", piece.equipId, piece.level));
        openForge(piece);
        for (const std::string_view any : {"Enhance", "SEnhancement", "enhancementMax"})
            EXPECT_EQ(shown(any), any == step) << any;
        for (const std::string_view text : texts) EXPECT_TRUE(shown(text)) << text;
        EXPECT_EQ(shown("nextenhancement"), piece.level == 5);
    }
}

TEST_F(StrengthenTest, WhatIsMissingIsToldBeforeAnythingIsSent) {
    openForge(helmet(3, 4));
    UserInfo::setOre(0);
    UserInfo::setUserGold(0);
    tap("Enhance");
    EXPECT_TRUE(toasted("InsufficientDustTips"));
    UserInfo::setOre(1000);
    tap("Enhance");
    EXPECT_TRUE(toasted("NotEnoughGold"));
    EXPECT_TRUE(sent<CG_STRENG_EQUIP>().empty());
}

TEST_F(StrengthenTest, ALevelWhoseReplyWasLostShowsWithTheNextList) {
    openForge(helmet(3, 7));
    tap("Enhance");
    module().GetList();
    deliver(GC_GET_USER_EQUIP_LIST{.soul = 50'000, .totlePage = 1, .userEquip = {helmet(3, 8, {101})}});
    EXPECT_FALSE(shown("Enhance"));
    EXPECT_TRUE(shown("SEnhancement")) << "what the next tap does";
    deliver(GC_STRENG_EQUIP{.soul = 1, .gold = 2, .userEquip = helmet(3, 8, {101})});
    wait(0.5f);
    EXPECT_FALSE(shown("RarityIncreased")) << "the reply was only late";
}

TEST_F(StrengthenTest, AGrantedLevelCountsOnceWhetherOrNotThePlayerStays) {
    for (const bool leaves : {false, true}) {
        SCOPED_TRACE(leaves);
        openForge(helmet(3, 4));
        clearSent();
        const auto& applied = heard<EquipUpgradeFinish>();
        const size_t before = applied.size();
        tap("Enhance");
        tap("Enhance");
        EXPECT_EQ(sent<CG_STRENG_EQUIP>().size(), 1u);
        const int dust = leaves ? 600 : 700;
        deliver(GC_STRENG_EQUIP{.soul = dust, .gold = 800, .force = 900, .userEquip = helmet(3, 5)});
        wait(0.5f);
        EXPECT_EQ(piece().Level(), 4) << "the animation comes first";
        if (leaves) std::exchange(_view, nullptr)->removeFromParent();
        wait(AnimationTime);
        EXPECT_EQ(applied.size(), before + 1);
        EXPECT_EQ(piece().Level(), 5);
        EXPECT_EQ(UserInfo::getOre(), dust);
        EXPECT_EQ(UserInfo::getUserGold(), 800);
    }
}

TEST_F(StrengthenTest, AReplyAfterThePlayerHasLeftIsAppliedAtOnce) {
    openForge(helmet(3, 4));
    tap("Enhance");
    std::exchange(_view, nullptr)->removeFromParent();
    deliver(GC_STRENG_EQUIP{.soul = 700, .gold = 800, .userEquip = helmet(3, 5)});
    EXPECT_EQ(piece().Level(), 5);
    EXPECT_EQ(UserInfo::getUserGold(), 800);
}

TEST_F(StrengthenTest, ARefusalChangesNothingAndTheButtonWorksAgain) {
    openForge(helmet(3, 4));
    tap("Enhance");
    deliver(GC_STRENG_EQUIP{.errMsg = "NotEnoughGold"});
    EXPECT_TRUE(toasted("NotEnoughGold"));
    wait(AnimationTime);
    EXPECT_EQ(piece().Level(), 4);
    EXPECT_EQ(UserInfo::getUserGold(), 50'000);
    tap("Enhance");
    EXPECT_EQ(sent<CG_STRENG_EQUIP>().size(), 2u);
}

TEST_F(StrengthenTest, ARiseInQualityIsAskedForAndCelebrated) {
    openForge(helmet(3, 8, {101, 103}));
    tap("SEnhancement");
    wait(0.5f);
    EXPECT_TRUE(sent<CG_STRENG_EQUIP>().empty());
    tap("close");
    EXPECT_EQ(Popup::Count(), 0);
    EXPECT_TRUE(sent<CG_STRENG_EQUIP>().empty());

    tap("SEnhancement");
    wait(0.5f);
    tap("agree");
    EXPECT_EQ(Popup::Count(), 0);
    ASSERT_EQ(sent<CG_STRENG_EQUIP>().size(), 1u);
    deliver(GC_STRENG_EQUIP{.soul = 1, .gold = 2, .userEquip = helmet(4, 8, {101, 103, 104})});
    EXPECT_EQ(piece().Quality(), 4);
    wait(0.5f);
    EXPECT_TRUE(shown("RarityIncreased"));
    tap("agree");
    EXPECT_TRUE(shown("Enhance"));
}

TEST_F(StrengthenTest, ARiseThatIsToldDuringTheQuestionAboutItEndsTheQuestion) {
    openForge(helmet(3, 8, {101, 103}));
    tap("SEnhancement");
    wait(0.5f);
    module().GetList();
    deliver(GC_GET_USER_EQUIP_LIST{.soul = 50'000, .totlePage = 1, .userEquip = {helmet(4, 8, {101, 103, 104})}});
    EXPECT_EQ(Popup::Count(), 0) << "the next step has another price";
}

TEST_F(StrengthenTest, KeepingTheNumberOfPropertiesCostsMore) {
    struct Case {
        std::vector<int32_t> props;
        bool keeps;
        const char* price;
        int holddata;
    };
    const Case cases[] = {{{101, 103}, true, "x8", 0}, {{101, 103, 104}, true, "x10", 1}};
    for (const auto& [props, keeps, price, holddata] : cases) {
        SCOPED_TRACE(price);
        openRefining(props);
        clearSent();
        EXPECT_EQ(shown("keep"), holddata == 1);
        EXPECT_TRUE(shownPart(price));
        tap("steel");
        ASSERT_EQ(sent<CG_ONEKEYCLEAREQUIP_INFO>().size(), 1u);
        EXPECT_EQ(sent<CG_ONEKEYCLEAREQUIP_INFO>()[0].holddata, holddata);
        deliver(GC_ONEKEYCLEAREQUIP_INFO{.currgems = 90, .userEquip = {.id = "helmet", .addAtt_new = {"104:1"}}});
        Popup::PopAll();
        std::exchange(_steel, nullptr)->removeFromParent();
    }
}

TEST_F(StrengthenTest, ThePlayerIsAskedOnceWhetherToKeepTheNumberOfProperties) {
    openRefining({101, 103, 104});
    tap("#privacy_cross.png");
    tap("steel");
    wait(0.5f);
    EXPECT_TRUE(shown("是否保留当前附加属性条数"));
    tap("close");
    EXPECT_TRUE(sent<CG_ONEKEYCLEAREQUIP_INFO>().empty());

    UserInfo::setUserGem(7);
    tap("steel");
    EXPECT_TRUE(toasted("Insufficientgems"));
    UserInfo::setUserGem(9);
    tap("steel");
    ASSERT_EQ(sent<CG_ONEKEYCLEAREQUIP_INFO>().size(), 1u);
    EXPECT_EQ(sent<CG_ONEKEYCLEAREQUIP_INFO>()[0].holddata, 0);
}

TEST_F(StrengthenTest, ARerollWhoseReplyWasLostShowsWithTheNextList) {
    openRefining({101, 103});
    EXPECT_TRUE(shownPart("x8"));
    record::UserOwnEquip rerolled = helmet(3, 4);
    rerolled.equipId += 10;
    rerolled.addAtt_new = {"101:1", "103:1", "109:5"};
    module().GetList();
    deliver(GC_GET_USER_EQUIP_LIST{.soul = 50'000, .totlePage = 1, .userEquip = {rerolled}});
    frames(2);
    EXPECT_TRUE(shownPart("x10")) << "the price of three properties";
}

TEST_F(StrengthenTest, MorePropertiesThanBeforeAreNotRolledAwayUnasked) {
    const GC_ONEKEYCLEAREQUIP_INFO offer{.currgems = 90,
                                         .userEquip = {.id = "helmet", .addAtt_new = {"101:1", "103:1", "109:5"}}};
    openRefining({101, 103});
    const auto rolls = [&] { return sent<CG_ONEKEYCLEAREQUIP_INFO>().size(); };
    const auto askAgain = [&] {
        tap("steel");
        wait(0.5f);
        EXPECT_TRUE(shown("是否保存3条附加属性"));
    };
    tap("steel");
    deliver(offer);
    wait(0.5f);
    askAgain();
    press(Key::Back);
    EXPECT_EQ(rolls(), 1u) << "the back key buys nothing";
    askAgain();
    tap("close");
    EXPECT_EQ(rolls(), 2u);
    deliver(offer);
    askAgain();
    tap("agree");
    ASSERT_EQ(sent<CG_ONEKEYCLEAREQUIP_SAVE>().size(), 1u);
    EXPECT_EQ(piece().GetAddLength(), 2);
    deliver(GC_ONEKEYCLEAREQUIP_SAVE{.currgems = 90, .userEquip = offer.userEquip});
    EXPECT_EQ(Popup::Count(), 0);
    EXPECT_EQ(piece().GetAddLength(), 3);
    wait(AnimationTime);
    EXPECT_TRUE(shown("keep"));
}

} // namespace
