#include "app/layer/main/addition/MultiAdditionData.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"

namespace {

class BoostsTest : public ClientTest {
protected:
    MultiAdditionData& data = MultiAdditionData::getInstance();
};

TEST_F(BoostsTest, ACardShowsItsIconAlsoAfterAChangeOfTheVipLevel) {
    data.updateAdditionData({.vipExpAddition = 1, .vipGoldAddition = 1});
    EXPECT_EQ(data.showIcons.get(), (MultiAdditionData::ShowIcons{false, false}));

    data.updateAdditionData({.vipExpAddition = 1, .vipGoldAddition = 1, .doubleExpCount = 1});
    EXPECT_EQ(data.showIcons.get(), (MultiAdditionData::ShowIcons{true, false}));

    UserInfo::setVipLevel(0); // has no privileges
    EXPECT_EQ(data.showIcons.get(), (MultiAdditionData::ShowIcons{true, false}));
}

TEST_F(BoostsTest, TimeRunsOutAndStops) {
    data.updateAdditionData({.vipGoldAddition = 1, .doubleGoldTime = 2});
    EXPECT_TRUE(data.showIcons.get().showGold);
    wait(4.5f);
    EXPECT_EQ(data.doubleGoldDate.get(), 0);
    EXPECT_FALSE(data.showIcons.get().showGold);
}

} // namespace
