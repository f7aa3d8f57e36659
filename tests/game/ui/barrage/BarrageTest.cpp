#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ClientConfig.h"
#include "game/ui/barrage/BarrageAnnouncement.h"
#include "game/ui/barrage/BarrageArea.h"
#include "game/ui/barrage/BarrageFactory.h"
#include "game/ui/barrage/BarrageMenu.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/ClientTest.h"
#include "varogame/RichLabel.h"

namespace {

class BarrageTest : public ClientTest {
protected:
    BarrageTest() { MainViewModule::get().OnEnter(); }

    std::string textOf(const GC_SEND_BARRAGE& comment) {
        const auto node = BarrageFactory::Create(comment.barrageType, comment.userId, comment.paraments);
        if (!node) return "";
        for (const auto& child : node->children()) {
            if (const auto* label = dynamic_cast<const RichLabel*>(child.get())) return label->shownText();
        }
        return "no text";
    }
};

TEST_F(BarrageTest, EveryKindTellsItsStoryAndNamesStayAsTheyAre) {
    const std::string Name = "<div>&{1}";
    const std::pair<GC_SEND_BARRAGE, std::string> cases[] = {
        {{1, "get_new_role", "@#1"}, "@ found the hero Pip in a box!"},
        {{1, "get_new_weapon", "@#10001"}, "@ found the weapon Frying Pan in a box!"},
        {{1, "single_first", "@#2"}, "@#2 is the last one standing!"},
        {{1, "double_first", "@##Wren#"}, "@ and Wren won a duo battle!"},
        {{1, "double_first", "@##"}, "@ won a duo battle!"},
        {{1, "get_new_rank", "@#0#6#3"}, "@ climbed to No. 3 in Today's Climbers!"},
        {{1, "weap_up_level", "@#10002#7"}, "@ raised the Assault Rifle to level 7!"},
        {{1, "battle_kill_num", "@#4#9"}, "@ took down 9 rivals in a duo battle!"},
        {{1, "battle_group_num", "@#0#12"}, "@ reached wave 12 of the challenge!"},
        {{1, "rodeo_get_reward", "@#29"}, "@ won silver tickets at the shooting range!"},
        {{1, "rodeo_change_reward", "@"}, "@ turned in gold tickets at the shooting range!"},
        {{1, "battle_pve_level", "@#Wren#1#6001001#4"}, "@ and Wren cleared room 4 of Whispering Woods!"},
        {{1, "battle_pve_level", "@#1#6001001#4"}, "@ cleared room 4 of Whispering Woods!"},
        {{1, "battle_pve_level", "@#1#6001001"}, "@#1#6001001"},
        {{1, "get_rare_reward", "@#2#1#2"}, "@ won 100 Gems from the Shop Box!"},
        {{1, "get_rare_reward", "@#1#38#2"}, "@ won Rex from the Lucky Wheel!"},
        {{1, "sweep_get_equip", "@#0#0#10011001"}, "@ found R1 Common Ranger Hood!"},
        {{1, "steel_equip", "@"}, "@ refined a piece of gear and drew three bonus stats!"},
        {{1, "user_team_info_change", "@#5#1#6001002#-#4"}, "@ needs a partner for a duo battle. Tap to join!"},
    };
    const auto named = [&](std::string text) { return text.replace(text.find('@'), 1, Name); };
    for (auto [comment, text] : cases) {
        comment.paraments = named(comment.paraments);
        EXPECT_EQ(textOf(comment), named(text)) << comment.barrageType;
    }
    EXPECT_TRUE(loggedErrors().empty());
}

TEST_F(BarrageTest, ABrokenCommentIsLoggedAndNotShown) {
    const GC_SEND_BARRAGE broken[] = {
        {1, "get_new_role", "Wren"},
        {1, "battle_group_num", "Wren#0#many"},
        {1, "sweep_get_equip", "Wren#0#0#5"},
        {1, "get_rare_reward", "Wren#1#33#5"},
        {1, "user_team_info_change", "Wren#5#1#6001002#-"},
        {1, "steel_equip", ""},
        {1, "common", "Wren#1"},
        {1, "shop_is_open", "Wren"},
    };
    for (const GC_SEND_BARRAGE& comment : broken) {
        const size_t errors = loggedErrors().size();
        EXPECT_EQ(textOf(comment), "") << comment.paraments;
        EXPECT_GT(loggedErrors().size(), errors) << comment.paraments;
    }
}

TEST_F(BarrageTest, CommentsFollowEachOtherInTheirLanesUntilTheyAreSwitchedOff) {
    const auto area = show(BarrageArea::Create());
    const auto awards = show(BarrageAreaAward::Create());
    for (int i = 0; i < 12; ++i) deliver(GC_SEND_BARRAGE{1, "single_first", "Wren"});
    deliver(GC_SEND_BARRAGE{1, "steel_equip", "Wren"});
    ASSERT_EQ(area->children().size(), 12u);
    ASSERT_EQ(awards->children().size(), 1u);

    std::map<float, float> ends; // by lane
    for (const auto& comment : area->children()) {
        const Vec2 place = comment->position();
        EXPECT_GE(place.x, Director::size().width / 2);
        if (ends.contains(place.y)) {
            EXPECT_FLOAT_EQ(place.x, ends[place.y] + 15);
        }
        ends[place.y] = place.x + comment->width();
    }
    EXPECT_GT(ends.size(), 1u);

    BarrageFeed& feed = MainViewModule::get().Barrage();
    feed.Off();
    deliver(GC_SEND_BARRAGE{1, "single_first", "Wren"});
    frames();
    EXPECT_EQ(area->children().size(), 0u);
    EXPECT_EQ(awards->children().size(), 1u);
    feed.On();
    deliver(GC_SEND_BARRAGE{1, "single_first", "Wren"});
    EXPECT_EQ(area->children().size(), 1u);
    wait(30);
    EXPECT_EQ(area->children().size() + awards->children().size(), 0u);
}

TEST_F(BarrageTest, ATapOnAnInvitationAsksItsSenderAndNotOneself) {
    G_ClientConfig::values().Server = "prod"; // a debug build has everything unlocked
    UserInfo::setUserId(7);
    const auto area = show(BarrageArea::Create());
    const auto invite = [&](int from) {
        area->CleanBarrages();
        deliver(GC_SEND_BARRAGE{from, "user_team_info_change", fmt::format("Wren#{}#1#6001002#-#8", from)});
        wait(7);
        tap("teamUp");
    };
    invite(7);
    EXPECT_TRUE(sent<CG_INVITE_PLAYER_MATCH>().empty());
    UserInfo::setmatchTimes(2);
    invite(8);
    EXPECT_TRUE(sent<CG_INVITE_PLAYER_MATCH>().empty());
    UserInfo::setmatchTimes(3);
    invite(8);
    ASSERT_EQ(sent<CG_INVITE_PLAYER_MATCH>().size(), 1u);
    EXPECT_EQ(sent<CG_INVITE_PLAYER_MATCH>().front().userId, 8);
    EXPECT_TRUE(toasted("sentinvitation"));
}

TEST_F(BarrageTest, TheBarSendsWhatIsTypedAndKeepsWhatItRefuses) {
    show(BarrageMenu::Create());
    const auto send = [&](std::string_view text) {
        clearSent();
        find("comment") ? tap("comment") : tap("Vomit");
        type(text);
        tap("send");
        const auto all = sent<CG_SEND_BARRAGE>();
        return all.empty() ? "" : all.front().content;
    };
    std::string longest;
    for (int i = 0; i < 32; ++i) longest += "好";
    for (const std::string& text : {std::string("<div>a|b"), std::string("  "), longest}) EXPECT_EQ(send(text), text);
    EXPECT_EQ(send(""), "");
    EXPECT_TRUE(toasted("ContentNoEmpty"));
    EXPECT_EQ(send(longest + "!"), "");
    EXPECT_TRUE(toasted("bbTooLongTip"));
    EXPECT_EQ(send("😀"), ""); // is added to the refused text, which stays in the field
    EXPECT_TRUE(toasted("SignatureDontUseEmoji"));
}

TEST_F(BarrageTest, ANewBarShowsWhetherCommentsAreOn) {
    const auto first = show(BarrageMenu::Create());
    tap("commentsOn");
    first->removeFromParent();
    show(BarrageMenu::Create());
    EXPECT_FALSE(find("commentsOn"));
    EXPECT_TRUE(find("commentsOff"));
}

TEST_F(BarrageTest, TheTickerRollsOneNameAfterTheOtherAndAsksForMore) {
    const auto ticker = show(BarrageAnnouncement::Create(), {.at = Director::center()});
    ticker->_setBarrageType(BarrageAnnouncement::BarrageType::PAYFIRSTONE);
    ticker->_SetShowArray({"Wren", "<div>"});
    wait(3);
    EXPECT_TRUE(shownPart("<div> claimed"));
    EXPECT_TRUE(sent<CG_FIRSTEXCHANGE_GETNAMELIST>().empty());
    ASSERT_TRUE(waitUntil([&] { return shownPart("Wren claimed"); }, 15));
    EXPECT_FALSE(shownPart("<div> claimed"));
    EXPECT_EQ(sent<CG_FIRSTEXCHANGE_GETNAMELIST>().size(), 1u);
    wait(15);
    EXPECT_FALSE(shownPart("claimed"));
}

} // namespace
