#include "engine/skeleton/Skeleton.h"

#include "engine/ColorRect.h"
#include "tests/engine/ArtSamples.h"

namespace {

using Type = SkeletonEvent::Type;

class SkeletonTest : public ArtSamplesTest {
protected:
    void listen() {
        for (const auto& [type, sign] :
             {std::pair{Type::Start, ">"}, {Type::Complete, "."}, {Type::Interrupted, "!"}}) {
            _figure->setListener(type,
                                 [this, sign = sign](const SkeletonEvent& event) { _told += sign + event.animation; });
        }
    }
    std::string told() { return std::exchange(_told, {}); }
    Vec2 tip() const { return _figure->bonePosition("tip").value(); }

    std::shared_ptr<Skeleton> _figure = show(Skeleton::create("art/figure"), {.at = Vec2{300, 300}});
    std::string _told;
};

TEST_F(SkeletonTest, TracksLieOverEachOtherAndLeaveTheirPose) {
    _figure->play("swing", false);
    frames(30);
    EXPECT_TRUE(near(tip(), {64.14, 14.14}));
    frames(60);
    EXPECT_TRUE(near(tip(), {50, 20}));
    _figure->play("lift", false, 2);
    frames(12);
    EXPECT_TRUE(near(tip(), {50, 140}));
    EXPECT_TRUE(near(*_figure->setupBonePosition("tip"), {70, 0}));

    _figure->clearTrack(2);
    frames(60);
    EXPECT_TRUE(near(tip(), {50, 140}));
    _figure->setToSetupPose();
    EXPECT_TRUE(near(tip(), {50, 20}));
    _figure->play("blink", true);
    _figure->setSkeletonScaleX(-1);
    EXPECT_TRUE(near(tip(), {-70, 0}));
    EXPECT_FALSE(_figure->bonePosition("tail"));
}

TEST_F(SkeletonTest, EventsComeOnEveryTrackAlsoWhenHidden) {
    listen();
    _figure->setVisible(false);
    _figure->play("swing", false);
    _figure->play("lift", true, 1);
    frames(60);
    EXPECT_EQ(told(), ">swing>lift.lift.swing.lift");
    _figure->play("swing", false);
    _figure->play("unknown", false);
    _figure->play("blink", false, 1);
    EXPECT_EQ(told(), ">swing!swing>unknown!lift>blink");
    _figure->setTimeScale(2);
    frames(15);
    EXPECT_EQ(told(), ".unknown.blink");
    frames(60);
    EXPECT_EQ(told(), "");
}

TEST_F(SkeletonTest, AListenerMayPlayOnOrRemoveTheNode) {
    const Weak<Skeleton> weak = std::exchange(_figure, nullptr);
    weak->onComplete([&](const SkeletonEvent& first) {
        weak->onComplete([&](const SkeletonEvent& second) {
            _told += second.animation;
            weak->removeFromParent();
        });
        weak->play("swing", true);
        weak->play("swing", true, 1);
        _told += first.animation;
    });
    weak->play("lift", false);
    wait(3);
    EXPECT_EQ(told(), "liftswing");
    EXPECT_FALSE(weak);
}

TEST_F(SkeletonTest, DrawsItsSkinAndMirrorsItsChildren) {
    const Color empty = colorAt({10, 10});
    _figure->addChild(ColorRect::create(Colors::Blue, {10, 10}), Vec2{100, 0});
    EXPECT_EQ(colorAt({350, 300}), Colors::Red);
    EXPECT_EQ(colorAt({370, 300}), empty);
    EXPECT_TRUE(_figure->setSkin("fat"));
    EXPECT_FALSE(_figure->setSkin("thin"));
    _figure->setSkeletonScaleX(-1);
    EXPECT_EQ(colorAt({230, 300}), Colors::Green);
    EXPECT_EQ(colorAt({195, 305}), Colors::Blue);

    _figure->reset();
    _figure->play("blink", false);
    EXPECT_EQ(colorAt({350, 300}), (Color{0, 128, 0}));
    wait(1);
    EXPECT_EQ(colorAt({350, 300}), empty);
}

TEST_F(SkeletonTest, ASlotShowsAFrameOfASheet) {
    Files::write("art/colours.plist", R"(<plist><dict><key>frames</key><dict><key>gun.png</key><dict>
        <key>frame</key><string>{{1,11},{8,8}}</string></dict></dict></dict></plist>)");
    _figure->setSlotFrame("art/colours", "gun.png");
    EXPECT_EQ(colorAt({350, 300}), Colors::Blue);
    _figure->reset();
    EXPECT_EQ(colorAt({350, 300}), Colors::Red);
}

TEST_F(SkeletonTest, OnlySharedDataOutlivesItsNodes) {
    Files::write("art/big.json", ArtSamples::SkeletonJson);
    Files::write("art/big.atlas", ArtSamples::Atlas);
    EXPECT_FALSE(Skeleton::createUnshared("art/big")->isStandIn());
    Files::remove("art");
    EXPECT_TRUE(Skeleton::createUnshared("art/big")->isStandIn());
    std::exchange(_figure, nullptr)->removeFromParent();
    frames();
    EXPECT_FALSE(Skeleton::create("art/figure")->isStandIn());
    Skeleton::removeData("art/figure");
    EXPECT_TRUE(Skeleton::create("art/figure")->isStandIn());
}

TEST_F(SkeletonTest, AMissingOneIsSeenAndStillCompletes) {
    Skeleton::createUnshared("art/none");
    _figure = show(Skeleton::create("art/none"), {.at = Vec2{600, 300}});
    listen();
    _figure->play("attack", false);
    wait(1);
    EXPECT_EQ(told(), ">attack.attack");
    EXPECT_TRUE(_figure->setupBonePosition("muzzle"));
    EXPECT_NE(colorAt({600, 320}), colorAt({10, 10}));
    EXPECT_EQ(loggedErrors().size(), 1u);
    picture("skeleton-stand-in");
}

} // namespace
