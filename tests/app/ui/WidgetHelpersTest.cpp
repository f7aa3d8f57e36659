#include "app/ui/GeneralButton.h"
#include "app/ui/InputPanel.h"
#include "app/ui/ItemIcons.h"
#include "app/ui/Layout.h"
#include "app/ui/NodeShorthands.h"
#include "app/ui/NodeTaps.h"
#include "app/ui/Prices.h"
#include "app/ui/Pulse.h"
#include "app/ui/Skydiving.h"
#include "app/ui/TabButton.h"
#include "app/ui/Tips.h"
#include "engine/ColorRect.h"
#include "engine/Platform.h"
#include "engine/skeleton/Skeleton.h"
#include "game/Enums.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"
#include "varogame/UILanguageLabel.h"

namespace {

using WidgetHelpersTest = ClientTest;

TEST_F(WidgetHelpersTest, StandardButtonsKeepTheirTextInsideAndTellPressAndTap) {
    std::string told;
    float y = 600;
    for (const auto kind : {BUTTON_TYPE::PUSH_BUTTON, BUTTON_TYPE::CONTROL_BUTTON, BUTTON_TYPE::Kest_BUTTON}) {
        const auto button = show(getGeneralButton({.text = "ignore_player_invitation",
                                                   .buttonSize = {174, 64},
                                                   .btnType = kind,
                                                   .clickSelector = [&] { told += "tap "; },
                                                   .pressSelector = [&] { told += "press "; }}),
                                 {.at = Vec2{200, y -= 80}});
        EXPECT_TRUE(near(button->buttonLabel().position(), {87, 35.84}));
        EXPECT_LE(button->buttonLabel().width(), 159);
        EXPECT_LE(button->buttonLabel().height(), 64);
        tap(*button);
        EXPECT_EQ(std::exchange(told, ""), "press tap ");
    }

    const auto buy =
        show(getGeneralBuyButton({.text = 5, .index = ButtonColour::Yellow}, ItemType::GOLD), {.at = Vec2{500, 500}});
    updateGeneralBuyBtnParams(*buy, 12000, ItemType::GEM);
    EXPECT_EQ(buy->size(), Size(321, 50));
    EXPECT_TRUE(shown("#pb_gem.png"));
    EXPECT_LE(buy->buyTypeSprite()->worldBox().right(), find("12000")->worldBox().x);
    picture("standard_buttons");
}

TEST_F(WidgetHelpersTest, RedBadgeIsAddedOnce) {
    const auto node = show(Node::create({100, 50}));
    showRedTip(nullptr, true);
    showRedTip(node.get(), false);
    showRedTip(node.get(), true);
    showRedTip(node.get(), true, 0, 0);
    ASSERT_EQ(node->children().size(), 1u);
    EXPECT_TRUE(near(node->children()[0]->position(), {95, 45}));
    showRedTip(node.get(), false);
    EXPECT_TRUE(node->children().empty());
}

TEST_F(WidgetHelpersTest, BubbleStaysOnTheScreenAndClosesOnceAfterOpening) {
    show(ColorRect::create({70, 110, 160}));
    for (const auto& [x, direction] : {std::pair{30, 1}, {1320, -1}}) {
        int closed = 0;
        showIntroduction({x, 400}, "Collect these shards to unlock and upgrade your hero.", scene(), direction,
                         [&] { ++closed; });
        tapAt({600, 100});
        wait(0.5);
        picture(fmt::format("bubble_{}", x));
        const Rect panel = find("#main_intro_bg.png")->worldBox();
        EXPECT_NEAR(direction > 0 ? panel.x : 1334 - panel.right(), 20, 0.1);
        EXPECT_GT((panel.center().y - 400) * direction, 0);
        EXPECT_FALSE(G_ViewManager::IsControllerEnabled());

        direction > 0 ? tapAt({600, 100}) : press(Key::Back);
        tapAt({600, 100});
        wait(0.5);
        EXPECT_EQ(closed, 1);
        EXPECT_FALSE(shown("#main_intro_bg.png"));
        EXPECT_TRUE(G_ViewManager::IsControllerEnabled());
    }
}

TEST_F(WidgetHelpersTest, ChoosingATabFreesTheOthers) {
    const auto column = show(Node::create(), {.at = Vec2{200, 200}});
    column->addChild(Sprite::create());
    std::vector<std::shared_ptr<TabButton>> tabs;
    int taps = 0;
    for (int i = 0; i < 2; ++i) {
        const auto choose = [&, i] {
            ++taps;
            cleanAllBtnChild(*column);
            setSelectControlState(*tabs[i], true);
        };
        tabs.push_back(column->addChild(creatBtn("pb_btn_01", choose, {150, 60}), Vec2{0, 100 * i}));
        setControlBtnByData(*tabs[i], {"#main_gold.png", "#main_gem.png"});
        tabs[i]->selectedBg = tabs[i]->addChild(Node::create());
    }
    for (const int i : {0, 1, 1}) tap(*tabs[i]);
    EXPECT_EQ(taps, 2);
    EXPECT_TRUE(tabs[0]->isEnabled());
    EXPECT_FALSE(tabs[0]->selectedBg->isVisible());
    EXPECT_TRUE(tabs[1]->selectedBg->isVisible());
    EXPECT_EQ(find("#main_gem.png"), tabs[1]->textSp.get());
}

TEST_F(WidgetHelpersTest, OnlyWideIosScreensHaveANotch) {
    const Platform::Kind own = Platform::kind();
    useScreen({1624, 750});
    Platform::pretend(Platform::Kind::Android);
    EXPECT_EQ(safeMargin().left, 0);
    EXPECT_FLOAT_EQ(getRealCorrdX(667), 812);
    Platform::pretend(Platform::Kind::Ios);
    EXPECT_EQ(safeMargin().right, 63);
    EXPECT_NEAR(iPhoneXSafeX(), 64.96, 0.01);
    EXPECT_NEAR(iPhoneXSafeArea().width, 1503.824, 0.01);
    useScreen({1334, 750});
    EXPECT_FALSE(isIphoneX());
    Platform::pretend(own);
}

TEST_F(WidgetHelpersTest, NodesAreCentredAloneOrInPairs) {
    const auto parent = Node::create({100, 60});
    const auto first = parent->addChild(Node::create({40, 10}));
    const auto second = parent->addChild(Node::create({20, 10}));
    updateTwoNodePos(*first, *second);
    EXPECT_EQ(X(first.get()), -14);
    EXPECT_EQ(X(second.get()), 24);
    S_XY_C(first.get());
    EXPECT_EQ(first->position(), Vec2(30, 25));
    S_XY_C5(nullptr);
}

TEST_F(WidgetHelpersTest, ClickMustEndOnTheNode) {
    int clicks = 0;
    const auto node = show(Node::create({100, 100}));
    addOnClick(*node, [&](const Touch&) { ++clicks; });
    drag({50, 50}, {300, 50});
    drag({300, 50}, {50, 50});
    tapAt({100, 100});
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetHelpersTest, InputPanelLimitsReportsAndCentresItsText) {
    std::string told;
    const auto panel =
        show(getEditBox({.endCallback = [&] { told += "end "; }, .returnCallback = [&] { told += "return"; }}));
    EXPECT_TRUE(shown("请输入您的姓名"));
    tapAt(Director::center());
    type(" 星火 abcdefghijkl");
    press(Key::Enter);
    EXPECT_EQ(panel->getText(), " 星火 abcdefgh");
    EXPECT_EQ(told, "end return");

    const std::string centred = panel->adjustEditBoxText();
    EXPECT_TRUE(centred.starts_with("    ") && centred.ends_with(" 星火 abcdefgh")) << centred;
    EXPECT_EQ(panel->adjustEditBoxText(), centred);
}

TEST_F(WidgetHelpersTest, PricesShowTheirKind) {
    show(ColorRect::create({70, 110, 160}));
    float x = 0;
    for (const auto& [price, type, text] : {std::tuple{0.0, PriceType::Gold, "Free"},
                                            {0.5, PriceType::Rmb, "¥0.5"},
                                            {1, PriceType::UnLock, "Unlock"},
                                            {1200000, PriceType::Gold, "1200000"},
                                            {60, PriceType::Gem, "60"}}) {
        const auto node = show(getPriceNodeBy(price, type), {.at = Vec2{x += 200, 500}});
        EXPECT_EQ(node->priceLabel->getString(), text);
        EXPECT_EQ(node->sp != nullptr, price >= 60);

        const auto former = show(getOriginPriceNodeBy(price, type, type == PriceType::Gem), {.at = Vec2{x, 440}});
        EXPECT_TRUE(former->children().back()->worldBox().contains(former->priceLabel->worldBox().center()));
    }
    picture("prices");
}

TEST_F(WidgetHelpersTest, TrialLabelGoesWhenTheIconChanges) {
    const auto icon = std::dynamic_pointer_cast<Sprite>(show(getIconSpriteById(40001, 0.5), {.at = Vec2{300, 300}}));
    EXPECT_TRUE(shown("trial"));
    updateIconSpriteById(*icon, 2);
    EXPECT_FALSE(shown("trial"));
    EXPECT_TRUE(shown("#prop_icon_2.png"));
    updateIconSpriteById(*icon, 4);
    EXPECT_FALSE(shown("#prop_icon_2.png"));
    EXPECT_EQ(getIconSpriteById(8001, 0.5)->scale(), 1);
}

TEST_F(WidgetHelpersTest, ParachutesGlideAndUnfoldByTheirId) {
    for (const auto& [id, glides, animation] :
         {std::tuple{6001, false, "jump"}, {6008, true, "jump2"}, {6009, false, "jump2"}, {6017, true, "jump"}}) {
        const auto figure = show(createSkydiving(id));
        EXPECT_EQ(figure->children().front() == figure->line, glides) << id;
        EXPECT_EQ(figure->parachute->currentAnimation(), "jump");
        wait(5);
        EXPECT_EQ(figure->parachute->currentAnimation(), animation) << id;
    }
}

TEST_F(WidgetHelpersTest, PulseRunsItsWholeCycleFromAnyPhase) {
    for (int run = 0; run < 8; ++run) {
        const auto ring = show(Node::create());
        ring->runAction(getRandomRoundAction());
        wait(3.4);
        const int opacity = ring->opacity();
        float largest = 0;
        for (int frame = 0; frame < 198; ++frame) {
            frames();
            largest = std::max(largest, ring->scale());
        }
        EXPECT_NEAR(largest, 30, 1);
        EXPECT_NEAR(ring->opacity(), opacity, 6);
    }
}

} // namespace
