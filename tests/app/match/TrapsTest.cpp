#include "app/mapinfo/MapRecords.h"
#include "app/mapinfo/MatchMaps.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/PlayerMovement.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

// On the real field, with the local player standing in its first trap of a kind.
class TrapsTest : public ClassicMatchTest {
protected:
    TrapsTest() {
        GameManager::setMapId(1001);
        EXPECT_TRUE(GameManager::preloadMap());
        map().loadMap();
    }

    void standIn(const std::string& kind) {
        for (const auto& trap : GameManager::judgeRectTriggerCollision({{}, GameManager::getMapContentSize()})) {
            if (!trap.name.starts_with(kind)) continue;
            _trap = trap.name;
            add(player(Me, trap.box.center()));
            wait(0.1F);
            return;
        }
        FAIL() << "no " << kind;
    }

    size_t reports() const { return sent<CG_TRIGGER_HIT>().size(); }
    void spring() { deliver(GC_TRIGGER{.tiggerName = _trap}); }

private:
    std::string _trap;
};

TEST_F(TrapsTest, VenomIsReportedAtOnceAndThenEveryTwoSeconds) {
    standIn("venom");
    EXPECT_EQ(reports(), 1u);
    wait(1.5F);
    EXPECT_EQ(reports(), 1u);
    wait(3);
    EXPECT_EQ(reports(), 3u);
}

TEST_F(TrapsTest, ABearTrapSnapsOnceAndIsGone) {
    standIn("maptrap");
    EXPECT_EQ(reports(), 1u);
    spring();
    wait(5);
    EXPECT_EQ(reports(), 1u);
}

TEST_F(TrapsTest, LavaHurtsOnlyWhileItSpits) {
    standIn("lava");
    EXPECT_EQ(reports(), 0u);
    spring();
    wait(0.2F);
    EXPECT_EQ(reports(), 1u);
    wait(5);
    EXPECT_EQ(reports(), 1u);
}

} // namespace
