#include "engine/Animation.h"
#include "engine/ColorRect.h"
#include "engine/Files.h"
#include "engine/NineSlice.h"
#include "engine/Texture.h"
#include "tests/support/StageTest.h"

namespace {
constexpr std::string_view Sheet = R"(<plist><dict><key>frames</key><dict>
    <key>t_1.png</key><dict><key>frame</key><string>{{0,0},{30,30}}</string></dict>
    <key>t_2.png</key><dict><key>frame</key><string>{{15,0},{15,30}}</string></dict>
    <key>t_out.png</key><dict><key>frame</key><string>{{20,20},{30,30}}</string></dict>
</dict></dict></plist>)";

// The sheet "t": 30 x 30, red with a green square of 10 in its upper-left corner.
class DrawingTest : public StageTest {
protected:
    DrawingTest() {
        Image image = Image::filled(30, 30, Colors::Red);
        for (int i = 0; i < 100; ++i) image.at(i % 10, i / 10) = Colors::Green;
        image.savePng(_sandbox.folder() + "t.png");
        Files::write("t.plist", Sheet);
        Files::setSearchPaths({_sandbox.folder()});
    }
};

TEST_F(DrawingTest, AMirroredSpriteStaysInItsBoxAtAnyWindowSize) {
    useScreen({1000, 450});
    auto sprite = show(Sprite::create("#t_1.png"), {.at = Vec2{100, 100}, .anchor = Anchor::BottomLeft, .scale = 4});
    EXPECT_EQ(colorAt({120, 200}), Colors::Green);
    sprite->setFlippedX(true);
    EXPECT_EQ(colorAt({120, 200}), Colors::Red);
    EXPECT_EQ(colorAt({200, 200}), Colors::Green);
    sprite->setGrey(true);
    EXPECT_EQ(colorAt({200, 200}), (Color{149, 149, 149}));
}

TEST_F(DrawingTest, AReshapedWindowIsFullAndWhatCoversTheScreenCoversIt) {
    useScreen({1000, 750});
    const auto backdrop = show(ColorRect::create(Colors::Blue, Director::size()));
    show(ColorRect::create(Colors::Green, {40, 40}), {.at = Vec2{-100, 0}});
    const auto corner = show(ColorRect::create(Colors::Red, {100, 100}));
    Director::resize({1200, 750});
    const Image window = Director::screenshot();
    EXPECT_EQ(window.at(1195, 5), Colors::Blue);
    EXPECT_EQ(window.at(20, 740), Colors::Green) << "what lies beyond the edge";
    EXPECT_EQ(window.at(90, 740), Colors::Blue);
    EXPECT_EQ(window.at(110, 740), Colors::Red);
    EXPECT_TRUE(backdrop->hit({-90, 300})) << "a mask keeps touches there, too";
    EXPECT_FALSE(corner->hit({-10, 50}));
}

TEST_F(DrawingTest, ANineSliceKeepsItsCorners) {
    show(NineSlice::create("t.png", {300, 200}), {.anchor = Anchor::BottomLeft});
    EXPECT_EQ(colorAt({5, 195}), Colors::Green);
    EXPECT_EQ(colorAt({40, 195}), Colors::Red);
    EXPECT_EQ(colorAt({5, 160}), Colors::Red);
    EXPECT_EQ(Renderer::drawCalls(), 1);
}

TEST_F(DrawingTest, OpacityIsPassedOnOnlyWhenAskedAndLightAdds) {
    auto parent = show(Node::create());
    parent->addChild(ColorRect::create(Colors::Blue, {50, 50}));
    parent->setOpacity(51);
    EXPECT_EQ(colorAt({25, 25}), Colors::Blue);
    parent->setCascadeOpacity(true);
    show(Sprite::create("#t_2.png"), {.at = Vec2{25, 25}})->setBlend(Blend::Additive);
    EXPECT_EQ(colorAt({25, 25}), (Color{255, 0, 51}));
}

TEST_F(DrawingTest, ARunEndsOnItsLastFrame) {
    auto sprite = show(Sprite::create());
    sprite->runAction(Actions::animate(Animation::numbered("t_%d.png", 1, 2, 0.1)));
    frames();
    EXPECT_EQ(sprite->frame()->name, "t_1.png");
    wait(1);
    EXPECT_EQ(sprite->frame()->name, "t_2.png");
}

TEST_F(DrawingTest, OnlySheetsThatNothingShowsAreFreed) {
    bool loaded = false;
    const Connection loading = Pictures::loadSheetAsync("t", [&](bool success) { loaded = success; });
    frames();
    ASSERT_TRUE(loaded);
    auto sprite = Sprite::create("#t_1.png");
    Pictures::removeUnused();
    EXPECT_TRUE(Pictures::isSheetLoaded("t.plist"));
    sprite.reset();
    Pictures::removeUnused();
    EXPECT_EQ(Texture::liveCount(), 0);
}

TEST_F(DrawingTest, WhatIsMissingOrBrokenIsNamedOnceAndDrawnAsAStandIn) {
    const std::string png = *Files::read("t.png");
    Files::write("cut.png", png.substr(0, png.size() / 2));
    Files::write("cut.plist", Sheet);
    EXPECT_FALSE(Pictures::loadSheet("cut"));
    Files::remove("cut.plist");
    for (const char* name : {"cut.png", "#t_out.png", "#no_btn.png"}) {
        EXPECT_TRUE(Sprite::create(name)->frame()->standIn) << name;
        const size_t errors = loggedErrors().size();
        EXPECT_GT(Sprite::create(name)->width(), 0);
        EXPECT_TRUE(logged(name));
        EXPECT_EQ(loggedErrors().size(), errors);
    }
}

TEST_F(DrawingTest, ATextureMayDieBeforeItsBatchIsSent) {
    struct Fleeting : Node {
        void draw(const DrawState& state) override {
            const auto texture = std::make_unique<Texture>(Image::filled(4, 4, Colors::Green));
            Renderer::drawRect(texture.get(), {0, 0, 4, 4}, {0, 0, 100, 100}, state.world, state.color);
        }
    };
    show(std::make_shared<Fleeting>());
    EXPECT_EQ(colorAt({50, 50}), Colors::Green);
}
} // namespace
