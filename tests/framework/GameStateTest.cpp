#include "framework/GameState.h"

#include <filesystem>

#include "engine/Digest.h"
#include "engine/Files.h"
#include "engine/Xxtea.h"
#include "tests/support/StageTest.h"

namespace {

class GameStateTest : public StageTest {
protected:
    GameStateTest() { GameState::init({"localData", "abcd", "123456"}); }

    static std::string file() { return Files::read(GameState::path()).value_or(""); }

    const Json _values = Json::object(
        {{"name", "星火 \"/\\"}, {"token", "secret-token"}, {"list", Json::array({1, Json::array({true})})}});
};

TEST_F(GameStateTest, ValuesSurviveInASignedFileThatOnlyTheOwnerReads) {
    EXPECT_FALSE(GameState::load());
    ASSERT_TRUE(GameState::save(_values));
    EXPECT_EQ(GameState::load(), _values);

    ASSERT_TRUE(file().starts_with("=QP="));
    const Json body = Json::parse(file().substr(4)).value();
    EXPECT_EQ(body["h"].asString(), Digest::md5(body["s"].asString() + "123456"));
    EXPECT_EQ(file().find("secret-token"), std::string::npos);
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(GameState::path()).permissions() & (perms::group_all | perms::others_all),
              perms::none);
}

TEST_F(GameStateTest, UnsignedEnvelopeIsRead) {
    Files::write("localData", Json::object({{"data", Xxtea::encrypt(_values.dump(), "abcd")}}).dump());
    EXPECT_EQ(GameState::load(), _values);
}

TEST_F(GameStateTest, UnreadableFileGivesNothingAndIsKeptAside) {
    const auto savedWith = [&](const char* cipherKey, const char* hashKey) {
        Files::remove("localData");
        GameState::init({"localData", cipherKey, hashKey});
        GameState::save(_values);
        return file();
    };
    const std::string sound = savedWith("abcd", "123456");
    std::string changed = sound;
    changed[changed.find("data")] = 'x';
    const std::string cases[] = {changed,
                                 sound.substr(0, sound.size() / 2),
                                 savedWith("abcd", "654321"),
                                 savedWith("wxyz", "123456"),
                                 R"({"soundState": false})",
                                 "=QP=[]",
                                 ""};

    for (const std::string& contents : cases) {
        for (const bool loadsFirst : {true, false}) {
            SCOPED_TRACE(contents);
            Files::write("localData", contents);
            GameState::init({"localData", "abcd", "123456"});
            if (loadsFirst) {
                EXPECT_FALSE(GameState::load());
            }
            ASSERT_TRUE(GameState::save(_values));
            EXPECT_EQ(GameState::load(), _values);
            EXPECT_EQ(Files::read(GameState::path() + ".unreadable"), contents);
            Files::remove("localData.unreadable");
        }
    }
}

TEST_F(GameStateTest, FailedWriteIsReported) {
    Files::write("blocker", "a file, not a folder");
    GameState::init({"blocker/localData", "abcd", "123456"});
    EXPECT_FALSE(GameState::save(_values));
}

} // namespace
