#include "server/battle/Battle.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "tests/support/Sandbox.h"

using namespace server;

namespace {

// Battles among computer players, which only the test watches.
class BattleTest : public testing::Test, protected BattleObserver {
protected:
    BattleTest() { Log::setLevel(Log::Level::Error); }

    // Answers how long it took from the take-off.
    double play(Battle::Options options) {
        constexpr double Step = 1.0 / 20;
        Clock::setManual(1000);
        battle.emplace(battleRules(), options, static_cast<BattleObserver&>(*this));
        for (double spent = 0; battle->phase() != Battle::Phase::Over && spent < 600; spent += Step) {
            Clock::advance(Step);
            battle->tick();
        }
        return Clock::now() - battle->plane().leftAt;
    }

    void died(const Contender&, const Death& death) override { killsByPlayers += death.killer != nullptr; }
    void moved(const Contender& who) override {
        const bool isWalking = who.place == Contender::Place::Ground;
        if (isWalking && !battle->field().canWalk(who.from, who.to)) ++wallsCrossed;
    }

    Sandbox sandbox;
    std::optional<Battle> battle;
    int killsByPlayers = 0;
    int wallsCrossed = 0;
};

TEST_F(BattleTest, ComputerPlayersLootFightAndFinishInTime) {
    std::set<int> heroes;
    int looted = 0;
    int fought = 0;
    constexpr int Battles = 4;
    for (uint32_t seed = 1; seed <= Battles; ++seed) {
        const bool inPairs = seed == Battles;
        const double time = play({.seed = seed, .inPairs = inPairs, .size = inPairs ? 8 : 10});
        EXPECT_GT(time, 90);
        EXPECT_LT(time, 290);
        EXPECT_EQ(battle->teamsLeft(), 1);
        for (const Contender& who : battle->contenders()) {
            heroes.insert(who.who.heroId);
            looted += who.itemsTaken >= 3;
            fought += who.damageDealt > 0;
        }
    }
    EXPECT_EQ(heroes.size(), 11u);
    EXPECT_GT(looted, 25);
    EXPECT_GT(fought, 25);
    EXPECT_GT(killsByPlayers, 20) << "of 36";
    // Who has blinked may stand closer to a wall than anybody walks.
    EXPECT_LT(wallsCrossed, 10);
}

TEST_F(BattleTest, TheSameSeedGivesTheSameBattle) {
    const auto ranks = [this] {
        play({.seed = 5});
        std::map<int64_t, std::pair<int, int>> all;
        for (const Contender& who : battle->contenders()) all[who.id()] = {who.rank, who.damageDealt};
        return all;
    };
    const auto first = ranks();
    EXPECT_EQ(ranks(), first);
}

} // namespace
