#include "engine/Particles.h"

#include "tests/engine/ArtSamples.h"

using ParticlesTest = ArtSamplesTest;

TEST_F(ParticlesTest, EmitsFromItsStartForItsDuration) {
    const auto emitter = show(Particles::create("art/trail.plist"));
    wait(1);
    EXPECT_EQ(emitter->particleCount(), 0u);
    emitter->start();
    wait(0.5f);
    EXPECT_NEAR(emitter->particleCount(), 15, 1);
    wait(1.6f);
    EXPECT_FALSE(emitter->isEmitting());
    EXPECT_GT(emitter->particleCount(), 20u);

    emitter->start();
    EXPECT_EQ(emitter->particleCount(), 0u);
    wait(0.5f);
    emitter->stop();
    wait(1.1f);
    EXPECT_EQ(emitter->particleCount(), 0u);
}

TEST_F(ParticlesTest, FreeParticlesStayBehind) {
    const auto emitter = show(Particles::create("art/trail.plist"), {.at = Vec2{100, 100}, .scale = 2});
    emitter->start();
    wait(0.2f);
    emitter->setPosition({400, 100});
    wait(0.2f);
    EXPECT_EQ(colorAt({100, 100}), Colors::Red);
    EXPECT_EQ(colorAt({400, 100}), Colors::Red);
}
