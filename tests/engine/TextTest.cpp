#include "engine/Files.h"
#include "engine/text/BitmapLabel.h"
#include "engine/text/LineBreaker.h"
#include "engine/text/Utf8.h"
#include "tests/support/StageTest.h"

namespace {
TEST(Utf8Test, CountsAndCutsByCharacter) {
    const std::string text = "aé中😀";
    EXPECT_EQ(Utf8::length(text), 4u);
    EXPECT_EQ(Utf8::width(text), 6u);
    EXPECT_EQ(Utf8::substr(text, 1, 2), "é中");
    EXPECT_EQ(Utf8::substr(text, 9), "");
    EXPECT_EQ(Utf8::encode(Utf8::decode(text)), text);
    EXPECT_TRUE(Utf8::isValid(text + "\xEF\xBF\xBD"));
}

TEST(Utf8Test, EachInvalidByteIsOneReplacement) {
    for (const std::string bytes : {"\x80", "\xE4\xB8", "\xC0\xAF", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xFF"}) {
        EXPECT_FALSE(Utf8::isValid(bytes));
        EXPECT_EQ(Utf8::decode(bytes + "a"), std::u32string(bytes.size(), Utf8::Replacement) + U"a");
    }
}

TEST(LineBreakerTest, BreaksWhereAReaderWould) {
    const struct {
        std::u32string text;
        float width;
        bool anywhere;
        std::string lines;
    } cases[] = {
        {U"one two three", 0, false, "one two three|"},
        {U"one two three", 7, false, "one two|three|"},
        {U"one   two", 4, false, "one|two|"},
        {U"one two three", 5, true, "one t|wo th|ree|"},
        {U"a unbreakable", 5, false, "a|unbre|akabl|e|"},
        {U"a\n\nb\n", 5, false, "a||b||"},
        {U"你好世界，再见", 4, false, "你好世|界，再见|"},
        {U"ab", 0.5f, false, "a|b|"},
        {U"", 5, false, "|"},
    };
    for (const auto& [text, width, anywhere, expected] : cases) {
        std::string lines;
        for (const TextLine& line : breakLines(text, std::vector(text.size(), 1.f), width, anywhere)) {
            lines += Utf8::encode(text.substr(line.begin, line.end - line.begin)) + "|";
            EXPECT_EQ(line.width, line.end - line.begin);
        }
        EXPECT_EQ(lines, expected);
    }
}

class LabelTest : public StageTest {
protected:
    // The box, in screen points, around every pixel of about this color.
    Rect inkOf(Color color) {
        savePicture(Files::writableFolder() + "screen.png");
        const Image screen = *Image::decode(*Files::read(Files::writableFolder() + "screen.png"));
        int left = screen.width, right = 0, top = screen.height, bottom = 0;
        for (int y = 0; y < screen.height; ++y) {
            for (int x = 0; x < screen.width; ++x) {
                const Color pixel = screen.at(x, y);
                if (std::abs(pixel.r - color.r) + std::abs(pixel.g - color.g) + std::abs(pixel.b - color.b) > 60)
                    continue;
                std::tie(left, right) = std::pair(std::min(left, x), std::max(right, x + 1));
                std::tie(top, bottom) = std::pair(std::min(top, y), std::max(bottom, y + 1));
            }
        }
        return {left, screen.height - bottom, right - left, bottom - top};
    }

    // "1" is a red square and "2" a green one.
    void writeFont(const std::string& secondX = "10") {
        Image page = Image::filled(20, 10, Colors::Red);
        for (int y = 0; y < 10; ++y) std::fill_n(&page.at(10, y), 10, Colors::Green);
        page.savePng(Files::writableFolder() + "squares.png");
        Files::write("squares.fnt",
                     "info face=\"two squares\" size=10\r\ncommon lineHeight=12\r\npage id=0 file=\"squares.png\"\r\n"
                     "char id=49 x=0 y=0 width=10 height=10 xoffset=0 yoffset=2 xadvance=12 page=0\r\n"
                     "char id=50 x=" +
                         secondX +
                         " y=0 width=10 height=10 xoffset=0 yoffset=0 xadvance=12 page=0\r\n"
                         "kerning first=49 second=50 amount=3\r\n");
        Files::addSearchPath(Files::writableFolder(), true);
    }

    const std::string _long = "The quick brown fox jumps over the lazy dog";
};

TEST_F(LabelTest, AWidthLimitWrapsWhenTheHeightIsFreeAndShrinksOtherwise) {
    const auto wrapped = Label::create({.text = _long, .maxSize = {200, 0}});
    EXPECT_LE(wrapped->width(), 200);
    EXPECT_GT(wrapped->lineCount(), 2);
    EXPECT_EQ(wrapped->shownFontSize(), 24);
    EXPECT_EQ(wrapped->size(), Label::measure(_long, 24, 200));

    const auto shrunk = Label::create({.text = "Unquestionably", .maxSize = {140, 30}});
    EXPECT_NEAR(shrunk->width(), 139, 1.01);
    EXPECT_EQ(shrunk->lineCount(), 1);
    shrunk->setString("OK");
    EXPECT_EQ(shrunk->shownFontSize(), 24);

    const auto oneLine = Label::create({.text = _long});
    oneLine->shrinkToWidth(200);
    EXPECT_NEAR(oneLine->width(), 199, 1.01);
    EXPECT_EQ(oneLine->lineCount(), 1);
}

TEST_F(LabelTest, IsAlignedInsideItsDimensions) {
    const auto label = show(Label::create({.text = "H", .size = 40, .color = Colors::Red, .dimensions = {400, 200}}),
                            {.at = Vec2{500, 300}});
    EXPECT_EQ(label->size(), Size(400, 200));
    EXPECT_TRUE(near(inkOf(Colors::Red).center(), {315, 376}, 4));
    label->setAlignment(Align::Center, VAlign::Center);
    EXPECT_TRUE(near(inkOf(Colors::Red).center(), {500, 300}, 2));
    label->setAlignment(Align::Right, VAlign::Bottom);
    EXPECT_TRUE(near(inkOf(Colors::Red).center(), {685, 224}, 4));
}

TEST_F(LabelTest, TheOutlineSurroundsTheLettersAndKeepsItsColour) {
    const auto label = show(Label::create({.text = "H", .size = 60, .outline = {Colors::Green, 4}}), {Vec2{300, 300}});
    label->setColor(Colors::Red);
    const Rect letter = inkOf(Colors::Red);
    const Rect rim = inkOf(Colors::Green);
    EXPECT_NEAR(rim.width, letter.width + 8, 1);
    EXPECT_TRUE(near(rim.center(), letter.center(), 1));

    label->disableEffect();
    EXPECT_TRUE(inkOf(Colors::Green).empty());
}

TEST_F(LabelTest, DrawsChineseAccentsAndEmojiAndSurvivesBadBytes) {
    const auto label = show(Label::create({.size = 60, .color = Colors::Red}), {Vec2{300, 300}});
    label->setString("\U0010FFFD");
    const Rect emptyBox = inkOf(Colors::Red);
    for (const char* text : {"中", "ő", "😀", "\xFF"}) {
        label->setString(text);
        const Rect ink = inkOf(Colors::Red);
        EXPECT_FALSE(ink.empty()) << text;
        EXPECT_NE(ink, emptyBox) << text;
    }
}

TEST_F(LabelTest, IsRasterisedForTheWindowsPixels) {
    useScreen({2668, 1500});
    show(Label::create({.text = "l", .size = 40}), {Vec2{300, 375}});
    savePicture(Files::writableFolder() + "screen.png");
    const Image screen = *Image::decode(*Files::read(Files::writableFolder() + "screen.png"));
    const auto stem = std::span(screen.pixels).subspan(750 * screen.width + 580, 40);
    const auto count = [&](int from, int to) {
        return std::count_if(stem.begin(), stem.end(), [&](Color pixel) { return pixel.r >= from && pixel.r <= to; });
    };
    EXPECT_GE(count(250, 255), 6);
    EXPECT_LE(count(stem.front().r + 5, 249), 2);
}

TEST_F(LabelTest, ABitmapFontPlacesItsPicturesAndScalesToTheSizeAskedFor) {
    writeFont();
    const auto label = show(BitmapLabel::create({.text = "12", .font = "fonts/squares.fnt", .size = 40}),
                            {.at = Vec2{100, 100}, .anchor = Anchor::BottomLeft});
    EXPECT_EQ(label->size(), Size(27 * 4, 12 * 4));
    EXPECT_EQ(colorAt({120, 104}), Colors::Red);
    EXPECT_EQ(colorAt({180, 144}), Colors::Green);
    EXPECT_NE(colorAt({180, 104}), Colors::Green);

    label->setString("13");
    EXPECT_EQ(label->size(), Label::measure("13", 40));
}

TEST_F(LabelTest, AMissingOrBrokenBitmapFontIsLoggedAndTheTextStillShows) {
    writeFont("15");
    for (const std::string font : {"squares", "nowhere"}) {
        const auto label =
            show(BitmapLabel::create({.text = "12", .font = font, .color = Colors::Blue}), {Vec2{90, 90}});
        EXPECT_TRUE(logged(font + ".fnt"));
        EXPECT_FALSE(inkOf(Colors::Blue).empty());
        label->removeFromParent();
    }
}
} // namespace
