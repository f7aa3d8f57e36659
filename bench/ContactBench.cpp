// A crowded match: 100 brawlers and 500 bullets that move among 200 walls.
#include <benchmark/benchmark.h>

#include "engine/Director.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/physics/Physics.h"
#include "tests/support/Sandbox.h"

namespace {

constexpr uint32_t Wall = 1, Brawler = 4, Bullet = 64;
constexpr float FieldSide = 3000;

class Field {
public:
    Field() {
        Director::replaceScene(Scene::create());
        Random::seed(1);
        for (int i = 0; i < 200; ++i) add(PhysicsShape::box({150, 50}), {Wall, Brawler | Bullet}, 0);
        for (int i = 0; i < 100; ++i) add(PhysicsShape::box({50, 80}), {Brawler, Wall | Bullet}, 3);
        for (int i = 0; i < 250; ++i) add(PhysicsShape::box({30, 20}), {Bullet, Wall | Brawler}, 15);
        for (int i = 0; i < 250; ++i) add(PhysicsShape::circle(12), {Bullet, Wall | Brawler}, 15);
        Physics::step();
    }

    void move() {
        for (const auto& [node, velocity] : _movers) {
            const Vec2 next = node->position() + velocity;
            node->setPosition({wrapped(next.x), wrapped(next.y)});
        }
    }

    static Vec2 somewhere() { return {Random::real(0, FieldSide), Random::real(0, FieldSide)}; }

private:
    static float wrapped(float place) {
        return place < 0 ? place + FieldSide : place > FieldSide ? place - FieldSide : place;
    }

    void add(PhysicsShape shape, PhysicsFilter filter, float speed) {
        const auto node = Director::runningScene()->addChild(Node::create(), somewhere());
        node->addChild(PhysicsBody::create(std::move(shape), filter))->setStatic(speed == 0);
        if (speed > 0) _movers.emplace_back(node.get(), Vec2::fromAngle(Random::real(0, 2 * Pi)) * speed);
    }

    Sandbox _sandbox;
    std::vector<std::pair<Node*, Vec2>> _movers;
};

void ContactStep(benchmark::State& state) {
    Field field;
    double events = 0;
    const Connection listener = Physics::onContact([&](const Contact&) { ++events; });
    for ([[maybe_unused]] auto round : state) {
        field.move();
        Physics::step();
    }
    state.counters["events"] = {events, benchmark::Counter::kAvgIterations};
}
BENCHMARK(ContactStep)->Unit(benchmark::kMicrosecond);

void WalkingQuery(benchmark::State& state) {
    const Field field;
    for ([[maybe_unused]] auto round : state) {
        Physics::queryRect({Field::somewhere(), {40, 30}}, {Brawler, Wall}, [](PhysicsBody&) { return false; });
    }
}
BENCHMARK(WalkingQuery)->Unit(benchmark::kMicrosecond);

} // namespace
