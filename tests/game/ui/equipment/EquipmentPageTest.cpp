#include "app/utility/UserInfo.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/equipment/EquipmentIcon.h"
#include "tests/game/ui/equipment/ForgeTest.h"

namespace {

class EquipmentPageTest : public ForgeTest {
protected:
    static bool isOpen(std::string_view view) { return ViewRoute::current().IsActive(view); }
    void openPiece(int index) {
        tap(cell(index));
        ASSERT_TRUE(waitUntil([] { return isOpen("EquipmentDetailView"); }));
        wait(0.3f);
    }
};

TEST_F(EquipmentPageTest, OnlyTheCellsInViewOfAFullBagExist) {
    std::vector<record::UserOwnEquip> pieces;
    for (int i = 0; i < 500; ++i) pieces.push_back(piece(std::to_string(i), WhiteHood));
    own(pieces);
    openForge();
    EXPECT_TRUE(shown("500/100"));
    const size_t cells = icons().size();
    EXPECT_LT(cells, 60u);
    drag(cell(20).worldBox().center(), cell(2).worldBox().center());
    wait(1);
    EXPECT_LE(icons().size(), cells + 12);
    EXPECT_FALSE(isOpen("EquipmentDetailView")) << "a drag is no tap";
}

TEST_F(EquipmentPageTest, WhoHasNoGearIsNotToldThatItIsDone) {
    constexpr int Highest = 99;
    const struct {
        std::vector<record::UserOwnEquip> pieces;
        bool isMarked;
        std::string_view text;
    } players[] = {{{}, false, "EquipNoneYet"},
                   {{worn("done", RedHood, Highest)}, false, "EquipNoneToEnhance"},
                   {{worn("a", WhiteHood)}, true, ""}};
    for (const auto& player : players) {
        own(player.pieces);
        openForge();
        EXPECT_EQ(shown("red"), player.isMarked) << player.text;
        openTab("Enhance");
        for (const std::string_view text : {"EquipNoneYet", "EquipNoneToEnhance"})
            EXPECT_EQ(shown(text), text == player.text);
        tap("back");
        wait(1);
    }
}

TEST_F(EquipmentPageTest, WearingSwapsThePiecesOnceTheServerAgrees) {
    own({worn("old", GreenHood), piece("new", RedHood, 9)});
    openForge();
    EXPECT_TRUE(shown("1/100"));
    openPiece(1);
    EXPECT_TRUE(shown("#main_force_up.png"));

    for (const int requests : {1, 2}) {
        tap("Equip");
        tap("Equip");
        EXPECT_EQ(sent<CG_USER_EQUIP_WEAR>().size(), static_cast<size_t>(requests)) << "a refusal frees the button";
        deliver(GC_USER_EQUIP_WEAR{.errMsg = "EquipNotFound"});
        EXPECT_TRUE(toasted("EquipNotFound"));
        EXPECT_TRUE(isOpen("EquipmentDetailView"));
        EXPECT_TRUE(equip("old").IsUsed());
    }
    tap("Equip");
    deliver(GC_USER_EQUIP_WEAR{.wearId = "new", .force = 900});
    wait(1);
    EXPECT_FALSE(isOpen("EquipmentDetailView"));
    EXPECT_TRUE(isOpen("EquipmentMainView"));
    EXPECT_EQ(find("power")->shownText(), "900");
    ASSERT_EQ(icons().size(), 1u);
    deliver(GC_ADD_EQUIP_ENTITY{{piece("late", WhiteHood)}});
    EXPECT_EQ(icons().size(), 2u) << "a mail's gift may come after the player";
    openPiece(1);
    EXPECT_TRUE(shown("#main_force_down.png")) << "the former piece lies in the new one's cell";
}

TEST_F(EquipmentPageTest, LockingFollowsTheServer) {
    own({piece("a", GreenHood)});
    openForge();
    openPiece(1);
    tap("lock");
    tap("lock");
    ASSERT_EQ(sent<CG_LOCK_EQUIP>().size(), 1u);
    deliver(GC_LOCK_EQUIP{.errMsg = "EquipNotFound"});
    EXPECT_TRUE(shown("#equip_lock2.png"));

    tap("lock");
    record::UserOwnEquip locked = piece("a", GreenHood);
    locked.lock = 1;
    deliver(GC_LOCK_EQUIP{.userEquip = locked});
    EXPECT_TRUE(shown("#equip_lock1.png"));
    tap("Salvage");
    EXPECT_FALSE(shown("SalvageEquipment"));
    tap("lock");
    EXPECT_EQ(sent<CG_LOCK_EQUIP>().back().lock, 0);
}

TEST_F(EquipmentPageTest, AWaitKeepsNobodyOnThePage) {
    own({piece("a", WhiteHood), piece("b", WhiteHood)});
    for (const bool byKey : {false, true}) {
        openForge();
        openTab("Salvage");
        tap("Common");
        tap("salvage");
        wait(1.2f);
        ASSERT_FALSE(sent<CG_RESOLVE_EQUIP>().empty());
        byKey ? press(Key::Back) : tap("back");
        frames(3);
        EXPECT_FALSE(isOpen("EquipmentMainView"));
        deliver(GC_RESOLVE_EQUIP{.errMsg = "EquipNotFound"});
        wait(2);
    }
}

TEST_F(EquipmentPageTest, TheDetailsLeadToTheFurnaceWithThatPiece) {
    own({piece("a", GreenHood), piece("b", RedHood)});
    openForge();
    openPiece(2);
    tap("Enhance");
    frames(3);
    EXPECT_FALSE(isOpen("EquipmentDetailView"));
    EXPECT_TRUE(equip("a").GetStrengthenSelectState());
    EXPECT_FALSE(equip("b").GetStrengthenSelectState());
}

TEST_F(EquipmentPageTest, AHeldPieceIsShownAndNotChosen) {
    own({piece("a", WhiteHood)});
    openForge();
    openTab("Salvage");
    const Vec2 place = cell(1).worldBox().center();
    Input::touchBegan(0, place);
    wait(0.3f);
    Input::touchEnded(0, place);
    frames(2);
    EXPECT_TRUE(isOpen("EquipmentDetailView"));
    EXPECT_FALSE(shown("lock"));
    EXPECT_EQ(module().ResolveSelectCount(), 0);
}

} // namespace
