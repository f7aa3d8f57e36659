#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Clock.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"
#include "server/rules/Regulars.h"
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
    // This player already has the name that the companion would choose.
    Bot& guest = gameServer().addBot({.name = "Robin", .device = "person-"});
    guest.search(PairDungeon, FirstDungeon + 1);
    EXPECT_TRUE(waitUntil([&] { return guest.isInRun(); }, 8));
}

TEST_F(BotsOnSockets, AVillagerFollowsAnInvitationAlsoAfterALongStop) {
    Account& villager = *world().accounts.find(FirstRegularId);
    villager.info.nickName = "Pip"; // an older accounts file has this name
    villager.deviceId = "bot-Pip";
    gameServer().stop();
    ASSERT_TRUE(gameServer().start());

    gameServer().offerCompany();
    Bot& ann = gameServer().addBot({.name = "Ann", .device = "person-"});
    for (int stops = 0; stops < 2; ++stops) {
        ASSERT_TRUE(waitUntil([&] { return world().player(ann.userId()); }, 5));
        ann.caller().send(CG_INVITE_PLAYER_MATCH{FirstRegularId, PairBattle});
        EXPECT_TRUE(waitUntil([&] { return world().teams().of(*world().player(ann.userId())); }, 12)) << stops;
        Clock::advance(World::SessionLife + 10);
        wait(1);
    }
}

} // namespace
