// What adds shots to a gun, or spreads them, must never make it weaker.
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Random.h"
#include "game/esc/components/Timers.h"
#include "game/tables/GameData.h"
#include "tests/game/prefab/brawler/RosterTest.h"

namespace {

using namespace DungeonGun;

// A type of card, with a gun for it and the gun's reach without such cards.
struct MoreShots {
    const char* name;
    int gun;
    int type;
    float reach;
};

void PrintTo(const MoreShots& card, std::ostream* out) { *out << card.name; }

const MoreShots Cards[] = {
    {"FrontBullet", Water, GrowTypes::FrontBullet, 640}, {"SlantedBullets", Water, GrowTypes::SlantedBullets, 640},
    {"BatSpread", Bats, GrowTypes::Spread, 580},         {"DryerSpread", HairDryer, GrowTypes::Spread, 320},
    {"WidePunch", Glove, GrowTypes::WidePunch, 270},     {"SplitBlast", Grenade, GrowTypes::SplitBlast, 470},
};

class MoreShotsTest : public RosterTest, public testing::WithParamInterface<MoreShots> {
protected:
    // The hits of one attack on a single monster.
    int hits(int picks, int wolves, int modelId, Vec2 way) {
        constexpr int WolfTotem = 700026;
        Info target = monster(-1, Home + way);
        target.modelId = modelId;
        arm(GetParam().gun, {target});
        for (int i = 0; i < picks; ++i) pick(GetParam().type);
        for (int i = 0; i < wolves; ++i) deliver(GC_ADD_PVE_BUFF{.userId = OwnUserId, .buffId = WolfTotem});
        Random::seed(1);
        auto& heldC = *brawler().GetComponent<component::AutoAttack>();
        heldC.run = true;
        brawler().Shoot();
        wait(0.1f);
        heldC.run = false;
        wait(1.3f);
        return static_cast<int>(sent<CG_PLAYER_HIT>().size());
    }
};

TEST_P(MoreShotsTest, HitAtLeastAsOftenWithEveryPickAndWithTheWolfTotem) {
    const int mostPicks = G_Utility::GetGrowData(growUpOf(GetParam().gun, GetParam().type))->maxPicks;
    // The lowest monster is attacked from the side, and the narrowest from below.
    constexpr int Slime = 3100011;
    for (const auto& [modelId, direction] : {std::pair{Slime, Vec2{1, 0}}, {Sprout, {0.8f, 0.6f}}, {Sprout, {0, 1}}}) {
        for (const float share : {0.25f, 0.6f, 1.f}) {
            const Vec2 way = direction * (share * GetParam().reach);
            SCOPED_TRACE(fmt::format("at {:.0f},{:.0f}", way.x, way.y));
            std::vector<int> plain, blessed;
            for (int picks = 0; picks <= mostPicks; ++picks) {
                plain.push_back(hits(picks, 0, modelId, way));
                blessed.push_back(hits(picks, 1, modelId, way));
                EXPECT_GE(blessed.back(), plain.back());
            }
            EXPECT_GT(plain.front(), 0);
            EXPECT_TRUE(std::ranges::is_sorted(plain)) << testing::PrintToString(plain);
            EXPECT_TRUE(std::ranges::is_sorted(blessed)) << testing::PrintToString(blessed);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Each, MoreShotsTest, testing::ValuesIn(Cards), [](const auto& run) { return run.param.name; });

} // namespace
