#include "engine/Actions.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "tests/support/StageTest.h"

namespace {
using NodeTest = StageTest;

// Writes what it hears into a shared diary.
class Witness : public Node {
public:
    Witness(std::string_view name, std::string& diary) : _diary(diary) { setName(name); }

private:
    void onEnter() override { _diary += "+" + name(); }
    void onEnterTransitionFinish() override { _diary += "=" + name(); }
    void onExit() override { _diary += "-" + name(); }

    std::string& _diary;
};

TEST_F(NodeTest, EveryNodeHearsEachLifeEventOnceWhateverTheHandlersDo) {
    std::string diary;
    auto parent = std::make_shared<Witness>("p", diary);
    parent->addChild(std::make_shared<Witness>("a", diary));
    parent->whenEntered([&] { parent->addChild(std::make_shared<Witness>("late", diary)); });
    parent->whenExited([&] { parent->removeFromParent(); });
    show(parent);
    parent->removeFromParent();
    EXPECT_EQ(diary, "+p+late+a=a=late=p-a-late-p");
}

TEST_F(NodeTest, ChildrenOfEqualZKeepTheOrderOfArrival) {
    for (const auto& [name, z] : {std::pair{"a", 1}, {"b", 0}, {"c", 1}, {"d", -1}}) {
        show(Node::create(), {.z = z, .name = name});
    }
    scene().childByName("b")->setZ(1);
    std::string order;
    for (const auto& child : scene().children()) order += child->name();
    EXPECT_EQ(order, "dabc");
}

TEST_F(NodeTest, ConvertsThroughTurnedAndMirroredParents) {
    auto parent = show(Node::create({100, 40}), {.at = Vec2{500, 300}, .anchor = Anchor::Center});
    parent->setRotation(90);
    parent->setScale(-2, 1);
    auto child = parent->addChild(Node::create({10, 10}), Vec2{60, 20});
    EXPECT_TRUE(near(child->toWorld({0, 0}), {500, 320}));
    EXPECT_TRUE(near(child->toLocal({505, 330}), {5, 5}));
    parent->setScale(0);
    EXPECT_FALSE(child->hit({500, 300}));
}

TEST_F(NodeTest, AWeakPointerAnswersGoneAsSoonAsNobodyHoldsTheNode) {
    const int before = Node::liveCount();
    const Weak<Node> dropped = show(Node::create());
    const Weak<Node> below = dropped->addChild(Node::create());
    auto pooled = show(Node::create());
    const Weak<Node> held = pooled;
    scene().removeAllChildren();
    EXPECT_FALSE(dropped);
    EXPECT_FALSE(below);
    EXPECT_TRUE(held);
    pooled.reset();
    frames();
    EXPECT_FALSE(held);
    EXPECT_EQ(Node::liveCount(), before);
}

TEST_F(NodeTest, RemovingEndsWhatDetachingOnlyPauses) {
    Signal<> signal;
    int calls = 0;
    auto parent = show(Node::create());
    auto child = parent->addChild(Node::create());
    child->keep(signal.connect([&] { calls += 100; }));
    child->scheduleUpdate([&](float) { calls += 1; });
    child->every(Director::FrameTime, [&] { calls += 10; });

    parent->detach();
    frames(5);
    show(parent);
    frames();
    signal.emit();
    EXPECT_EQ(calls, 111);

    parent->removeFromParent();
    show(parent);
    frames();
    signal.emit();
    EXPECT_EQ(calls, 111);
}

TEST_F(NodeTest, TheOldSceneLivesToTheEndOfTheFrameThatReplacesIt) {
    std::string diary;
    const Weak<Scene> old = &scene();
    show(std::make_shared<Witness>("old", diary));
    scene().scheduleUpdate([&](float) {
        auto next = Scene::create();
        next->addChild(std::make_shared<Witness>("new", diary));
        Director::replaceScene(next);
        diary += old == Director::runningScene() ? "." : "!";
    });
    frames(2);
    EXPECT_EQ(diary, "+old=old.-old+new=new");
    EXPECT_FALSE(old);
    // A `Witness` writes into the diary at its end, so it must end before the diary does.
    Director::runningScene()->removeAllChildren();
}

TEST_F(NodeTest, TheScreenKeepsItsHeightAndFollowsTheWindowsShape) {
    for (const auto& [pixels, width] : {std::pair{Size{2400, 1080}, 1667}, {{1024, 768}, 1000}, {{500, 900}, 1000}}) {
        useScreen(pixels);
        EXPECT_EQ(Director::size(), Size(width, 750));
    }
}

TEST_F(NodeTest, TimersFireOnTimeAndEndWithTheirConnection) {
    int once = 0;
    int repeated = 0;
    const Connection single = Scheduler::once(1, [&] { ++once; });
    Modules::keep(Scheduler::every(0.25, [&] { ++repeated; }));
    frames(59);
    EXPECT_EQ(once, 0);
    frames();
    EXPECT_EQ(once, 1);
    EXPECT_FALSE(single.connected());
    Modules::reset();
    wait(1);
    EXPECT_EQ(once, 1);
    EXPECT_EQ(repeated, 4);
    EXPECT_EQ(Scheduler::timerCount(), 0u);
}

TEST_F(NodeTest, WhateverThePaceOfThePicturesStepsAreSixtyASecondAndNoneIsLong) {
    constexpr int LeastEvenPace = 40;
    int steps = 0;
    float played = 0, longest = 0;
    const Connection counter = Director::afterUpdate([&](float dt) {
        ++steps;
        played += dt;
        longest = std::max(longest, dt);
    });
    for (const int pace : {10, 25, 32, 40, 41, 45, 50, 55, 60}) {
        SCOPED_TRACE(pace);
        steps = 0, played = 0, longest = 0;
        float late = 0, due = 0;
        for (int picture = 0; picture < 10 * pace; ++picture) {
            const float delay = picture % 2 ? 0.001f : -0.001f; // no computer draws evenly
            Director::catchUp(1.f / static_cast<float>(pace) + delay);
            due += 1.f / static_cast<float>(pace) + delay;
            late = std::max(late, due - played);
        }
        EXPECT_NEAR(steps, 600, 1);
        EXPECT_NEAR(played, 10, 0.02);
        EXPECT_LE(longest, 0.025f);
        if (pace >= LeastEvenPace) {
            EXPECT_LT(late, 0.002f) << "whoever walks would stutter";
        }
    }
}

TEST_F(NodeTest, ANodeThatPointsToItselfFromItsConstructorStillLivesToTheFramesEnd) {
    struct Watched : Node {
        Weak<Node> self{this};
    };
    const auto parent = Node::create();
    const std::weak_ptr<Node> life = parent->addChild(std::make_shared<Watched>());
    const Weak<Node> weak = life.lock();
    parent->removeAllChildren();
    EXPECT_FALSE(life.expired());
    EXPECT_FALSE(weak);
    frames();
    EXPECT_TRUE(life.expired());
}

TEST_F(NodeTest, AWeakPointerAnswersGoneWhileItsNodeIsBeingDestroyed) {
    struct Dying : Node {
        explicit Dying(bool& seen) : seenAlive(seen) {}
        ~Dying() override { seenAlive = static_cast<bool>(self); }

        bool& seenAlive;
        Weak<Node> self{this};
    };
    bool seenAlive = true;
    show(std::make_shared<Dying>(seenAlive))->removeFromParent();
    frames();
    EXPECT_FALSE(seenAlive);
}

TEST_F(NodeTest, AnExitHandlerCannotLeaveItsNodeWithTwoParents) {
    const auto elsewhere = show(Node::create());
    const auto node = show(Node::create());
    node->whenExited([&] { elsewhere->addChild(node); });
    node->removeFromParent();
    EXPECT_EQ(scene().children().size(), 1u);
    EXPECT_TRUE(elsewhere->children().empty());
    EXPECT_FALSE(node->isOnStage());
}

TEST_F(NodeTest, WhatAStoppedActionCapturedMayUseTheNodeAsItDies) {
    const auto node = show(Node::create());
    int calls = 0;
    node->after(1, [farewell = std::shared_ptr<void>(nullptr, [&](void*) { node->after(0, [&] { ++calls; }); })] {});
    node->after(1, [&] { calls += 100; });
    node->stopAllActions();
    wait(2);
    EXPECT_EQ(calls, 1);
}
} // namespace
