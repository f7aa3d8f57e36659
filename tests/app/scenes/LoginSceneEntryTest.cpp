// What the server answers to a login, and the way into the lobby or back into a match.
#include "app/dialog/MaintainDialog.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/sdk/DeviceIds.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/app/scenes/LoginTest.h"

namespace {

using LoginEntry = Login;

TEST_F(LoginEntry, TheReplyFillsTheProfileAndStartsTheFollowUps) {
    openLogin();
    tap("visitor");
    clearSent();
    GC_REQUEST_LOGIN message = reply();
    message.newGuide = "5";
    message.userInfo = {.userId = Me, .nickName = "Ann", .gold = 7, .gems = 8, .fungible = 9, .level = 3};
    message.userInfo.ownedHeros = {{.heroId = 1, .isOwn = 1}, {.heroId = 3, .isOwn = 1, .state = 1}};
    deliver(message);
    EXPECT_EQ(sentNames(), (Names{"CG_TEAM_STATE", "CG_SCENE_MOVE", "CG_GET_RODEO_INFO_MESSAGE", "CG_SYN_CHAT_INDEX",
                                  "CG_GET_USER_EQUIP_LIST", "CG_GET_USER_PACKAGE", "CG_GET_ROLE_LIST", "CG_FRIEND_LIST",
                                  "CG_GET_FIRSTEXCHANGE_INFO", "CG_GET_FIRSTBLOOD_INFO"}));
    using namespace UserInfo;
    EXPECT_EQ(std::tuple(getUserName(), getUserGold(), getUserGem(), getUserFungible(), getLevel(), getUserToken()),
              std::tuple("Ann", 7, 8, 9, 3, "session"));
    EXPECT_EQ(BattleCaDataManager::getInstance().getUsingHeroId(), 3);
    EXPECT_EQ(MainViewModule::get().getNewGuide().value()["isTipRevivePotion"].asInt(), 1);
}

TEST_F(LoginEntry, EveryAnswerIsWaitedFor) {
    for (size_t last = 0; last < answers().size(); ++last) {
        restart();
        openLogin();
        tap("visitor");
        deliver(reply());
        deliver(GC_ADD_PLAYER_SCENE{.players = {{.userId = Me + 1}}});
        deliver(GC_GET_USER_EQUIP_LIST{.totlePage = 2});
        EXPECT_EQ(sent<CG_GET_USER_EQUIP_LIST>().back().page, 1);
        for (size_t i = 0; i < answers().size(); ++i) {
            if (i != last) deliver(answers()[i]);
        }
        wait(3);
        EXPECT_TRUE(sent<CG_MATCHING_STATE>().empty()) << last;
        deliver(answers()[last]);
        frames(5);
        EXPECT_EQ(sent<CG_MATCHING_STATE>().size(), 1u) << last;
    }
}

TEST_F(LoginEntry, TheLobbyComesWithTheNoMatchAnswerOrAfterTwoSeconds) {
    logIn();
    deliver(GC_SWITCH_TO_BATTLE_GROUND{.gameType = 5});
    wait(1.8f);
    EXPECT_FALSE(inLobby());
    wait(0.3f);
    EXPECT_TRUE(inLobby());

    restart();
    GC_REQUEST_LOGIN halfGuided = reply();
    halfGuided.newGuide = R"({"mainGuideStep": 30001, "own": 2})";
    logIn(halfGuided);
    deliver(GC_HAS_NO_MATCHING{});
    frames(2);
    EXPECT_TRUE(inLobby());
    EXPECT_EQ(sent<CG_UPDATE_NEW_GUIDE>().at(0).newGuide, R"({"mainGuideStep":99999,"own":2})");
}

TEST_F(LoginEntry, AnUnfinishedRunIsSettledOnceAndClosingLeadsToTheLobby) {
    logIn(reply(6001002, 3));
    deliver(GC_HAS_NO_MATCHING{});
    EXPECT_EQ(sent<CG_GIVEUP_LAST_RAIDS>().size(), 1u);
    for (int i = 0; i < 2; ++i)
        deliver(GC_GIVEUP_LAST_RAIDS{.giveUp = 1, .addGold = 40, .pickUpEquips = {-1}, .raidsId = 6001002});
    wait(3);
    EXPECT_GT(sent<CG_GET_PLAYER_INFO>().size(), 0u) << "the gold is in the purse";
    EXPECT_EQ(findAll("x40").size(), 1u);
    tap("agree");
    frames(2);
    EXPECT_TRUE(inLobby());
}

TEST_F(LoginEntry, ARunWhoseSettlementWasLostWithTheLinkIsNotShownAsAnEmptyOne) {
    logIn(reply(6001002, 3));
    deliver(GC_HAS_NO_MATCHING{});
    deliver(GC_GIVEUP_LAST_RAIDS{.giveUp = 1}); // to the repeated request
    frames(2);
    EXPECT_TRUE(inLobby());
}

TEST_F(LoginEntry, TheGuideDungeonAndTheReviewServerSettleNothing) {
    for (const bool review : {false, true}) {
        restart();
        server_name() = review ? "apple" : "";
        logIn(reply(review ? 6001002 : 6001000, 3));
        EXPECT_TRUE(inLobby());
        EXPECT_TRUE(sent<CG_GIVEUP_LAST_RAIDS>().empty());
    }
}

TEST_F(LoginEntry, ARunningDungeonIsRejoinedInPlaceOfTheLobby) {
    logIn();
    deliver(GC_BATTLE_KEY{.port = 7200, .battleIp = "battle.test", .key = "key"});
    frames(3);
    EXPECT_EQ(sent<CG_CHECK_BATTLE_KEY>().at(0).key, "key");
    deliver(GC_SWITCH_TO_BATTLE_GROUND{.mapId = 10001, .gameType = 7, .battleKey = "match", .raidsId = 6001001});
    deliver(GC_HAS_NO_MATCHING{});
    frames(2);
    EXPECT_FALSE(inLobby() || findOfType<LoginScene>());
    EXPECT_EQ(NetworkManager::UdpKey(), "match");
}

TEST_F(LoginEntry, AServerThatOwesAnAnswerGivesTheButtonsBack) {
    const auto expectButtons = [&] {
        waitOnALivingLink(28);
        EXPECT_TRUE(LoadingSign::isShown());
        waitOnALivingLink(3);
        EXPECT_TRUE(toasted("ServerNoAnswer") && shown("visitor"));
        EXPECT_FALSE(LoadingSign::isShown());
    };
    openLogin();
    tap("visitor");
    expectButtons();
    tap("visitor");
    waitOnALivingLink(10);
    EXPECT_TRUE(LoadingSign::isShown());
    deliver(reply());
    expectButtons();

    tap("visitor");
    deliver(reply(6001002, 3));
    for (const AnyMessage& answer : answers()) deliver(answer);
    waitOnALivingLink(32);
    EXPECT_EQ(sent<CG_GIVEUP_LAST_RAIDS>().size(), 1u);
    EXPECT_TRUE(toasted("ServerNoAnswer") && shown("visitor"));
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(LoginEntry, AClosingServerShowsItsNoticeInPlaceOfTheLobby) {
    NetworkManager::setServerCloseData({{.content = "Back soon"}});
    logIn();
    deliver(GC_HAS_NO_MATCHING{});
    wait(3);
    EXPECT_TRUE(findOfType<MaintainDialog>());
    EXPECT_FALSE(LoadingSign::isShown() || inLobby());
}

TEST_F(LoginEntry, IosMovesTheAccountToTheKeychainsId) {
    FakePhone& phone = usePhone(Platform::Kind::Ios);
    GameInfo::setDeviceId("former");
    logIn();
    EXPECT_EQ(sent<CG_SET_USER_DEVICEID>().at(0).newDeviceID, phone.deviceId);
    deliver(GC_SET_USER_DEVICEID{"Taken"});
    EXPECT_EQ(GameInfo::getDeviceId(), "former");
    deliver(GC_SET_USER_DEVICEID{});
    EXPECT_EQ(GameInfo::getDeviceId(), phone.deviceId);

    restart();
    logIn();
    EXPECT_TRUE(sent<CG_SET_USER_DEVICEID>().empty());
}

} // namespace
