// Two players stand together against the first generation's monsters.
#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/model/player/Player.h"
#include "app/utility/UserInfo.h"
#include "game/tables/Prices.h"
#include "server/battle/Arms.h"
#include "server/rules/Matches.h"
#include "tests/roads/Journey.h"

using server::Contender;

namespace {

class PlayedSiege : public Journey {
protected:
    static constexpr int Finger = 3;

    PlayedSiege() {
        beginInClassicLobby();
        _inPair = _toSiege = true;
    }

    void land() {
        ASSERT_TRUE(travelUntil([this] { return _autopilot.contender(); }));
        ASSERT_TRUE(_autopilot.jump());
        wait(1);
    }
    server::Battle& battle() { return *_autopilot.battle(); }
    Contender& hero() { return *_autopilot.contender(); }
    Contender& partner() { return *battle().partnerOf(hero()); }

    // Kills all monsters, so that none disturbs the test.
    void beforeFrame() override {
        Journey::beforeFrame();
        if (!gameServer().isRunning() || !_autopilot.battle()) return;
        for (Contender& who : battle().contenders()) {
            if (who.who.isMonster && who.isAlive()) battle().hurt(who, who.hp, {.causeId = hero().id()});
        }
    }

    // The hero falls while he can't move and the finger is on the knife.
    void fall() {
        const Vec2 knife{Director::size().width * 0.88F - 145, 135};
        Input::touchBegan(Finger, knife);
        Input::touchMoved(Finger, knife + Vec2{60, 0});
        wait(0.3F);
        battle().snare(hero());
        wait(0.3F);
        battle().hurt(hero(), hero().hp, {});
        wait(0.5F);
        Input::touchEnded(Finger, knife + Vec2{60, 0});
        wait(0.5F);
        ASSERT_FALSE(hero().isAlive());
    }

    // The returned hero can do everything again.
    void expectWhole() {
        const Vec2 from = hero().at();
        hold(Key::D, 1);
        wait(0.3F);
        EXPECT_GT(hero().at().distanceTo(from), 100) << "walks";

        battle().placeTarget(hero().at() + Vec2{60, 0}, 5000);
        Contender& target = battle().contenders().back();
        wait(0.5F);
        tapAt({Director::size().width * 0.88F - 145, 135});
        wait(1);
        EXPECT_LT(target.hp, 5000) << "stabs";
        battle().leave(target);

        battle().pickUp(hero(), battle().place(server::ItemIds::Bandage, hero().at()));
        wait(3);
        battle().hurt(hero(), 500, {});
        const int hp = hero().hp;
        wait(0.5F);
        press(Key::F);
        wait(2);
        EXPECT_GT(hero().hp, hp) << "heals";
    }

    // A friend joins the player's search; from then on she does only what the test says.
    server::Player& findFriend() {
        _friend = &gameServer().addBot({.name = "Iris", .device = "friend-"});
        travelUntil([this] { return player() && world().matches().searchOf(*player()) && _friend->userId(); });
        say(CG_GET_USER_ADDITION{});
        say(CG_MATCH_MAKING{server::PairSiege});
        EXPECT_TRUE(travelUntil([this] { return _autopilot.contender(); }, 20));
        say(CG_REAL_ADD_TO_BATTLE{_friend->userId()});
        return *world().player(_friend->userId());
    }
    void say(const AnyMessage& message) { _friend->caller().send(message); }

    server::Bot* _friend = nullptr;
};

TEST_F(PlayedSiege, WhoFallsRootedWhileAimingComesBackWholeAndWins) {
    start();
    ASSERT_NO_FATAL_FAILURE(land());
    const int64_t gems = player()->account.info.gems;
    ASSERT_NO_FATAL_FAILURE(fall());
    tap("buyRespawn");
    ASSERT_TRUE(waitUntil([this] { return hero().isAlive(); }, 3));
    EXPECT_EQ(player()->account.info.gems, gems - Prices::Revival);
    expectWhole();

    ASSERT_NO_FATAL_FAILURE(fall());
    picture("fallen");
    ASSERT_TRUE(waitUntil([this] { return hero().isAlive(); }, 22)) << "the partner stands";
    expectWhole();
    EXPECT_EQ(player()->account.info.gems, gems - Prices::Revival);

    ASSERT_TRUE(waitUntil([this] { return battle().phase() == server::Battle::Phase::Over; }, 200));
    _reachedLastRoom = true;
    arrive();
    // And into the next one.
    _reachedLastRoom = false;
    land();
}

TEST_F(PlayedSiege, ThePartnerIsSeenToFallToBeCutOffAndToLeave) {
    start();
    server::Player& other = findFriend();
    ASSERT_NO_FATAL_FAILURE(land());
    ASSERT_EQ(partner().id(), other.id());
    ASSERT_TRUE(waitUntil([this] { return partner().stands(); }, 20));

    battle().hurt(partner(), partner().hp, {});
    await("#ui_dead.png");
    EXPECT_TRUE(shownPart("Your partner is back in"));
    ASSERT_TRUE(waitUntil([this] { return partner().isAlive(); }, 22));
    wait(0.5F);
    EXPECT_FALSE(shown("#ui_dead.png") || shownPart("Your partner is back in"));

    world().cut(MessageChannel::Battle, &other);
    await("#ui_outline.png");
    say(CG_MATCHING_STATE{});
    ASSERT_TRUE(waitUntil([&] { return other.battle != 0; }, 5));
    wait(2);
    say(CG_REAL_ADD_TO_BATTLE{other.id()});
    EXPECT_TRUE(waitUntil([this] { return !shown("#ui_outline.png"); }, 5));

    say(CG_LEAVE_ROOM{});
    EXPECT_TRUE(waitUntil([this] { return !shown("Iris"); }, 5));
    battle().hurt(hero(), hero().hp, {});
    wait(1);
    EXPECT_FALSE(shownPart("You are back in")) << "nobody stands any more";
    _reachedLastRoom = true;
    _buysRevival = false;
    arrive();
}

} // namespace
