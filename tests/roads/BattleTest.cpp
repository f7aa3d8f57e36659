#include "server/battle/Battle.h"

#include <gtest/gtest.h>

#include <numeric>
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

    // Plays a battle, and returns its length from the take-off on.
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

    void landed(const Contender& who) override { places.push_back(who.at()); }
    void died(const Contender&, const Death& death) override { killsByPlayers += death.killer != nullptr; }
    void moved(const Contender& who) override {
        const bool isWalking = who.place == Contender::Place::Ground;
        if (isWalking && !battle->field().canWalk(who.from, who.to)) ++wallsCrossed;
    }

    void fired(const Contender& who, float radian) override {
        if (target && battle->enemyOf(who) == target->id())
            misses.push_back(std::abs((target->at() - who.at()).cross(Vec2::fromAngle(radian))));
    }

    // A person who does nothing, and rivals, who have all landed. The gas is too slow to matter.
    void enterWithPerson(Battle::Options options, int battlesBefore) {
        Clock::setManual(1000);
        options.waitingTime = 0;
        options.gasPace = 0.01f;
        misses.clear();
        battle.emplace(battleRules(), options, static_cast<BattleObserver&>(*this));
        target = person = &battle->enter({.id = 1, .isRival = false, .battles = battlesBefore}, 0);
        battle->beginCountdown();
        const auto hasLanded = [](const Contender& who) { return who.place == Contender::Place::Ground; };
        for (int i = 0; i < 100 && !std::ranges::all_of(battle->contenders(), hasLanded); ++i) pass(0.5);
    }
    void pass(double seconds) {
        for (double spent = 0; spent < seconds; spent += 0.05) {
            Clock::advance(0.05);
            battle->tick();
        }
    }
    // Armed, and in the person's sight.
    Contender& confront(int number = 1) {
        Contender& rival = *std::next(battle->contenders().begin(), number);
        rival.gun = 10002;
        for (float angle = number; !battle->sees(*person, rival) || !battle->floor().canStand(rival.at());
             angle += 0.3f)
            rival.standAt(person->at() + Vec2::fromAngle(angle) * 180);
        return rival;
    }

    Sandbox sandbox;
    std::optional<Battle> battle;
    Contender* person = nullptr;
    const Contender* target = nullptr;
    // How far the shots pass the target.
    std::vector<float> misses;
    // Where players landed.
    std::vector<Vec2> places;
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
    // After a blink a player may stand closer to a wall than anybody can walk.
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

// Players who don't jump fall out of the plane at the end of its flight.
TEST_F(BattleTest, ThoseWhoNeverJumpLandSideBySide) {
    for (uint32_t seed = 1; seed <= 20; ++seed) {
        Clock::setManual(1000);
        places.clear();
        battle.emplace(battleRules(), Battle::Options{.seed = seed, .size = 5, .waitingTime = 0},
                       static_cast<BattleObserver&>(*this));
        for (int team = 0; team < 5; ++team) battle->enter({.id = team + 1, .isRival = false}, team);
        battle->beginCountdown();
        for (int i = 0; i < 100 && places.size() < 5; ++i) pass(0.5);
        ASSERT_EQ(places.size(), 5u);
        for (auto one = places.begin(); one != places.end(); ++one)
            for (auto other = std::next(one); other != places.end(); ++other) EXPECT_GE(one->distanceTo(*other), 79);
    }
}

TEST_F(BattleTest, WhoGetsOutOfSightIsLookedForAMoment) {
    enterWithPerson({.size = 2}, 20);
    const Contender& rival = confront();
    pass(1);
    ASSERT_EQ(battle->enemyOf(rival), person->id());
    const Vec2 lost = person->at();
    person->standAt(battle->floor().spotNear(lost.x > 4000 ? Vec2{500, 500} : Vec2{7500, 7500}));
    pass(2);
    EXPECT_EQ(battle->enemyOf(rival), person->id());
    EXPECT_LT(rival.at().distanceTo(lost), 30);
    pass(2);
    EXPECT_EQ(battle->enemyOf(rival), 0);
}

TEST_F(BattleTest, NobodyFiresAtACloakedShooter) {
    enterWithPerson({.size = 2}, 20);
    confront();
    const auto shotsIn = [this](double seconds) {
        misses.clear();
        for (double spent = 0; spent < seconds; spent += 0.5) {
            person->hp = person->maxHp;
            battle->fire(*person, 0);
            pass(0.5);
        }
        return misses.size();
    };
    EXPECT_GT(shotsIn(6), 5u);
    person->props[PropIds::Cloak] = 1;
    battle->useProp(*person, PropIds::Cloak, {});
    EXPECT_EQ(shotsIn(9.5), 0u);
    pass(1);
    confront();
    EXPECT_GT(shotsIn(6), 5u);
}

TEST_F(BattleTest, RivalsAimWorseAtBeginnersAndByTheRule) {
    const auto meanMiss = [this](int battlesBefore, float aim) {
        enterWithPerson({.size = 2, .aim = aim}, battlesBefore);
        confront();
        pass(300);
        EXPECT_GT(misses.size(), 100u);
        return std::accumulate(misses.begin(), misses.end(), 0.f) / misses.size();
    };
    const float usual = meanMiss(19, 1);
    EXPECT_GT(meanMiss(4, 1), 1.4f * usual);
    EXPECT_GT(meanMiss(19, 0.5f), 1.4f * usual);
    EXPECT_LT(meanMiss(19, 2), 0.75f * usual);
}

TEST_F(BattleTest, RivalsAimWorseAtABeginnersPartnerToo) {
    const auto meanMiss = [this](int battlesBefore) {
        enterWithPerson({.inPairs = true, .size = 4}, battlesBefore);
        confront(2);
        target = battle->partnerOf(*person);
        // Everybody is healed all the time, so nobody dies.
        for (int i = 0; i < 600; ++i, pass(0.5)) {
            for (Contender& who : battle->contenders()) who.hp = who.maxHp;
        }
        EXPECT_GT(misses.size(), 100u);
        return std::accumulate(misses.begin(), misses.end(), 0.f) / misses.size();
    };
    EXPECT_GT(meanMiss(4), 1.3f * meanMiss(19));
}

TEST_F(BattleTest, APersonIsNeverHuntedByThree) {
    enterWithPerson({.size = 5}, 100);
    // Late in the battle everybody looks for a fight.
    for (int i = 0; i < 5; ++i, pass(0.1)) battle->hurryGas();
    for (int number = 1; number < 5; ++number) confront(number).team = 1;
    int most = 0;
    for (int i = 0; i < 100; ++i, pass(0.1)) most = std::max(most, battle->huntersOf(*person));
    EXPECT_EQ(most, 2);
}

TEST_F(BattleTest, APartnerArmsHimselfAndThenComesClose) {
    enterWithPerson({.inPairs = true, .size = 2}, 20);
    const Contender& partner = *battle->partnerOf(*person);
    const float way = person->at().x > 4000 ? -1800 : 1800;
    person->standAt(battle->floor().spotNear(person->at() + Vec2{way, 0}));
    pass(6);
    EXPECT_NE(partner.gun, 0);
    pass(6);
    EXPECT_LT(partner.at().distanceTo(person->at()), 450);
}

} // namespace
