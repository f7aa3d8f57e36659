// What the main screen shows without a tap: rewards, the treasure box, a gain in power, emotes, and the players' lines.
#include "app/events/InventoryEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/box/layer/BaseOpenBox.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "game/esc/FollowCamera.h"
#include "game/ui/Popup.h"
#include "game/ui/bubble/ChatBubbleView.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/WeChatBinding.h"
#include "game/ui/shop/ShopDefined.h"
#include "game/ui/shop/ShopUtility.h"
#include "tests/game/hub/HubTest.h"

namespace {

class MainScreenTest : public HubTest {
protected:
    MainScreenTest() { enterLobby(); }
};

TEST_F(MainScreenTest, ARefusedClaimShowsItsReasonAndCreditsNothing) {
    const int64_t gold = UserInfo::getUserGold();
    for (const int boxType : {0, 1}) {
        deliver(GC_GET_REWARD{
            .success = 0, .msg = "AlreadyClaimed", .boxType = boxType, .rewards = {{ItemType::GOLD, 2, 500}}});
        EXPECT_TRUE(toasted("AlreadyClaimed"));
        EXPECT_EQ(Popup::Count(), 0);
        wait(3);
    }
    EXPECT_EQ(UserInfo::getUserGold(), gold);
}

TEST_F(MainScreenTest, TheTreasureBoxShowsAndCreditsItsGoods) {
    UserInfo::setUserGold(100);
    deliver(GC_OPEN_TREASURE_BOX_MESSAGE{.errMsg = "NotEnoughGems"});
    EXPECT_EQ(Popup::Count(), 0);
    // The first row of the store is 200 gold, and the last one a hero whom the player has already.
    deliver(GC_OPEN_TREASURE_BOX_MESSAGE{.rewardIds = {"1|0", "21|60", "999|0"}, .curGems = 33});
    wait(1);
    EXPECT_TRUE(shown("+200"));
    EXPECT_TRUE(shown("+60"));
    EXPECT_EQ(UserInfo::getUserGold(), 300);
    EXPECT_EQ(UserInfo::getUserGem(), 33);
}

TEST_F(MainScreenTest, CardsOfWhatWasWonOrBoughtWaitUntilAMatchIsOver) {
    GameManager::setGameState(GAME_STATE_FIGHT);
    EventManager::dispatchEvent(WEAPON_UNLOCKED{10021});
    G_ShopUtility::OpenGetRewardLayer({.itemType = ShopDefined::ItemTypes::Coins, .itemNum = 500});
    EXPECT_FALSE(Popup::IsAnyShown());
    GameManager::setGameState(GAME_STATE_MAIN);
    enterLobby();
    wait(0.5f);
    EXPECT_TRUE(shown("NewWeaponJoins"));
    EXPECT_NE(findOfType<BaseOpenBox>(), nullptr);
}

TEST_F(MainScreenTest, WeaponsThatJoinAtOnceAreShownOneAfterTheOther) {
    const std::array guns{10021, 10017, 10022};
    for (const int gun : guns) EventManager::dispatchEvent(WEAPON_UNLOCKED{gun});
    for (const int gun : guns) {
        wait(0.5f);
        EXPECT_EQ(Popup::Count(), 1);
        EXPECT_TRUE(shown(i18n::GunInfo(gun).name));
        tapAt(Director::center());
    }
    EXPECT_EQ(Popup::Count(), 0);
}

TEST_F(MainScreenTest, ARisenPowerCountsUp) {
    UserInfo::SetForce(1000);
    wait(4);
    UserInfo::SetForce(1234);
    wait(1.2f);
    EXPECT_TRUE(shown("1234"));
    EXPECT_TRUE(shown("234"));
    wait(1.5f);
    EXPECT_FALSE(shown("powerRise"));
}

TEST_F(MainScreenTest, AnEmoteInUseIsSentEachTimeItIsPicked) {
    const auto sentEmotes = [&] {
        Names all;
        for (const auto& emote : sent<CG_SEND_EXPRESSION>()) all.push_back(emote.content);
        return all;
    };
    DataManager::roleList() = {};
    tap("emotes");
    EXPECT_TRUE(shown("NoEmotes"));
    tapAt(Director::center());
    EXPECT_FALSE(shown("NoEmotes"));

    record::UserRoleInfo role{.itemId = UserInfo::getEquipSkin()};
    role.ownAnimations = {{.animation = 9002}, {.animation = 9003, .isUsing = 1}, {.animation = 9015, .isUsing = 1}};
    deliver(GC_ROLE_LIST{.roleList = {{.itemId = -1}, role}});
    for (int i = 0; i < 2; ++i) {
        tap("emotes");
        EXPECT_FALSE(shown("#emoji_9002.png"));
        EXPECT_FALSE(shown("#emoji_9003.png")) << "the own hero shows it";
        const Vec2 place = placeOf(Me);
        hold(Key::S, 0.3f);
        EXPECT_EQ(placeOf(Me), place);
        tap("#emoji_9007.png");
        EXPECT_FALSE(shown("#emoji_9007.png"));
    }
    EXPECT_EQ(sentEmotes(), (Names{"9015", "9015"}));
}

TEST_F(MainScreenTest, WhatIsTypedStandsOnceOverItsSenderEvenWhileCommentsAreOff) {
    MainViewModule::get().Barrage().Off();
    deliver(GC_SEND_BARRAGE{Me, "common", "Wren#1#<div>a|b ##3#"});
    wait(0.5f);
    EXPECT_EQ(findAll("<div>a|b ##3#").size(), 1u);
}

TEST_F(MainScreenTest, TypingMovesNobody) {
    tap("comments");
    tap("comment");
    const Vec2 place = placeOf(Me);
    hold(Key::S, 0.3f);
    EXPECT_EQ(placeOf(Me), place);
}

TEST_F(MainScreenTest, ARefusedBindingGivesTheFormerLoginBack) {
    G_ClientConfig::values().Server = "prod"; // a debug build asks for no binding
    GameInfo::setChannel("visitor");
    GameInfo::setPlatformId("old");
    GameInfo::setPlatformAccess_token("token");
    WeChatBinding binding;
    binding.AddWeChatBoundID();
    binding.oauthLogin({.openid = "new", .accessToken = "fresh"}, umSharePlatform::WEIXIN);
    EXPECT_EQ(sent<CG_ADD_USER_BOUNDID>().size(), 1u);
    EXPECT_EQ(GameInfo::getPlatformId(), "new");
    binding.receiveAddUserBoundID({"Taken"});
    EXPECT_EQ(GameInfo::getChannel(), "visitor");
    EXPECT_EQ(GameInfo::getPlatformId(), "old");
    EXPECT_EQ(GameInfo::getWXAccess_token(), "token");
    EXPECT_EQ(GameInfo::getWeChatBoundID(), "");

    binding.oauthLogin({.openid = "new", .accessToken = "fresh"}, umSharePlatform::WEIXIN);
    binding.receiveAddUserBoundID({});
    EXPECT_EQ(GameInfo::getWeChatBoundID(), "new");
    EXPECT_EQ(Popup::Count(), 0);

    binding.oauthLogin({.openid = "newer", .accessToken = "fresh"}, umSharePlatform::WEIXIN);
    binding.receiveAddUserBoundID({"Taken"});
    EXPECT_EQ(GameInfo::getPlatformId(), "new") << "the prompt is gone";
}

TEST_F(MainScreenTest, ChatBubblesStackOverTheirPlayerAndLeaveWithThePlayer) {
    const auto layer = show(ChatBubbleView::Create());
    show(FollowCamera::Create());
    layer->scheduleUpdate([&](float dt) { layer->OnUpdate(dt); });
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel)}});
    frames(2);
    const auto bubbles = [&] {
        std::vector<const ChatBubble*> all;
        for (const Node* node : nodes()) {
            const auto* bubble = dynamic_cast<const ChatBubble*>(node);
            if (bubble && bubble->opacity() > 250) all.push_back(bubble);
        }
        return all;
    };
    for (const char* line : {"one", "two", "three", "A line of forty characters, more or less"}) {
        deliver(GC_SEND_BARRAGE{Hazel, "common", fmt::format("Hazel#2#{}", line)});
        wait(0.5f);
    }
    const auto stack = bubbles();
    ASSERT_EQ(stack.size(), 3u);
    EXPECT_EQ(stack.front()->Id(), 4);
    EXPECT_NEAR(stack[1]->worldBox().y - stack[0]->worldBox().y, (stack[0]->Height() + stack[1]->Height()) / 2 + 6, 1);
    deliver(GC_PLAYER_LEAVE_SCENE{Hazel});
    frames(2);
    EXPECT_TRUE(bubbles().empty());
}

} // namespace
