#include "app/network/BattleSeal.h"

#include <gtest/gtest.h>

#include "app/network/Framing.h"

namespace {

class BattleSealTest : public testing::Test {
protected:
    BattleSeal _client{"key", Link::End::Client};
    BattleSeal _server{"key", Link::End::Server};
};

TEST_F(BattleSealTest, NoByteCanBeChangedOrRead) {
    const std::string datagram = _client.seal("fire at will");
    EXPECT_EQ(datagram.find("fire"), std::string::npos);
    for (size_t i = 0; i < datagram.size(); ++i) {
        std::string forged = datagram;
        forged[i] ^= 0x40;
        EXPECT_FALSE(_server.open(forged)) << i;
        EXPECT_FALSE(_server.open(datagram.substr(0, i))) << i;
    }
    EXPECT_EQ(_server.open(datagram), "fire at will");
}

TEST_F(BattleSealTest, OtherKeysAndEchoesAreRefused) {
    EXPECT_FALSE(_server.open(BattleSeal("another key", Link::End::Client).seal("x")));
    EXPECT_FALSE(_client.open(_client.seal("x")));
    EXPECT_FALSE(BattleSeal("key", Link::End::Server).open(_server.seal("x")));
}

TEST_F(BattleSealTest, EachDatagramIsHeardOnceInAnyOrder) {
    std::vector<std::string> datagrams;
    for (int i = 0; i < 100; ++i) datagrams.push_back(_client.seal("x"));
    const std::pair<int, bool> arrivals[] = {{2, true},  {0, true},  {2, false}, {0, false},  {1, true},
                                             {99, true}, {2, false}, {36, true}, {36, false}, {35, false}};
    for (const auto& [index, heard] : arrivals) EXPECT_EQ(_server.open(datagrams[index]).has_value(), heard) << index;
}

TEST_F(BattleSealTest, ARecordedConnectionCannotBePlayedToAnotherOne) {
    const std::string request = _client.seal("connect");
    ASSERT_TRUE(_server.open(request));
    const std::string answer = _server.seal("welcome");
    ASSERT_TRUE(_client.open(answer));
    const std::string shot = _client.seal("shot");

    BattleSeal laterServer("key", Link::End::Server);
    laterServer.open(request);
    EXPECT_FALSE(laterServer.open(shot));
    BattleSeal laterClient("key", Link::End::Client);
    EXPECT_FALSE(laterClient.open(answer));
    EXPECT_FALSE(_server.open(laterClient.seal("connect")));
    EXPECT_TRUE(_server.open(shot));
}

TEST(Framing, FramesSurviveBeingCutAnywhere) {
    std::string stream;
    Framing::append(stream, {.id = 100002, .orderId = int64_t{1} << 33, .body = "first"});
    Framing::append(stream, {.id = 7});
    for (size_t cut = 0; cut <= stream.size(); ++cut) {
        Framing::Reader reader;
        std::vector<WireFrame> frames;
        for (const std::string& piece : {stream.substr(0, cut), stream.substr(cut)}) {
            reader.feed(piece);
            while (auto frame = reader.next()) frames.push_back(*frame);
        }
        ASSERT_EQ(frames.size(), 2u) << cut;
        EXPECT_EQ(frames[0].orderId, int64_t{1} << 33);
        EXPECT_EQ(frames[0].body, "first");
        EXPECT_EQ(frames[1].id, 7);
    }
}

TEST(Framing, AnotherVersionOrAHugeLengthBreaksTheStreamAtItsHeader) {
    for (const size_t damagedByte : {0, 13}) {
        std::string header;
        Framing::append(header, {.id = 7});
        header[damagedByte] = 2;
        Framing::Reader reader;
        reader.feed(header);
        EXPECT_FALSE(reader.next());
        EXPECT_TRUE(reader.broken());
    }
}

} // namespace
