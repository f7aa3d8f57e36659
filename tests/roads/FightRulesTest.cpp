// What a hero's cards, skill and gear are worth in the fights of a dungeon.
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "server/rules/Equipment.h"
#include "server/rules/Power.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

constexpr int Bats = 10017, Glove = 10022, Grenade = 10023, Water = 10024;
constexpr int NightHunter = 5000031, CloseQuarters = 5000036, DivingBite = 5000038, PoisonFog = 5000039;

class FightRules : public RulesTest {
protected:
    // Puts the hero in front of a target that never falls, with a gun halfway to its top level.
    void enter(int gun) {
        for (record::UserOwnWeapon& weapon : account.info.ownedWeapons) {
            weapon.state = weapon.weaponId == gun;
            weapon.level = 7;
        }
        world().rules.lendsGuns = false;
        // The larger the hit, the more exactly it measures the armor.
        world().rules.monsterDamage = 1000;
        ann.send(CG_MATCH_MAKING{SoloDungeon, 0, 1, FirstDungeon});
        wait(2);
        ann.send(CG_MOVE_TO_GIVEN_AREA{});
        wait();
        run().placeTarget({}, 2'000'000'000);
    }
    server::Run& run() { return *world().matches().runOf(playerOf(ann)); }
    server::Run::Fighter& self() { return *run().fighter(ann.userId()); }

    // The average damage of a hit.
    double damage(int buffId = 0, bool fromAfar = false) {
        constexpr int Hits = 1500;
        return lossOf(run().monsters().back().id, {ann.userId(), run().monsters().back().id, 0, buffId, fromAfar},
                      Hits);
    }
    double damageWith(const std::vector<int>& cards, bool fromAfar) {
        self().grown.clear();
        for (const int id : cards) self().grown.push_back({.id = id});
        // The client names only the first card with a hit.
        return damage(fromAfar && !cards.empty() ? cards.front() : 0, fromAfar);
    }
    // How long the hero lives, times what it does in that time.
    double strength() {
        self().stats = armedHero(account, weaponOf(account));
        self().hp = 2'000'000'000;
        self().safeUntil = 0;
        const double loss = lossOf(ann.userId(), {run().monsters().front().id, ann.userId()}, 1);
        return damage() * self().stats.attackSpeed * self().stats.hp / loss;
    }

    Caller& ann = visitor("ann");
    Account& account = playerOf(ann).account;

private:
    double lossOf(int64_t victim, const CG_PLAYER_HIT& hit, int hits) {
        ann.inbox.clear();
        for (int i = 0; i < hits; ++i) ann.send(hit);
        wait();
        double loss = 0;
        for (const auto& change : ann.heard<GC_CHANGE_HP>()) loss -= change.userId == victim ? change.offsetHp : 0;
        return loss / hits;
    }
};

TEST_F(FightRules, TheBatsCardsForFarHitsAddUpInAnyOrder) {
    enter(Bats);
    const double plain = damage();
    const std::pair<std::vector<int>, double> cases[] = {{{NightHunter}, 1.5},
                                                         {{DivingBite, NightHunter}, 2},
                                                         {{NightHunter, DivingBite, DivingBite}, 2},
                                                         {{PoisonFog, NightHunter}, 1.9}};
    for (const auto& [cards, factor] : cases) {
        EXPECT_NEAR(damageWith(cards, true) / plain, factor, 0.07);
        EXPECT_NEAR(damageWith(cards, false) / plain, 1, 0.04);
    }
}

TEST_F(FightRules, AHitWithABonusIsAsOftenCriticalAsAnother) {
    enter(Glove);
    self().stats.critical = 0.4f;
    EXPECT_NEAR(damage(CloseQuarters) / damage(), 1.5, 0.07);
}

TEST_F(FightRules, TheWolfTotemMakesHitsHarder) {
    enter(Water);
    const double plain = damage();
    ann.send(CG_USE_HERO_SKILL{});
    EXPECT_NEAR(damage() / plain, 1.2, 0.04);
}

TEST_F(FightRules, ReducedCoolDownsBringHeavyGrenadesBackSooner) {
    enter(Grenade);
    self().stats.coolDown = 0.5f;
    const auto refusal = [&] { return ask<GC_USE_HERO_SKILL>(ann, CG_USE_HERO_SKILL{}).errMsg; };
    for (int charge = 0; charge < 3; ++charge) {
        EXPECT_EQ(refusal(), "");
        wait(0.5);
    }
    EXPECT_EQ(refusal(), "CoolingDown");
    wait(tables().buffs.at(700028).coolDown / 2);
    EXPECT_EQ(refusal(), "");
}

// Only then is the piece with more power always the better one.
TEST_F(FightRules, TheSameStrengthIsWorthTheSamePowerWhicheverStatBringsIt) {
    constexpr int Boots = 10061011;
    const std::pair<const char*, int> stats[] = {
        {"attack", 101}, {"critical hits", 103}, {"critical damage", 104}, {"monsters", 106},
        {"HP", 109},     {"armor", 110},         {"protection", 114},      {"attack %", 127},
        {"HP %", 128},   {"armor %", 129},       {"attack speed", 130}};
    enter(Water);
    giveEquips(playerOf(ann), {Boots}, 0);
    record::UserOwnEquip& boots = account.equips.back();
    boots.used = 1;
    const double plain = strength();
    const int power = updateForce(account);
    for (const auto& [name, id] : stats) {
        boots.addAtt.assign(10, id);
        const double percent = 100 * (strength() / plain - 1);
        const double price = (updateForce(account) - power) / percent;
        EXPECT_NEAR(price, 7.7, 1) << name;
    }
}

} // namespace
