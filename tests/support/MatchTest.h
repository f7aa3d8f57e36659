// The fixture for match code without a match: a scene with all roots, a game object that answers what the test sets,
// recorded server links, and a started system list that `frames` and `wait` run. A test adds the systems it needs:
//     systems.Add<MoveSystem>(20);
#pragma once

#include "game/GameDefined.h"
#include "game/GameObject.h"
#include "game/battle/BattleAudioEngine.h"
#include "game/esc/BasePrefab.h"
#include "game/esc/components/Movement.h"
#include "game/esc/system/SystemList.h"
#include "tests/support/FakeTransport.h"
#include "tests/support/StageTest.h"

struct TestGame : GameObject {
    int Type() const override { return type; }
    int Level() const override { return level; }
    int MaxGroup() const override { return maxGroup; }
    // Any brawler that has an entity.
    bool HasBrawler(int64_t userId) const override;
    // Only `raidsLevel` is filled in.
    CG_BATTLE_STATE SyncData() const override;
    void SendFinishNow() override {}
    SoundHandle PlayNearlyAudio(std::string_view path, Vec2 point, float range) override {
        return audio.PlayNearlyAudio(path, point, range);
    }
    std::shared_ptr<BulletAnim> GetFlyBullet(int id) override { return flyBullet ? flyBullet(id) : nullptr; }
    std::shared_ptr<BulletAnim> GetExposionBullet(int id) override {
        return exposionBullet ? exposionBullet(id) : nullptr;
    }

    int type = G_GameDefined::GameTypes::S_Dungeon;
    int level = 1;
    int maxGroup = 1;
    BattleAudioEngine audio;
    std::function<std::shared_ptr<BulletAnim>(int id)> flyBullet;
    std::function<std::shared_ptr<BulletAnim>(int id)> exposionBullet;
};

// A prefab that is nothing but its components.
struct TestPrefab : BasePrefab {
    TestPrefab() : BasePrefab("TestPrefab") {}
    void OnUpdate(float tick, float dt) override { RunCallback(onUpdate, tick, dt); }
    component::Point& point() const { return *GetComponent<component::Point>(); }

    std::function<void(float tick, float dt)> onUpdate;
};

class MatchTest : public StageTest {
protected:
    static constexpr int64_t OwnUserId = 1001;

    MatchTest();
    ~MatchTest() override;

    // Adds a prefab with a Point to the prefab root.
    std::shared_ptr<TestPrefab> spawn(Vec2 at = {});
    // A wall body that covers the rectangle.
    void addWall(const Rect& area);

    // Frames of another length than 1/60 s.
    void step(float dt, int count = 1);
    // Straight onto the event bus, as the message pump would put it.
    void deliver(const AnyMessage& message);
    template <class Message>
    std::vector<Message> sent() const {
        return link.sent<Message>();
    }

    FakeTransport& link;
    // In the GameObject slot, until a test puts another there.
    std::shared_ptr<TestGame> game = std::make_shared<TestGame>();
    SystemList systems;
};
