#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "game/ui/fight/GameController.h"
#include "tests/game/ui/fight/ControlsTest.h"

namespace {
constexpr int64_t PartnerId = 2002;

class TherapyButtonTest : public ControlsTest {
protected:
    // The partner lies a second's walk to the right; the rescue circle begins about a third of the way there.
    void begin(int potions) {
        dungeon->type = G_GameDefined::GameTypes::M_Dungeon;
        dungeon->supportState = 4;
        BrawlerSource source = player();
        source.relivePot = potions;
        addHero(source);
        show(GameController::Create());

        BrawlerSource down = player(DungeonGun::Glove, PartnerId);
        down.x += Speed;
        down.hp = 0;
        down.stay = 1000;
        partner = BrawlerFactory::CreateComrades(down);
        G_Utility::AddPrefabToRoot(partner);
        frames(3);
    }
    // The `cure` of each request since the last call.
    std::string requests() {
        std::string cures;
        for (const auto& request : sent<CG_SUPPORT_PARTNER>()) {
            EXPECT_EQ(request.partnerId, PartnerId);
            EXPECT_EQ(request.state, 5);
            cures += std::to_string(request.cure);
        }
        link.clearSent();
        return cures;
    }

    std::shared_ptr<BrawlerPrefab> partner;
};
} // namespace

TEST_F(TherapyButtonTest, TheCircleStartsAndStopsTheRescueAndALostRequestIsSentOnceMore) {
    begin(0);
    EXPECT_EQ(requests(), "");
    hold(Key::D, 0.6f);
    wait(3);
    EXPECT_EQ(requests(), "11");
    EXPECT_FALSE(shown("potion"));

    hold(Key::A, 0.6f);
    deliver(GC_SUPPORT_PARTNER{.player = {.teamSupportState = 4}});
    wait(3);
    EXPECT_EQ(requests(), "0");
}

TEST_F(TherapyButtonTest, APotionIsOfferedUntilThePartnerStands) {
    begin(1);
    hold(Key::D, 0.6f);
    deliver(GC_SUPPORT_PARTNER{.player = {.teamSupportState = 4}});
    partner->PushTempState(AllStateIndex::InTreatment);
    partner->PushTempState(AllStateIndex::Help);
    wait(1.5f);
    picture("rescue");
    EXPECT_EQ(standIns(), std::vector<std::string>{});
    tap("potion");
    press(Key::E);
    wait(2);
    EXPECT_EQ(requests(), "122");

    partner->CleanState(AllStateIndex::Dying);
    EXPECT_FALSE(shown("potion"));
    press(Key::E);
    EXPECT_EQ(requests(), "0");
}
