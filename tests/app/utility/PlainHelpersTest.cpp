#include "app/i18n/i18n.h"
#include "app/layer/profile/RankMatchData.h"
#include "app/mapinfo/Segments.h"
#include "app/ui/ItemIcons.h"
#include "app/ui/LevelBadge.h"
#include "app/utility/TextTools.h"
#include "app/utility/TimeTexts.h"
#include "app/utility/Values.h"
#include "engine/Clock.h"
#include "tests/support/StageTest.h"

namespace {

using PlainHelpersTest = StageTest;

TEST_F(PlainHelpersTest, InvitationCodesDifferAndAreFilledWithLookAlikes) {
    std::set<std::string> codes;
    for (int id = 0; id < 2000; ++id) codes.insert(createInvitationCode(id));
    EXPECT_EQ(codes.size(), 2000u);

    constexpr int64_t FiveDigits = 30LL * 30 * 30 * 30 * 30;
    for (const auto& [id, digits] : {std::pair<int64_t, size_t>{0, 1},
                                     {29, 1},
                                     {30, 2},
                                     {FiveDigits - 1, 5},
                                     {FiveDigits, 6},
                                     {FiveDigits * 30, 7}}) {
        const std::string code = createInvitationCode(id);
        EXPECT_EQ(code.size(), std::max<size_t>(6, digits));
        EXPECT_EQ(std::min(code.find_first_of("01ailo"), code.size()), digits) << code;
    }
}

TEST_F(PlainHelpersTest, DurationsShowTheirLargestUnit) {
    for (const auto& [seconds, number, unit] : {std::tuple{0.2, "1", "second"},
                                                {59.5, "1", "minute"},
                                                {3600, "1", "hour"},
                                                {86399, "23", "hour"},
                                                {86400 * 2 - 1, "1", "day"}}) {
        EXPECT_EQ(getTimeBySecond(seconds), number + i18n::text(unit));
    }
    EXPECT_EQ(getTimeBySecond(0), "");
    for (const auto& [seconds, count, text] :
         {std::tuple{183900, 2, "2d 3h"}, {183900, 3, "2d 3h 5m"}, {173100, 2, "2d"}, {59, 2, "59s"}}) {
        EXPECT_EQ(timeInUnits(seconds, count), text);
    }
    EXPECT_EQ(getFormatTime(3661), "01:01:01");
    EXPECT_EQ(getFormatTime(360000), "100:00:00");
    EXPECT_EQ(getFormatTime(0), "");
}

TEST_F(PlainHelpersTest, CalendarDifferenceBorrowsFromTheCurrentMonth) {
    const auto at = [](int month, int day, int hour) { return Clock::toSeconds({2028, month, day, hour}); };
    const TimeDifference overnight = timediff(at(2, 1, 9), at(1, 31, 10));
    EXPECT_EQ(std::tuple(overnight.month, overnight.day, overnight.hour), std::tuple(0, 0, 23));
    EXPECT_EQ(timediff(at(3, 1, 12), at(2, 28, 12)).day, 2);
    EXPECT_LT(timediff(at(1, 1, 1), at(1, 1, 2)).year, 0);

    for (const auto& [left, text] : {std::pair{3541, "60m"}, {1800, "30m"}, {3900, "1h 5m"}, {90000, "1d"}}) {
        EXPECT_EQ(CountDownTime(Clock::nowSeconds() + left), text);
    }
}

TEST_F(PlainHelpersTest, LinesBreakBetweenWholeCharacters) {
    for (const auto& [text, broken, lines] : {std::tuple{"abcdef", "abcd\nef", 2},
                                              {"abcd\nef", "abcd\nef", 2},
                                              {"abc星火", "abc星\n火", 2},
                                              {"éé😀😀a", "éé\n😀😀\na", 3},
                                              {"", "", 1}}) {
        EXPECT_EQ(formatNewline(text, 4).text, broken);
        EXPECT_EQ(formatNewline(text, 4).lines, lines);
    }
    EXPECT_EQ(formatNewline(std::string_view("a星", 2), 4).text.size(), 2u);
}

TEST_F(PlainHelpersTest, ColoursComeFromHexadecimalText) {
    EXPECT_EQ(ConvertHexToRGB("aBe657", 128), (Color{0xab, 0xe6, 0x57, 128}));
    EXPECT_EQ(ConvertHexToRGB("ffz"), Colors::Red);
}

TEST_F(PlainHelpersTest, SegmentsMeetRectangles) {
    struct Case {
        Vec2 from, to;
        bool touches;
        std::optional<Vec2> first;
    };
    const Rect box{0, 0, 10, 10};
    const Case cases[] = {
        {{-5, 5}, {15, 5}, true, Vec2{0, 5}},   {{15, 5}, {-5, 5}, true, Vec2{10, 5}},
        {{5, 20}, {5, 5}, true, Vec2{5, 10}},   {{-5, -5}, {15, 15}, true, Vec2{0, 0}},
        {{20, 0}, {-2, 11}, true, Vec2{10, 5}}, {{2, 2}, {3, 3}, true, {}},
        {{-9, 5}, {-1, 5}, false, {}},          {{-5, 8}, {2, 15}, false, {}},
    };
    for (const auto& [from, to, touches, first] : cases) {
        SCOPED_TRACE(testing::PrintToString(from));
        EXPECT_EQ(line_rect_intersection(from, to, box), touches);
        const auto crossing =
            lineIntersectsRect(from, to, rectScalar(from.x, from.y, to.x - from.x, to.y - from.y), box);
        ASSERT_EQ(crossing.has_value(), first.has_value());
        if (!crossing) continue;
        EXPECT_TRUE(near(crossing->point, *first));
    }
}

TEST_F(PlainHelpersTest, SearchesAnswerTheKey) {
    EXPECT_EQ(table::containsValue(std::vector{10, 20}, 20), 1u);
    EXPECT_EQ(table::containsValue(std::map<std::string, int>{{"a", 1}, {"b", 5}}, 5), "b");
    EXPECT_FALSE(table::containsPoint(std::vector<Vec2>{{1, 2}}, {2, 1}));
    EXPECT_TRUE(skinDataContain(std::map<std::string, int>{{"12", 0}}, 12));
}

TEST_F(PlainHelpersTest, DanIndexNamesTierAndDivision) {
    EXPECT_FALSE(getDanDataByDanIndex(12));
    RankMatchData::init();
    EXPECT_EQ(getDanDataByDanIndex(12)->name, "Bronze IV");
    EXPECT_EQ(getDanDataByDanIndex(35)->name, "Gold I");
    EXPECT_EQ(getDanDataByDanIndex(51)->fallRank, 45);
    EXPECT_EQ(getDanDataByDanIndex(99)->name, "Champion");
    for (const int index : {-11, 5, 10, 16}) EXPECT_FALSE(getDanDataByDanIndex(index)) << index;
}

TEST_F(PlainHelpersTest, LevelBadgeCountsInFives) {
    using Badge = std::array<int, 4>;
    for (const auto& [level, badge] : {std::pair{1, Badge{1, 1, 1, 1}},
                                       {25, {1, 1, 5, 5}},
                                       {26, {1, 2, 1, 1}},
                                       {125, {1, 5, 5, 5}},
                                       {126, {2, 1, 1, 1}},
                                       {0, {0, 5, 0, 5}}}) {
        EXPECT_EQ((Badge{getLVBoardType(level), getLVFrameType(level), getLVTextureType(level), getLVRomeLv(level)}),
                  badge);
    }
}

TEST_F(PlainHelpersTest, IconFollowsFromTheRangeOfTheId) {
    for (const auto& [id, prefix] : {std::pair{2, "prop_icon_"},
                                     {8, "prop_icon_"},
                                     {6000, "prop_icon_"},
                                     {6001, "skin_parachute_"},
                                     {9002, "skin_action_"},
                                     {10002, "weapon_spine_main_"},
                                     {70002, "prop_icon_"},
                                     {100001, "prop_icon_min_"},
                                     {500001, "prop_icon_"}}) {
        EXPECT_EQ(getIconFrameNameBy(id), fmt::format("{}{}.png", prefix, id));
    }
    for (const int id : {0, 3, 5, 9, 3000}) EXPECT_FALSE(getIconFrameNameBy(id)) << id;
}

} // namespace
