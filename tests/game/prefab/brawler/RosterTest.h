// The fixture for brawlers: a real roster and grow-up module in a running room, under a game object that only takes
// notes, with the systems that move, fire and hit.
#pragma once

#include "app/manager/EventManager.h"
#include "game/dungeon/DungeonGame.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/prefab/brawler/BrawlerManager.h"
#include "game/prefab/brawler/growup/BrawlerGrowUpModule.h"
#include "game/prefab/bullet/anim/BulletAnimPool.h"
#include "game/ui/ViewRoute.h"
#include "tests/support/MatchTest.h"

struct NotingDungeon : DungeonGame {
    int Type() const override { return type; }
    int Level() const override { return 1; }
    bool HasBrawler(int64_t userId) const override { return roster.Get(userId) != nullptr; }
    CG_BATTLE_STATE SyncData() const override;
    std::shared_ptr<BulletAnim> GetFlyBullet(int id) override { return bullets.GetFlyBullet(id); }
    std::shared_ptr<BulletAnim> GetExposionBullet(int id) override { return bullets.GetExposionBullet(id); }

    void SetGroup(int now, int max) override { isEndGroup = now == max; }
    bool IsEndGroup() const override { return isEndGroup; }
    void Flow(G_GameDefined::CleanTaskTypes step, int /*exp*/) override { steps.push_back(step); }
    GameGuideModule& Guide() const override { return guide; }
    BrawlerPrefab* ControlledBrawler() const override { return roster.Get(); }
    const BrawlerTeam& GetTeam() const override { return roster.GetTeam(); }
    const GC_PVE_GAME_OVER* OverData() const override { return nullptr; }
    void SendFinishNow() override { gaveUp = true; }
    void LoadHeroSource(int /*heroId*/, int /*gunId*/) override {}
    int SupportState() const override { return supportState; }
    void SetSupportState(int state) override { supportState = state; }
    void setLeftTimes(int revives) override { leftTimes = revives; }
    void StopAdvRevive() override { asksForRevive = false; }

    int type = G_GameDefined::GameTypes::S_Dungeon;
    bool isEndGroup = false;
    bool gaveUp = false;
    bool asksForRevive = false;
    int supportState = 0;
    int leftTimes = 0;
    std::vector<G_GameDefined::CleanTaskTypes> steps;
    BulletAnimPool bullets;
    mutable GameGuideModule guide;
    BrawlerManager roster{*this};
    BrawlerGrowUpModule growUp{*this, roster};
};

// The id of that gun's grow-up ability of that type.
int growUpOf(int gun, int type);

class RosterTest : public MatchTest {
protected:
    using Info = record::PvePlayerCombatInfo;
    using Steps = std::vector<G_GameDefined::CleanTaskTypes>;

    static constexpr Vec2 Home{300, 300};
    static constexpr int64_t Partner = 1002;
    static constexpr int Sprout = 3100001, SproutAttack = 10001;

    RosterTest();
    ~RosterTest() override;

    // 1000 hit points, a speed of 300 and two attacks a second.
    static Info hero(int64_t userId = OwnUserId, int gunId = DungeonGun::Water, Vec2 at = Home);
    // A sprout of 100 hit points.
    static Info monster(int64_t userId, Vec2 at = {600, 300});
    static Info with(Info info, int hp, int stay = 0);

    // The brawlers of the last wave: `announce` only announces them, `add` also creates them.
    void announce(const std::vector<Info>& infos);
    void add(const std::vector<Info>& infos);
    // Delivers a full sync that the roster accepts.
    void sync(const std::vector<Info>& infos);
    void setHp(int64_t userId, int hp, int stay = 0);
    // Empties the room, then adds the player's hero with this gun, and these monsters.
    void arm(int gun, std::vector<Info> monsters = {});
    // Gives the player's hero an ability.
    void pick(int growUpType);

    BrawlerPrefab& brawler(int64_t userId = OwnUserId) const;
    BrawlerData& data(int64_t userId = OwnUserId) const { return brawler(userId).Data(); }
    // What the skin's body plays.
    std::string animation(int64_t userId = OwnUserId) const;
    static size_t brawlersInScene() { return EntityManager::GetComponentArray<component::Brawler>().size(); }

    std::shared_ptr<NotingDungeon> dungeon = std::make_shared<NotingDungeon>();
    BrawlerManager& roster = dungeon->roster;
    // Has an empty screen for each dialog of the dungeon, which notes the arguments that it was entered with.
    std::shared_ptr<ViewRoute> route = ViewRoute::Create();
    static const ViewArgs& argsOf(std::string_view key);
    Connections listeners;
};
