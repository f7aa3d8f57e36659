#include "app/messages_cn/Codec.h"

#include <gtest/gtest.h>

#include <cmath>

#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Log.h"
#include "tests/support/SampleMessage.h"

using namespace std::string_literals;

namespace {

std::string bodyOf(const AnyMessage& message) { return Codec::encode(message).value().body; }

Json everythingOf(const AnyMessage& message) { return MessageJson::dump(message, MessageJson::Secrets::Kept); }

class CodecTest : public testing::Test {
protected:
    CodecTest() { Log::setLevel(Log::Level::Off); }

    int _logLines = 0;
    Connection _watch = Log::watch([this](Log::Level, std::string_view) { ++_logLines; });
};

TEST_F(CodecTest, TheLayoutIsBigEndianWithShortCounts) {
    EXPECT_EQ(bodyOf(GC_MOVE_POSITION{.userId = -2, .x = 1, .y = -0.5}),
              "\xff\xff\xff\xff\xff\xff\xff\xfe\x3f\x80\0\0\xbf\0\0\0"s);
    EXPECT_EQ(bodyOf(GC_NEED_REGISTER{.nameList = {"é", ""}}), "\0\2\0\2\xc3\xa9\0\0"s);
    EXPECT_EQ(bodyOf(GC_GET_SCENE_LIST{.scenes = {{1, 2}, {3, 0x01020304}}}), "\0\2\0\0\0\1\0\0\0\2\0\0\0\3\1\2\3\4"s);
    EXPECT_EQ(bodyOf(GC_USER_ADDITION{.vipExpAddition = 1.5}).substr(0, 8), "\x3f\xf8\0\0\0\0\0\0"s);
    EXPECT_EQ(bodyOf(CG_LOGOUT{}), "");
}

TEST_F(CodecTest, NarrowFieldsAreSignedAndWrap) {
    const auto decoded =
        Codec::decode(*Codec::encode(CG_BATTLE_STATE{.playerState = 40000, .itemState = -1, .gasState = 255}));
    EXPECT_EQ(decoded->as<CG_BATTLE_STATE>()->playerState, 40000 - 65536);
    EXPECT_EQ(decoded->as<CG_BATTLE_STATE>()->itemState, -1);
    EXPECT_EQ(decoded->as<CG_BATTLE_STATE>()->gasState, -1);
}

TEST_F(CodecTest, ANumberThatIsCutIsNamedInTheLog) {
    std::vector<std::string> lines;
    const Connection watch = Log::watch([&](Log::Level, std::string_view line) { lines.emplace_back(line); });
    bodyOf(CG_GIVEUP_LAST_RAIDS{.giveUp = -128});
    bodyOf(CG_GIVEUP_LAST_RAIDS{.giveUp = 255});
    EXPECT_TRUE(lines.empty());
    EXPECT_EQ(bodyOf(CG_GIVEUP_LAST_RAIDS{.giveUp = 300}), "\x2c");
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_NE(lines[0].find("CG_GIVEUP_LAST_RAIDS: giveUp"), std::string::npos) << lines[0];
}

TEST_F(CodecTest, EveryMessageSurvivesTheWireAndJson) {
    for (const MessageType& type : MessageType::all()) {
        for (const size_t listSize : {0, 2}) {
            AnyMessage sample = sampleMessage(type, listSize);
            sample.setOrderId(int64_t{1} << 40);
            const auto decoded = Codec::decode(*Codec::encode(sample));
            ASSERT_TRUE(decoded) << type.name;
            EXPECT_EQ(everythingOf(*decoded).dump(), everythingOf(sample).dump());

            const auto loaded = MessageJson::load(type.name, *Json::parse(everythingOf(sample).dump()));
            EXPECT_EQ(bodyOf(*loaded), bodyOf(sample)) << type.name;
            EXPECT_EQ(loaded->orderId(), sample.orderId());
        }
    }
}

TEST_F(CodecTest, ABodyCutAnywhereIsDroppedWithOneLine) {
    for (const MessageType& type : MessageType::all()) {
        for (WireFrame frame = *Codec::encode(sampleMessage(type, 1)); !frame.body.empty();) {
            frame.body.pop_back();
            _logLines = 0;
            ASSERT_FALSE(Codec::decode(frame)) << type.name << " in " << frame.body.size() << " bytes";
            ASSERT_EQ(_logLines, 1);
        }
    }
}

TEST_F(CodecTest, ImpossibleValuesAreDropped) {
    const WireFrame damaged[] = {
        {.id = GC_NEED_REGISTER::MessageId, .body = "\xff\xff"},
        {.id = GC_NEED_REGISTER::MessageId, .body = "\x80\0"s + std::string(70'000, '\0')},
        {.id = GC_ADD_PLAYER_SCENE::MessageId, .body = "\1\x7f\xff" + std::string(40'000, '\0')},
        {.id = GC_REGISTER_ERR::MessageId, .body = "\xff\xffshort"},
        *Codec::encode(GC_MOVE_POSITION{.x = NAN}),
        *Codec::encode(GC_USER_ADDITION{.vipExpAddition = INFINITY}),
    };
    for (const WireFrame& frame : damaged) EXPECT_FALSE(Codec::decode(frame)) << &frame - damaged;
}

TEST_F(CodecTest, FieldsThatANewerServerAppendsAreIgnored) {
    EXPECT_EQ(Codec::decode({.id = GC_RECONNECT::MessageId, .body = "\1more"})->as<GC_RECONNECT>()->success, 1);
}

TEST_F(CodecTest, WhatTheWireCannotHoldIsNotSent) {
    const std::string longest(65535, 'x');
    EXPECT_TRUE(Codec::decode(*Codec::encode(CG_UPDATE_NEW_GUIDE{.newGuide = longest})));
    EXPECT_FALSE(Codec::encode(CG_UPDATE_NEW_GUIDE{.newGuide = longest + 'x'}));
    EXPECT_FALSE(Codec::encode(CG_BATTLE_STATE{.buffIds = std::vector<int>(32768)}));
    EXPECT_FALSE(Codec::encode(GC_NEED_REGISTER{.nameList = std::vector(17, longest)}));
}

TEST(MessageJson, DumpsHoldNoKeyTokenOrPersonalNumber) {
    const std::string_view secrets[] = {"token",     "accessToken", "AccessToken", "sdkToken", "sdkLocalToken",
                                        "sdkdata",   "umDevToken",  "deviceId",    "boundId",  "key",
                                        "battleKey", "teamKey",     "idCard",      "realName", "phoneNum"};
    int hidden = 0;
    for (const MessageType& type : MessageType::all()) {
        const Json dump = MessageJson::dump(sampleMessage(type));
        for (const std::string_view field : secrets) {
            if (!dump[field].isString()) continue;
            EXPECT_EQ(dump[field].asString(), "***") << type.name << ' ' << field;
            ++hidden;
        }
    }
    EXPECT_GT(hidden, 20);
}

TEST(MessageJson, AFixtureNamesOnlyWhatMatters) {
    const Json fixture = *Json::parse(R"({"errMsg": 5, "friend": {"friendId": 9007199254740993}, "stray": []})");
    const auto message = MessageJson::fromJson<GC_ADD_FRIEND>(fixture);
    EXPECT_EQ(message.errMsg, "");
    EXPECT_EQ(message.friend_.friendId, 9007199254740993);
    EXPECT_EQ(MessageJson::toJson(message)["friend"], MessageJson::toJson(message.friend_));
    EXPECT_FALSE(MessageJson::load("GC_NOTHING", fixture));
}

} // namespace
