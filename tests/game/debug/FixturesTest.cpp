#include "game/debug/Fixtures.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Files.h"
#include "tests/support/ClientTest.h"

namespace {

using FixturesTest = ClientTest;

TEST_F(FixturesTest, AMissingOrBrokenFileIsNamedAndPlaysNothing) {
    const auto& changes = heard<GC_CHANGE_HP>();
    Files::write("broken.json", "{");
    Files::write("number.json", "7");
    for (const std::string name : {"absent.json", "broken.json", "number.json"}) {
        const std::string path = Files::writableFolder() + name;
        Fixtures::play<GC_CHANGE_HP>(path);
        EXPECT_TRUE(logged(path + " is missing or broken"));
        EXPECT_TRUE(toasted({"FixtureBroken", {path}}));
    }
    EXPECT_TRUE(changes.empty());
    Files::write("whole.json", R"({"curHp": 5, "maxHp": 9})");
    Fixtures::play<GC_CHANGE_HP>(Files::writableFolder() + "whole.json", [](auto& change) { change.curHp = 6; });
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(changes[0].curHp + changes[0].maxHp, 15);
}

} // namespace
