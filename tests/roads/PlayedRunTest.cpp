#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "server/rules/Matches.h"
#include "tests/support/Autopilot.h"
#include "tests/support/PlayedGame.h"

using namespace server;

namespace {

class PlayedRun : public PlayedGame {
protected:
    void SetUp() override {
        start();
        logIn();
        wait(1);
    }
    void enter(int mode) {
        SendCG_MATCH_MAKING({.matchMode = mode, .matchPartner = 1, .raidsId = FirstDungeon});
        await("attackStick");
    }

    Autopilot autopilot{*this, _game};
};

class PlayedGun : public PlayedRun, public testing::WithParamInterface<int> {};

TEST_P(PlayedGun, ClearsARoomAndCastsWithoutNeedingACorrection) {
    for (auto& weapon : player()->account.info.ownedWeapons) weapon.state = weapon.weaponId == GetParam();
    player()->account.choseWeapon = 1;
    enter(SoloDungeon);
    int corrections = 0;
    const Connection listening = EventManager::addEventListener<GC_SYN_PVE_PLAYER>([&] { ++corrections; });
    autopilot.fight(3);
    tap("skillButton");
    wait(0.2);
    EXPECT_GT(autopilot.run()->fighter(player()->id())->skillReadyAt, 0);

    ASSERT_TRUE(autopilot.fight());
    await("card0");
    wait(7);
    EXPECT_EQ(corrections, 0);
}

INSTANTIATE_TEST_SUITE_P(EveryGun, PlayedGun, testing::Values(10017, 10021, 10022, 10023, 10024));

// The last monster may burn to death while the lone hero lies dead.
TEST_F(PlayedRun, TheDoorOpensAfterTheReviveIfTheLastMonsterDiedBeforeIt) {
    enter(SoloDungeon);
    autopilot.fight(4);
    server::Run& run = *autopilot.run();
    server::Run::Fighter& hero = *run.fighter(player()->id());
    run.hurt(hero, hero.hp, 0);
    const auto killAll = [&] {
        std::vector<int64_t> living;
        for (const Monster& monster : run.monsters()) {
            if (monster.isAlive()) living.push_back(monster.id);
        }
        for (const int64_t id : living) run.hurt(id, 1'000'000, hero);
        return run.isClear();
    };
    ASSERT_TRUE(waitUntil(killAll, 60));
    wait(3);
    tap("potion");
    await("card0");
}

TEST_F(PlayedRun, StandingByADownedPartnerRescuesThem) {
    Bot& partner = gameServer().addBot({.fights = false, .clumsiness = 0});
    partner.search(PairDungeon, FirstDungeon);
    enter(PairDungeon);
    wait(3);
    server::Run::Fighter& downed = *autopilot.run()->fighter(partner.userId());
    autopilot.run()->hurt(downed, downed.hp, 0);

    ASSERT_TRUE(autopilot.walkTo(downed.at));
    picture("rescuing");
    EXPECT_TRUE(waitUntil([&] { return downed.hp > 0; }, tables().therapyTime + 1));
}

} // namespace
