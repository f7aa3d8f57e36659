// What a dungeon brawler's buffs show and do: the bars of icons, the charges, the bursts of special hits.
#include "app/events/GameEvents.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Progress.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "tests/game/prefab/brawler/RosterTest.h"

namespace {

constexpr int Wind = 700009, Burning = 700010, Frozen = 700011, Shock = 700012, Cobweb = 700016, God = 700021;

class DungeonBuffTest : public RosterTest {
protected:
    void give(int64_t userId, int buffId, int stack = 1) {
        deliver(GC_ADD_PVE_BUFF{.userId = userId, .buffId = buffId, .stack = stack});
    }
    void take(int64_t userId, int buffId) { deliver(GC_REMOVE_PVE_BUFF{.userId = userId, .buffId = buffId}); }
    // The icon's place in the bar; only one brawler may have this buff.
    Vec2 place(int buffId) const {
        const Node* icon = find(fmt::format("#buff_{}_1.png", buffId));
        return icon ? icon->parent()->position() : Vec2{-999, -999};
    }
};

TEST_F(DungeonBuffTest, IconsStandInRowsOfThreeAndCloseTheirGaps) {
    add({hero(), monster(-1)});
    for (const auto& [userId, places] : std::map<int64_t, std::array<Vec2, 4>>{
             {-1, {Vec2{-26, 0}, {0, 0}, {26, 0}, {-26, 26}}}, {OwnUserId, {Vec2{-34, 0}, {0, 0}, {34, 0}, {0, 34}}}}) {
        SCOPED_TRACE(userId);
        for (const int buffId : {Wind, Burning, Cobweb, Frozen, God}) give(userId, buffId);
        frames();
        picture(fmt::format("bar_{}", userId));
        EXPECT_EQ(place(Wind), places[0]);
        EXPECT_EQ(place(Frozen), places[2]) << "the cobweb isn't in the bar";
        EXPECT_EQ(place(God), places[3]);
        take(userId, Burning);
        frames();
        EXPECT_EQ(place(God), places[2]);
        for (const int buffId : {Wind, Cobweb, Frozen, God}) take(userId, buffId);
        frames();
        EXPECT_FALSE(shown("#buff_700009_1.png"));
    }
}

TEST_F(DungeonBuffTest, AnIconDrainsAndARepeatedBuffFillsAndCounts) {
    add({hero(), monster(-1)});
    give(-1, Burning);
    wait(1.5f);
    const auto* fill = dynamic_cast<ProgressBar*>(find("#buff_700010_2.png"));
    ASSERT_TRUE(fill);
    EXPECT_NEAR(fill->percent(), 50, 3);
    EXPECT_TRUE(shown("1"));
    give(-1, Burning, 4);
    frames(2);
    EXPECT_NEAR(fill->percent(), 99, 2);
    EXPECT_TRUE(shown("4"));
    picture("burning");
}

TEST_F(DungeonBuffTest, AChargeHurtsTheOwnPlayerForAsLongAsItTouchesHim) {
    int hits = 0;
    listeners += EventManager::addEventListener<Debug_Hit>([&](const Debug_Hit& hit) {
        EXPECT_EQ(std::pair(hit.hitBrawler, hit.shootBrawler), std::pair(OwnUserId, int64_t{-1}));
        ++hits;
    });
    constexpr int Boar = 3100013, Beetle = 3100015, Reindeer = 3100021;
    for (const auto& [modelId, buffId] : {std::pair(Boar, 700013), {Beetle, 700015}, {Reindeer, 700017}}) {
        SCOPED_TRACE(buffId);
        Info charger = monster(-1, {300, 300});
        charger.modelId = modelId;
        add({hero(), charger});
        frames(2);
        const size_t bodies = Physics::bodyCount(), entities = EntityManager::EntityCount();
        for (int charge = 0; charge < 2; ++charge) {
            hits = 0;
            give(-1, buffId);
            EXPECT_EQ(data(-1).HasState(AllStateIndex::ReleaseAbilities), buffId != 700013);
            frames(50);
            picture(fmt::format("charge_{}", buffId));
            frames(4);
            picture(fmt::format("charge_{}b", buffId));
            EXPECT_EQ(hits, 2);
            brawler().Point().Set({900, 500});
            frames(3);
            hits = 0;
            frames(30);
            EXPECT_EQ(hits, 0);
            EXPECT_EQ(standIns(), std::vector<std::string>{});

            take(-1, buffId);
            frames(2);
            EXPECT_FALSE(data(-1).HasState(AllStateIndex::ReleaseAbilities));
            EXPECT_EQ(animation(-1), "await");
            EXPECT_EQ(std::pair(Physics::bodyCount(), EntityManager::EntityCount()), std::pair(bodies, entities));
            brawler().Point().Set({300, 300});
            frames(2);
        }
        give(-1, buffId);
        frames(5);
        hits = 0;
        setHp(-1, 0);
        wait(2);
        EXPECT_EQ(hits, 0) << "the dead hurt nobody";
        EXPECT_LT(Physics::bodyCount(), bodies);
    }
}

TEST_F(DungeonBuffTest, ASpecialHitBurstsOnTheBrawler) {
    add({hero(), monster(-1)});
    frames(2);
    for (const auto& [hitType, frame] : std::map<int, std::string_view>{{7, "#effect_skill4_0.png"},
                                                                        {9, "#explosion_cyclone_2.png"},
                                                                        {10, "#explosion_firing_2.png"},
                                                                        {11, "#explosion_frozen_2.png"},
                                                                        {12, "#explosion_electric_2.png"}}) {
        const int nodes = Node::liveCount();
        deliver(GC_CHANGE_HP{.userId = -1,
                             .curHp = 90,
                             .offsetHp = -1,
                             .attackUserId = OwnUserId,
                             .hitType = static_cast<int8_t>(hitType)});
        EXPECT_TRUE(waitUntil([&] { return shown(frame); }, 0.1f)) << frame;
        picture(fmt::format("hit_{}", hitType));
        wait(1);
        EXPECT_EQ(Node::liveCount(), nodes) << frame;
    }
    EXPECT_EQ(standIns(), std::vector<std::string>{});
}

TEST_F(DungeonBuffTest, AnArrivingLifeStealOrbBurstsOverItsShooter) {
    add({hero(OwnUserId, DungeonGun::Bats), hero(Partner, DungeonGun::Bats, {600, 300})});
    frames();
    EventManager::dispatchEvent(event::BloodSuckingEffect{.userId = Partner});
    frames(2);
    const Node* burst = find("#effect_skill3_c0.png");
    ASSERT_TRUE(burst);
    EXPECT_TRUE(burst->isBelow(brawler(Partner)));
    EXPECT_EQ(findAll("#effect_skill3_c0.png").size(), 1u);
    wait(0.6f);
    EXPECT_FALSE(shown("#effect_skill3_c8.png"));
}

TEST_F(DungeonBuffTest, AnInvincibleBrawlerIsSeeThroughUntilTheBuffEnds) {
    add({hero()});
    give(OwnUserId, God);
    wait(0.3f);
    picture("god");
    const Skeleton& skin = BrawlerBaseModel::Of(brawler().Entity())->Spine();
    EXPECT_EQ(skin.opacity(), 153);
    take(OwnUserId, God);
    EXPECT_EQ(skin.opacity(), 255);
}

} // namespace
