#include "app/layer/debug/DebugLayer.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "tests/support/ClientTest.h"

namespace {

class DebugLayerTest : public ClientTest {
protected:
    DebugLayerTest() { scene().addChild(std::make_shared<DebugLayer>()); }

    void fill(const std::string& row, std::string_view number) {
        tap(row + "field");
        type(number);
        press(Key::Enter);
    }

    // Death, experience, gold and score.
    std::vector<int> send() {
        tap("发送debug消息");
        const auto values = sent<CG_GAME_TEST_VALUE>().at(0);
        clearSent();
        EXPECT_TRUE(shown("打开debug"));
        return {values.death, values.addExp, values.addGold, values.gradeScore};
    }
};

TEST_F(DebugLayerTest, SendsOnlyWhatIsTurnedOn) {
    const std::pair<std::vector<const char*>, std::vector<int>> cases[] = {
        {{}, {-1, -1, -1, -1}},
        {{"死亡", "增加金币: "}, {1, -1, 800, -1}},
        {{"死亡", "死亡", "增加经验: ", "增加积分: "}, {-1, 3000, -1, 80}},
        {{"增加金币: ", "增加金币: "}, {-1, -1, -1, -1}},
    };
    for (const auto& [taps, values] : cases) {
        tap("打开debug");
        for (const char* button : taps) tap(button);
        EXPECT_EQ(send(), values);
    }
}

TEST_F(DebugLayerTest, AnAmountCountsOnceItsTitleIsOn) {
    tap("打开debug");
    fill("增加经验: ", "50");
    fill("增加金币: ", "70");
    fill("增加积分: ", "99999");
    tap("增加经验: ");
    tap("增加积分: ");
    EXPECT_EQ(send(), (std::vector{-1, 50, -1, 32767}));
}

} // namespace
