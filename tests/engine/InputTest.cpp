#include "tests/support/StageTest.h"

namespace {
class InputTest : public StageTest {
protected:
    // A node that takes every touch and notes its phases.
    std::shared_ptr<Node> listener(const std::string& name, TouchHandler handler = {}) {
        auto node = Node::create();
        handler.began = [=, this](const Touch&) { return (_heard += " " + name + "+", true); };
        handler.ended = [=, this](const Touch& touch) { _heard += " " + name + "-" + std::to_string(touch.id); };
        handler.cancelled = [=, this](const Touch&) { _heard += " " + name + "!"; };
        node->setTouchHandler(handler);
        return node;
    }

    std::string _heard;
};

TEST_F(InputTest, TheFrontIsAskedFirstAndASwallowerEndsTheRound) {
    show(listener("back"));
    show(listener("shield"));
    show(listener("glass", {.swallow = false}));
    show(listener("stick", {.swallow = false, .last = true}));
    show(listener("hidden"))->setVisible(false);
    tapAt({10, 10});
    EXPECT_EQ(_heard, " glass+ shield+ glass-0 shield-0");
}

TEST_F(InputTest, AListOverhearsItsButtonAndTakesTheTouchOver) {
    auto list = listener("list", {.overhears = true});
    show(list)->addChild(listener("button"));
    Input::touchBegan(0, {10, 10});
    Input::claim({.id = 0}, *list);
    Input::touchEnded(0, {10, 50});
    EXPECT_EQ(_heard, " button+ list+ button! list-0");
}

TEST_F(InputTest, FingersEndApartAndALeavingNodeHearsTheRestCancelled) {
    auto stick = show(listener("stick"));
    Input::touchBegan(1, {10, 10});
    Input::touchBegan(2, {20, 20});
    Input::touchEnded(2, {20, 20});
    stick->removeFromParent();
    Input::touchEnded(1, {10, 10});
    EXPECT_EQ(_heard, " stick+ stick+ stick-2 stick!");
}

TEST_F(InputTest, AnAimedClickPassesByWhatIsLeftToItsKeyAndAFingerDoesNot) {
    const auto gun = show(listener("gun"));
    const auto button = show(listener("button"));
    bool isAimed = true;
    const Connection aim =
        Input::aimClicks([&] { return isAimed; }, [&](const Node& node) { return &node == button.get(); });
    const auto touch = [](int id) {
        Input::touchBegan(id, {10, 10});
        Input::touchEnded(id, {10, 10});
    };
    touch(Input::MouseId);
    EXPECT_TRUE(Input::isPointing());
    touch(0);
    EXPECT_FALSE(Input::isPointing());
    isAimed = false;
    touch(Input::MouseId);
    EXPECT_EQ(_heard, " gun+ gun--1 button+ button-0 button+ button--1");
}

TEST_F(InputTest, AConsumedKeyStopsAndLosingTheFocusReleasesTheHeldOnes) {
    show(Node::create())->setKeyHandler([](const KeyEvent& event) { return event.key == Key::Back; });
    const Connection global = Input::onKey([&](const KeyEvent& event) { _heard += event.pressed ? "v" : "^"; });
    press(Key::Back);
    Input::keyChanged({.key = Key::W});
    EXPECT_TRUE(Input::isDown(Key::W));
    Director::setInBackground(true);
    EXPECT_FALSE(Input::isDown(Key::W));
    EXPECT_EQ(_heard, "v^");
}

TEST_F(InputTest, ANodeThatLeavesAsItTakesATouchHearsItCancelled) {
    const auto card = show(Node::create());
    card->setTouchHandler({.began = [&](const Touch&) { return (card->removeFromParent(), true); },
                           .ended = [&](const Touch&) { _heard += "-"; },
                           .cancelled = [&](const Touch&) { _heard += "!"; }});
    tapAt({10, 10});
    EXPECT_EQ(_heard, "!");
}
} // namespace
