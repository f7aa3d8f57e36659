// If you add an enemy, a weapon, a card or a task, these tests tell you what it still lacks, in the client or on the
// server. For texts and pictures of the data tables see TextTablesTest and PackagedArtTest.
#include "app/i18n/i18n.h"
#include "app/layer/task/TaskWays.h"
#include "engine/Find.h"
#include "engine/Pictures.h"
#include "game/Enums.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_LauncherModule.h"
#include "game/tables/LuckDrawTables.h"
#include "game/tables/RankAwardData.h"
#include "game/ui/ItemTile.h"
#include "server/battle/Arms.h"
#include "server/dungeon/Bestiary.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"
#include "tests/game/prefab/launcher/GunnerTest.h"

namespace {

using Ids = std::vector<int>;

template <class Map>
Ids keysOf(const Map& map) {
    Ids ids;
    for (const auto& [id, _] : map) ids.push_back(id);
    return ids;
}

Ids monsters() {
    Ids ids;
    for (const ModelEntry& entry : G_GameDebugData::Monster()) ids.push_back(entry.id);
    return ids;
}

Ids allTasks() {
    Ids ids = server::taskIds(true);
    const Ids ofLevels = server::taskIds(false);
    ids.insert(ids.end(), ofLevels.begin(), ofLevels.end());
    return ids;
}

bool isAttack(const ElementData& record) { return record.As<element::Abilities>() || record.As<element::Skills>(); }

bool usesAllAttacks(int monster) {
    const auto attacks = std::ranges::count_if(G_GameDebugData::GetBrawler(monster)->elementArray, isAttack);
    const server::Species* species = findIn(server::bestiary(), monster);
    return species && !species->abilities.empty() && std::ssize(species->abilities) >= attacks;
}

bool isHeldByEachHero(const std::function<Vec2(int hero)>& muzzleFor) {
    return std::ranges::all_of(G_GameDebugData::Brawler(),
                               [&](const ModelEntry& hero) { return muzzleFor(hero.id).y > 0; });
}

class ContentTest : public GunnerTest {
protected:
    // Whether `deed` logs no error; each new error is reported as a failure.
    bool isQuiet(const std::function<void()>& deed) {
        const size_t before = loggedErrors().size();
        deed();
        for (size_t i = before; i < loggedErrors().size(); ++i) ADD_FAILURE() << loggedErrors()[i];
        return loggedErrors().size() == before;
    }
};

TEST_F(ContentTest, IsComplete) {
    using namespace G_GameDebugData;
    const struct {
        std::string_view kind;
        Ids all;
        std::string_view need;
        std::function<bool(int)> isThere;
    } needs[] = {
        {"monster", monsters(), "a name in monster.json", [](int id) { return !i18n::getMonsterName(id).empty(); }},
        {"monster", monsters(), "a region in Bestiary.cpp", [](int id) { return server::bestiary().contains(id); }},
        {"monster", monsters(), "a use for each attack in Bestiary.cpp", usesAllAttacks},
        {"dungeon gun", keysOf(PveGuns()), "a name in gun.json",
         [](int id) { return !i18n::GunInfo(id).name.empty(); }},
        {"dungeon gun", keysOf(PveGuns()), "levels in pveCamp.json",
         [](int id) { return server::tables().heroes.contains(id); }},
        {"dungeon gun", keysOf(PveGuns()), "a dungeon in mapShowGroups.json that drops its shards",
         [](int id) {
             return std::ranges::any_of(server::tables().dungeons,
                                        [&](const auto& dungeon) { return dungeon.second.gunChip == id; });
         }},
        {"dungeon gun", keysOf(PveGuns()), "a height",
         [](int id) {
             return isHeldByEachHero(
                 [&](int hero) { return PveGunOf(hero, id).front().As<element::Gun>()->muzzleOffset; });
         }},
        {"battle gun", keysOf(BattleGun()), "a height",
         [](int id) { return isHeldByEachHero([&](int hero) { return BattleGunOf(hero, id)->muzzleOffset; }); }},
        {"battle gun", keysOf(BattleGun()), "its launcher in launcherData.json",
         [](int id) { return G_LauncherModule::Get(GetBattleGun(id)->launcherId) != nullptr; }},
        {"battle gun", keysOf(BattleGun()), "its damage in Arms.cpp",
         [](int id) { return server::battleGuns().contains(id); }},
        {"battle gun", keysOf(BattleGun()), "a row in map_items.json",
         [](int id) { return id == server::Pan || server::tables().mapItems.contains(id); }},
        {"task", allTasks(), "a name in task.json", [](int id) { return !i18n::getTaskInfo(id).name.empty(); }},
        {"task", allTasks(), "a way in TaskWays.cpp",
         [this](int id) { return isQuiet([&] { TaskWays::hasWay(id); }); }},
        {"daily task", server::taskIds(true), "a sign in tasks.py",
         [](int id) { return Pictures::find(fmt::format("#ui_task_logo_{}.png", id)) != nullptr; }},
    };
    for (const auto& [kind, all, need, isThere] : needs) {
        EXPECT_FALSE(all.empty()) << kind;
        for (const int id : all) EXPECT_TRUE(isThere(id)) << kind << " " << id << " lacks " << need;
    }
}

// Every monster needs its class, its launcher and a bullet that can be seen.
TEST_F(ContentTest, EveryMonsterFightsAndEveryGunFires) {
    constexpr int64_t Id = -1;
    const auto play = [this](int id, const std::function<void()>& fight) {
        SCOPED_TRACE(id);
        clearField();
        isQuiet(fight);
    };
    for (const ModelEntry& entry : G_GameDebugData::Monster()) {
        play(entry.id, [&] {
            const auto monster = Fighters::addMonster(Id, Middle, entry.id);
            Fighters::addHero(OwnUserId, Middle + Vec2{150, 0});
            for (const ElementData& record : entry.elementArray) {
                const auto* ability = record.As<element::Abilities>();
                const auto* skill = record.As<element::Skills>();
                if (!ability && !skill) continue;
                Fighters::release(*monster, ability ? ability->id : skill->launcherId, OwnUserId);
                wait(1);
            }
        });
    }
    for (const auto& [id, _] : G_GameDebugData::PveGuns()) {
        play(id, [&, gun = id] {
            const auto hero = Fighters::addHero(OwnUserId, Middle, gun);
            Fighters::addMonster(Id, Middle + Vec2{150, 0});
            hero->Shoot();
            wait(1);
            EXPECT_FALSE(hits.empty());
        });
    }
}

TEST_F(ContentTest, EveryPrizeCanBeShown) {
    constexpr int Boards = 10, Groups = 10, LastPlace = 100;
    // The prizes of the boards and wheels, and those that only tasks, sign-ins, exchanges and the range give.
    std::set<std::pair<int, int>> prizes{{ItemType::WEAPON_POWER, 10003}, {ItemType::DOUBLE_BOX_PIECE, 0},
                                         {ItemType::INTEGRAL_TICKET, 0},  {ItemType::GOLD_TICKET, 0},
                                         {ItemType::SILVER_TICKET, 0},    {ItemType::EXP_CARD, 20001},
                                         {ItemType::GOLD_CARD, 20002},    {ItemType::WEAPON_TRIAL, 500001}};
    const LuckDrawTables wheels = LuckDrawTables::Read();
    for (const auto* table : {&wheels.award, &wheels.gift, &wheels.battleTurnable}) {
        for (const auto& [_, prize] : *table) prizes.emplace(prize.type, prize.rewardId);
    }
    for (int place = 0; place < Boards * Groups * LastPlace; ++place) {
        const auto& list = RankAwardData::getInstance().Of(place / LastPlace / Groups, place / LastPlace % Groups,
                                                           1 + place % LastPlace);
        for (const RankPrize& prize : list) prizes.emplace(prize.type, prize.id);
    }
    for (const auto& [type, id] : prizes) {
        EXPECT_TRUE(isQuiet([&] { EXPECT_TRUE(itemLook(type, id).icon); })) << "type " << type << " id " << id;
    }
}

TEST_F(ContentTest, EveryCardDoesSomethingForEachGunThatIsOfferedIt) {
    for (const auto& [gun, _] : G_GameDebugData::PveGuns()) {
        for (const auto& [id, card] : G_Utility::AllGrowData()) {
            if (!card.Fits(gun)) continue;
            SCOPED_TRACE(fmt::format("gun {} card {}", gun, id));
            clearField();
            const auto hero = Fighters::addHero(OwnUserId, Middle, gun);
            isQuiet([&] { hero->Data().AddGrowUp(1, &card); });
        }
    }
}

} // namespace
