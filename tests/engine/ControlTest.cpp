#include "engine/NineSlice.h"
#include "engine/Reach.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ControlButton.h"
#include "engine/ui/EditBox.h"
#include "engine/ui/ListView.h"
#include "tests/support/StageTest.h"

namespace {
// Ten rows of 100 in a view of 300 x 400, whose corner is at (100, 100).
class ScrollTest : public StageTest {
protected:
    ScrollTest() {
        for (int row = 0; row < 10; ++row) {
            _list->pushItem(ControlButton::create({}, {300, 100}, [this, row] { _tapped.push_back(row); }));
        }
    }

    std::shared_ptr<ListView> _list = show(ListView::create({300, 400}), {Vec2{100, 100}});
    std::vector<int> _tapped;
};

TEST_F(ScrollTest, StartsAtTheTopAndKeepsOffsetsWithinItsLimits) {
    EXPECT_EQ(_list->offset(), Vec2(0, -600));
    EXPECT_EQ(_list->minOffset(), Vec2(0, -600));
    EXPECT_EQ(_list->maxOffset(), Vec2(0, 0));
    tapAt({200, 450});
    _list->setOffset({0, 50}, 0.2f);
    wait(0.3f);
    tapAt({200, 150});
    EXPECT_EQ(_tapped, std::vector({0, 9}));

    while (_list->items().size() > 1) _list->removeItem(0);
    EXPECT_EQ(_list->items()[0]->worldBox().top(), 500);
}

TEST_F(ScrollTest, ADragOnAButtonScrollsGoesOnByItselfAndIsNoTap) {
    drag({200, 320}, {200, 380}, 0.1f);
    const float released = _list->distance();
    wait(3);
    EXPECT_GE(released, 60);
    EXPECT_GT(_list->distance(), released + 30);
    EXPECT_TRUE(_tapped.empty());
}

TEST_F(ScrollTest, PulledBeyondTheEndItSpringsBack) {
    Input::touchBegan(1, {200, 450});
    Input::touchMoved(1, {200, 350});
    wait(0.5f);
    EXPECT_TRUE(_list->isDragging());
    EXPECT_NEAR(_list->distance(), -40, 0.1);
    Input::touchEnded(1, {200, 350});
    wait(1);
    EXPECT_EQ(_list->distance(), 0);
}

TEST_F(ScrollTest, TheWheelScrollsOnlyOverTheView) {
    Input::wheelTurned({600, 300}, -1);
    Input::wheelTurned({200, 300}, -1);
    Input::wheelTurned({200, 300}, -1);
    wait(0.5f);
    EXPECT_EQ(_list->distance(), 180);
}

TEST_F(ScrollTest, OfTwoNestedViewsTheOneAlongTheDragScrolls) {
    const auto strip = ScrollView::create({300, 100}, Direction::Horizontal);
    strip->setContainerSize({900, 100});
    _list->insertItem(strip, 0);

    drag({350, 450}, {250, 452});
    wait(3);
    const float across = strip->distance();
    EXPECT_GE(across, 100);
    EXPECT_EQ(_list->distance(), 0);

    drag({250, 420}, {252, 490});
    EXPECT_GE(_list->distance(), 70);
    EXPECT_EQ(strip->distance(), across);
}

using ControlTest = StageTest;

TEST_F(ControlTest, AButtonOverWhichAPageOpensUnderTheFingerIsNotTapped) {
    int taps = 0;
    show(ControlButton::create({}, {100, 50}, [&] { ++taps; }), {Vec2{200, 200}});
    Input::touchBegan(1, {200, 200});
    const auto page = show(Node::create(), {});
    page->setTouchHandler({.began = [](const Touch&) { return true; }, .wheel = [](Vec2, float) { return true; }});
    Input::touchEnded(1, {200, 200});
    page->removeFromParent();
    frames(1);
    EXPECT_EQ(taps, 0);
    tapAt({200, 200});
    EXPECT_EQ(taps, 1);
}

// Taps again and again, like a player in a hurry.
class HurriedTest : public StageTest {
protected:
    void drum(int taps, float pause, Vec2 at = {200, 200}) {
        for (int i = 0; i < taps; ++i) {
            tapOnAt(at);
            wait(pause);
        }
    }
    std::shared_ptr<ControlButton> addButton(std::function<void()> onTap, Size size = {100, 50}) {
        return show(ControlButton::create({}, size, std::move(onTap)), {Vec2{200, 200}});
    }
};

TEST_F(HurriedTest, WhatComesToLieUnderTheFingerIsTappedOnlyOnceHeHasLooked) {
    int first = 0, next = 0, beside = 0;
    show(ControlButton::create({}, {100, 50}, [&] { ++beside; }), {Vec2{400, 200}});
    addButton([&] {
        if (++first == 3) addButton([&] { ++next; });
    });
    drum(8, 0.4f);
    EXPECT_EQ(first, 3);
    EXPECT_EQ(next, 0);
    drum(1, 0.2f, {400, 200});
    EXPECT_EQ(beside, 1) << "another place is meant";
    wait(0.4f);
    drum(5, 0.1f);
    EXPECT_EQ(next, 5);
}

TEST_F(HurriedTest, CardsThatFillTheScreenAreSkippedAtAnyPaceAndNothingBelowThemIsTapped) {
    for (const auto& [taps, pause] : {std::pair{30, 0.05f}, {8, 0.4f}}) {
        int bought = 0, cards = 0;
        const auto goods = addButton([&] {
            ++bought;
            for (int i = 0; i < 4; ++i) {
                const auto card = addButton({}, Director::size() * 2);
                card->setHandler(ControlButton::Event::TouchUpInside, [&cards, card = card.get()] {
                    ++cards;
                    card->removeFromParent();
                });
            }
        });
        drum(2, 0.05f);
        EXPECT_EQ(cards, 0) << "a double click doesn't close what it opens";
        drum(taps, pause);
        EXPECT_EQ(cards, 4);
        EXPECT_EQ(bought, 1);
        goods->removeFromParent();
        wait(1);
    }
}

TEST_F(HurriedTest, PagesAreLeftOneAfterTheOtherAndThenNothingIsTapped) {
    int left = 0, below = 0;
    addButton([&] { ++below; });
    for (int i = 0; i < 4; ++i) {
        const auto back = addButton({});
        back->setName("back");
        back->setHandler(ControlButton::Event::TouchUpInside, [&left, back = back.get()] {
            ++left;
            Input::noteAsked(); // the page below may ask the server for something
            back->removeFromParent();
        });
    }
    drum(2, 0.1f);
    EXPECT_EQ(left, 1) << "a double click leaves one";
    wait(0.2f);
    drum(10, 0.4f);
    EXPECT_EQ(left, 4);
    EXPECT_EQ(below, 0);
}

TEST_F(HurriedTest, AButtonForAnotherThingIsAnotherButton) {
    int sold = 0;
    const auto sell = addButton([&] { ++sold; });
    drum(3, 0.35f);
    EXPECT_EQ(sold, 3);
    sell->setSubject(2);
    drum(5, 0.35f);
    EXPECT_EQ(sold, 3);
    wait(0.3f);
    drum(2, 0.35f);
    EXPECT_EQ(sold, 5);
}

TEST_F(HurriedTest, ADoubleClickAsksTheServerOnce) {
    int asked = 0;
    addButton([&] {
        ++asked;
        Input::noteAsked();
    });
    drum(2, 0.1f);
    EXPECT_EQ(asked, 1);
    wait(0.3f);
    drum(5, 0.3f);
    EXPECT_EQ(asked, 6) << "who asks again and again is heard each time";
    Input::noteAsked(); // does nothing outside a tap
}

TEST_F(ControlTest, AButtonTellsWhereTheTouchEndedAndShowsItsState) {
    using enum ControlButton::Event;
    const auto button =
        show(ControlButton::create({.normal = "#n.png", .pressed = "#p.png"}, {100, 50}), {Vec2{200, 200}});
    std::string heard;
    button->setHandler(TouchDown, [&] { heard += "down:" + button->face().frame()->name + " "; });
    button->setHandler(TouchUpInside, [&] { heard += "in "; });
    button->setHandler(TouchUpOutside, [&] { heard += "out "; });

    tap(*button);
    drag({200, 200}, {400, 200});
    button->setEnabled(false);
    tap(*button);
    EXPECT_EQ(heard, "down:p.png in down:p.png out ");
    EXPECT_TRUE(button->face().isGrey());
}

TEST_F(ControlTest, ACheckBoxTellsOnlyWhatThePlayerChanges) {
    std::vector<bool> heard;
    const auto box = show(CheckBox::create({"#box.png", "#tick.png", false, [&](bool on) { heard.push_back(on); }}),
                          {Vec2{200, 200}});
    tap(*box);
    box->setSelected(false);
    tap(*box);
    tap(*box);
    EXPECT_EQ(heard, std::vector({true, true, false}));
}

class EditBoxTest : public StageTest {
protected:
    std::shared_ptr<EditBox> open(EditBox::Params params) {
        params.size = {200, 50};
        params.onEvent = [this](EditBox::Event event) { _heard += "BECR"[static_cast<int>(event)]; };
        auto box = show(EditBox::create(params), {Vec2{300, 300}});
        tap(*box);
        return box;
    }

    std::string _heard; // Began, Ended, Changed, Return
};

TEST_F(EditBoxTest, EditsByCharacterWithinItsLimit) {
    const auto box = open({.placeholder = "Name", .maxLength = 4});
    EXPECT_TRUE(shown("Name"));
    Input::textTyped("a中\n😀bc");
    EXPECT_EQ(box->text(), "a中😀b");
    EXPECT_FALSE(shown("Name"));

    press(Key::Left);
    press(Key::Backspace);
    press(Key::Home);
    Input::textTyped("é");
    press(Key::Enter);
    Input::textTyped("late");
    EXPECT_EQ(box->text(), "éa中b");
    EXPECT_EQ(_heard, "BCCCER");
}

TEST_F(EditBoxTest, ANumberFieldTakesOnlyDigits) {
    const auto box = open({.keyboard = EditBox::Keyboard::Number});
    type("1a-2 3");
    EXPECT_EQ(box->text(), "123");
}

TEST_F(EditBoxTest, EndsBeforeAButtonInFrontHearsItsTap) {
    open({});
    tap(*show(ControlButton::create({}, {100, 50}, [this] { _heard += "!"; }), {Vec2{600, 300}}));
    EXPECT_EQ(_heard, "BE!");
}

TEST_F(EditBoxTest, TheBackKeyClosesTheKeyboardAndReachesTheScreenBehindOnlyIfNothingIsTyped) {
    const Connection behind = Input::onKey([this](const KeyEvent& event) {
        if (!event.pressed) _heard += "!";
    });
    open({.text = "Hazel"});
    press(Key::Back);
    EXPECT_EQ(std::exchange(_heard, {}), "BE");
    open({});
    press(Key::Back);
    EXPECT_EQ(_heard, "BE!");
}

TEST_F(EditBoxTest, GivesTheKeyboardBackWhenHiddenOrRemoved) {
    open({})->setVisible(false);
    frames();
    EXPECT_FALSE(Input::isCapturingText());
    const auto held = open({});
    held->removeFromParent();
    EXPECT_FALSE(Input::isCapturingText());
}

TEST_F(EditBoxTest, TheEndOfALongTextStaysInView) {
    const auto box = open({});
    const std::string text = "a text much wider than the field";
    type(text);
    const Label* label = findOfType<Label>();
    ASSERT_EQ(label->getString(), text);
    EXPECT_NEAR(label->worldBox().right(), box->worldBox().right(), 12);
}
} // namespace
