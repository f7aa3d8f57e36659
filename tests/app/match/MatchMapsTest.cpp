#include <gtest/gtest.h>

#include <random>

#include "app/manager/GameManager.h"
#include "app/mapinfo/MapRecords.h"
#include "app/mapinfo/QuadTree.h"
#include "app/trigger/TriggerFactory.h"
#include "tests/support/ClientTest.h"

namespace {

using classic::QuadTree;
using classic::TrapRecord;

TEST(QuadTree, FindsWhatAPlainListFindsEachOnce) {
    std::mt19937 chance(7);
    const auto number = [&](int limit) { return static_cast<float>(chance() % limit); };
    QuadTree<TrapRecord> tree({0, 0, 1000, 1000});
    std::vector<TrapRecord> list;
    for (int i = 0; i < 500; ++i) {
        // Many on the dividing lines, where a box may belong to two quarters.
        const TrapRecord trap{.name = std::to_string(i),
                              .box = {number(40) * 25, number(40) * 25, number(60), number(60)}};
        tree.insert(trap);
        list.push_back(trap);
    }
    for (int i = 0; i < 300; ++i) {
        const Rect query{number(40) * 25, number(40) * 25, 1 + number(400), 1 + number(400)};
        std::multiset<std::string> wanted, found;
        for (const TrapRecord& trap : list) {
            // A box that only touches the query at its edge may be left out.
            if (query.intersection(trap.box).empty()) continue;
            wanted.insert(trap.name);
        }
        for (const TrapRecord& trap : tree.retrieve(query)) {
            if (!query.intersection(trap.box).empty()) found.insert(trap.name);
        }
        EXPECT_EQ(found, wanted);
    }
}

using MatchMapsTest = ClientTest;

TEST_F(MatchMapsTest, EveryClientOfARoomDrawsTheSameNumbers) {
    struct Case {
        int room;
        int (*next)(int min, int max);
        int min, max;
        std::vector<int> numbers;
    };
    for (const Case& draw :
         {Case{1, GameManager::getItemRandom, 0, 10, {2, 5, 3}}, Case{0, GameManager::getItemRandom, 0, 10, {2, 7, 5}},
          Case{-100, GameManager::getItemRandom, 0, 10, {2}},
          Case{123456, GameManager::getBombRandom, 50, 4200, {1996, 3243, 1594}}}) {
        GameManager::setRoomId(draw.room);
        GameManager::setItemSeed();
        GameManager::setBombSeed();
        for (const int number : draw.numbers) EXPECT_EQ(draw.next(draw.min, draw.max), number) << draw.room;
    }
}

TEST(TriggerFactory, AFlameHurtsWhereItReaches) {
    const TrapRecord flame =
        classic::TriggerFactory::createRectByData({.name = "flame_1_up", .box = {1000, 2000, 100, 100}});
    EXPECT_EQ(flame.pos, (Vec2{1050, 2100}));
    EXPECT_EQ(flame.box, (Rect{950, 1640, 200, 460}));
}

} // namespace
