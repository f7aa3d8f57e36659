#include "app/layer/LoadingSign.h"
#include "app/layer/box/BoxCupsButton.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int GoldBox = 90002;

class BoxButtonsTest : public ClientTest {
protected:
    BoxButtonsTest() {
        UserInfo::setUserGem(50);
        show(BoxCupsButton::Create(), {.at = Director::center()});
    }
    // A box costs 50 fragments.
    void fill(int fragments, int opened = 0) {
        deliver(GC_GET_BOX_INFO_MESSAGE{.cupboxFragmentNum = fragments,
                                        .cupboxFragmentLimit = 50,
                                        .cupboxOpenTimes = opened,
                                        .cupboxFreeTimesLimit = 3,
                                        .cupboxCost = 35});
        frames(2);
    }
    void tapBox() { tap("#main_map_big_box.png"); }
    size_t openings() const { return sent<CG_OPEN_BOX_MESSAGE>().size(); }
};

TEST_F(BoxButtonsTest, AnOpeningEndsWithItsOwnReplyOrAfterTenSeconds) {
    tapBox();
    EXPECT_EQ(openings(), 0u) << "there is nothing to open";
    wait(0.5f);
    tapAt(Director::center() + Vec2{300, -200});
    wait(0.5f);

    fill(70);
    EXPECT_TRUE(shown("20/50"));
    tapBox();
    tapBox();
    ASSERT_EQ(openings(), 1u);
    deliver(GC_GET_REWARD{.success = 1, .boxId = 7});
    EXPECT_TRUE(LoadingSign::isShown()) << "another box's reward";
    deliver(GC_GET_REWARD{.success = 1, .boxId = GoldBox});
    EXPECT_FALSE(LoadingSign::isShown());
    fill(70);
    tapBox();
    wait(10.1f);
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(BoxButtonsTest, ARefusedPaidOpeningCostsNothing) {
    fill(50, 3);
    tapBox();
    wait(0.5f);
    EXPECT_EQ(openings(), 0u);
    tap("buy");
    EXPECT_EQ(openings(), 1u);
    EXPECT_EQ(UserInfo::getUserGem(), 15) << "until the server has answered";
    deliver(GC_GET_REWARD{.msg = "BoxNotFull", .boxId = GoldBox, .currentGems = 50});
    EXPECT_TRUE(toasted("BoxNotFull"));
    EXPECT_EQ(UserInfo::getUserGem(), 50);
}

TEST_F(BoxButtonsTest, AGainThatFillsABoxIsCountedAsItArrives) {
    fill(40);
    fill(65);
    EXPECT_TRUE(shown("40/50")) << "still on its way";
    wait(5);
    EXPECT_TRUE(shown("15/50") && shown("1"));
}

} // namespace
