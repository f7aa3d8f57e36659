#include "engine/Actions.h"

#include "tests/support/StageTest.h"

namespace {
using namespace Actions;
using ActionsTest = StageTest;

TEST_F(ActionsTest, ALongFrameRunsEveryStepOfASequenceInOrder) {
    auto node = show(Node::create());
    Vec2 seen;
    node->runAction(sequence({moveTo(0.1, {10, 0}), call([&] { seen = node->position(); }), moveBy(1, {0, 100})}));
    Director::step(0.6);
    EXPECT_EQ(seen, Vec2(10, 0));
    EXPECT_TRUE(near(node->position(), {10, 50}));
}

TEST_F(ActionsTest, RepeatsAddUpAndParallelEndsWithItsLongestMember) {
    auto node = Node::create();
    int calls = 0;
    node->runAction(parallel({repeat(sequence({moveBy(0.1, {10, 0}), call([&] { ++calls; })}), 3), fadeOut(1)}));
    node->runAction(moveBy(0.2, {0, 7}));
    wait(1);
    EXPECT_EQ(calls, 0) << "nothing runs off stage";
    show(node);
    wait(0.5);
    EXPECT_TRUE(near(node->position(), {30, 7}));
    EXPECT_EQ(calls, 3);
    EXPECT_NEAR(node->opacity(), 128, 1);
    wait(0.5);
    EXPECT_EQ(node->runningActions(), 0);
}

TEST_F(ActionsTest, TwoHalfTurnsMakeAnEndlessClockwiseTurn) {
    auto node = show(Node::create());
    node->runAction(forever(sequence({rotateTo(1, 180), rotateTo(1, 360)})));
    wait(0.5);
    for (const float expected : {90, 270, 90, 270}) {
        EXPECT_NEAR(node->rotation(), expected, 0.1);
        wait(1);
    }
}

TEST_F(ActionsTest, AnOvershootDoesNotEndAnEasedSequenceEarly) {
    auto node = show(Node::create());
    bool done = false;
    node->runAction(ease(Ease::BackOut, sequence({moveTo(1, {100, 0}), call([&] { done = true; })})));
    wait(0.6);
    EXPECT_GT(node->position().x, 105);
    EXPECT_FALSE(done);
    wait(0.4);
    EXPECT_EQ(node->position().x, 100);
    EXPECT_TRUE(done);
}

TEST_F(ActionsTest, NothingRunsAfterACallHasRemovedTheNode) {
    int calls = 0;
    Node* parent = show(Node::create()).get();
    parent->addChild(Node::create())
        ->runAction(forever(sequence({call([parent] { parent->removeFromParent(); }), call([&] { ++calls; })})));
    frames(3);
    EXPECT_EQ(calls, 0);
}

TEST_F(ActionsTest, StoppingByTagSparesTheOthers) {
    auto node = show(Node::create());
    node->runAction(fadeOut(1), 1);
    const ActionId move = node->runAction(moveTo(1, {60, 0}));
    node->stopActionByTag(1);
    EXPECT_TRUE(node->isRunning(move));
    wait(1);
    EXPECT_EQ(node->opacity(), 255);
    EXPECT_EQ(node->position().x, 60);
}
} // namespace
