#include "server/rules/Hub.h"
#include "server/rules/Matches.h"
#include "server/rules/Teams.h"
#include "tests/support/PlayedGame.h"

using namespace server;

namespace {

using BotsOnSockets = PlayedGame;

TEST_F(BotsOnSockets, WhoWaitsAtTheTableGetsCompanyForAWholeRun) {
    world().rules.monsterHp = 0.3f;
    gameServer().offerCompany();
    Bot& guest = gameServer().addBot({.name = "Guest", .leads = true});
    guest.goToTable(Hub::seats().front());
    ASSERT_TRUE(waitUntil([&] { return guest.userId() && world().teams().of(*world().player(guest.userId())); }, 15));

    guest.search(PairDungeon, FirstDungeon);
    ASSERT_TRUE(waitUntil([&] { return guest.result().has_value(); }, 300));
    EXPECT_EQ(guest.result()->rank, 1);
    EXPECT_GT(guest.result()->players.at(1).kills, 0);
    EXPECT_EQ(guest.corrections(), 0);
}

TEST_F(BotsOnSockets, TwoPeopleHaveTimeToMeetAtTheTable) {
    gameServer().offerCompany();
    Bot& ann = gameServer().addBot({.name = "Ann", .device = "person-"});
    Bot& bob = gameServer().addBot({.name = "Bob", .device = "person-"});
    bob.comeToHub(Hub::Entrance);
    ann.goToTable(Hub::seats().front());
    wait(6);
    bob.goToTable(Hub::seats().back());
    ASSERT_TRUE(waitUntil([&] { return world().teams().of(*world().player(ann.userId())); }, 10));
    EXPECT_EQ(world().teams().of(*world().player(ann.userId())), world().teams().of(*world().player(bob.userId())));
}

TEST_F(BotsOnSockets, WhoSearchesForAPartnerGetsCompany) {
    gameServer().offerCompany();
    Bot& guest = gameServer().addBot({.name = "Guest"});
    guest.search(PairDungeon, FirstDungeon + 1);
    EXPECT_TRUE(waitUntil([&] { return guest.isInRun(); }, 8));
}

} // namespace
