#include "engine/Audio.h"
#include "engine/ui/ScrollView.h"
#include "tests/support/StageTest.h"
#include "varogame/BackView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/JoystickController.h"
#include "varogame/RadioGroup.h"
#include "varogame/TouchLayer.h"

namespace {
class ButtonTest : public StageTest {
protected:
    std::function<void()> note(std::string word) {
        return [this, word] { _heard += word + " "; };
    }
    std::shared_ptr<UIButton> showButton(const std::string& text) {
        return show(ButtonFactory::createNormalBlueLabelButton({200, 80}, ReadyText(text), note(text)), {Middle});
    }

    static constexpr Vec2 Middle{300, 300};
    std::string _heard;
};

TEST_F(ButtonTest, OnlyTheFrontmostButtonThatTakesTouchesIsTapped) {
    showButton("below");
    const auto above = showButton("above");
    tapAt(Middle);
    above->setEnabled(false);
    tapAt(Middle);
    above->setEnabled(true);
    above->setSwallowTouches(false);
    tapAt(Middle);
    above->setVisible(false);
    tapAt(Middle);
    EXPECT_EQ(_heard, "above below above below below ");
}

TEST_F(ButtonTest, APressThatSlipsIsInterruptedOrBecomesADragIsNoTap) {
    const auto button = showButton("tap");
    button->registerEndEventHandler([this](const Touch&) { _heard += "end "; });
    button->registerCancelledEventHandler([this](const Touch&) { _heard += "cancel "; });
    drag(Middle, Middle + Vec2{300, 0});

    Input::touchBegan(1, Middle);
    Input::releaseAll();

    Input::touchBegan(1, Middle);
    button->setEnabled(false);
    Input::touchEnded(1, Middle);
    button->setEnabled(true);

    drag(Middle, Middle + Vec2{30, 0});
    button->setEnableScroll(true);
    drag(Middle, Middle + Vec2{30, 0});
    EXPECT_EQ(_heard, "end cancel end end tap end ");
}

TEST_F(ButtonTest, TwoFingersGiveOneTapWhoseHandlerMayRemoveTheButton) {
    showButton("below");
    show(ButtonFactory::touchButton({100, 100}, [](UIButton& button) { button.removeFromParent(); }), {Middle});
    Input::touchBegan(1, Middle);
    Input::touchBegan(2, Middle);
    Input::touchEnded(2, Middle);
    EXPECT_EQ(scene().children().size(), 2u);
    Input::touchEnded(1, Middle);
    frames();
    EXPECT_EQ(scene().children().size(), 1u);
    EXPECT_EQ(_heard, "");
}

TEST_F(ButtonTest, ATapMakesOneSound) {
    Control::installClick([] { Audio::playEffect("click"); });
    const auto heard = [this](const std::shared_ptr<Node>& control) {
        Audio::clearHistory();
        show(control, {.at = Middle, .anchor = Anchor::Center});
        tapAt(Middle);
        std::string sounds;
        for (const Audio::Played& sound : Audio::history()) sounds += sound.file + " ";
        return sounds;
    };
    const auto sell = [] { Audio::playEffect("coins"); };
    const auto tabs = RadioGroupFactory::createChatPage([](int) {});
    tabs->getRadioButtons()[0]->registerControlEventHandler([] {});

    EXPECT_EQ(heard(ButtonFactory::touchButton({90, 90}, [] {})), "click.ogg ");
    EXPECT_EQ(heard(tabs), "click.ogg ");
    EXPECT_EQ(heard(ButtonFactory::touchButton({90, 90}, sell)), "coins.ogg ");
    EXPECT_EQ(heard(ButtonFactory::touchFullScreenButton()), "");
}

TEST_F(ButtonTest, AFaceOfAnyAnchorAndScaleIsTheTouchAreaAndLabelsStayInside) {
    const auto face = Node::create({100, 40});
    face->setScale(2);
    const auto button = show(UIButton::create(), {Middle});
    button->initNode(face);
    EXPECT_EQ(face->worldBox(), Rect::around(Middle, {200, 80}));
    button->setNodeScale(0.5f);
    EXPECT_EQ(button->worldBox(), Rect::around(Middle, {200, 80}));

    EXPECT_LT(showButton("A caption far too long for its button")->getLabel()->width(), 200);
}

TEST_F(ButtonTest, MasksStopTouchesAndTheWheelWhereverTheyArePlaced) {
    const auto list = show(ScrollView::create({600, 600}));
    list->setContainerSize({600, 2000});
    list->container().addChild(ButtonFactory::touchButton({100, 100}, note("below")), Middle - list->offset());
    const auto tryBoth = [&] {
        tapAt(Middle);
        Input::wheelTurned(Middle, -1);
        wait(0.5f);
    };
    for (const auto& mask :
         std::vector<std::shared_ptr<Node>>{ButtonFactory::touchFullScreenButton(note("mask")), TouchLayer::create()}) {
        show(mask, {Vec2{-2000, 0}});
        tryBoth();
        mask->setVisible(false);
    }
    EXPECT_EQ(list->distance(), 0);
    show(ButtonFactory::touchFullScreenButton())->setEnabled(false);
    tryBoth();
    EXPECT_GT(list->distance(), 0);
    EXPECT_EQ(_heard, "mask below ");
}

TEST_F(ButtonTest, ATabTellsItsIndexWhenTappedButNotWhenHighlighted) {
    std::vector<int> chosen;
    const auto group = show(RadioGroupFactory::createRankColumnRadioGroup({{"one"}, {"two"}, {"three"}},
                                                                          [&](int index) { chosen.push_back(index); }),
                            {Middle});
    const auto& tabs = group->getRadioButtons();
    EXPECT_TRUE(tabs[0]->getSelectNode()->isVisible());
    EXPECT_GT(tabs[0]->worldBox().y, tabs[1]->worldBox().top());

    tap("three");
    EXPECT_TRUE(tabs[2]->getSelectNode()->isVisible() && tabs[0]->getNormalNode()->isVisible());
    group->setHighlightedByIndex(2);
    EXPECT_EQ(group->getHighlightedIndex(), 2);
    EXPECT_EQ(chosen, std::vector({3}));
}

TEST_F(ButtonTest, TheBackBarAndAPriceButtonAreTappedByTheirTexts) {
    show(BackView::create("Shop", note("back")));
    show(ButtonFactory::createRespawnButton(10, note("buy")), {Middle})->SetNumber(25);
    tap("Shop");
    tap("25");
    EXPECT_EQ(_heard, "back buy ");
}

TEST_F(ButtonTest, ATouchNodeRemembersHowFarTheTouchStrayed) {
    const auto area = show(TouchNode::create({400, 400}));
    area->registerTouchHandler([&](TouchNode::Events phase, const Touch&) {
        _heard += fmt::format("{}:{:g} ", static_cast<int>(phase), area->moveSpace());
    });
    tapAt({500, 500});
    Input::touchBegan(1, Middle);
    Input::touchMoved(1, Middle + Vec2{30, 40});
    Input::touchEnded(1, Middle);
    EXPECT_EQ(_heard, "0:0 1:50 2:50 ");
}

class JoystickTest : public ButtonTest {
protected:
    void listenTo(Joystick& stick) {
        stick.RegisterUpdatePointCallBack([this](Vec2 point, float rad, float dSq, Joystick::State state) {
            _heard += fmt::format("{}:{:.0f},{:.0f},{:.0f},{:.0f} ", static_cast<int>(state), point.x, point.y,
                                  toDegrees(rad), std::sqrt(dSq));
        });
    }
};

TEST_F(JoystickTest, FollowsOneFingerWithinItsRadius) {
    const auto stick = show(Joystick::Create(), {Middle});
    stick->SetRadius(50);
    listenTo(*stick);

    tapAt(Middle + Vec2{60, 0});
    Input::touchBegan(1, Middle + Vec2{10, 0});
    Input::touchBegan(2, Middle);
    Input::touchEnded(2, Middle);
    Input::touchMoved(1, Middle + Vec2{0, -200});
    Input::touchEnded(1, Middle + Vec2{0, -200});
    stick->setVisible(false);
    tapAt(Middle);
    EXPECT_EQ(_heard, "1:10,0,0,10 2:0,-50,270,200 3:0,0,0,0 ");
}

TEST_F(JoystickTest, IsReleasedWhenSwitchedOffOrWhenTheWindowLosesItsTouches) {
    const auto stick = show(Joystick::Create(), {Middle});
    listenTo(*stick);
    Input::touchBegan(1, Middle);
    Input::releaseAll();
    Input::touchBegan(1, Middle);
    stick->Enable(false);
    Input::touchMoved(1, Middle + Vec2{5, 5});
    EXPECT_EQ(_heard, "1:0,0,0,0 3:0,0,0,0 1:0,0,0,0 3:0,0,0,0 ");
}

TEST_F(JoystickTest, AControllersButtonHearsThePressBeforeItsStick) {
    const auto controller = show(JoystickController::Create(), {Middle});
    controller->button().registerBeganEventHandler([&](const Touch&) {
        _heard += "button ";
        controller->showJoystick();
    });
    controller->joystick().RegisterUpdateToucheCallBack([&](Joystick::State state, const Touch&) {
        _heard += fmt::format("{}:{:g} ", static_cast<int>(state), controller->StickPos().x);
    });
    Input::touchBegan(1, Middle);
    Input::touchMoved(1, Middle + Vec2{40, 0});
    Input::touchEnded(1, Middle + Vec2{40, 0});
    EXPECT_EQ(_heard, "button 1:0 2:40 3:40 ");
}
} // namespace
