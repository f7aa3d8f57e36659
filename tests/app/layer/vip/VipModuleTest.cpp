#include "app/layer/vip/data/VipModule.h"

#include "Settings.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/vip/VipPanel.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"

namespace {

class VipModuleTest : public ClientTest {
protected:
    static void setPlayer(int level, int64_t pay) {
        UserInfo::setVipLevel(level);
        UserInfo::setTotalPay(pay);
    }
};

TEST_F(VipModuleTest, TheWayToTheNextLevelFollowsTheTable) {
    const VipModule& vip = GetVipInstance();
    const std::vector<VipRow>& rows = *DataManager::getVipConfig();
    setPlayer(2, 50);
    EXPECT_EQ(vip.getUpNeedPay(), rows[3].totalPay - 50);
    EXPECT_FLOAT_EQ(vip.getProgress(), 50.f / rows[3].totalPay);
    Settings::current().overseas = "yes";
    EXPECT_DOUBLE_EQ(vip.getUpNeedPay(), (rows[3].totalPay - 50) * 0.01);
    setPlayer(VipDefinition::TopLevel, 99'999);
    EXPECT_EQ(std::tuple(vip.isMaxLevel(), vip.getUpNeedPay(), vip.getProgress()), std::tuple(true, 0., 1.f));
    setPlayer(0, 0);
    EXPECT_EQ(vip.getNowLevelData(), nullptr);
}

TEST_F(VipModuleTest, WhoHearsOfANewLevelFindsItsBonusesThere) {
    float bonus = 0;
    GetVipInstance();
    const Connection listener = EventManager::addEventListener<UPDATE_VIP_LV>(
        [&] { bonus = GetVipInstance().getNowLevelData()->getGoldAddition(); });
    deliver(GC_VIP_LEVEL_UP{0, 3, 120});
    EXPECT_FLOAT_EQ(bonus, DataManager::getVipConfig()->at(3).goldAddition);
    EXPECT_EQ(std::tuple(UserInfo::getVipLevel(), GetVipInstance().getPay()), std::tuple(3, 120));
}

TEST_F(VipModuleTest, TheDescriptionGoesWithTheFingerWithACancelledTouchAndWithThePanel) {
    const auto panel = show(std::make_shared<VipPanel>(1));
    const Vec2 bag = find("3000")->worldBox().center();
    Input::touchBegan(1, bag);
    EXPECT_TRUE(shown("3000 Gold"));
    Input::touchMoved(1, bag + Vec2{4, 0});
    EXPECT_TRUE(shown("3000 Gold"));
    Input::releaseAll();
    frames();
    EXPECT_FALSE(shown("3000 Gold"));
    Input::touchBegan(1, bag);
    panel->removeFromParent();
    frames();
    EXPECT_FALSE(shown("3000 Gold"));
}

} // namespace
