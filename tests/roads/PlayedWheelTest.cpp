#include "app/layer/luckdraw/LuckDrawView.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "tests/support/PlayedGame.h"

namespace {

class PlayedWheel : public PlayedGame {
protected:
    using Wheel = LuckDrawDataManager::Wheel;

    void open(Wheel wheel) {
        ViewRoute::current().GoTo("LuckyTurntableView");
        ViewRoute::current().Get<LuckDrawView>("LuckyTurntableView")->Switch(wheel);
        await("开始抽奖");
        wait(1);
    }
    void closeDialogs() {
        Popup::PopAll();
        wait(1);
    }
    void expectTruePurse() {
        const server::Account& account = player()->account;
        EXPECT_EQ(UserInfo::getUserGold(), account.info.gold);
        EXPECT_EQ(UserInfo::getUserGem(), account.info.gems);
        EXPECT_EQ(UserInfo::getOre(), account.ore);
        EXPECT_EQ(UserInfo::getMedicine(), account.info.relivePot);
        for (const record::UserOwnWeapon& gun : account.info.ownedWeapons)
            EXPECT_EQ(SkinDataManager::getInstance().getSkinChipNumberByRoleId(gun.weaponId), gun.pieceNum);
    }
};

TEST_F(PlayedWheel, ThePurseShowsWhatTheServerPaidWhateverIsMadeOfAPrize) {
    start();
    logIn();
    open(Wheel::Dungeon);
    for (int turn = 1; turn <= 4; ++turn) {
        SCOPED_TRACE(turn);
        if (turn == 2) switches().repeat("GC_TURNING_TABLE");
        if (turn == 3) switches().delay("GC_TURNING_TABLE", 11);
        tap("开始抽奖");
        await("三倍奖励", 25);
        wait(0.6f);
        if (shown("换一种枪械碎片")) {
            switches().repeat("GC_EXCHANGE_WEAPON_PIECE");
            tap("换一种枪械碎片");
            wait(1.5f);
        }
        if (turn == 4) {
            switches().delay("GC_TABLE_REWARD_BY_ADV", 5);
            tap("三倍奖励");
            ASSERT_TRUE(waitUntil([&] { return player()->account.wheels.tripled != 0; }, 3));
            world().cut(MessageChannel::Logic, player());
            wait(6); // on the new link the client asks again
        } else {
            switches().repeat("GC_TABLE_REWARD_BY_ADV");
            tap("三倍奖励");
            wait(1.5f);
        }
        EXPECT_FALSE(shown("三倍奖励"));
        closeDialogs();
        expectTruePurse();
        SendCG_RESET_TURN_TABLE_CD();
        wait(1);
    }
    const auto claimed = [&] { return player()->account.wheels.boxes[0].received; };
    tap("box1");
    ASSERT_TRUE(waitUntil([&] { return claimed() == 1; }, 3));
    wait(1);
    closeDialogs();
    expectTruePurse();

    ViewRoute::current().Get<LuckDrawView>("LuckyTurntableView")->Switch(Wheel::Sports);
    wait(1);
    switches().delay("GC_ROTARYING_TABLE", 11);
    tap("开始抽奖");
    wait(13);
    EXPECT_TRUE(shown("(2)"));
    ASSERT_TRUE(waitUntil([] { return Popup::Count() > 0; }, 12));
    expectTruePurse();
}

} // namespace
