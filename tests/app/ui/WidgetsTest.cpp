#include "app/events/LobbyEvents.h"
#include "app/events/SocialEvents.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/model/CupChangeNode.h"
#include "app/ui/IconAndLabel.h"
#include "app/ui/JoystickCDTimer.h"
#include "app/ui/PackageScrollView.h"
#include "app/ui/PersonLevelIcon.h"
#include "app/ui/RewardButton.h"
#include "app/ui/RichText.h"
#include "app/ui/StrikeoutLabel.h"
#include "app/ui/TopBar.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Audio.h"
#include "engine/ColorRect.h"
#include "engine/ui/Control.h"
#include "engine/ui/Progress.h"
#include "tests/support/ClientTest.h"

namespace {
using WidgetsTest = ClientTest;

TEST_F(WidgetsTest, RichTextWrapsByCharacterAndStacksItsRows) {
    const Size letter = Label::measure("中", 25);
    auto text = show(RichText::create(), {.at = Director::center()});
    std::string tapped;
    text->init({{.txt = "中中"}, {}, {.txt = "文", .data = "link"}}, 2 * letter.width,
               [&](auto& data) { tapped = data; });
    EXPECT_EQ(text->getRenderLine(), 2);
    EXPECT_FLOAT_EQ(text->getHeight(), 2.4f * letter.height);
    EXPECT_TRUE(near(find("文")->position(), {0, -1.2f * letter.height}));
    tap("文");
    EXPECT_EQ(tapped, "link");

    text->init({});
    EXPECT_TRUE(text->children().empty());
    EXPECT_EQ(text->getRenderLine(), 1);
    EXPECT_EQ(text->getHeight(), 0);
}

TEST_F(WidgetsTest, ThePackageGridSharesTheFreeSpaceOutAsGaps) {
    std::vector<std::shared_ptr<Node>> nodes(9);
    for (auto& node : nodes) (node = Node::create({110, 110}))->setAnchor(Anchor::Center);

    auto rows = show(PackageScrollView::create({500, 200}));
    rows->fill(nodes, {.itemSize = {110, 110}});
    EXPECT_EQ(rows->container().size(), Size(500, 378));
    EXPECT_TRUE(near(nodes[5]->worldBox().origin(), {134, 200 - 244}));
    rows->fill({});
    EXPECT_EQ(rows->container().children().size(), 9u);

    auto columns = show(PackageScrollView::create({200, 500}, Direction::Horizontal));
    columns->fill(nodes, {.itemSize = {110, 110}});
    EXPECT_TRUE(near(nodes[5]->worldBox().origin(), {134, 500 - 244}));
}

TEST_F(WidgetsTest, TheLevelBadgeSpellsTheLevel) {
    auto badge = show(PersonLevelIcon::create(30), {.at = Director::center()});
    const struct {
        int level, numeral, texture, frame, board;
    } cases[] = {{25, 5, 5, 1, 1}, {26, 1, 1, 2, 1}, {125, 5, 5, 5, 1}, {126, 1, 1, 1, 2}, {0, 1, 1, 1, 1}};
    for (const auto& [level, numeral, texture, frame, board] : cases) {
        SCOPED_TRACE(level);
        badge->setLevel(level);
        EXPECT_TRUE(shown(fmt::format("#pb_lv_icon_num_{}.png", numeral)));
        EXPECT_TRUE(shown(fmt::format("#pb_lv_icon_texture_{}.png", texture)));
        EXPECT_TRUE(shown(fmt::format("#pb_lv_icon_lv_{}.png", board)));
        EXPECT_EQ(shown(fmt::format("#pb_lv_icon_frame_{}.png", frame)), frame > 1);
        EXPECT_EQ(badge->getTexture()->isVisible(), frame > 1);
    }
}

TEST_F(WidgetsTest, OnlyARewardThatIsDueTakesATap) {
    using enum RewardButton::STATE;
    int taps = 0;
    auto reward = show(RewardButton::create("#main_gold.png", [&] { ++taps; }), {.at = Director::center()});
    for (const auto state : {DEFAULT, DONE, RECEIVE}) {
        reward->setState(state);
        tap(*reward);
        EXPECT_EQ(std::exchange(taps, 0), state == DONE);
        EXPECT_EQ(shown("halo"), state == DONE);
        EXPECT_EQ(shown("#box_received.png"), state == RECEIVE);
    }
}

TEST_F(WidgetsTest, APriceStaysCentredAsItGrows) {
    auto price = show(IconAndLabel::create({.filename = "#pb_gem.png", .label = {.text = 5}}), {.at = Vec2{300, 300}});
    price->setString(123456);
    const float left = find("#pb_gem.png")->worldBox().x;
    EXPECT_NEAR(300 - left, find("123456")->worldBox().right() - 300, 0.01);
}

TEST_F(WidgetsTest, TheCoolDownCountsTheTimeLeftAndCallsBackOnce) {
    auto timer = show(JoystickCDTimer::CreateBySprite(
        {.time = "#game_circular.png", .label = Label::Params{}, .cd = 10, .pointer = "#skill_pointer.png"}));
    int finished = 0;
    timer->RegisterFinishCallBack([&] { ++finished; });
    timer->SetLeftCD(0);
    timer->Run(5);
    timer->Run(1);
    EXPECT_EQ(timer->Timer()->percent(), 50);
    EXPECT_EQ(find("#skill_pointer.png")->rotation(), 450);
    wait(2.7);
    EXPECT_TRUE(shown("3"));
    timer->setShowDecimal(1);
    frames();
    EXPECT_TRUE(shown("2.3"));
    wait(2.3);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(screenTexts(), "");

    timer->Run();
    timer->Clean();
    wait(11);
    EXPECT_EQ(finished, 1);
    timer->Run(0);
    EXPECT_EQ(finished, 2);
}

TEST_F(WidgetsTest, TheTopBarFollowsThePlayerAndOpensWhatIsTapped) {
    std::vector<TopBar::ShopPage> shops;
    show(TopBar::create({.openShop = [&](auto page) { shops.push_back(page); }}), {.at = Vec2{1300, 700}});
    UserInfo::setUserGold(4321);
    EXPECT_TRUE(shown("4321"));
    Control::installClick(playClick);
    Audio::clearHistory();
    tap("gems");
    tap("gold");
    EXPECT_EQ(shops, std::vector{TopBar::ShopPage::Gold}) << "the gem shop is closed";
    EXPECT_TRUE(Audio::history().empty());
    int mailboxes = 0;
    const Connection lobby = EventManager::addEventListener<OPEN_MAIL_VIEW>([&] { ++mailboxes; });
    tap("mail");
    EXPECT_EQ(mailboxes, 1);
    EXPECT_FALSE(Audio::history().empty());

    deliver(GC_SYSTEM_ANNOUNCE{.announceId = 7});
    EXPECT_TRUE(shown("redTip"));
    tap("notice");
    EXPECT_FALSE(shown("redTip"));

    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{.LayoutType = 0});
    EXPECT_TRUE(shown("4321"));
    EXPECT_FALSE(shown("mail"));
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{.LayoutType = TopBar::NO});
    EXPECT_FALSE(shown("4321"));
}

TEST_F(WidgetsTest, EveryWidgetHasItsPictures) {
    show(ColorRect::create(Color::hex(0x45607a)));
    show(TopBar::create({}), {.at = Vec2{1300, 700}})->initFungible()->setX(-720);
    for (int place = 1; const int level : {1, 8, 26, 74, 125, 126}) {
        show(PersonLevelIcon::create(level), {.at = Vec2{150 * place++, 560}});
    }
    show(CupChangeNode::getCupChangeNodeByNum({.text = 1250}, 0), {.at = Vec2{100, 420}});
    show(CupChangeNode::getCupChangeNodeByNum({.text = 8}, -3, CupChangeNode::CENTER), {.at = Vec2{600, 420}});
    show(RewardButton::create("#main_gold.png"), {.at = Vec2{800, 380}});
    show(IconAndLabel::create({.filename = "#pb_gem.png", .label = {.text = 300}, .drawLine = true}),
         {.at = Vec2{150, 300}});
    show(StrikeoutLabel::create({.text = "was 1200", .color = Colors::Yellow}), {.at = Vec2{400, 300}});
    show(JoystickCDTimer::CreateBySprite({.time = "#game_circular.png",
                                          .label = Label::Params{.size = 32},
                                          .cd = 10,
                                          .pointer = "#skill_pointer.png"}),
         {.at = Vec2{700, 250}})
        ->Run(7);
    show(RichText::create(), {.at = Vec2{900, 300}})
        ->init(
            {{.txt = "A long notice, 中文 and Latin "}, {.txt = "in colour", .color = Colors::Yellow, .fontSize = 34}},
            300);
    frames();
    picture("widgets");
    EXPECT_TRUE(shown("(+0)"));
    EXPECT_TRUE(shown("(-3)"));
    EXPECT_EQ(standIns(), Names{});
}
} // namespace
