// What stands over a battle player: bars, name, magazine, bubble, emotes, notices; and the rescue circle around one who
// is down.
#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "engine/text/Label.h"
#include "engine/ui/Progress.h"
#include "game/battle/BattleStates.h"
#include "game/battle/GunManager.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/overhead/BrawlerPickupEquipTextAni.h"
#include "game/tables/GameData.h"
#include "tests/support/BattleTest.h"

namespace {

using enum AllStateIndex;

constexpr int SeventeenRounds = 10002;
constexpr Vec2 Near{4250, 4000}, FarOff{4000, 4600};

class BattleOverheadTest : public BattleTest {
protected:
    BattleOverheadTest() {
        start.gameType = G_GameDefined::GameTypes::M_Sports;
        start.partnerInfos.push_back({.userId = Partner, .nickname = "Marian", .x = 1, .y = 1});
        enter({player(Me), player(Partner, Near), player(Enemy, {3800, 4000})});
    }

    static BattleBrawlerPrefab& brawler(int64_t userId) { return *battle().Brawlers().Get(userId); }
    static component::StateSender& states(int64_t userId) {
        return *brawler(userId).GetComponent<component::StateSender>();
    }
    static BaseElement& element(int64_t userId, G_ELEMENT_TYPES type) {
        return *G_SlotUtility::GetElement(brawler(userId).Slot(), type);
    }
    // Finds a part by its name, below any element of the type.
    template <class T>
    static T& part(int64_t userId, G_ELEMENT_TYPES type, std::string_view name) {
        T* found = nullptr;
        brawler(userId).Slot().Each(type, [&](component::Element& elementC) {
            if (Node* node = find(*elementC.prefab, name)) found = dynamic_cast<T*>(node);
        });
        return *found;
    }
    static Node* find(const Node& above, std::string_view name) {
        for (const auto& child : above.children()) {
            if (child->name() == name) return child.get();
            if (Node* found = find(*child, name)) return found;
        }
        return nullptr;
    }
    static const ProgressBar& bar(int64_t userId, std::string_view name) {
        return part<ProgressBar>(userId, name == "clip" ? G_ELEMENT_TYPES::Clip : G_ELEMENT_TYPES::HpBar, name);
    }
    void goDown(int64_t userId) {
        brawler(userId).GetComponent<BattleHp>()->SetHp(0);
        brawler(userId).GetComponent<BattleStamina>()->SetStamina(600);
        states(userId).Push(Dying);
    }
};

TEST_F(BattleOverheadTest, HitPointsGiveWayToTheStaminaWhileAPlayerIsDown) {
    const ProgressBar& hp = bar(Partner, "hp");
    const ProgressBar& stamina = bar(Partner, "stamina");
    auto& hpC = *brawler(Partner).GetComponent<BattleHp>();
    auto& itemsC = *brawler(Partner).GetComponent<component::EquipItems>();
    itemsC.OnUpdateLv(12);
    hpC.SetHp(300);
    EXPECT_EQ(hp.percent(), 30);
    const auto& marks = hp.children().front()->children();
    EXPECT_EQ(marks.size(), 4u);
    hpC.SetMax(100'000'000);
    EXPECT_EQ(marks.size(), 0u);
    hpC.SetMax(1200);
    EXPECT_EQ(marks.size(), 5u);
    EXPECT_EQ(hp.percent(), 25);
    EXPECT_EQ(part<Label>(Partner, G_ELEMENT_TYPES::HpBar, "level").shownText(), "12");
    picture("battle_overhead");

    goDown(Partner);
    EXPECT_FALSE(hp.isVisibleAll());
    EXPECT_TRUE(stamina.isVisibleAll());
    EXPECT_EQ(stamina.percent(), 60);
    picture("battle_overhead_down");
    hpC.SetHp(100);
    states(Partner).CleanState(Dying);
    EXPECT_TRUE(hp.isVisibleAll());
    EXPECT_FALSE(stamina.isVisibleAll());
}

TEST_F(BattleOverheadTest, ADisguiseHidesOnlyAnEnemysNameAndBarAndNeverBringsBackTheDead) {
    for (const auto type : {G_ELEMENT_TYPES::HpBar, G_ELEMENT_TYPES::NickName}) {
        for (const int64_t userId : {Me, Partner, Enemy}) {
            states(userId).Push(Transform, true);
            EXPECT_EQ(element(userId, type).isVisible(), userId != Enemy);
            states(userId).CleanState(Transform);
            EXPECT_TRUE(element(userId, type).isVisible());
        }
    }
    states(Enemy).Push(Transform);
    states(Enemy).Push(Dead);
    states(Enemy).CleanState(Transform);
    EXPECT_FALSE(element(Enemy, G_ELEMENT_TYPES::NickName).isVisible());
}

TEST_F(BattleOverheadTest, TheMagazineFollowsTheGunAndIsEmptyDuringAReload) {
    const ProgressBar& clip = bar(Me, "clip");
    EXPECT_FALSE(clip.isVisibleAll());
    brawler(Me).GetComponent<GunManager>()->Pickup(SeventeenRounds);
    EXPECT_TRUE(clip.isVisibleAll());
    EXPECT_EQ(clip.percent(), 100);
    EventManager::dispatchEvent(BattleUpdateClipMax{.max = 34});
    EXPECT_EQ(clip.percent(), 50);
    states(Me).Push(Reloading);
    EXPECT_EQ(clip.percent(), 0);
    EventManager::dispatchEvent(NoBulletAni{});
    frames(3);
    picture("battle_overhead_empty");
    EventManager::dispatchEvent(BattleClipSub{.number = 17});
    EXPECT_EQ(clip.percent(), 50);
}

TEST_F(BattleOverheadTest, AnEmotePlaysForAWhileAndAnUnknownOneNotAtAll) {
    auto& emojiC = *brawler(Partner).GetComponent<BattleEmoji>();
    const auto& emotes = element(Partner, G_ELEMENT_TYPES::Expression).children().front()->children();
    emojiC.SetEmoji(77);
    EXPECT_TRUE(emotes.empty());
    emojiC.SetEmoji(2);
    wait(1);
    emojiC.SetEmoji(1);
    wait(1);
    EXPECT_EQ(emotes.size(), 1u);
    picture("battle_overhead_emote");
    wait(0.6f);
    EXPECT_TRUE(emotes.empty());
}

TEST_F(BattleOverheadTest, WhoLeavesTheCircleOrLosesSightOfItEndsTheRescueOnce) {
    const auto cures = [this] {
        std::vector<int> list;
        for (const auto& message : sent<CG_PVP_SUPPORT_PARTNER>()) list.push_back(message.cure);
        return list;
    };
    const auto moveTo = [this](Vec2 at) {
        brawler(Me).Point().Set(at);
        wait(0.2f);
    };
    moveTo(FarOff);
    goDown(Partner);
    wait(0.2f);
    EXPECT_TRUE(cures().empty());
    moveTo(Near);
    EXPECT_EQ(cures(), (std::vector{1}));
    states(Partner).Push(InTreatment);
    states(Partner).Push(Help);
    wait(0.5f);
    picture("battle_overhead_rescue");
    moveTo(FarOff);
    EXPECT_EQ(cures(), (std::vector{1, 0}));

    moveTo(Near);
    G_SlotUtility::SetOpacity(brawler(Partner).Slot(), 0);
    wait(0.1f);
    moveTo(FarOff);
    EXPECT_EQ(cures(), (std::vector{1, 0, 1, 0}));
}

TEST_F(BattleOverheadTest, PickUpsAreToldOneAfterTheOther) {
    const MapItemData helmet{.type = BattleGameDefined::ItemTypes::Helmet, .value = 200};
    const MapItemData shoes{.type = BattleGameDefined::ItemTypes::Shoes, .value = 0.15};
    const MapItemData muzzle{.type = BattleGameDefined::ItemTypes::Muzzle, .value = 12.5};
    const MapItemData box{.type = BattleGameDefined::ItemTypes::Box};
    const auto tell = [](const MapItemData& source, std::optional<int64_t> userId) {
        const PickupNotice notice{.item = {.type = source.type, .source = &source}, .userId = userId};
        EventManager::dispatchEvent(BattlePickupItem{&notice});
    };
    tell(helmet, Partner);
    tell(helmet, std::nullopt);
    tell(box, Me);
    EXPECT_FALSE(shown("HP +200"));
    tell(helmet, Me);
    tell(shoes, Me);
    tell(muzzle, Me);
    wait(0.4f);
    EXPECT_TRUE(shown("HP +200"));
    EXPECT_FALSE(shown("Speed +15%"));
    picture("battle_overhead_pickup");
    wait(0.2f);
    EXPECT_TRUE(shown("Speed +15%"));
    wait(0.5f);
    EXPECT_TRUE(shown("Damage +12.5%"));
}

} // namespace
