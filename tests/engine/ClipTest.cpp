#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Texture.h"
#include "engine/ui/ClipRect.h"
#include "engine/ui/ControlButton.h"
#include "engine/ui/Progress.h"
#include "engine/ui/StencilClip.h"
#include "tests/support/StageTest.h"

namespace {
class ClipTest : public StageTest {
protected:
    ClipTest() { show(ColorRect::create(Colors::Blue)); }

    // A red square of 200 around (300, 300).
    template <class T>
    std::shared_ptr<T> showRed(std::shared_ptr<T> progress) {
        progress->setFrame(Pictures::whole(std::make_shared<Texture>(Image::filled(200, 200, Colors::Red))));
        return show(progress, {Vec2{300, 300}});
    }

    // One letter per quarter of that square, clockwise from the upper right: 'x' if it can be seen.
    std::string quarters() {
        std::string seen;
        for (const Vec2 way : {Vec2{1, 1}, Vec2{1, -1}, Vec2{-1, -1}, Vec2{-1, 1}}) {
            seen += colorAt(Vec2{300, 300} + way * 95) == Colors::Red ? 'x' : '.';
        }
        return seen;
    }
};

TEST_F(ClipTest, ARectangleCutsWhatIsDrawnAndWhatIsTouched) {
    const auto clip = show(ClipRect::create({100, 100}), {.at = Vec2{100, 100}, .scale = 2});
    int taps = 0;
    clip->addChild(ControlButton::create({}, {600, 600}, [&] { ++taps; }));
    clip->addChild(ColorRect::create(Colors::Red, {300, 300}));

    EXPECT_EQ(colorAt({295, 295}), Colors::Red);
    EXPECT_EQ(colorAt({305, 295}), Colors::Blue);
    tapAt({305, 295});
    EXPECT_EQ(taps, 0);
    tapAt({295, 295});
    EXPECT_EQ(taps, 1);
}

TEST_F(ClipTest, AStencilKeepsItsInsideOrInvertedItsOutside) {
    const auto clip = show(StencilClip::create({ColorRect::create(Colors::Green, {100, 100})}), {Vec2{100, 100}});
    clip->addChild(ColorRect::create(Colors::Red, {300, 300}));
    EXPECT_EQ(colorAt({150, 150}), Colors::Red);
    EXPECT_EQ(colorAt({250, 150}), Colors::Blue);

    clip->setInverted(true);
    EXPECT_EQ(colorAt({150, 150}), Colors::Blue);
    EXPECT_EQ(colorAt({250, 150}), Colors::Red);
}

TEST_F(ClipTest, HolesMoveAndAnEmptyStencilCutsNothing) {
    const auto clip = show(StencilClip::create({.inverted = true}));
    clip->addChild(ColorRect::create(Colors::Red.withAlpha(128)));
    const Color veiled = colorAt({50, 50});
    EXPECT_NEAR(veiled.r, 128, 2);
    EXPECT_NEAR(veiled.b, 127, 2);

    clip->stencil().addChild(ColorRect::create(Colors::White, {100, 100}))->runAction(Actions::moveBy(0.1f, {200, 0}));
    wait(0.2f);
    EXPECT_EQ(colorAt({50, 50}), veiled);
    EXPECT_EQ(colorAt({250, 50}), Colors::Blue);
}

TEST_F(ClipTest, ABarFillsFromItsSide) {
    using enum ProgressBar::From;
    for (const auto& [from, seen] : {std::pair{Left, "..xx"}, {Right, "xx.."}, {Bottom, ".xx."}, {Top, "x..x"}}) {
        const auto bar = showRed(ProgressBar::create("", from));
        bar->setPercent(50);
        EXPECT_EQ(quarters(), seen);
        bar->removeFromParent();
    }
}

TEST_F(ClipTest, ARingSweepsFromTheTopIntoTheCorners) {
    const auto ring = showRed(ProgressRing::create(""));
    for (const auto& [percent, seen] : {std::pair{0, "...."}, {25, "x..."}, {70, "xxx."}, {250, "xxxx"}}) {
        ring->setPercent(static_cast<float>(percent));
        EXPECT_EQ(quarters(), seen);
    }
    ring->setReversed(true);
    ring->setPercent(25);
    EXPECT_EQ(quarters(), "...x");
}

TEST_F(ClipTest, ThePercentageCanBeReadWhileItRuns) {
    const auto bar = showRed(ProgressBar::create(""));
    bar->runAction(Actions::sequence({Actions::progressFromTo(1, 100, 60), Actions::progressTo(1, 80)}));
    wait(0.5f);
    EXPECT_NEAR(bar->percent(), 80, 1);
    wait(1);
    EXPECT_NEAR(bar->percent(), 70, 1);
    wait(1);
    EXPECT_EQ(bar->percent(), 80);
}

TEST_F(ClipTest, AStencilCutsWhollyAtItsAlphaThreshold) {
    for (const auto& [threshold, seen] : {std::pair{0.05f, ".xxx"}, {0.2f, "..xx"}, {0.5f, "...x"}}) {
        const auto clip = show(StencilClip::create({.alphaThreshold = threshold}));
        clip->addChild(ColorRect::create(Colors::Red));
        const std::pair<Vec2, int> patches[] = {
            {{300, 300}, 10}, {{300, 200}, 40}, {{200, 200}, 115}, {{200, 300}, 140}};
        for (const auto& [corner, alpha] : patches) {
            clip->stencil().addChild(ColorRect::create(Colors::White.withAlpha(alpha), {100, 100}), corner);
        }
        EXPECT_EQ(quarters(), seen);
        EXPECT_EQ(colorAt({350, 350}), Colors::Blue);
        clip->removeFromParent();
    }
}
} // namespace
