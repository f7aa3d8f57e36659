#include "app/i18n/i18n.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/Sound.h"
#include "engine/ColorRect.h"
#include "engine/ui/Progress.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/ElementFactory.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/prefab/brawler/RosterTest.h"

namespace {

class FigureTest : public RosterTest {
protected:
    FigureTest() {
        show(ColorRect::create({120, 160, 96}, Director::size()), {.at = Vec2{}, .anchor = Vec2{}, .z = -1});
    }

    const Skeleton& spine(int64_t userId = OwnUserId) const {
        return BrawlerBaseModel::Of(brawler(userId).Entity())->Spine();
    }
    float fill(std::string_view name, int64_t userId = OwnUserId) const {
        for (Node* bar : findAll(name)) {
            if (bar->isBelow(brawler(userId))) return dynamic_cast<ProgressBar&>(*bar).percent();
        }
        return -1;
    }
    static auto timesHeard(std::string_view name) {
        return std::ranges::count_if(Audio::history(),
                                     [&](const auto& sound) { return sound.file.find(name) != std::string::npos; });
    }
};

TEST_F(FigureTest, EveryHeroAndMonsterStandsWithItsArt) {
    std::vector<Info> cast;
    const auto nextPlace = [&] {
        const int place = static_cast<int>(cast.size());
        return Vec2(60 + place % 13 * 100, 640 - place / 13 * 125);
    };
    for (const ModelEntry& entry : G_GameDebugData::Brawler()) {
        cast.push_back(hero(2000 + entry.id, DungeonGun::HairDryer + entry.id % 4, nextPlace()));
        cast.back().playerCombatInfo.heroId = entry.id;
    }
    for (const ModelEntry& entry : G_GameDebugData::Monster()) {
        cast.push_back(monster(-entry.id, nextPlace()));
        cast.back().modelId = entry.id;
        cast.back().playerCombatInfo.nickname = std::to_string(entry.id);
    }
    add(cast);
    picture("cast");
    EXPECT_EQ(roster.GetAll().size(), cast.size());
    EXPECT_EQ(standIns(), std::vector<std::string>{});
}

TEST_F(FigureTest, AHitShowsOnBarSkinAndAsANumber) {
    add({hero(), monster(-1)});
    setHp(OwnUserId, 750);
    setHp(OwnUserId, 700);
    deliver(GC_CHANGE_HP{.userId = -1, .curHp = 40, .offsetHp = -60, .isCrit = 1, .attackUserId = OwnUserId});
    frames(3);
    picture("hit");
    EXPECT_FLOAT_EQ(fill("hp"), 70);
    EXPECT_FLOAT_EQ(fill("hp", -1), 40);
    EXPECT_TRUE(shown("-250") && shown("-50") && shown("-60\""));
    EXPECT_LT(spine().opacity(), 255);
    EXPECT_NE(spine(-1).color(), Colors::White);
    EXPECT_EQ(timesHeard("effect_hurt_0"), 1) << "a second hit while it flinches is silent";

    wait(1.1f);
    EXPECT_FALSE(shown("-250"));
    EXPECT_EQ(spine().opacity(), 255);
    EXPECT_EQ(spine(-1).color(), Colors::White);
    setHp(OwnUserId, 600);
    setHp(-1, 30);
    EXPECT_EQ(timesHeard("effect_hurt_0"), 2);
    EXPECT_NE(spine(-1).color(), Colors::White);
}

TEST_F(FigureTest, ABurstOfHitsShowsOnlyTheNewestNumbers) {
    add({hero(), monster(-1)});
    for (int hp = 99; hp > 80; --hp) setHp(-1, hp);
    frames();
    EXPECT_EQ(findAll("-1").size(), 9u);
}

TEST_F(FigureTest, ADownedPlayersBarShowsTheDurabilityAndARescuedOneIsBrieflyTranslucent) {
    dungeon->type = G_GameDefined::GameTypes::M_Dungeon;
    add({hero(), monster(-1)});
    for (int time = 0; time < 2; ++time) {
        setHp(OwnUserId, 0, 400);
        wait(0.3f);
        picture("downed");
        EXPECT_FLOAT_EQ(fill("durability"), 40);
        EXPECT_EQ(fill("hp"), -1);

        deliver(GC_RESPAWN{.player = with(hero(), 500)});
        wait(2.9f);
        EXPECT_FLOAT_EQ(fill("hp"), 50);
        EXPECT_EQ(spine().opacity(), 153);
        wait(0.2f);
        EXPECT_EQ(spine().opacity(), 255);
    }
}

TEST_F(FigureTest, AMonsterIsBornFaintAndNameless) {
    Info info = monster(-1);
    info.playerCombatInfo.cdTime = 2000;
    add({info});
    const std::string name = i18n::getMonsterName(Sprout);
    wait(1.4f);
    picture("birth");
    EXPECT_EQ(spine(-1).opacity(), 25);
    EXPECT_FALSE(shown(name) || shown("hp"));
    wait(0.7f);
    EXPECT_EQ(spine(-1).opacity(), 255);
    EXPECT_TRUE(shown(name) && shown("hp"));
    EXPECT_FALSE(data(-1).HasState(AllStateIndex::DelayShow));
    EXPECT_EQ(standIns(), std::vector<std::string>{});
}

TEST_F(FigureTest, AStatusIsSeenForAsLongAsItsBuffLasts) {
    add({hero(), monster(-1)});
    frames(2);
    const int nodes = Node::liveCount();
    for (const int buffId : {700009, 700010, 700011, 700012, 700016}) {
        deliver(GC_ADD_PVE_BUFF{.userId = -1, .buffId = buffId});
        wait(0.5f);
        picture(fmt::format("status_{}", buffId));
        EXPECT_GT(Node::liveCount(), nodes) << buffId;
        EXPECT_EQ(standIns(), std::vector<std::string>{});
        deliver(GC_REMOVE_PVE_BUFF{.userId = -1, .buffId = buffId});
        frames(2);
        EXPECT_EQ(Node::liveCount(), nodes) << buffId;
    }
}

TEST_F(FigureTest, AVolleyIsHeardOnceAndAHealIsCounted) {
    add({with(hero(), 500), monster(-1)});
    for (const int hp : {90, 80}) setHp(-1, hp);
    wait(0.2f);
    setHp(-1, 70);
    EXPECT_EQ(timesHeard("monster_hit"), 2);

    deliver(GC_CHANGE_HP{.userId = OwnUserId, .curHp = 620, .maxHp = 1000, .offsetHp = 120, .hitType = 5});
    EXPECT_TRUE(shown("+120"));
    wait(0.7f);
    EXPECT_FALSE(shown("+120"));
}

TEST_F(FigureTest, NothingIsLeftOfTheDead) {
    frames();
    const int nodes = Node::liveCount();
    const size_t entities = EntityManager::EntityCount();
    dungeon->type = G_GameDefined::GameTypes::M_Dungeon;
    add({hero(), with(hero(Partner), 0), monster(-1)});
    const std::weak_ptr<BrawlerData> record = data().shared_from_this();
    brawler().GetComponent<component::Move>()->speed = 50;
    frames(2);
    setHp(-1, 0);
    setHp(OwnUserId, 0);
    wait(0.3f);
    picture("deaths");
    EXPECT_EQ(standIns(), std::vector<std::string>{});
    wait(3);
    EXPECT_EQ(Node::liveCount(), nodes);
    EXPECT_EQ(EntityManager::EntityCount(), entities);
    EXPECT_TRUE(record.expired());
}

TEST_F(FigureTest, TheGuidesArrowTurnsToTheTutorialsDoor) {
    const auto door = show(Node::create(), {.at = Vec2{720, 200}}); // its step is at (800, 300)
    dungeon->guide.PushDoor(door.get());
    add({hero()});
    G_SlotUtility::AddElement(G_ELEMENT_TYPES::BrawlerGuideArrow, brawler().Slot());
    for (const auto& [place, rotation] : {std::pair{Vec2{300, 300}, 270.f}, {{800, 100}, 180.f}}) {
        brawler().Point().Set(place);
        frames(2);
        EXPECT_FLOAT_EQ(find("#main_targer_3.png")->rotation(), rotation);
        picture(fmt::format("guide-arrow-{}", rotation));
    }
}

struct CountingElement : BaseElement {
    CountingElement() : BaseElement("CountingElement") {}
    void AddElementCompoent(component::Element& elementC) override { elementC.stateUpdate = true; }
    void OnUpdate(float /*tick*/, float /*dt*/) override { ++updates; }
    int updates = 0;
};

TEST_F(FigureTest, ABattlePlayerUpdatesOnlyItsBusyElementsAndFallsSilentWhenDestroyed) {
    using enum G_ELEMENT_TYPES;
    ElementFactory::AddRows({{GuideIcon, ElementRow::AnyKind, 0, MakeElement<CountingElement>},
                             {Expression, ElementRow::AnyKind, 0, MakeElement<CountingElement>}});
    const auto player = BattleBrawlerPrefab::Create();
    G_SlotUtility::AddAllElementByData({GuideIcon, Expression}, player->Slot());
    G_Utility::AddPrefabToRoot(player);
    player->Point().Set({40, 160});
    frames(3);
    EXPECT_EQ(G_SlotUtility::GetElement<CountingElement>(player->Slot(), GuideIcon)->updates, 3);
    EXPECT_EQ(G_SlotUtility::GetElement<CountingElement>(player->Slot(), Expression)->updates, 0);
    EXPECT_EQ(player->UpdateCount(), 1);

    player->GetComponent<component::Move>()->Disable();
    player->Point().Set({0, 0});
    frames();
    EXPECT_EQ(player->position(), (Vec2{40, 160}));

    auto& stateC = *player->GetComponent<component::StateSender>();
    auto& stepsC = player->AddComponent<component::FoodSound>();
    stepsC.PlayId = playEffect("music/battle/effect_run.wav", true);
    ASSERT_TRUE(stepsC.PlayId);
    stateC.Push(AllStateIndex::Hide);
    player->Destroy();
    stateC.CleanState(AllStateIndex::Hide);
    EXPECT_FALSE(player->isVisible());
    EXPECT_FALSE(stepsC.PlayId);
}

} // namespace
