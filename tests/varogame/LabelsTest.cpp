#include "tests/support/StageTest.h"
#include "varogame/NewlineByCount.h"
#include "varogame/RankIcon.h"
#include "varogame/RichLabel.h"
#include "varogame/RichMarkup.h"
#include "varogame/UILanguageLabel.h"
#include "varogame/UINumbericalLabel.h"
#include "varogame/UINumbericalSprite.h"

namespace {
using KitLabelTest = StageTest;

TEST_F(KitLabelTest, KeysAreLookedUpButNotWhatPlayersWrote) {
    LocalText::install([](const std::string& key, const TextOptions& options) {
        std::string text = key == "ok" ? "Fine" : key;
        for (const TextOption& option : options) text += " " + option.name + "=" + option.value;
        return text;
    });
    const auto label = UILanguageLabel::create({.text = "ok"});
    EXPECT_EQ(label->getString(), "Fine");
    label->setStringByKey("ok", {30, 1.5, 0.1f, "x", {"named", 9007199254740993}});
    EXPECT_EQ(label->getString(), "Fine =30 =1.5 =0.1 =x named=9007199254740993");
    label->setMyString("ok");
    EXPECT_EQ(label->getString(), "ok");
    label->setStringByKey(LocalText(std::string("ok")));
    EXPECT_EQ(label->getString(), "Fine");
    label->setStringByKey(ReadyText("ok"));
    EXPECT_EQ(label->getString(), "ok");
    static_assert(!std::is_convertible_v<std::string, LocalText> && !std::is_convertible_v<std::string_view, LocalText>,
                  "a string from elsewhere says whether it is a key");
}

TEST_F(KitLabelTest, WidthUnitsWrapChineseAtHalfTheCount) {
    EXPECT_EQ(newlineByCount("一二三ab四\nto be or", 6), "一二三\nab四\nto be\nor");
    const auto label = show(UILanguageLabel::create({.text = "一二三四五", .maxEms = 4}), {Vec2{200, 200}});
    EXPECT_EQ(label->lineCount(), 3);
    EXPECT_TRUE(shown("一二三四五"));
}

TEST_F(KitLabelTest, ANumberCountsInItsStepsAndThenFinishes) {
    const auto label = show(UINumbericalLabel::create({.number = 6, .format = "%d%% %s"}));
    int finished = 0;
    label->registerFinishEventHandler([&] { ++finished; });
    label->setTimes(6, 1);
    label->setNumber(0);
    wait(0.9f);
    EXPECT_EQ(label->getString(), "6% %s");
    wait(2.2f);
    label->setFormat("+%d");
    EXPECT_EQ(label->getString(), "+3");
    EXPECT_EQ(finished, 0);
    wait(3);
    EXPECT_EQ(label->getString(), "+0");
    EXPECT_EQ(finished, 1);
}

TEST_F(KitLabelTest, TheLatestNumberWinsAndPopsDoNotAddUp) {
    const auto label = show(UINumbericalLabel::create({}));
    label->setMyScale(0.5f);
    label->enabelScaleAction(2, 0.4f);
    label->setNumber(1000);
    label->setNumberDelay(50, 1);
    wait(0.2f);
    EXPECT_NEAR(label->scale(), 1, 0.1);
    label->setNumber(7, false);
    wait(3);
    EXPECT_EQ(label->getString(), "7");
    EXPECT_EQ(label->scale(), 0.5f);
}

TEST_F(KitLabelTest, DigitsAndRankBadgesChooseTheirFrames) {
    show(UINumbericalSprite::create("vip_", 3), {Vec2{200, 200}})->setNumber(12);
    ASSERT_TRUE(shown("#vip_1.png") && shown("#vip_2.png") && !shown("#vip_3.png"));
    EXPECT_LT(find("#vip_1.png")->position().x, find("#vip_2.png")->position().x);

    const auto badge = show(RankIcon::create(32), {Vec2{500, 200}});
    EXPECT_TRUE(shown("#rank_tier_3.png") && shown("IV"));
    badge->setLevel(95);
    EXPECT_TRUE(shown("#rank_tier_7.png") && !shown("I"));
}

TEST(RichMarkupTest, InnerValuesWinAndWhatIsNoTagIsText) {
    const std::pair<std::string, std::string> cases[] = {
        {"<div fontcolor=#ff0000>a<div fontsize=30>b</div>c</div>d", "a:ff,24,ff b:ff,30,ff c:ff,24,ff d:0,24,ff "},
        {"<div fontcolor=#80110000>a", "a:11,24,80 "},
        {"<div fontcolor=#zz0000 fontsize=1e30 fontsize=nan x>a</div></div>b", "a:0,24,ff b:0,24,ff "},
        {"1 < 2 <b> <div", "1 < 2 <b> <div:0,24,ff "},
        {RichLabel::escape("<div fontsize=99>&lt;"), "<div fontsize=99>&lt;:0,24,ff "},
    };
    for (const auto& [markup, expected] : cases) {
        std::string runs;
        for (const auto& [text, style] : parseRichMarkup(markup, {.color = Colors::Black})) {
            runs += fmt::format("{}:{:x},{:g},{:x} ", text, style.color.r, style.size, style.color.a);
        }
        EXPECT_EQ(runs, expected);
    }

    const RichStyle style = parseRichMarkup("<div outline=2,#0000ff shadow=0,-2,1,#00ff00>a</div>", {})[0].style;
    EXPECT_TRUE(style.outline.width == 2 && style.outline.color == Colors::Blue);
    EXPECT_TRUE(style.shadow.offset == Vec2(0, -2) && style.shadow.color == Colors::Green);
}

TEST_F(KitLabelTest, ARichLabelWrapsAcrossSectionsAndTypesItselfOut) {
    const auto label = show(RichLabel::create({.text = "<div fontcolor=#ff0000>■■<div fontcolor=#00ff00>■■</div></div>",
                                               .fontSize = 100,
                                               .maxWidth = 3.5f * Label::measure("■", 100).width,
                                               .lineSpace = 10}),
                            {.at = Vec2{100, 100}, .anchor = Anchor::BottomLeft});
    EXPECT_EQ(label->shownText(), "■■■■");
    EXPECT_FLOAT_EQ(label->getSize().height, 250);
    const Vec2 first{100 + label->width() / 6, 290};
    const Vec2 last{first.x, 160};

    bool done = false;
    label->playAnimation(2, [&] { done = true; });
    wait(1.6f);
    EXPECT_EQ(colorAt(first), Colors::Red);
    EXPECT_NE(colorAt(last), Colors::Green);
    EXPECT_FALSE(done);
    wait(0.5f);
    EXPECT_EQ(colorAt(last), Colors::Green);
    EXPECT_TRUE(done);
}
} // namespace
