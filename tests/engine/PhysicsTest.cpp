#include "engine/physics/Physics.h"

#include "engine/Actions.h"
#include "engine/Random.h"
#include "tests/support/StageTest.h"

namespace {

using Lines = std::vector<std::string>;

PhysicsShape square(float side) { return PhysicsShape::box({side, side}); }

PhysicsShape fan(float radius) {
    std::vector<Vec2> corners{{}};
    for (int degrees = -45; degrees <= 45; degrees += 10)
        corners.push_back(Vec2::fromAngle(toRadians(degrees)) * radius);
    return PhysicsShape::polygon(corners);
}

class PhysicsTest : public StageTest {
protected:
    std::shared_ptr<PhysicsBody> add(std::string_view name, Vec2 at, PhysicsShape shape, PhysicsFilter filter = {}) {
        return show(Node::create(), {.at = at, .name = name})->addChild(PhysicsBody::create(std::move(shape), filter));
    }

    // The contacts that the next frame reports: "+ab" for a beginning, "-ab" for a separation.
    Lines step() {
        frames();
        return std::exchange(_told, {});
    }

    static std::string inRect(const Rect& rect, const PhysicsFilter& filter = {}, size_t most = 100) {
        std::string names;
        Physics::queryRect(rect, filter,
                           [&](PhysicsBody& body) { return (names += body.owner()->name()).size() < most; });
        return names;
    }

    Lines _told;
    std::function<void(const Contact&)> _react;
    Connection _listener = Physics::onContact([this](const Contact& contact) {
        _told.push_back((contact.phase == Contact::Phase::Begin ? "+" : "-") + contact.a.owner()->name() +
                        contact.b.owner()->name());
        if (_react) _react(contact);
    });
};

TEST_F(PhysicsTest, EachContactIsToldOncePerPhase) {
    const auto a = add("a", {0, 0}, square(20));
    const auto b = add("b", {100, 0}, PhysicsShape::circle(10));
    EXPECT_EQ(step(), Lines{});
    b->owner()->setX(15);
    _react = [](const Contact& contact) {
        EXPECT_TRUE(near(contact.points.front(), {10, 0}));
        EXPECT_TRUE(near(contact.normal, {1, 0}));
    };
    EXPECT_EQ(step(), Lines{"+ab"});
    _react = {};
    b->owner()->setX(12);
    EXPECT_EQ(step(), Lines{});
    a->setFilter({1, 0, 1});
    EXPECT_EQ(step(), Lines{"-ab"});
    a->setFilter({});
    EXPECT_EQ(step(), Lines{"+ab"});
    b->owner()->setX(50);
    EXPECT_EQ(step(), Lines{"-ab"});
    EXPECT_EQ(step(), Lines{});
}

TEST_F(PhysicsTest, BothFiltersMustAgree) {
    const std::tuple<PhysicsFilter, PhysicsFilter, bool> cases[] = {
        {{1, 2}, {2, 1}, true},
        {{2048, 165}, {128, 1029}, false},
        {{0x80000000, 0x40000000}, {0x40000000, 0x80000000}, true},
        {{.group = -1}, {.group = -1}, false},
        {{.group = -1}, {.group = -2}, true},
        {{.group = 1}, {.group = 1}, true},
        {{.layers = 1}, {.layers = 2}, false}};
    for (const auto& [first, second, meet] : cases) {
        scene().removeAllChildren();
        step();
        add("a", {}, square(10), first);
        add("b", {}, square(10), second);
        EXPECT_EQ(step().size(), meet ? 1u : 0u) << first.category << " " << first.group;
    }
}

TEST_F(PhysicsTest, ShapesAreExact) {
    const Vec2 ring[] = {{-50, -50}, {50, -50}, {50, 50}, {-50, 50}};
    const std::tuple<PhysicsShape, Vec2, bool> cases[] = {{square(100), {54, 0}, true},
                                                          {square(100), {55, 0}, false},
                                                          {square(100), {0, 0}, true},
                                                          {square(0), {1, 1}, true},
                                                          {PhysicsShape::box({10, 10}, {0, 80}), {0, 80}, true},
                                                          {PhysicsShape::circle(50), {45, 45}, false},
                                                          {PhysicsShape::circle(50), {38, 38}, true},
                                                          {fan(100), {103, 0}, true},
                                                          {fan(100), {20, 50}, false},
                                                          {fan(100), {95, 62}, false},
                                                          {PhysicsShape::edgeLoop(ring), {0, 0}, false},
                                                          {PhysicsShape::edgeLoop(ring), {-52, 0}, true},
                                                          {PhysicsShape::polygon({}), {0, 0}, false}};
    for (int index = 0; const auto& [shape, probe, hit] : cases) {
        scene().removeAllChildren();
        step();
        add("a", {}, shape);
        EXPECT_EQ(inRect(Rect::around(probe, {10, 10})), hit ? "a" : "") << index;
        add("b", probe, square(10));
        _react = [](const Contact& contact) { EXPECT_FALSE(contact.points.empty()); };
        EXPECT_EQ(step().size(), hit ? 1u : 0u) << index++;
    }
}

TEST_F(PhysicsTest, AShapeFollowsItsNodeWhileItGrowsFromNothing) {
    Node& slash = *add("s", {300, 300}, fan(100))->owner();
    add("b", {300, 220}, square(20));
    add("r", {380, 300}, square(20));
    slash.setRotation(90);
    slash.setScale(0);
    EXPECT_EQ(step(), Lines{});
    _react = [](const Contact& contact) { EXPECT_TRUE(Rect(289, 209, 22, 22).contains(contact.points[0])); };
    slash.setScale(-1, 1);
    EXPECT_EQ(step(), Lines{}) << "mirrored, it points up";
    slash.setScale(0);
    slash.runAction(Actions::scaleTo(1, 1));
    wait(1.1f);
    EXPECT_EQ(step(), Lines{"+sb"});
}

TEST_F(PhysicsTest, AHandlerMayDestroyEitherBody) {
    const int nodes = Node::liveCount();
    add("x", {}, square(10), {1, 2});
    add("a", {}, square(10), {2, 1});
    add("b", {}, square(10), {2, 1});
    _react = [](const Contact& contact) { contact.a.owner()->removeFromParent(); };
    EXPECT_EQ(step(), Lines{"+xa"});
    EXPECT_EQ(step(), Lines{"-xa"});
    scene().removeAllChildren();
    frames(2);
    EXPECT_EQ(Physics::bodyCount(), 0u);
    EXPECT_EQ(Node::liveCount(), nodes);
}

TEST_F(PhysicsTest, APooledBodyComesBackAsANewOne) {
    add("a", {}, square(10));
    const auto bullet = add("b", {}, square(10))->owner()->shared_from_this();
    step();
    bullet->removeFromParent();
    show(bullet);
    EXPECT_EQ(step(), (Lines{"-ab", "+ab"}));
    Director::replaceScene(Scene::create());
    frames(3);
    EXPECT_EQ(step(), Lines{"-ab"});
}

TEST_F(PhysicsTest, QueriesSeeTheOldestFirstAndMoversAtOnce) {
    add("w", {0, 0}, PhysicsShape::box({40000, 20}), {1, 4})->setStatic(true);
    const auto mover = add("m", {900, 900}, square(20), {2, 4});
    const auto river = add("r", {-5000, 0}, square(20), {2, 4});
    river->setStatic(true);
    EXPECT_EQ(inRect({-5020, -15, 40, 30}, {4, 3}), "wr");
    step();
    mover->owner()->setPosition({-5000, 0});
    EXPECT_EQ(inRect({-5020, -15, 40, 30}, {4, 3}), "wmr");
    EXPECT_EQ(inRect({-5020, -15, 40, 30}, {4, 2}, 1), "m");
    EXPECT_EQ(inRect({-5020, -15, 40, 30}, {8, 3}), "");

    river->owner()->setY(700);
    mover->owner()->setX(NAN);
    step();
    EXPECT_EQ(inRect({-1e9, 100, 2e9, 1e9}), "r");
    std::string nested;
    Physics::queryCircle({-5000, 350}, 345, {}, [&](PhysicsBody&) {
        nested += inRect({0, 0, 1, 1});
        return true;
    });
    EXPECT_EQ(nested, "ww");
}

TEST_F(PhysicsTest, ALineFindsWhatLiesOnIt) {
    add("a", {0, 0}, square(10));
    add("b", {50, 0}, square(10));
    add("c", {25, 25}, PhysicsShape::circle(5));
    const struct {
        Vec2 from, to;
        std::string found;
    } cases[]{{{-50, 0}, {100, 0}, "ab"}, {{-50, 0}, {-20, 0}, ""},    {{0, 0}, {50, 50}, "ac"},
              {{0, 50}, {0, 0}, "a"},     {{25, -50}, {25, 100}, "c"}, {{50, 0}, {50, 0}, "b"}};
    for (const auto& [from, to, expected] : cases) {
        std::string found;
        Physics::queryLine(from, to, {}, [&](PhysicsBody& body) {
            found += body.owner()->name();
            return true;
        });
        EXPECT_EQ(found, expected) << to.x;
    }
}

TEST_F(PhysicsTest, FindsWhatTestingEveryPairFinds) {
    Random::seed(7);
    const auto somewhere = [] { return Vec2{Random::real(-600, 600), Random::real(-600, 600)}; };
    std::vector<std::shared_ptr<PhysicsBody>> bodies;
    for (int i = 0; i < 80; ++i) bodies.push_back(add("", somewhere(), PhysicsShape::circle(Random::real(5, 150))));
    std::set<std::pair<const PhysicsBody*, const PhysicsBody*>> touching;
    _react = [&](const Contact& c) {
        EXPECT_TRUE(c.phase == Contact::Phase::Begin ? touching.emplace(&c.a, &c.b).second
                                                     : touching.erase({&c.a, &c.b}));
    };
    for (int round = 0; round < 20; ++round) {
        for (const auto& body : bodies) {
            if (Random::real() < 0.3) body->owner()->setPosition(somewhere());
            if (Random::real() < 0.3) body->setStatic(!body->isStatic());
        }
        step();
        decltype(touching) expected;
        for (auto a = bodies.begin(); a != bodies.end(); ++a) {
            for (auto b = a + 1; b != bodies.end(); ++b) {
                const float gap = (*a)->owner()->position().distanceTo((*b)->owner()->position());
                const bool bothStatic = (*a)->isStatic() && (*b)->isStatic();
                if (!bothStatic && gap < (*a)->shape().radius + (*b)->shape().radius)
                    expected.emplace(a->get(), b->get());
            }
        }
        ASSERT_EQ(touching, expected) << round;
    }
}

} // namespace
