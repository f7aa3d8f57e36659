#include "app/events/LobbyEvents.h"
#include "app/layer/main/MatchStart.h"
#include "app/layer/main/VoiceButtons.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"

namespace {

class MatchStartTest : public ClientTest {
protected:
    MatchStartTest() {
        UserInfo::setCups(1);
        scene().addChild(std::make_shared<MatchStart>(), Vec2{900, 80});
    }

    GameModeData& data = DataManager::gameModeData();

    void refresh(const GameModeData& changed) {
        data = changed;
        EventManager::dispatchEvent(REFRESH_MAIN_BIG_BUTTON{});
    }
};

TEST_F(MatchStartTest, TheSearchFollowsTheChosenMode) {
    struct Case {
        const char *people, *model;
        int memberCount, mode, partner;
    };
    for (const Case& each : {Case{"solo", "competitive", 1, 3, 0},
                             {"solo", "challenge", 1, 5, 0},
                             {"duo", "competitive", 1, 4, 1},
                             {"duo", "challenge", 1, 6, 1},
                             {"duo", "competitive", 2, 4, 0}}) {
        SCOPED_TRACE(fmt::format("{} {} {}", each.people, each.model, each.memberCount));
        refresh({.autoMatch = each.memberCount == 1, .memberCount = each.memberCount});
        tap(each.people);
        tap(each.model);
        clearSent();
        tap("开始游戏");
        const auto searches = sent<CG_MATCH_MAKING>();
        ASSERT_EQ(searches.size(), 1u);
        EXPECT_EQ(searches[0].matchMode, each.mode);
        EXPECT_EQ(searches[0].matchPartner, each.partner);
    }
}

TEST_F(MatchStartTest, NewcomersLearnTheControlsFirst) {
    UserInfo::setCups(0);
    tap("开始游戏");
    EXPECT_TRUE(sent<CG_MATCH_MAKING>().empty());
    EXPECT_EQ(Director::runningScene()->name(), "LoadGameScene");
}

TEST_F(MatchStartTest, TheBigButtonFollowsTheTeam) {
    for (const auto& [state, face] : {
             std::pair{GameModeData{.isMatching = true}, "取消匹配"},
             {{.isMatching = true, .memberCount = 2}, "取消匹配"},
             {{.isAllMemberReadyBegan = 2, .memberCount = 2}, "队友未同意"},
             {{.isCaptain = false, .isMatching = true, .memberCount = 2}, "匹配中"},
             {{.isCaptain = false, .isSelfReady = 0, .memberCount = 2}, "准备"},
             {{.isCaptain = false, .isSelfReady = 1, .memberCount = 2}, "取消准备"},
         }) {
        refresh(state);
        EXPECT_TRUE(shown(face)) << face;
        EXPECT_EQ(data.selectMode, state.memberCount) << face;
    }
}

TEST_F(MatchStartTest, OnlyTheLeaderChoosesWhatATeamPlays) {
    refresh({.isCaptain = false, .memberCount = 2});
    tap("challenge");
    EXPECT_TRUE(toasted("only_captain_use"));
    EXPECT_EQ(DataManager::getGameModelType(), 1);
    EXPECT_TRUE(sent<CG_CHANGE_MATCH_MODLE>().empty());

    deliver(GC_CHANGE_MATCH_MODLE{.matchMode = 6});
    EXPECT_EQ(DataManager::getGameModelType(), 2);
}

TEST_F(MatchStartTest, TheMicrophoneIsNeverOnWithoutTheSpeaker) {
    const auto voice = scene().addChild(std::make_shared<VoiceButtons>());
    GameInfo::setSpeakerEnable(false);
    GameInfo::setMicEnable(true);
    voice->updateMicState(true);
    EXPECT_TRUE(GameInfo::getSpeakerEnable());

    GameInfo::setSpeakerEnable(false);
    voice->updateEarState(false);
    EXPECT_FALSE(GameInfo::getMicEnable());
}

} // namespace
