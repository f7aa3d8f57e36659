// What icons, rows and panels say of a piece.
#include "game/ui/equipment/EquipmentDetail.h"
#include "game/ui/equipment/EquipmentIcon.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/SuitSection.h"
#include "tests/game/ui/equipment/ForgeTest.h"

namespace {

using EquipDefined::ViewMode;

class EquipmentShownTest : public ForgeTest {
protected:
    std::shared_ptr<EquipmentIcon> showIcon(std::string_view id, ViewMode mode = ViewMode::Free) {
        const auto icon = show(EquipmentIcon::Create(), {.at = Director::center()});
        icon->SetMode(mode);
        icon->SetData(module().Get(id));
        return icon;
    }
    // The highest first.
    static record::UserOwnEquip withSlots(int equipId, std::vector<int32_t> levelAtt) {
        record::UserOwnEquip record = piece("a", equipId);
        record.levelAtt = std::move(levelAtt);
        return record;
    }
};

TEST_F(EquipmentShownTest, AnIconsMarksFollowItsPiece) {
    own({piece("a", GreenHood), piece("b", GreenHood, 2)});
    EquipData& equip = this->equip("a");
    equip.isNew.set(true);
    equip.SetIsUp(true);
    const auto icon = showIcon("a");
    EXPECT_TRUE(shown("#equip_ic_2_en.png"));
    EXPECT_FALSE(shown("#main_force_up.png")) << "new comes before better";
    equip.isNew.set(false);
    EXPECT_TRUE(shown("#main_force_up.png"));
    equip.UseSuccess();
    EXPECT_TRUE(shown("#equip_ic_1_en.png"));
    EXPECT_FALSE(shown("#main_force_up.png"));
    equip.Lock();
    equip.level.set(1);
    EXPECT_TRUE(shown("#equip_ic_4.png"));
    EXPECT_TRUE(shown("+1"));

    equip.level.set(5);
    equip.StrengthenSuccess(piece("a", GreenHood + 1, 5));
    EXPECT_TRUE(shown("#props/equip_q3.png")) << "a rise in quality, at the same level";
    equip.StrengthenSuccess(piece("a", GreenHood + 2, 8));
    EXPECT_TRUE(shown("#props/equip_q4.png")) << "the reply to the last step to it was lost";

    icon->SetData(module().Get("b"));
    EXPECT_TRUE(shown("+2"));
    EXPECT_FALSE(shown("#equip_ic_4.png"));
    equip.Unlock();
    equip.Lock();
    EXPECT_FALSE(shown("#equip_ic_4.png")) << "it no longer follows the former piece";
}

TEST_F(EquipmentShownTest, AWornPlaceTellsNoNews) {
    own({worn("a", GreenHood)});
    equip("a").isNew.set(true);
    equip("a").SetIsUp(true);
    showIcon("a", ViewMode::Using);
    for (const char* mark : {"#equip_ic_1_en.png", "#equip_ic_2_en.png", "#main_force_up.png"})
        EXPECT_FALSE(shown(mark)) << mark;
}

TEST_F(EquipmentShownTest, PropertyValues) {
    using EquipDefined::PropertyText;
    EXPECT_EQ(PropertyText({.value = 120}), "120");
    EXPECT_EQ(PropertyText({.value = 35.5}), "35.5");
    EXPECT_EQ(PropertyText({.value = 0.05, .valueType = 2}), "5%");
    EXPECT_EQ(PropertyText({.value = 0.125, .valueType = 2}), "12.5%");
    EXPECT_EQ(PropertyText({.value = 1, .valueType = 2}), "100%");
}

TEST_F(EquipmentShownTest, SectionsListWhatIsStillToOpen) {
    struct Case {
        record::UserOwnEquip piece;
        size_t locked;
    };
    for (const Case& given : {Case{withSlots(WhiteHood, {}), 0}, Case{withSlots(RedHood, {3}), 3}}) {
        own({given.piece});
        const auto props = show(EquipDefined::CreateAllPropsArray(equip("a")), {.at = Director::center()});
        EXPECT_EQ(findAll("#equip_ic_6.png").size(), given.locked);
        props->removeFromParent();
    }
}

TEST_F(EquipmentShownTest, ARiseInQualityMarksWhatRises) {
    record::UserOwnEquip hood = piece("a", GreenHood, 6);
    hood.baseAtt = 112;
    hood.addAtt = {101};
    own({hood});
    const auto next = EquipData::Create(EquipDefined::CreateUpEquip(equip("a")));
    EXPECT_EQ(next->Quality(), EquipDefined::QualityTypes::Purple);
    EXPECT_EQ(next->GetAddLength(), 2);
    show(EquipDefined::CreateAllPropsArray(*next, &equip("a")), {.at = Director::center() + Vec2{0, 150}});
    EXPECT_EQ(findAll("#main_force_up.png").size(), 2u) << "the base value, and the property gained";
}

TEST_F(EquipmentShownTest, TotalsAddUpByType) {
    own({worn("a", GreenHood), worn("b", GreenJerkin)});
    const auto totals = EquipDefined::AllProps(module().Wear().items(), {{.type = 9, .value = 1000}, {.type = 7}});
    ASSERT_EQ(totals.base.size(), 1u);
    EXPECT_EQ(totals.base.front().value, 1160);
    ASSERT_EQ(totals.add.size(), 1u);
}

TEST_F(EquipmentShownTest, ASuitCountsThePieceThatWouldJoinIt) {
    own({worn("head", GreenHelm), worn("chest", GreenJerkin), piece("ranger", GreenHood),
         piece("guardian", GreenHelm)});
    EXPECT_EQ(CountSuit(equip("ranger"), &equip("head")), 2);
    EXPECT_EQ(CountSuit(equip("guardian"), &equip("head")), 1) << "it replaces one of its own suit";
    EXPECT_EQ(CountSuit(equip("chest"), nullptr), 1);
    EXPECT_EQ(CreateSuitSection(*EquipData::Create(piece("x", WhiteHood)), 0), nullptr);
}

TEST_F(EquipmentShownTest, APanelIsAsTallAsItsContents) {
    own({worn("a", RedHood)});
    const auto panel = show(EquipmentDetail::Create(module().Get("a")), {.at = Director::center()});
    EXPECT_TRUE(shown("Enhance"));
    EXPECT_FALSE(shown("Equip"));
    EXPECT_TRUE(shown("#equip_ic_6.png")) << "enhancements are still to come";
    panel->HideMenu();
    EXPECT_FALSE(shown("Enhance"));
    EXPECT_FALSE(shown("lock"));
}

} // namespace
