#include <gtest/gtest.h>

#include <array>
#include <map>

#include "app/messages_cn/MessageType.h"

TEST(Catalogue, NoFeatureLosesAMessage) {
    // The least numbers of messages: from the client over the logic link and over the battle link, then to the client.
    using Counts = std::map<std::string_view, std::array<int, 4>>;
    const Counts expected{
        {"activitypay", {2, 0, 2, 0}},
        {"barrage", {8, 0, 7, 0}},
        {"box", {3, 0, 2, 0}},
        {"chat", {2, 0, 3, 0}},
        {"common", {0, 0, 4, 0}},
        {"coteriepartner", {13, 3, 20, 2}},
        {"equip", {6, 0, 8, 0}},
        {"friends", {8, 0, 8, 0}},
        {"heartbeat", {1, 2, 3, 0}},
        {"hero", {4, 0, 4, 0}},
        {"items", {15, 0, 21, 0}},
        {"login", {33, 0, 45, 0}},
        {"mission", {4, 0, 5, 0}},
        {"move", {0, 2, 0, 4}},
        {"newSign", {4, 0, 4, 0}},
        {"onekeyclear", {4, 0, 4, 0}},
        {"playerinfo", {24, 0, 35, 0}},
        {"prepare", {1, 6, 0, 15}},
        {"prepareinfo", {7, 0, 7, 0}},
        {"pvebattle", {0, 15, 0, 20}},
        {"reconnect", {2, 4, 0, 11}},
        {"replicate", {0, 20, 0, 50}},
        {"replicateitem", {0, 13, 0, 17}},
        {"rodeo", {6, 0, 6, 0}},
        {"rotaryTable", {5, 0, 5, 0}},
        {"season", {2, 0, 5, 0}},
        {"shop", {11, 0, 13, 0}},
        {"title", {3, 0, 4, 0}},
        {"turnTable", {7, 0, 7, 0}},
        {"userBound", {2, 0, 2, 0}},
        {"userPackage", {1, 0, 1, 0}},
        {"userRecharge", {6, 0, 6, 0}},
        {"weapon", {10, 0, 10, 0}},
    };
    Counts counted;
    std::array<int, 2> necessary{};
    for (const MessageType& type : MessageType::all()) {
        ++counted[type.feature][2 * !type.fromClient() + (type.channel == MessageChannel::Battle)];
        necessary[!type.fromClient()] += type.necessary;
    }
    for (const auto& [feature, least] : expected) {
        for (size_t way = 0; way < least.size(); ++way) EXPECT_GE(counted[feature][way], least[way]) << feature;
    }
    EXPECT_GE(necessary[0], 134);
    EXPECT_GE(necessary[1], 224);
}

TEST(Catalogue, IdsAndNamesEachFindTheirOwnMessage) {
    for (const MessageType& type : MessageType::all()) {
        EXPECT_EQ(MessageType::find(type.id), &type) << type.name;
        EXPECT_EQ(MessageType::find(type.name), &type) << type.name;
    }
    EXPECT_FALSE(MessageType::find(0));
    EXPECT_FALSE(MessageType::find("GC_NOTHING"));
}

TEST(Catalogue, IdsAgreedWithTheServerStay) {
    const std::map<int, std::string_view> agreed{
        {100001, "CG_REQUEST_LOGIN"},
        {100002, "GC_REQUEST_LOGIN"},
        {100003, "CG_LOGOUT"},
        {100004, "GC_NEED_REGISTER"},
        {100005, "CG_REGISTER"},
        {100006, "GC_REGISTER_ERR"},
        {100007, "CG_LOOKING_CLIENT"},
        {100008, "GC_LOOKING_CLIENT"},
        {100009, "GC_LOGOUT"},
        {100010, "CG_SERVER_CLOSING"},
        {100011, "GC_SERVER_CLOSING"},
        {100012, "GC_ACCOUNT_ERR"},
        {100013, "GC_OTHER_SIDE_LOGIN"},
        {100014, "CG_CANCEL_LOGIN"},
        {100055, "GC_ADD_PLAYER_SCENE"},
        {100067, "GC_GIVEUP_LAST_RAIDS"},
        {100155, "GC_VIEW_PLAYER"},
        {100322, "GC_GAME_OVER_GRADE"},
        {100405, "GC_EQUIP_ITEM"},
        {100518, "GC_GET_BATTLE_PLAYER"},
        {101404, "GC_GET_REWARD"},
        {101424, "GC_BUY_ROLE_ITEM"},
        {101504, "GC_SEASON_LEVEL_UP"},
        {101701, "CG_GET_BOX_INFO_MESSAGE"},
        {101702, "GC_GET_BOX_INFO_MESSAGE"},
        {101703, "CG_OPEN_BOX_MESSAGE"},
        {101704, "CG_OPEN_TREASURE_BOX_MESSAGE"},
        {101705, "GC_OPEN_TREASURE_BOX_MESSAGE"},
        {105003, "GC_GET_USER_BOUND_LEYUAN"},
    };
    for (const auto& [id, name] : agreed) {
        ASSERT_TRUE(MessageType::find(id)) << name;
        EXPECT_EQ(MessageType::find(id)->name, name);
    }
}
