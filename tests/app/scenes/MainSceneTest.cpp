#include "app/scenes/MainScene.h"

#include "app/events/InventoryEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/main/MainLayer.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/Purchase.h"
#include "app/utility/UserInfo.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/StackView.h"
#include "tests/support/ClientTest.h"
#include "varogame/Globe.h"

namespace {

constexpr int64_t Self = 42, Hazel = 7;

class MainSceneTest : public ClientTest {
protected:
    MainSceneTest() {
        UserInfo::setUserId(Self);
        UserInfo::setUserName("Me");
        enter();
        clearSent();
    }

    void enter() {
        Director::replaceScene(classic::MainScene::Create());
        frames(2);
    }
    static classic::MainScene& lobby() { return *Globe::get<classic::MainScene>(); }

    static GC_ACCEPT_FRIEND_INFO pair(int64_t leaderId, int isReady = 1, int state = 3) {
        return {.leaderId = leaderId,
                .partnerInfos = {{.userId = Self, .nickname = "Me", .isReady = 1, .state = 3},
                                 {.userId = Hazel, .nickname = "Hazel", .isReady = isReady, .state = state}}};
    }
};

// The new lobby is built while the old one still runs.
TEST_F(MainSceneTest, ALobbyThatReplacesAnotherKeepsItsPlaceAndItsPages) {
    const classic::MainScene* before = &lobby();
    enter();
    ASSERT_NE(Globe::get<classic::MainScene>(), nullptr);
    EXPECT_NE(Globe::get<classic::MainScene>(), before);
    lobby().pushLayer(std::make_shared<StackView>());
    lobby().popLayer();
    EXPECT_TRUE(lobby().isExistenceLayer("MainLayer"));
    EXPECT_TRUE(lobby().topLayer()->isVisible());
    show(Node::create());
    Director::replaceScene(Scene::create());
    frames(2);
    EXPECT_EQ(Globe::get<classic::MainScene>(), nullptr);
}

TEST_F(MainSceneTest, AnInvitationComesAfterAPurchaseAndLeadsBackToTheRoot) {
    for (int page = 0; page < 3; ++page) lobby().pushLayer(std::make_shared<StackView>());
    const GC_RECEIVE_INVITE_FRIEND_MATCH invitation{.userId = Hazel, .userName = "gold|x"};
    buyItem(3);
    deliver(invitation);
    EXPECT_FALSE(shown("InviteDialog"));
    deliver(GC_BUY_ITEM{.errCode = 9, .errMsg = "NotEnoughGold"});
    deliver(invitation);
    EXPECT_TRUE(shown("gold|x invites you to team up!"));
    tap("sure");
    EXPECT_EQ(sent<CG_ACCEPT_INVITED_MATCH>().at(0).userId, Hazel);
    EXPECT_EQ(lobby().topLayer(), lobby().getLayer("MainLayer"));
    EXPECT_TRUE(lobby().topLayer()->isVisible());
}

TEST_F(MainSceneTest, TheTeamSaysWhoKeepsItFromStarting) {
    struct Case {
        GC_ACCEPT_FRIEND_INFO team;
        int readiness;
        bool isCaptain;
    };
    for (const auto& [team, readiness, isCaptain] : {Case{pair(Self), 1, true},
                                                     {pair(Self, 0), 2, true},
                                                     {pair(Self, 0, 0), 3, true},
                                                     {pair(Hazel, 0, 1), 4, false}}) {
        clearSent();
        deliver(team);
        const GameModeData& mode = DataManager::gameModeData();
        EXPECT_EQ(mode.isAllMemberReadyBegan, readiness);
        EXPECT_EQ(mode.isCaptain, isCaptain);
        EXPECT_EQ(sent<CG_CHANGE_MATCH_MODLE>().size(), isCaptain ? 1u : 0u);
    }
    deliver(pair(Hazel, 0));
    deliver(GC_LEADER_CHANGE{Self});
    EXPECT_EQ(DataManager::gameModeData().isAllMemberReadyBegan, 2);
    deliver(GC_LEAVE_TEAM_STATE{.userId = Self, .reason = 1});
    EXPECT_TRUE(toasted("you_kicked_out"));
    ASSERT_EQ(DataManager::teamMembersInfo().size(), 1u);
    EXPECT_EQ(DataManager::teamMembersInfo().front().userId, Self);
    EXPECT_TRUE(DataManager::gameModeData().autoMatch);
}

TEST_F(MainSceneTest, ASearchEndsByItselfUnlessTheMatchIsOnItsWay) {
    const auto searches = [] { return DataManager::gameModeData().isMatching; };
    deliver(GC_YOU_ARE_MATCHING{3});
    deliver(GC_YOU_ARE_MATCHING{3});
    EXPECT_TRUE(searches());
    wait(20.5f);
    EXPECT_TRUE(shown("20"));
    wait(1);
    EXPECT_TRUE(toasted("SearchingTimeOut"));
    EXPECT_FALSE(searches());
    EXPECT_FALSE(shown("findingGameLayer"));
    deliver(GC_YOU_ARE_MATCHING{3});
    deliver(GC_CANCEL_MATCH_MAKING{1});
    EXPECT_FALSE(searches());
}

TEST_F(MainSceneTest, ANewLinkAsksForWhatWasMissed) {
    EventManager::dispatchEvent(GameReConnect{});
    EXPECT_EQ(sentNames(), (Names{"CG_GET_BOX_INFO_MESSAGE", "CG_GET_USER_ADDITION", "CG_GET_SHOPPING_ITEMS"}));
    frames();
    EXPECT_EQ(sentNames().back(), "CG_MATCHING_STATE") << "the server has to know the lobby first";
    deliver(GC_GET_BOX_INFO_MESSAGE{});
    deliver(GC_USER_ADDITION{});
    clearSent();
    EventManager::dispatchEvent(GameReConnect{});
    EXPECT_TRUE(sentNames().empty()) << "or the sign-ins would come up once more";
    frames();
    EXPECT_EQ(sentNames().back(), "CG_MATCHING_STATE");
}

// The dialogs open one after the other, and a reply that a page has asked for opens none.
TEST_F(MainSceneTest, SignInsWaitForEachOther) {
    deliver(GC_ROOKIE_EVENT{.force = 1});
    EXPECT_FALSE(shown("NoviceSignDialog"));
    deliver(GC_ROOKIE_EVENT{});
    deliver(GC_PERDAY_EVENT{});
    EXPECT_TRUE(shown("NoviceSignDialog"));
    EXPECT_FALSE(shown("SignDialog"));
    tap("exit");
    wait(0.5f);
    EXPECT_TRUE(shown("SignDialog"));
}

TEST_F(MainSceneTest, AnAdvertisedHeroThatIsNotOutYetOpensNothing) {
    EventManager::dispatchEvent(SHOW_SKIN_LAYER{.skinId = 100074});
    EXPECT_TRUE(toasted("newHeroworks"));
    EXPECT_FALSE(ViewRoute::current().IsActive("SkinLayer"));
}

// Each new mail brings a new list, which must not open the mailbox.
TEST_F(MainSceneTest, NewMailMarksTheButtonAndOnlyThePlayerOpensTheMailbox) {
    deliver(GC_MAIL_LIST{});
    EXPECT_FALSE(shown("#main_ui_new.png"));
    deliver(GC_MAIL_LIST{{{.id = 1}}});
    EXPECT_TRUE(shown("#main_ui_new.png"));
    EXPECT_FALSE(shown("mail"));
    deliver(GC_MAIL_STATE{1, 1});
    EXPECT_FALSE(shown("#main_ui_new.png"));
    NetworkManager::sendMailList();
    EXPECT_EQ(sent<CG_MAIL_LIST>().size(), 1u);
}

TEST_F(MainSceneTest, RewardsComeInTheirBoxes) {
    const record::Reward gold{.id = 2, .itemType = 2, .count = 50};
    const auto page = [&](int boxId, int boxType, const char* refusal = "") {
        lobby().popToRootLayer();
        deliver(GC_GET_REWARD{.success = 1, .msg = refusal, .boxType = boxType, .boxId = boxId, .rewards = {gold}});
        return className(typeid(*lobby().topLayer()));
    };
    EXPECT_EQ(page(90002, 0), "OpenBoxLayer");
    EXPECT_EQ(page(0, 2), "OpenBoxLayer");
    EXPECT_EQ(page(5, 7), "GetRewardLayer");
    EXPECT_EQ(page(5, 16), "MainLayer");
    EXPECT_EQ(page(90002, 0, "NotEnoughGold"), "MainLayer");
    constexpr int BoxOfTasks = 701;
    for (const int boxId : {0, BoxOfTasks}) {
        EXPECT_FALSE(shown("RewardDialog"));
        EXPECT_EQ(page(boxId, 0), "MainLayer");
        EXPECT_TRUE(shown("RewardDialog")) << boxId;
        wait(1);
        press(Key::Back);
        wait(1);
    }
}

// A package may hold shards, which no card shows.
TEST_F(MainSceneTest, EverythingInAPackageIsShown) {
    constexpr int Flag = 15, ForAnEvent = 6;
    deliver(GC_GET_REWARD{
        .success = 1,
        .boxType = 11,
        .boxId = 2,
        .rewards = {{.id = 80002, .itemType = ForAnEvent, .count = 20}, {.id = 8002, .itemType = Flag, .count = 1}}});
    EXPECT_EQ(className(typeid(*lobby().topLayer())), "GetRewardLayer");
    lobby().popLayer();
    wait(0.5f);
    EXPECT_TRUE(shown("Weapon Energy"));
    EXPECT_TRUE(shown("+20"));
}

TEST_F(MainSceneTest, TheWaysToAHeroAreThoseOfThisLobby) {
    constexpr int Rex = 2; // this hero can also be won on the wheel and at the range
    EXPECT_EQ(BattleCaDataManager::getInstance().getGoodsAccess(Rex), "Shop");
}

// During a search its display takes the place of the events button.
TEST_F(MainSceneTest, TheSearchHidesTheEvents) {
    EXPECT_TRUE(shown("btn_events"));
    deliver(GC_YOU_ARE_MATCHING{});
    EXPECT_FALSE(shown("btn_events"));
    deliver(GC_CANCEL_MATCH_MAKING{1});
    EXPECT_TRUE(shown("btn_events"));
}

} // namespace
