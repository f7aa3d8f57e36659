#include "game/debug/LuckTest.h"

#include <cmath>

#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "game/Enums.h"
#include "game/debug/Fixtures.h"

namespace {
constexpr int SmallPrize = 30;
constexpr int RunTurns = LuckTest::LuckTestCount * LuckTest::TurnsEach;

double shareOf(int hits, int turns) { return turns > 0 ? 100.0 * hits / turns : std::nan(""); }
} // namespace

void LuckTest::Start() {
    constexpr int Gems = 1;
    _s1 = _s2 = 0;
    _testCount = LuckTestCount;
    ++_testClickCount;
    for (int i = 0; i < LuckTestCount; ++i) SendCG_NEWROTARYING_TABLE({.turnType = Gems, .turnnum = TurnsEach});
}

void LuckTest::ReadRewards() {
    _rewards.clear();
    const auto prizes = Fixtures::read("debug/GemWheel.json");
    if (!prizes) return;
    for (const Json& prize : prizes->items())
        _rewards[prize["index"].asInt()] = {prize["itemType"].asInt(), prize["itemNum"].asInt()};
}

std::optional<std::string> LuckTest::Count(const GC_NEWROTARYING_TABLE& reply) {
    if (_testClickCount == 0) return std::nullopt;
    for (const record::NewRotaryTableReward& won : reply.rewardIds) {
        const auto prize = _rewards.find(won.rewardId);
        if (prize == _rewards.end() || prize->second.itemType != ItemType::GEM) continue;
        ++(prize->second.itemNum == SmallPrize ? _s1 : _s2);
    }
    if (--_testCount != 0) return std::nullopt;
    _allS1 += _s1;
    return fmt::format("30钻石x{}次-{:.14g}%, 100钻石x{}次-{:.14g}%", _s1, shareOf(_s1, RunTurns), _s2,
                       shareOf(_s2, RunTurns));
}

std::string LuckTest::Average() const {
    const int turns = _testClickCount * RunTurns;
    return fmt::format("共转: {}, 平均: {:.14g}%", turns, shareOf(_allS1, turns));
}
