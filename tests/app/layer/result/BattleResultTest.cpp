// The result panel of the first generation's match: the cause of death, and the gold for the first share.
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/result/battle/BattleResultLayer.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "tests/support/ClassicMatchTest.h"
#include "tests/support/host/FakePhone.h"

namespace {

class BattleResultTest : public ClassicMatchTest {
protected:
    static GC_GAME_OVER result(int16_t rank) {
        record::PlayerFinishInfo own;
        own.userId = Me;
        own.gold = 40;
        return {.rank = rank, .players = {own}};
    }
    static void die(int64_t killer, int weapon, std::string name = "<div>Bo</div>") {
        DataManager::setDeadData({.userId = killer, .deadUserId = Me, .killWeaponId = weapon}, std::move(name));
        DataManager::setDeadDamage(70);
    }
};

TEST_F(BattleResultTest, TheDeathIsNamed) {
    DataManager::setResultData(result(5));
    struct Row {
        int64_t killer;
        int weapon;
        std::string_view says;
    };
    for (const Row& row :
         {Row{0, 6001, "gas"}, Row{0, 6002, "bombing"}, Row{0, 5005, "trap"}, Row{Me, 10002, "own blast"},
          Row{Enemy, 7227, "poisoned by"}, Row{Enemy, 10002, "defeated by"}}) {
        die(row.killer, row.weapon);
        const classic::BattleResultData data;
        EXPECT_FALSE(data.isVictory());
        EXPECT_NE(data.getDescribe().find(row.says), std::string::npos) << data.getDescribe();
        EXPECT_EQ(data.getDescribe().find("<div>Bo"), std::string::npos) << "names are no markup";
    }
    die(Enemy, 10002, "");
    EXPECT_EQ(classic::BattleResultData().getDescribe(), "You were defeated");
    DataManager::setResultData(result(1));
    EXPECT_TRUE(classic::BattleResultData().isVictory()) << "the partner has won";
}

TEST_F(BattleResultTest, ItClosesOnceAndTheFirstSharePaysOnce) {
    DataManager::setResultData(result(1));
    const auto layer = classic::BattleResultLayer::create();
    Director::runningScene()->addChild(layer, 2010);
    const auto& left = heard<EXIT_OBSERVE>();
    tapAt({20, 20});
    EXPECT_TRUE(left.empty()) << "it is still opening";
    wait(2.5F);
    EventManager::dispatchEvent(SHARE_SUCESS{});
    EventManager::dispatchEvent(SHARE_SUCESS{});
    EXPECT_EQ(sent<CG_FIGHT_SHARE>().size(), 1u);
    deliver(GC_FIGHT_SHARE{.gold = 40});
    EXPECT_EQ(DataManager::getResultData()->players[0].gold, 80);
    tapAt({20, 20});
    tapAt({20, 20});
    EXPECT_EQ(left.size(), 1u);
}

TEST_F(BattleResultTest, ThePictureForSharingGoesWithIt) {
    const FakePhone phone;
    die(0, 6001);
    DataManager::setResultData(result(5));
    const auto layer = classic::BattleResultLayer::create();
    Director::runningScene()->addChild(layer, 2010);
    wait(2.5F);
    tap("Share");
    wait(0.2F);
    EXPECT_TRUE(shown("Save"));
    layer->giveWay();
    wait(0.1F);
    EXPECT_FALSE(shown("Save"));
}

} // namespace
